#pragma once

#include "modules/events_core/types/Providers.h"
#include "modules/events_core/ui/popups/PopupSettings.h"
#include "modules/events_postcard/balance/PostcardEventBalanceData.h"

namespace quillora::events {
class SubControllerUi;
struct CommonEventPopups;
}  // namespace quillora::events

namespace quillora::ui {
class IWindowsManager;
class UiSceneSettingsBase;
}  // namespace quillora::ui

namespace quillora::postcard {

class PostcardController;
class PostcardEvent;

/// The postcards' door to the game's windows. Whatever opens something answers whether it has; when it hasn't, none of
/// its callbacks is ever called. Any of them may be none.
class SubControllerUi : public events::IEventTypeProviderUi {
public:
    using Action = std::function<void()>;
    using PopupOpening = events::PopupOpening;
    using Placement = const std::string&;
    using Id = std::optional<std::uint32_t>;

    SubControllerUi(PostcardController& controller, bool useOpenFade)
        : _controller(controller), _withFade(useOpenFade) {}
    void Initialize(events::SubControllerUi& ui) { _ui = &ui; }

    // What the framework asks.
    std::string GetEventTitle(std::uint32_t eventId) override;
    std::optional<events::EventWinScreenData> GetWinScreenData(std::uint32_t eventId) override;
    std::optional<events::EventActionSheetData> GetActionSheetData(std::uint32_t eventId) override;
    bool TryShowPopup(Action onPopupClosed) override;
    bool OpenEventScreen(std::uint32_t eventId, Placement placement, bool isBackToWinScreen) override;

    /// The screen; or the loading screen or an alert, while packages are missing.
    bool TryOpenEventScreen(PostcardEvent& ev, Placement placement, bool fromWinScreen = false);
    bool TryOpenEventScreenFromBanner(PostcardEvent& ev) { return TryOpenEventScreen(ev, "g_event_banner_active"); }
    bool IsOpenFromWinScreen = false;

    bool OpenTutorialPopup(PostcardEvent& ev, PopupOpening opening);
    bool OpenFinishPopupWin(PostcardEvent& ev, PopupOpening opening);
    bool OpenFinishPopupLose(PostcardEvent& ev, PopupOpening opening);
    /// The medal's page comes first.
    bool OpenRewardPopup(PostcardEvent& ev, Id awardId, std::span<const PostcardEventBalanceReward> rewards,
                         PopupOpening opening);
    // This type of event has no popups for avatars: callers go on as after any that can't open.
    bool OpenPromotionAvatarPopup(PostcardEvent&, Id /*avatarId*/, const PopupOpening&) { return false; }
    bool OpenRewardAvatarPopup(PostcardEvent&, Id /*avatarId*/, const PopupOpening&) { return false; }

    void CloseFinishPopup();
    void CloseWelcomePopup();
    void CloseEventScreen();
    void OpenStartScreen();
    void ReturnToWinScreen();
    void RequestShowPopup();

    void AddSceneSettings(std::uint32_t eventId, engine::Ref<ui::UiSceneSettingsBase> sceneSettings);
    void RemoveSceneSettings(std::uint32_t eventId);
    /// None between two scenes.
    ui::IWindowsManager* GetWindowsManager() const;

private:
    /// None unless it can show its screen.
    PostcardEvent* ReadyEvent(std::uint32_t eventId) const;
    events::CommonEventPopups PopupsOf(const PostcardEvent& ev) const;
    bool OpenEventScreenInternal(PostcardEvent& ev, Placement placement);
    bool OpenFinishPopup(PostcardEvent& ev, events::CommonFinishPopupSettings settings, const std::string& contentPath,
                         PopupOpening opening);

    PostcardController& _controller;
    const bool _withFade;
    events::SubControllerUi* _ui = nullptr;
};

}  // namespace quillora::postcard
