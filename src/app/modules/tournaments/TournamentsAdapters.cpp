/*
 * Carries the tournaments' requests to the game: starting a level, finding the windows manager and
 * playing a sound.
 */
#include "app/modules/tournaments/TournamentsAdapters.h"

#include "app/modules/ContinueOrRestartSheet.h"
#include "game/flow/GameController.h"
#include "game_data/saves/SaveDataManager.h"
#include "shell/Constants.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/Services.h"

namespace quillora::app {

void TournamentsAppStateSender::PlayLevelRequested(engine::RectTransform* button) {
    using ScreenId = shell::Constants::ScreenId;
    const auto start = [games = _gameController](bool isRestart) {
        // The last argument is the reverse of `isRestart`: a restart passes false, a continued
        // game true.
        games->RequestGameStart(game::GameMode::Default, ScreenId::TournamentsLeaderboards, std::nullopt, !isRestart);
    };
    // With no saved game there is nothing to ask, so a new one starts at once. Otherwise the sheet
    // gets `start` and calls it with the player's choice.
    if (!_saveDataManager->GamesInProgress.Default.Data().HasSavedData()) return start(true);
    const ContinueOrRestartSheet sheet{
        .WindowId = ScreenId::TournamentsActionSheet, .StartGame = start, .TargetRect = button, .SortingOrder = 5000};
    sheet.Open(*kit::FindService<ui::WindowsManager>());
}

ui::IWindowsManager* TournamentsUiAdapter::GetWindowsManager() const {
    return kit::FindService<ui::WindowsManager>().get();
}

void TournamentsSoundsAdapter::SoundRequested(tournaments::TournamnetsSoundPlacement) {
    kit::PlayButtonClick();
}

}  // namespace quillora::app
