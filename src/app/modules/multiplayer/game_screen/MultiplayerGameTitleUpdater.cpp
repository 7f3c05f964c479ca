/*
 * Keeps the game's title and the scoreboard names up to date with the hub data.
 */
#include "app/modules/multiplayer/game_screen/MultiplayerGameTitleUpdater.h"

#include "app/modules/multiplayer/MultiplayerGameStrategy.h"
#include "screens/board/score/ScoreboardView.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/GameInstanceViewComponents.h"
#include "screens/session/GameWindowTitle.h"

namespace quillora::app {

void MultiplayerGameTitleUpdater::Subscribe() {
    // Subscribing tells nothing of earlier changes, hence the direct update that follows.
    _changes = {_manager.GameHubDataChangedEvent.subscribe(this, &MultiplayerGameTitleUpdater::UpdateGameTitle)};
    UpdateGameTitle();
}

void MultiplayerGameTitleUpdater::UpdateGameTitle() {
    // Stored in the game first, before the views are told to update.
    _dependencies.GameInstance->GameTitle = MultiplayerGameStrategy::GetCurrentGameTitle();
    _dependencies.ViewComponents->Title->UpdateTitle();
    _dependencies.ScoreboardView->UpdatePlayerNames();
}

}  // namespace quillora::app
