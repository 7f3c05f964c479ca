#pragma once

#include "modules/events_core/types/Providers.h"
#include "modules/events_core/ui/SubControllerUi.h"
#include "modules/events_postcard/Constants.h"
#include "modules/events_postcard/balance/PostcardEventBalanceData.h"

namespace quillora::postcard {

class PostcardController;
class PostcardEvent;

/// The postcards' door to the game's windows. It opens none of them yet.
class SubControllerUi : public events::IEventTypeProviderUi {
public:
    using Action = std::function<void()>;
    using Text = const std::string&;
    using Id = std::optional<std::uint32_t>;

    SubControllerUi(PostcardController&, bool /*useOpenFade*/) {}
    void Initialize(events::SubControllerUi& ui) { _ui = &ui; }

    std::string GetEventTitle(std::uint32_t) override { return {}; }
    std::optional<events::EventWinScreenData> GetWinScreenData(std::uint32_t) override { return {}; }
    std::optional<events::EventActionSheetData> GetActionSheetData(std::uint32_t) override { return {}; }
    bool TryShowPopup(Action) override { return false; }
    bool OpenEventScreen(std::uint32_t, Text, bool) override { return false; }

    bool TryOpenEventScreen(PostcardEvent&, bool /*fromWinScreen*/, Text /*placement*/) { return false; }
    bool OpenFinishPopupWin(PostcardEvent&, Text, Action /*onOpen*/, Action /*onClosed*/, bool) { return false; }
    bool OpenFinishPopupLose(PostcardEvent&, Text, Action /*onOpen*/, Action /*onClosed*/, bool) { return false; }
    bool OpenRewardPopup(PostcardEvent&, Text, Id /*awardId*/, const std::vector<PostcardEventBalanceReward>&,
                         Action /*onOpen*/, Action /*onClosed*/, bool /*animated*/, int /*startIndex*/) {
        return false;
    }
    bool OpenRewardAvatarPopup(PostcardEvent&, Text, Id, Action /*onApply*/, Action /*onClosed*/, bool) {
        return false;
    }
    void CloseFinishPopup() const { _ui->CloseCommonFinish(true); }
    void CloseEventScreen() const {}
    void OpenStartScreen() const { _ui->OpenStartScreen(); }
    void RequestShowPopup() const { _ui->RequestShowPopup(); }
    void AddSceneSettings(std::uint32_t eventId, events::SubControllerUi::Catalog settings) const {
        _ui->AddSceneSettingsEvent(Constants::EventTypeId, eventId, std::move(settings));
    }
    void RemoveSceneSettings(std::uint32_t eventId) const {
        _ui->RemoveSceneSettingsEvent(Constants::EventTypeId, eventId);
    }

private:
    events::SubControllerUi* _ui = nullptr;
};

}  // namespace quillora::postcard
