#pragma once

#include <array>

#include "app/features/ModuleInterfaces.h"
#include "app/modules/banners/BannerModules.h"
#include "app/modules/events/EventsAdapterLevels.h"
#include "app/modules/events/EventsCoreContentProvider.h"
#include "app/modules/popups/PopupModules.h"
#include "game/flow/GameModules.h"
#include "game_data/games/GameInstanceSavers.h"
#include "modules/events_core/api/SubControllerPublicApi.h"

namespace quillora::app {

/// They lie in the saved game, which an event takes with it when it ends: a level that outlives its event has only
/// zeros.
game::GameInstanceAnalyticsData CountersOf(const game::GameInstance& game);

/// The game's handle on the live events. It tells them of every level that is played, and hides the event types that
/// the player's locale doesn't have. While they are switched off every answer is empty.
class EventsCoreWrapper : public engine::Tracked,
                          public ILiveEvents,
                          public ILiveEventsBanners,
                          public ILiveEventsPopups,
                          public game::IGameLiveEvents,
                          public game::IEventLevelProgress {
public:
    /// The modes that play an event's own levels.
    static constexpr std::array EventCoreGameModes{game::GameMode::Postcard, game::GameMode::EventsCore,
                                                   game::GameMode::EventPreparation, game::GameMode::BookStory};

    EventsCoreWrapper(EventsGameServices services, engine::Ref<kelda::vexa::VexaLevelsDataLoader> levelsLoader);
    void Initialize(events::EventsControllerInitializationManagers managers);

    events::SubControllerPublicApi& PublicApi() const { return _eventsController.PublicApi(); }
    const std::shared_ptr<EventsAdapterLevels>& AdapterLevels() const { return _adapterLevels; }
    EventsCoreContentProvider& ContentProvider() { return _contentProvider; }
    const std::optional<events::EventPlayRequest>& CurrentPlayRequest() const {
        return _adapterLevels->CurrentPlayRequest();
    }
    static bool IsEventsCoreGameMode(game::GameMode gameMode);

    bool IsEnabled() const override;
    bool IsVisible() const override { return IsEnabled(); }
    std::vector<EventNotificationData> GetNotifications() override;
    bool TryOpenByDeeplink(const std::string& deeplink) override {
        return PublicApi().Events.TryOpenByDeeplink(deeplink);
    }

    modules::IEventBannersHost& AddBannersHost(engine::Object& object) override;
    bool TryShowMainScreenPopUp(std::function<void()> onPopupClosed) override {
        return PublicApi().Ui.TryShowPopup(onPopupClosed);
    }
    bool TryShowInvitation(std::function<void()> onPopupClosed) override {
        return PublicApi().Ui.TryShowInvitation(onPopupClosed);
    }
    bool AwaitsResult() const override { return PublicApi().Ui.AwaitsResult(); }
    bool TryShowRewardedPopup(bool isWin, std::function<void()> onFinallyDone) override;
    engine::Event<>& RequestToShowPopup() override { return PublicApi().Ui.ShowPopupRequest; }

    void OpenEventScreen(const std::string& placement, std::function<void(bool)> answer) override;
    engine::Event<const widgets::NimboWidgetId&>& WidgetTerminationRequest() override {
        return PublicApi().Ui.TerminateWidgetRequest;
    }
    std::vector<widgets::NimboWidgetDataPair> GetWinScreenWidgetsList(game::GameMode gameMode) override;
    bool TryShowPreWinScreenAnimation(std::function<void()> callback) override;
    /// The colours of the event that is being played, if the mode belongs to an event type.
    std::optional<events::EventWinScreenData> GetWinScreenData(game::GameMode gameMode) const;

    game::EventKey CurrentEvent() const override;
    void ChangeProgressForCurrentEventLevel(const game::GameInstance& game) override;

private:
    bool IsEventAvailable(std::uint32_t eventType) const;
    void UpdateAvailability();
    void OnLocaleChanged();
    /// None unless the game is a level of an event's own.
    const events::EventPlayRequest* RequestOf(const game::GameInstance& game) const;
    void OnLevelStarted(game::GameInstance& game);
    void OnLevelCompleted(game::GameInstance& game);

    const EventsGameServices _services;
    EventsCoreContentProvider _contentProvider;
    const std::shared_ptr<EventsAdapterLevels> _adapterLevels;
    events::EventsController _eventsController;

    REFLECT(EventsCoreWrapper, (engine::Tracked, ILiveEvents, ILiveEventsBanners, ILiveEventsPopups,
                                game::IGameLiveEvents, game::IEventLevelProgress))
};

}  // namespace quillora::app
