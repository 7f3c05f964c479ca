#pragma once

#include "screens/board/zoom/ContentWrapper.h"

namespace quillora::board {

/// Zooms about a point, which stays where it is on the screen.
class ZoomInputHandler {
public:
    explicit ZoomInputHandler(ContentWrapper& contentWrapper) : _contentWrapper(contentWrapper) {}

    /// One step of a pinch: `factor` is added to the zoom.
    void HandleZoomInput(engine::Vec2 screenPosition, float factor) {
        ScaleContent(_contentWrapper.ClampScale(_contentWrapper.Scale() + factor),
                     _contentWrapper.FractionAt(screenPosition));
    }
    /// `pivot` is in fractions of the content.
    void ScaleContent(float scaleToApply, engine::Vec2 pivot) {
        const engine::Rect before = _contentWrapper.GetWorldRect();
        const engine::Vec2 size = _contentWrapper.SizeAt(scaleToApply);
        const engine::Vec2 corner = before.min() + (before.size() - size) * pivot;
        _contentWrapper.SetScale(scaleToApply);
        _contentWrapper.Transform().setPosition(
            _contentWrapper.PositionFor(engine::Rect::between(corner, corner + size)));
    }

private:
    ContentWrapper& _contentWrapper;
};

}  // namespace quillora::board
