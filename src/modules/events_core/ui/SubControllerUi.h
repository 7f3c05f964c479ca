#pragma once

#include "modules/events_core/GameContracts.h"
#include "modules/events_core/ui/EventsUiSceneSettingsProcessor.h"
#include "modules/events_core/ui/popups/PopupSettings.h"

namespace quillora::platform {
class INimboZendesk;
}

namespace quillora::events {

class EventsPublicApiUi;

/// The event types' one door to the game's windows.
///
/// Whatever opens something answers whether it has. False means that none of its callbacks will ever be called, so the
/// caller goes on by itself: that is so between two scenes, and while a window of the same kind is open.
class SubControllerUi {
public:
    using Catalog = EventsUiSceneSettingsProcessor::Catalog;

    explicit SubControllerUi(EventsPublicApiUi& publicApi) : _publicApi(publicApi) {}
    void Initialize(EventCoreSettingsSceneScriptable& settingsScene, EventCoreSettingsUiScriptable& settingsUi,
                    IEventsAdapterUi& adapterUi, engine::Ref<platform::INimboZendesk> zendesk);

    /// An event's own windows are found only while it is the current one.
    void SetCurrent(std::uint32_t eventType, std::uint32_t eventId) {
        _settingsProcessor.SetCurrent(eventType, eventId);
    }
    void AddSceneSettingsSub(std::uint32_t eventType, Catalog settings) {
        _settingsProcessor.AddSettingsSub(eventType, std::move(settings));
    }
    void AddSceneSettingsEvent(std::uint32_t eventType, std::uint32_t eventId, Catalog settings) {
        _settingsProcessor.AddSettingsEvent(eventType, eventId, std::move(settings));
    }
    void RemoveSceneSettingsEvent(std::uint32_t eventType, std::uint32_t eventId) {
        _settingsProcessor.RemoveSettingsEvent(eventType, eventId);
    }

    /// None between two scenes.
    ui::IWindowsManager* GetWindowsManager() const { return _adapterUi->GetWindowsManager(); }
    void OpenStartScreen() const { _adapterUi->OpenStartScreen(); }
    void ReturnToWinScreen() const { _adapterUi->ReturnToWinScreen(); }
    /// The game asks the type's `TryShowPopup` when the moment suits.
    void RequestShowPopup() const;
    void OnTerminateWidgetRequest(const widgets::NimboWidgetId& id) const;

    bool ShowAlertPopup(const EventsAlert& alert, const EventWindowSettings& window) const;
    /// `onClosed` comes once when it leaves the screen, also for another full window.
    bool ShowLoadingScreen(std::function<void()> onClosed, const AnalyticsEventMeta& meta) const;
    bool CloseLoadingScreen() const;

    bool OpenCommonTutorial(const CommonTutorialPopupSettings& settings);
    bool OpenCommonPromo(const CommonPromoPopupSettings& settings);
    bool OpenCommonPromoWithGradient(const CommonPromoPopupWithGradientSettings& settings);
    bool OpenCommonReward(const CommonRewardPopupSettings& settings);
    bool OpenCommonFinish(const CommonFinishPopupSettings& settings);
    // False when it isn't open.
    bool CloseCommonTutorial(bool withOpenPrevious = true) const;
    bool CloseCommonPromo(bool withOpenPrevious = true) const;
    bool CloseCommonPromoWithGradient(bool withOpenPrevious = true) const;
    bool CloseCommonReward(bool withOpenPrevious = true) const;
    bool CloseCommonFinish(bool withOpenPrevious = true) const;

    /// The next common popup comes and goes at once.
    void SetOffIsAnimatedOnce() { _isAnimatedOpen = false; }
    void ResetIsAnimatedOnce() { _isAnimatedOpen = true; }
    /// For that popup to ask, once.
    bool IsAnimatedOpen() { return std::exchange(_isAnimatedOpen, true); }

    // Whether the events' windows and particles have a sorting of their own, and which.
    std::pair<bool, int> GetOverrideSettings() const {
        return {_settingsUi->IsOverrideSorting, _settingsUi->SortingIndex};
    }
    std::pair<bool, int> GetParticlesOverrideSettings() const {
        return {_settingsUi->IsOverrideParticlesSortingLayer, _settingsUi->ParticlesSortingLayer};
    }
    std::uint32_t GetSystemId() const { return _settingsUi->SystemId; }
    // For a `NimboWidgetDataPair` and a `NimboWidgetContentDataPair`.
    engine::TemplateOf<widgets::AbstractWidgetController> GetBaseWidgetPrefab() const;
    engine::TemplateOf<widgets::NimboAbstractWidgetContent> GetPromoWidgetContentPrefab() const;
    auto GetWalletChipsPrefab() const { return _settingsUi->WalletChipsPrefab; }
    auto GetRewardBadgePrefab() const { return _settingsUi->RewardBadgePrefab; }

private:
    template <class Popup>
    bool OpenCommon(const typename Popup::OpenValue& settings);
    template <class Window>
    bool Close(bool withOpenPrevious) const;

    EventsPublicApiUi& _publicApi;
    EventsUiSceneSettingsProcessor _settingsProcessor;
    engine::Ref<EventCoreSettingsUiScriptable> _settingsUi;
    IEventsAdapterUi* _adapterUi = nullptr;
    engine::Ref<platform::INimboZendesk> _zendesk;
    bool _isAnimatedOpen = true;
};

}  // namespace quillora::events
