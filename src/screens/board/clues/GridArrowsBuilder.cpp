/*
 * Places an arrow from the pool beside each clue as the grid is rebuilt, and gives them all back
 * when it is cleared. A cell with two clues gets one arrow down and one to the right of its upper
 * half; another clue cell gets one, by its direction. Each arrow is recorded with its clue and the
 * cell that it points at, which is how others find it.
 */
#include "screens/board/clues/GridArrowsBuilder.h"

#include "screens/board/pools/GameViewPools.h"

namespace quillora::board {

using game::GridPosition;

namespace {

/// Before it is turned about its top left corner.
LayoutRect GetArrowRect(GridArrowType type, LayoutRect cell) {
    constexpr float Width = GridArrowsBuilder::ArrowWidth, Height = GridArrowsBuilder::ArrowHeight;
    constexpr float UpperClueMiddle = 0.26f, ReachBelowCell = 4.34f;
    switch (type) {
        case GridArrowType::Right:
            // A quarter turn clockwise makes the height run left and the width run down. With the
            // cell's right edge at 100, x is 104.38 and the turned arrow covers 100 to 104.38,
            // centred on the cell's middle.
            return {cell.Right() + Height, cell.Center().y + Width / 2, Width, Height};
        case GridArrowType::TopRight:
            return {cell.Right() + Height, cell.y - cell.height * UpperClueMiddle + Width / 2, Width, Height};
        case GridArrowType::Bottom:
            // A half turn makes the arrow reach up and left from this corner, so it spans 4.38 up
            // from 4.34 below the cell and overlaps the edge by 0.04.
            return {cell.Center().x + Width / 2, cell.Bottom() - ReachBelowCell, Width, Height};
    }
    throw std::out_of_range("type");
}

}  // namespace

void GridArrowsBuilder::OnCellRebuild(const game::CellConfigData& cell) {
    if (cell.IsDoubleTextHint()) {
        SetArrow(cell.Position, GridArrowType::Bottom);
        SetArrow(cell.Position, GridArrowType::TopRight);
    } else if (cell.IsHint()) {
        // The cast needs the direction's numbers to match GridArrowType: 0 for Right, 1 for
        // Bottom.
        SetArrow(cell.Position, static_cast<GridArrowType>(cell.Hint1Direction));
    }
}

bool GridArrowsBuilder::IsArrowExist(GridPosition position, GridArrowType type) const {
    return std::ranges::any_of(
        _arrows, [&](const auto& arrow) { return arrow.Position == position && arrow.ArrowType == type; });
}

void GridArrowsBuilder::SetArrow(GridPosition position, GridArrowType type) {
    if (IsArrowExist(position, type)) return;
    const LayoutRect cell = LayoutData().GetCellRectOnGrid(position);
    // Worked out before the pool is asked, so an unknown type throws without taking an arrow.
    const LayoutRect place = GetArrowRect(type, cell);
    const bool down = type == GridArrowType::Bottom;

    engine::RectTransform& arrow = _arrowPool->Get(object());
    arrow.setRotation(down ? -180 : -90);
    SetRect(&arrow, place);
    auto* image = arrow.getInChildren<engine::Image>();
    image->rect().setScale(cell.width / CellScaleToFitParent::DesignedCellSize);
    // The flag counts as 0 or 1: a clue at (2, 3) points to (2, 4) when down, and to (3, 3)
    // otherwise.
    _arrows.push_back({&arrow, image, type, position, {position.X + !down, position.Y + down}});
}

void GridArrowsBuilder::OnClear() {
    for (const GridHintArrow& arrow : _arrows) _arrowPool->Release(*arrow.RectTransform);
    _arrows.clear();
}

}  // namespace quillora::board
