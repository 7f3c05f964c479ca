#pragma once

#include "screens/board/zoom/GridDragger.h"
#include "screens/board/zoom/ZoomAnimations.h"

namespace quillora::board {

class DraggableLetter;

/// Slides the zoomed grid along under a tile that has been inside the visible part and is now held over its edge.
class GridDraggerOnLetterMove {
public:
    GridDraggerOnLetterMove(engine::RectTransform& maskTransform, GridDragger& gridDragger)
        : _maskTransform(&maskTransform), _gridDragger(&gridDragger) {}

    void OnDragStarted() { Reset(); }
    void OnDragFinished() { Reset(); }
    void Reset();
    /// In every frame of a drag.
    void LetterDragged(const DraggableLetter& letter);

private:
    engine::Ref<engine::RectTransform> _maskTransform;
    engine::Ref<GridDragger> _gridDragger;
    float _dragNearBorderTimer = 0;
    bool _hasEnteredGridSpace = false;
};

/// Brings a cell that is partly hidden into view when a tile is put into it.
class GridMoveOnLetterPlacedOutsideBounds {
public:
    GridMoveOnLetterPlacedOutsideBounds(engine::RectTransform& maskTransform, ZoomAnimations& animations)
        : _maskTransform(&maskTransform), _animations(&animations) {}

    void OnSlotChanged(const DraggableLetter& letter);
    /// The shortest way that takes the slot inside the mask.
    static engine::Vec2 CalculateMovementDistance(engine::Rect maskRect, engine::Rect slotRect);

private:
    engine::Ref<engine::RectTransform> _maskTransform;
    engine::Ref<ZoomAnimations> _animations;
};

}  // namespace quillora::board
