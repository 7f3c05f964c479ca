/*
 * Builds the views for a level's cells in a fixed sequence of hooks and takes them from a pool.
 * Subclasses fill in the hooks.
 */
#include "screens/board/grid/GridCellsBuilders.h"

#include "screens/board/pools/GameViewPools.h"

namespace quillora::board {

void AbstractGridCellsBuilder::Rebuild(BoardDependencies& dependencies) {
    // Clearing comes before the new dependencies are stored, so on the first call OnClear can't
    // use Dependencies().
    OnClear();
    _dependencies = &dependencies;
    OnRebuildStart();
    for (const auto& cell : dependencies.GameInstance->LevelConfig().Cells()) OnCellRebuild(cell);
    OnRebuildEnd();
}

void GridDynamicCellsBuilder::OnCellRebuild(const game::CellConfigData& cell) {
    if (cell.IsHint() || cell.Position == game::GridPosition::Zero) return;
    GridCellView& view = _cellViewsPool->Get(object());
    ApplyCellOnLayout(view.rect(), cell.Position);
    view.Init(Dependencies(), cell.Position);
    _cellViews.emplace_back(&view);
}

void GridDynamicCellsBuilder::OnClear() {
    for (const auto& view : _cellViews) {
        // Resets the view before it is pooled, so that its letter isn't kept by an unused cell.
        view->DisableAll();
        _cellViewsPool->Release(*view);
    }
    _cellViews.clear();
}

}  // namespace quillora::board
