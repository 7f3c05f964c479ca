/*
 * Moves the grid for the sake of a tile, during its drag and after it is placed. While dragging, a
 * tile must first be wholly inside the mask and then stay across its edge for a while before
 * GridDragger gets steps. Once it has a slot, the part of that slot outside the mask is measured
 * and ZoomAnimations slides it into view.
 */
#include "screens/board/zoom/GridFollowingTiles.h"

#include "engine/app/Application.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "ui/kit/layout/Rectangles.h"

namespace quillora::board {

using engine::Rect;
using engine::Vec2;

void GridDraggerOnLetterMove::Reset() {
    _dragNearBorderTimer = 0;
    _hasEnteredGridSpace = false;
}

void GridDraggerOnLetterMove::LetterDragged(const DraggableLetter& letter) {
    constexpr float DragSpeed = 1000;  // pixels a second
    constexpr float SecondsNearBorder = 0.5f;

    const Rect mask = _maskTransform->worldRectangle(), tile = letter.rect().worldRectangle();
    if (kit::Contains(mask, tile)) {
        _hasEnteredGridSpace = true;
        _dragNearBorderTimer = 0;
        return;
    }
    // A tile coming up from the hand crosses the edge before it has been inside, and must not move
    // the grid. One that leaves the mask entirely has to enter it fully again.
    if (!_hasEnteredGridSpace || !mask.overlaps(tile)) return Reset();

    const float seconds = engine::app().clock().deltaTime();
    // The frame that takes the timer past half a second still only counts; panning begins with the
    // next.
    if (_dragNearBorderTimer <= SecondsNearBorder) {
        _dragNearBorderTimer += seconds;
        return;
    }
    const auto away = [](bool overStart, bool overEnd) { return overStart ? 1.f : overEnd ? -1.f : 0.f; };
    // The content moves against the side that sticks out: a tile over the left edge gives +1,
    // which brings in cells from the left. If both sides stick out, the start wins.
    const Vec2 direction{away(tile.x<mask.x, tile.xMax()> mask.xMax()), away(tile.y<mask.y, tile.yMax()> mask.yMax())};
    _gridDragger->ApplyMoverDelta(direction * DragSpeed * seconds);
}

void GridMoveOnLetterPlacedOutsideBounds::OnSlotChanged(const DraggableLetter& letter) {
    constexpr float Rounding = 0.01f;  // pixels by which a cell at the grid's edge may seem to stick out
    if (!letter.CurrentSlot()) return;
    const Vec2 distance =
        CalculateMovementDistance(_maskTransform->worldRectangle(), letter.CurrentSlot()->rect().worldRectangle());
    if (distance.length() > Rounding) _animations->PlayMovementAnimation(distance);
}

Vec2 GridMoveOnLetterPlacedOutsideBounds::CalculateMovementDistance(Rect maskRect, Rect slotRect) {
    const Vec2 before = maskRect.min() - slotRect.min(), beyond = slotRect.max() - maskRect.max();
    // With a mask from 0 to 100 and a slot from 90 to 110, before is -90 and counts as 0, beyond
    // is 10, and the result is -10.
    return {std::max(before.x, 0.f) - std::max(beyond.x, 0.f), std::max(before.y, 0.f) - std::max(beyond.y, 0.f)};
}

}  // namespace quillora::board
