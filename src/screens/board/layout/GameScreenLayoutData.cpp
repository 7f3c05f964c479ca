/*
 * Looks up cell rectangles in a finished layout. The other two methods go through
 * GetCellRectOnLayout, so its range check holds for them too.
 */
#include "screens/board/layout/GameScreenLayoutData.h"

#include <stdexcept>

namespace quillora::game {

board::LayoutRect GameScreenLayoutData::GetCellRectOnLayout(GridPosition position) const {
    const std::size_t index = GridSize.x * position.Y + position.X;
    if (index >= CellRects.size()) throw std::out_of_range("Invalid grid position.");
    return CellRects[index];
}

board::LayoutRect GameScreenLayoutData::GetCellRectOnGrid(GridPosition position) const {
    const auto cell = GetCellRectOnLayout(position);
    // Row 0 is the top one: in a grid 500 high with cells of 100, row 1 has its top at 400.
    return {cell.width * position.X, GridRect.height - cell.height * position.Y, cell.width, cell.height};
}

board::LayoutRect GameScreenLayoutData::GetRectForGridPositions(std::span<const GridPosition> positions) const {
    std::vector<board::LayoutRect> cells;
    for (const GridPosition position : positions) cells.push_back(GetCellRectOnLayout(position));
    return board::Bounds(cells);
}

}  // namespace quillora::game
