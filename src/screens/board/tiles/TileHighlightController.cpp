/*
 * Follows the drags of the hand's tiles and keeps at most one cell lit, the one remembered in
 * _currentSlot. Each drag step passes the slot found by the tile's placement calculator to
 * Highlight, and each change of drag status passes null, which puts the light out.
 */
#include "screens/board/tiles/TileHighlightController.h"

#include "screens/board/grid/GridCellView.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "shell/config/ConfigController.h"

namespace quillora::board {

bool TileHighlightController::IsConfigured(platform::IConfigController& config) {
    return shell::ConfigController::GetOverrideConfigValue(config, shell::ExtendedParams::TileHighlightEnabled, false);
}

void TileHighlightController::Initialize(BoardDependencies& dependencies) {
    if (!IsConfigured(*dependencies.NimboConfig)) return;
    for (const auto& letter : dependencies.UserLetterHandBehaviour->Letters()) {
        letter->OnLetterDragged.subscribe(
            this, [this](DraggableLetter& tile) { Highlight(tile.PlacementCalculator().GetSlot()); });
        letter->DragHandler().DragStatusChanged.subscribe(this, [this](DraggableLetter&) { Highlight(nullptr); });
    }
}

void TileHighlightController::Highlight(LetterSlot* slot) {
    // Drag steps come far more often than the slot changes, so the cell is touched only on a
    // change. Going from slot A to B hides A, then shows B.
    if (_currentSlot == slot) return;
    if (_currentSlot) _currentSlot->CellView().HideHighlight();
    _currentSlot = slot;
    if (slot) slot->CellView().ShowHighlight();
}

}  // namespace quillora::board
