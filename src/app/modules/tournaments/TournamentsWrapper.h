/*
 * Joins the tournaments controller to the rest of the app by answering three interfaces, for the
 * game, the banners and the pop-ups, from one object. Most of the inline queries are handed
 * straight to the controller, while a completed level leaves as an event of the app state sender.
 * The adapters, the request provider and the controller are members held by value, so the
 * references given out here are good only as long as the wrapper lives.
 */
#pragma once

#include "app/modules/banners/BannerModules.h"
#include "app/modules/popups/PopupModules.h"
#include "app/modules/tournaments/TournamentsAdapters.h"
#include "core/time/Updaters.h"
#include "game/flow/GameModules.h"
#include "modules/tournaments/TournamentsController.h"
#include "net/web/GameboxWebRequestProvider.h"

namespace quillora::app {

/// The game's hold on the tournaments. It starts them once the player's test groups are known.
class TournamentsWrapper : public engine::Tracked,
                           public game::IGameTournaments,
                           public ITournamentsBanners,
                           public ITournamentsPopups {
public:
    static constexpr int DaysToParticipate = 0;  ///< since the installation

    // Only the state sender needs the game and the saves. The data and the settings come later,
    // through `Initialize`.
    TournamentsWrapper(engine::Ref<game::GameController> games, engine::Ref<game::SaveDataManager> saves)
        : _appStateSender(std::move(games), std::move(saves)) {}

    void Initialize(tournaments::TournamentsInitializationData data,
                    engine::Ref<tournaments::TournamentsSettings> settings);
    bool Enabled() const override { return _controller.IsEnabled(); }
    tournaments::TournamentsController& TournamentsController() { return _controller; }
    TournamentsAppStateSender& AppStateSender() { return _appStateSender; }
    TournamentsUiAdapter& UiAdapter() { return _uiAdapter; }
    TournamentsSoundsAdapter& SoundsAdapter() { return _soundsAdapter; }
    net::IWebRequestProvider& RequestsProvider() { return _requests; }

    bool IsTournamentActive() const override { return _controller.HasActiveAndVisibleTournament(); }
    /// On the menu, which is loaded first when need be.
    void OpenLeaderboard(std::function<void()> completed, ui::WindowTransition transition) override;
    // Goes out as an event and doesn't touch the controller here, so the points reach whoever has
    // subscribed to the sender.
    void LevelCompleted(int points) override { _appStateSender.OnLevelCompleted.raise(points); }
    std::optional<widgets::NimboWidgetDataPair> GetWinScreenWidget(game::GameMode gameMode) override {
        // The controller takes the mode as a plain number, so giving the values of `GameMode` new
        // numbers changes what it receives.
        return _controller.GetWinScreenWidget(static_cast<int>(gameMode));
    }

    bool HasActiveAndVisibleTournament() const override;
    engine::Event<>& TournamentUpdated() override { return _controller.TournamentUpdated; }
    ui::BannerBase& CreateBanner(engine::Object& parent) override;
    void AllowBanner(ui::BannerBase& banner) override;
    void BannerFocusChanged(ui::BannerBase& banner, bool isFocus) override;

    bool HasAchievements() const override;
    bool TryShowPendingPopUp(std::function<void()> onClosed) override {
        return _controller.TryShowPendingPopUp(std::move(onClosed));
    }
    bool AwaitsResult() const override;
    // This event belongs to the UI adapter, unlike `TournamentUpdated`, which is the controller's
    // own.
    engine::Event<>& RequestToShowPopup() override { return _uiAdapter.RequestToShowPopup; }

private:
    void TryStart();
    bool SatisfyDaysCondition() const;

    TournamentsAppStateSender _appStateSender;
    TournamentsUiAdapter _uiAdapter;
    TournamentsSoundsAdapter _soundsAdapter;
    net::GameboxWebRequestProvider _requests{core::CoroutineManager::Instance()};
    // Members are destroyed from the bottom up, so the controller goes before the adapters and the
    // request provider. Keep it below them.
    tournaments::TournamentsController _controller;
    // Empty at construction, which tells data that hasn't come yet from data with default values.
    std::optional<tournaments::TournamentsInitializationData> _data;
    engine::Ref<tournaments::TournamentsSettings> _tournamentsSettings;

    REFLECT(TournamentsWrapper, (engine::Tracked, game::IGameTournaments, ITournamentsBanners, ITournamentsPopups))
};

}  // namespace quillora::app
