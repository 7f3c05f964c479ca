/*
 * Builds the crossword from three builders, indexes its letter slots and brings the cells in line
 * with the game's grid. The slots are kept twice: in a list for searches by screen point, and in a
 * map by encoded position. Looking up a cell view goes through that map as well, so the index has
 * to be set up before states are shown.
 */
#include "screens/board/grid/GridView.h"

#include "core/extensions/Unicode.h"
#include "screens/board/clues/GridArrowsBuilder.h"
#include "screens/board/clues/GridStaticCellsBuilder.h"
#include "screens/board/grid/GridCellView.h"
#include "screens/board/grid/GridCellsBuilders.h"
#include "ui/kit/layout/Rectangles.h"

namespace quillora::board {

using game::GridPosition;

namespace {

void ShowState(GridCellView& view, const game::CellData& cell) {
    switch (cell.State) {
        case game::CellState::Inactive:
            return;
        case game::CellState::Unfilled:
            // Both calls return void, so this return merely leaves the switch. The throw below is
            // reached only by a value outside the three states.
            return view.ApplyEmptyState();
        case game::CellState::Filled:
            return view.ApplyFilledState(extensions::ToUtf8(cell.CorrectLetter), false);
    }
    throw std::out_of_range("state");
}

}  // namespace

void GridView::UpdateLayout() {
    _gridBorderScreenRect = kit::GetScreenRect(_gridBorder.get());
}

void GridView::RebuildLetterSlots() {
    _gridStaticCellsBuilder->Rebuild(*_dependencies);
    _gridArrowsBuilder->Rebuild(*_dependencies);
    _gridDynamicCellsBuilder->Rebuild(*_dependencies);
    // Has to come last, since it reads the views that the dynamic builder has just made.
    SetupLetterSlots();
}

void GridView::SetupLetterSlots() {
    _letterSlots.clear();
    _positionMapCache.clear();
    for (const auto& view : CellViews()) {
        auto* slot = view->get<LetterSlot>();
        // Inserting fails when the position is already taken, so two views at one place stop the
        // setup instead of one hiding the other.
        if (!_positionMapCache.emplace(view->GridPosition().Encoded(), slot).second)
            throw std::invalid_argument("Two letter cells at " + view->GridPosition().ToString());
        _letterSlots.emplace_back(slot);
    }
}

void GridView::UpdateCellStates() {
    const game::GridData& grid = _dependencies->GameInstance->Grid;
    for (int x = 0; x < grid.Width(); ++x) {
        for (int y = 0; y < grid.Height(); ++y) {
            const game::CellData& cell = grid[{x, y}];
            GridCellView* view = GetCellView({x, y});
            // Clue cells have no view and are skipped, as are cells without a correct letter,
            // which keep the look they have.
            if (view && cell.CorrectLetter != 0) ShowState(*view, cell);
        }
    }
    // Comes after the loop because filling a cell replaces its letter object, and a mark set
    // earlier would go with the old one.
    UpdateLastMoveVisual();
    OnCellStatesRebuild.raise();
}

void GridView::UpdateLastMoveVisual() {
    const game::GameInstance& game = *_dependencies->GameInstance;
    if (game.LastMovePlayer != game::PlayerType::Opponent) return;
    for (const GridPosition position : game.LastMove)
        if (GridCellView* view = GetCellView(position)) view->SetIsLastMove(true);
}

LetterSlot* GridView::GetLetterSlot(GridPosition position) const {
    const auto found = _positionMapCache.find(position.Encoded());
    return found == _positionMapCache.end() ? nullptr : found->second.get();
}

LetterSlot* GridView::GetLetterSlot(engine::Vec2 screenPoint) const {
    // The frame is checked first, so a slot that reaches beyond it can't be hit there. The
    // rectangle is the one noted by the last UpdateLayout.
    if (!_gridBorderScreenRect.contains(screenPoint)) return nullptr;
    for (const auto& slot : _letterSlots)
        if (slot->IsScreenPointInside(screenPoint)) return slot.get();
    return nullptr;
}

GridCellView* GridView::GetCellView(GridPosition position) const {
    const LetterSlot* slot = GetLetterSlot(position);
    return slot ? &slot->CellView() : nullptr;
}

const std::vector<engine::Ref<GridCellView>>& GridView::CellViews() const {
    return _gridDynamicCellsBuilder->CellViews();
}

bool GridView::HasEmptySlots() const {
    // With no slots at all the answer is false.
    return std::ranges::any_of(_letterSlots, [](const auto& slot) { return slot->IsAvailable(); });
}

}  // namespace quillora::board
