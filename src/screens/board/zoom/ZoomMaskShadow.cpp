/*
 * Refits the shadow image, and the board if there is one, each time the zoom has been applied.
 * World rectangles of the mask and the grid are compared first, then the shadow's opacity follows
 * the scale and its side offsets follow the grid's edges.
 */
#include "screens/board/zoom/ZoomMaskShadow.h"

#include "screens/board/zoom/ZoomBehaviour.h"

namespace quillora::board {

void ZoomMaskShadow::onCreated() {
    _zoomBehaviour->AfterZoomApplied.subscribe(this, &ZoomMaskShadow::UpdateMask);
}

void ZoomMaskShadow::UpdateMask() {
    const engine::Rect mask = rect().worldRectangle(), grid = _zoomBehaviour->ContentWrapper().GetWorldRect();
    // The board gets the part of the grid that lies inside the mask. This comes before the early
    // return below, because the board must also follow a grid narrower than the mask.
    if (_board) FitBoard(std::max(grid.x, mask.x), std::min(grid.xMax(), mask.xMax()));
    if (mask.width >= grid.width) return _shadowImage->setAlpha(0);
    ApplyMaskColor();
    AppyMaskBorders(mask, grid);
}

void ZoomMaskShadow::ApplyMaskColor() {
    const ContentWrapper& content = _zoomBehaviour->ContentWrapper();
    // The share of the zoom range used so far: 0 at `MinZoom`, 1 at `MaxZoom()`, and 0.5 halfway
    // between them.
    const float zoomed = (content.Scale() - ContentWrapper::MinZoom) / (content.MaxZoom() - ContentWrapper::MinZoom);
    _shadowImage->setAlpha(std::clamp(zoomed, 0.f, 1.f));
}

void ZoomMaskShadow::AppyMaskBorders(engine::Rect mask, engine::Rect grid) {
    // Offsets are in local units while the rectangles are in world ones. A local width of 200 that
    // covers 400 in the world gives 0.5, so a gap of 30 becomes an offset of 15. A grid reaching
    // past the mask's edge gives no offset on that side.
    const float unitsPerPixel = rect().width() / mask.width;
    _shadowImage->rect().setOffsetMin({std::max(grid.x - mask.x, 0.f) * unitsPerPixel, 0});
    _shadowImage->rect().setOffsetMax({std::min(grid.xMax() - mask.xMax(), 0.f) * unitsPerPixel, 0});
}

void ZoomMaskShadow::FitBoard(float left, float right) {
    _board->setWidth((right - left) / _board->toWorld().a);
    _board->setPosition({engine::lerp(left, right, _board->pivot().x), _board->position().y});
}

}  // namespace quillora::board
