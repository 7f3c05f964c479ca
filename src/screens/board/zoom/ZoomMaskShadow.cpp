#include "screens/board/zoom/ZoomMaskShadow.h"

#include "screens/board/zoom/ZoomBehaviour.h"

namespace quillora::board {

void ZoomMaskShadow::onCreated() {
    _zoomBehaviour->AfterZoomApplied.subscribe(this, &ZoomMaskShadow::UpdateMask);
}

void ZoomMaskShadow::UpdateMask() {
    const ContentWrapper& content = _zoomBehaviour->ContentWrapper();
    const engine::Rect mask = rect().worldRectangle(), grid = content.GetWorldRect();
    if (mask.width >= grid.width) return _shadowImage->setAlpha(0);

    const float zoomed = (content.Scale() - ContentWrapper::MinZoom) / (content.MaxZoom() - ContentWrapper::MinZoom);
    _shadowImage->setAlpha(std::clamp(zoomed, 0.f, 1.f));
    // Only where the grid lies below it.
    const float unitsPerPixel = rect().width() / mask.width;
    _shadowImage->rect().setOffsetMin({std::max(grid.x - mask.x, 0.f) * unitsPerPixel, 0});
    _shadowImage->rect().setOffsetMax({std::min(grid.xMax() - mask.xMax(), 0.f) * unitsPerPixel, 0});
}

}  // namespace quillora::board
