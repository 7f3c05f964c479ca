/*
 * Splits a row's width into equal columns and lays its cells out in them from the left. Cells are
 * created when an award first needs one and are then kept; surplus ones are only deactivated, as
 * are those of a released row.
 */
#include "modules/awards/ui/rows/AwardsRowAbstract.h"

namespace quillora::awards {

void AwardsRowAbstract::OnRelease() {
    AScrollerRowItem::OnRelease();
    for (const auto& cell : _cells) cell->Deactivate();
}

float AwardsRowAbstract::GetItemWidth(float totalWidth, int countInRow, float space) {
    const auto columns = static_cast<float>(countInRow);
    // Spaces lie only between columns: 340 wide with 3 in a row and a space of 20 gives (340 - 40)
    // / 3 = 100. `countInRow` must not be 0.
    return (totalWidth - space * (columns - 1)) / columns;
}

void AwardsRowAbstract::LayOutCells(std::size_t count, float width, float left, float space) {
    SetHeight(_height);
    while (_cells.size() < count) _cells.emplace_back(&_cellTemplate.instantiate(_contentParent.get()));
    for (std::size_t i = 0; i < count; ++i) {
        engine::RectTransform& cell = _cells[i]->rect();
        cell.setAnchors(_anchorMin, _anchorMax);
        cell.setAnchoredPosition({left + (space + width) * static_cast<float>(i), 0});
        cell.setSizeDelta({width, 0});
    }
    for (std::size_t i = count; i < _cells.size(); ++i) _cells[i]->Deactivate();
}

}  // namespace quillora::awards
