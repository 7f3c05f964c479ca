/*
 * Finds the cell for a dragged tile, either afresh from its position at each question or from a
 * memory that OnDrag keeps. The second way needs OnDrag during the drag, since its GetSlot only
 * reads that memory.
 */
#include "screens/board/tiles/LetterPlacement.h"

#include "screens/board/grid/ILetterSlotProvider.h"
#include "screens/board/tiles/LetterSlot.h"
#include "ui/kit/layout/Rectangles.h"

namespace quillora::board {

LetterSlot* DraggableLetterDefaultPlacement::GetSlot() const {
    LetterSlot* slot = _slotProvider.GetLetterSlot(_letterTransform.position().xy());
    return slot && slot->IsAvailable() ? slot : nullptr;
}

void DraggableLetterTileHighlightPlacement::OnDrag() {
    constexpr float AreaToLeaveSlot = 0.25f;
    // The base version is named outright because the override would answer with the remembered
    // cell instead of the one below.
    if (LetterSlot* below = DraggableLetterDefaultPlacement::GetSlot()) {
        _letterSlot = below;
        return;
    }
    if (!_letterSlot) return;
    const auto overlap = kit::GetWorldIntersectionRect(&_letterTransform, &_letterSlot->rect());
    const float slotArea = kit::CalculateArea(_letterSlot->rect().worldRectangle());
    // For a cell of area 100, an overlap of 25 still keeps it and one of 24 drops it.
    if (!overlap || kit::CalculateArea(*overlap) / slotArea < AreaToLeaveSlot) _letterSlot = nullptr;
}

LetterSlot* DraggableLetterTileHighlightPlacement::GetSlot() const {
    // It may be remembered from an earlier drag, and have been taken since.
    return _letterSlot && _letterSlot->IsAvailable() ? _letterSlot.get() : nullptr;
}

}  // namespace quillora::board
