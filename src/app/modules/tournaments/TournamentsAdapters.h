/*
 * Implements the contracts through which the tournaments module reaches the game, so that the
 * module needs no game classes. One adapter starts levels, one passes on windows and popup
 * requests, one plays sounds.
 */
#pragma once

#include "modules/tournaments/GameContracts.h"

namespace quillora::game {
class GameController;
class SaveDataManager;
}  // namespace quillora::game

namespace quillora::app {

// Holds what it takes to start a level and to see whether one was begun.
class TournamentsAppStateSender : public engine::Tracked, public tournaments::ITournamentsAppStateSender {
public:
    TournamentsAppStateSender(engine::Ref<game::GameController> games, engine::Ref<game::SaveDataManager> saves)
        : _gameController(std::move(games)), _saveDataManager(std::move(saves)) {}

    /// The game doesn't group its players.
    int ScoreGroup() const override { return -1; }
    /// An ordinary level; a begun one may go on.
    void PlayLevelRequested(engine::RectTransform* button) override;

private:
    engine::Ref<game::GameController> _gameController;
    // Read at each request, to tell a fresh start from a game that can go on.
    engine::Ref<game::SaveDataManager> _saveDataManager;

    REFLECT(TournamentsAppStateSender, (engine::Tracked, tournaments::ITournamentsAppStateSender))
};

// Turns the module's calls into events. It shows nothing by itself: a popup request has an effect
// only if somebody listens.
class TournamentsUiAdapter : public engine::Tracked, public tournaments::ITournamentsUiAdapter {
public:
    // Looked up at each call and not kept, so the caller shouldn't hold on to it across scenes
    // either.
    ui::IWindowsManager* GetWindowsManager() const override;
    void RequestShowPopUp() override { RequestToShowPopup.raise(); }
    void CancelRequestShowPopup() override { CancelRequestToShowPopup.raise(); }
    void OnLeaderboardsOpened() override { LeaderboardOpened.raise(); }
    void OnLeaderboardsClosed() override { LeaderboardClosed.raise(); }

    engine::Event<> RequestToShowPopup, CancelRequestToShowPopup, LeaderboardOpened, LeaderboardClosed;

private:
    REFLECT(TournamentsUiAdapter, (engine::Tracked, tournaments::ITournamentsUiAdapter))
};

// Answers every placement with the same button click.
class TournamentsSoundsAdapter : public engine::Tracked, public tournaments::ITournamentsSoundsAdapter {
public:
    void SoundRequested(tournaments::TournamnetsSoundPlacement placement) override;

private:
    REFLECT(TournamentsSoundsAdapter, (engine::Tracked, tournaments::ITournamentsSoundsAdapter))
};

}  // namespace quillora::app
