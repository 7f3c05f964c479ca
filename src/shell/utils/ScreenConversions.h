/*
 * Converts lengths between units, with the device's density as the common base, read anew at each
 * call.
 */
#pragma once

#include "engine/app/Application.h"
#include "engine/platform/Device.h"

namespace quillora::shell {

/// Between the screen's pixels, points (160 to the inch) and millimetres.
class ScreenConversions {
public:
    // A device that reports no density gets the default, which also keeps the divisions below from
    // dividing by zero.
    static float Dpi() { return Device().density() == 0 ? _DefaultDpi : Device().density(); }
    // At 320 dots to the inch, 10 points are 320 * 10 * 0.00625 = 20 pixels.
    static float PointsToPixels(float points) { return Dpi() * points * _OnePointInInch; }
    // The result is a share of the screen: 100 pixels on a height of 2000 give 0.05.
    static float PointsToScreenViewportHeight(float points) { return PointsToPixels(points) / Device().screenSize().y; }
    static float PointsToScreenViewportWidth(float points) { return PointsToPixels(points) / Device().screenSize().x; }
    static float PixelsToPoints(float pixels) { return pixels / (Dpi() * _OnePointInInch); }
    static float PixelsToMillimeters(float pixels) { return pixels * _MmInOneInch / Dpi(); }

private:
    static constexpr float _DefaultDpi = 72, _OnePointInInch = 0.00625f, _MmInOneInch = 25.4f;
    static const engine::Device& Device() { return engine::app().device(); }
};

}  // namespace quillora::shell
