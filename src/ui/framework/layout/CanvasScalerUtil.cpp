/*
 * Divides the screen's pixels by the device's native scale and gives the result to the canvas
 * scaler, at creation and after each screen change.
 */
#include "ui/framework/layout/CanvasScalerUtil.h"

#include "core/native/NativeBridge.h"
#include "core/screen/ScreenUtils.h"
#include "engine/app/Application.h"
#include "engine/platform/Device.h"
#include "engine/ui/Canvas.h"

namespace quillora::ui {

void CanvasScalerUtil::onCreated() {
    ApplyReferenceResolution();
    engine::app().device().onScreenChanged.subscribe(this, &CanvasScalerUtil::ApplyReferenceResolution);
}

void CanvasScalerUtil::ApplyReferenceResolution() {
    const auto scale = core::NativeBridge::CallStatic("com.quillora.DeviceHelper", "getNativeScale").asNumber();
    // A scale of zero leaves the resolution as it is and is never divided by.
    if (scale != 0) ApplyDynamicReferenceResolution(static_cast<float>(scale));
}

void CanvasScalerUtil::ApplyDynamicReferenceResolution(float scaleFactor) {
    const engine::Vec2i screen = core::ScreenUtils::ScreenSize();
    // At scale 3, a screen of 1200 by 2400 pixels becomes 400 by 800 units.
    if (auto* scaler = get<engine::CanvasScaler>())
        scaler->setReferenceResolution(
            {static_cast<float>(screen.x) / scaleFactor, static_cast<float>(screen.y) / scaleFactor});
}

}  // namespace quillora::ui
