/*
 * Passes hint calls to the animator of the current style and changes it whenever the style
 * changes. Initialize picks one at once and then listens for changes; after Dispose, the hint
 * calls do nothing until the next Initialize.
 */
#include "screens/board/grid/CellHintAnimator.h"

#include "screens/board/styles/GameWindowStyleController.h"

namespace quillora::board {

void CellHintAnimator::Initialize(BoardDependencies& dependencies, game::GridPosition position) {
    // A second Initialize must not leave the earlier subscription or animator running.
    Dispose();
    _dependencies = &dependencies;
    _gridPosition = position;
    // Set before UpdateImplementation, which may initialize this very animator.
    _classicBlue.Colors = _classicBlueArrows;
    UpdateImplementation();
    _styleChanges =
        dependencies.StyleController->OnStyleChanged.subscribe(this, &CellHintAnimator::UpdateImplementation);
}

void CellHintAnimator::UpdateImplementation() {
    if (_implementation) _implementation->Dispose();
    _implementation = _stylesProvider.GetData(CurrentStyleOf(*_dependencies));
    _implementation->Initialize(*_dependencies, _gridPosition);
}

void CellHintAnimator::AppearAsHint(bool silent) {
    if (_implementation) _implementation->AppearAsHint(silent);
}

void CellHintAnimator::HideHintVisual() {
    if (_implementation) _implementation->HideHintVisual();
}

void CellHintAnimator::Clear() {
    if (_implementation) _implementation->Clear();
}

void CellHintAnimator::Dispose() {
    // Ended first, as the handler needs the dependencies that are cleared below.
    _styleChanges.end();
    if (auto* implementation = std::exchange(_implementation, nullptr)) implementation->Dispose();
    _dependencies = nullptr;
}

}  // namespace quillora::board
