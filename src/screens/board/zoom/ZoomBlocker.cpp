#include "screens/board/zoom/ZoomBlocker.h"

#include "game_data/saves/SaveDataManager.h"

namespace quillora::board {

void ZoomBlocker::Initialize(game::SaveDataManager& saveDataManager) {
    if (saveDataManager.TutorialProgress.IsTutorialCompleted()) return;
    DisableZoom(this);
    _untilTaught = {saveDataManager.TutorialProgress.OnTutorialCompleted.subscribe([this] { EnableZoom(this); })};
}

}  // namespace quillora::board
