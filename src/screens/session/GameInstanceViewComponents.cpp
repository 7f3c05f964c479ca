/*
 * Hands one game's dependencies first to the style controller, which comes from those
 * dependencies, then to the hint backgrounds, which this component holds itself.
 */
#include "screens/session/GameInstanceViewComponents.h"

#include "screens/board/clues/HintBackgrounds.h"
#include "screens/board/styles/GameWindowStyleController.h"
#include "screens/session/GameInstanceDependencies.h"

namespace quillora::session {

void GameInstanceViewComponents::Initialize(GameInstanceDependencies& dependencies) {
    dependencies.StyleController->Initialize(dependencies);
    HintBackgroundsController->Initialize(dependencies);
}

}  // namespace quillora::session
