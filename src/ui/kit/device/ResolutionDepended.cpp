/*
 * Divides sizes by the canvas scale, so that at a scale of 2 a height of 3 becomes 1.5 units,
 * which covers 3 pixels. Each call divides the present size again.
 */
#include "ui/kit/device/ResolutionDepended.h"

#include "core/screen/ScreenUtils.h"
#include "engine/ui/Canvas.h"

namespace quillora::kit {

namespace {
float PixelsPerUnit(const engine::Component& component) {
    const auto* scaler = component.getInParents<engine::CanvasScaler>();
    return scaler ? core::ScreenUtils::GetScaleForExpandMode(scaler->referenceResolution()) : 1;
}
}  // namespace

void ResolutionDependedObject::ScaleElementsVertical() {
    rect().setHeight(rect().height() / PixelsPerUnit(*this));
}

void UiResolutionDependedSize::UpdateState() {
    const engine::Vec2 size = rect().sizeDelta() / PixelsPerUnit(*this);
    // Each test rules out only the opposite axis, so `Both` passes the two of them.
    if (_axis != Axis::Horizontal) rect().setHeight(size.y);
    if (_axis != Axis::Vertical) rect().setWidth(size.x);
}

}  // namespace quillora::kit
