/*
 * Moves the zoomed content by a drag step, then corrects it. GridDragger shifts the content freely
 * and raises OnAfterDragUpdate; GridDragLimiter answers that event, and the one after zooming, by
 * moving the content back over its border.
 */
#include "screens/board/zoom/GridDragger.h"

#include "screens/board/input/FrameBlend.h"
#include "screens/board/zoom/ZoomBehaviour.h"

namespace quillora::board {

void GridDragger::Initialize(ZoomBehaviour& zoom) {
    _zoom = &zoom;
}

bool GridDragger::CanBeDragged() const {
    // The zoom is null until Initialize, so before that nothing can be dragged. At the smallest
    // zoom dragging is refused too.
    return _zoom && _zoom->IsEnabled() && _zoom->CurrentZoom() > ContentWrapper::MinZoom;
}

void GridDragger::ApplyMoverDelta(engine::Vec2 moveDelta) {
    if (!CanBeDragged()) return;
    engine::RectTransform& content = _zoom->Content();
    content.setPosition(content.position() + moveDelta * FrameBlend());
    OnAfterDragUpdate.raise();
}

void GridDragLimiter::onCreated() {
    _zoomBehaviour->GridDragger().OnAfterDragUpdate.subscribe(this, &GridDragLimiter::UpdateContentPosition);
    _zoomBehaviour->AfterZoomApplied.subscribe(this, &GridDragLimiter::UpdateContentPosition);
}

void GridDragLimiter::UpdateContentPosition() {
    const ContentWrapper& content = _zoomBehaviour->ContentWrapper();
    const engine::Rect now = content.GetWorldRect(), allowed = Covering(now, _borderTransform->worldRectangle());
    // Covering gives a rectangle, while the transform is placed by its pivot, hence PositionFor.
    // The size must be unchanged for this to fit, and Covering changes only the corner.
    if (allowed != now) content.Transform().setPosition(content.PositionFor(allowed));
}

}  // namespace quillora::board
