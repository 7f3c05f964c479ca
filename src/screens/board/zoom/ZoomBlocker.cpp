/*
 * Holds the zoom lock while the tutorial is unfinished and ends that hold when the completion
 * event fires; if the tutorial is already complete, it takes no hold and subscribes to nothing.
 */
#include "screens/board/zoom/ZoomBlocker.h"

#include "game_data/saves/SaveDataManager.h"

namespace quillora::board {

void ZoomBlocker::Initialize(game::SaveDataManager& saveDataManager) {
    if (saveDataManager.TutorialProgress.IsTutorialCompleted()) return;
    _untilTaught = Hold();
    _teaching = {saveDataManager.TutorialProgress.OnTutorialCompleted.subscribe([this] { _untilTaught.end(); })};
}

}  // namespace quillora::board
