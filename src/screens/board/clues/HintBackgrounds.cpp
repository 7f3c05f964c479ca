/*
 * Colours the clue cells' backgrounds again whenever the board's style changes. The controller
 * gathers the views, and the provider walks the colour pool along the first row and column, then
 * has TableFiller choose for the clues inside. The result is a map from encoded position to
 * colour, from which each view takes its own.
 */
#include "screens/board/clues/HintBackgrounds.h"

#include "screens/board/clues/GridStaticCellsBuilder.h"
#include "screens/board/clues/TableFiller.h"
#include "screens/board/styles/GameWindowStyleController.h"

namespace quillora::board {

using game::GridPosition;

engine::Color HintBackgroundStyleSettings::ZeroCellColor() const {
    // An index outside the pool, negative ones included, falls back to the default colour.
    return ZeroCellColorIndex >= 0 && ZeroCellColorIndex < std::ssize(ColorsPool) ? ColorsPool[ZeroCellColorIndex]
                                                                                  : DefaultColor;
}

/// The corner counts as colour 0.
std::vector<int> GridHintsBackgroundColorProvider::Walk(int length, int startIndex) const {
    // At least 1, so that an empty pool doesn't lead to a remainder by zero.
    const int count = std::max<int>(1, _styleSettings.ColorsPool.size());
    std::vector<int> indices(length);
    // The second remainder lifts negative starts into range: with 4 colours and a start of -3, i =
    // 1 gives -2, then 2.
    for (int i = 1; i < length; ++i) indices[i] = ((startIndex + i) % count + count) % count;
    return indices;
}

engine::Color GridHintsBackgroundColorProvider::ColorAt(int index) const {
    // With an empty pool the walks still give index 0, which must not be looked up.
    return _styleSettings.ColorsPool.empty() ? _styleSettings.DefaultColor : _styleSettings.ColorsPool[index];
}

GridHintsBackgroundColorProvider::Colors GridHintsBackgroundColorProvider::GetColors(
    const std::vector<GridPosition>& hintPositions) const {
    std::vector<TableCell> cells;
    // Table cells are row first, so Y comes before X; the loop that reads the result swaps them
    // back.
    for (const GridPosition position : hintPositions) cells.push_back({position.Y, position.X});
    const TableFillerSetup table(std::move(cells), Walk(_gridSize.x, _styleSettings.FirstRowStartIndex),
                                 Walk(_gridSize.y, _styleSettings.FirstColumnStartIndex),
                                 std::max<int>(1, _styleSettings.ColorsPool.size()));

    // The corner's shown colour comes from its own setting, though the walks count it as 0.
    Colors colors{{GridPosition::Zero.Encoded(), _styleSettings.ZeroCellColor()}};
    for (int x = 1; x < _gridSize.x; ++x) colors[GridPosition(x, 0).Encoded()] = ColorAt(table.FirstRow[x]);
    for (int y = 1; y < _gridSize.y; ++y) colors[GridPosition(0, y).Encoded()] = ColorAt(table.FirstCol[y]);
    for (const auto& [row, column, index] : TableFiller::FillSelectedCells(table))
        colors[GridPosition(column, row).Encoded()] = ColorAt(index);
    return colors;
}

void HintBackgroundsController::Initialize(BoardDependencies& dependencies) {
    // Ends an earlier subscription first, so initialising again doesn't update twice per change.
    Dispose();
    _dependencies = &dependencies;
    _styleChanges =
        dependencies.StyleController->OnStyleChanged.subscribe(this, &HintBackgroundsController::UpdateBackgrounds);
}

void HintBackgroundsController::Dispose() {
    _styleChanges.end();
    _dependencies = nullptr;
}

void HintBackgroundsController::UpdateBackgrounds() {
    const auto views = _gridStaticCellsBuilder->HintViews();
    // A style may change before the grid is built; then there is nothing to colour.
    if (views.empty()) return;
    std::vector<GridPosition> inner;
    for (const IHintView* view : views)
        if (view->GridPosition().X > 0 && view->GridPosition().Y > 0) inner.push_back(view->GridPosition());

    const auto& settings = _hintBackgroundStylesConfig->GetStyleSettings(CurrentStyleOf(*_dependencies));
    const auto colors =
        GridHintsBackgroundColorProvider(settings, _gridStaticCellsBuilder->LayoutData().GridSize).GetColors(inner);
    // at() throws for a position without a colour, so a view must lie within the grid's size.
    for (IHintView* view : views) view->SetBackgroundColor(colors.at(view->GridPosition().Encoded()));
}

}  // namespace quillora::board
