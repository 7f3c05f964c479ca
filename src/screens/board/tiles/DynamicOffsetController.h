#pragma once

#include "engine/object/RectTransform.h"
#include "screens/board/layout/LayoutRect.h"

namespace quillora::board {

class BoardDependencies;

/// Holds a tile from the hand the higher above the finger the nearer that comes to the top of the screen, so that a
/// thumb reaches the first rows.
class DynamicOffsetController : public engine::Component {
public:
    /// The offset grows between these two rectangles of the layout.
    void SetOffsetChangeZone(LayoutRect backButtonRect, LayoutRect userHandRect);
    /// Once the screen has been laid out.
    void Setup(BoardDependencies& dependencies);

    float Apply(float defaultOffset, engine::Vec2 screenPosition) const;

    bool IsEnabled = false;

private:
    engine::Ref<engine::RectTransform> _maxOffsetPoint, _minOffsetPoint;
    float _offsetMaxMultiplier = 1;

    REFLECT(DynamicOffsetController, (engine::Component), _maxOffsetPoint, _minOffsetPoint)
};

}  // namespace quillora::board
