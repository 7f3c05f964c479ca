/*
 * Works out which part of the screen is free of bars, and fits a rectangle to it. The Android and
 * iOS detectors keep their last answer and measure again when forced, or, unless paused, when the
 * screen size changes or enough frames have passed. The smallest-size detector wraps another one
 * and remembers an area for each screen size. The anchors component reads the result through
 * `ScreenUtils` at the start and after each turn.
 */
#include "core/screen/SafeArea.h"

#include "core/native/NativeBridge.h"
#include "core/screen/ScreenUtils.h"
#include "engine/app/Application.h"
#include "engine/object/RectTransform.h"

namespace quillora::core {

namespace {
// Strings, as the bridge takes them: a still screen asks several times a second, and allocates nothing.
const std::string UtilsClass = "com.quillora.core.CoreGameboxUtils", GetStatusBarHeight = "GetStatusBarHeight";
std::int64_t frame() {
    return static_cast<std::int64_t>(engine::app().clock().frame());
}
}  // namespace

engine::Rect SafeAreaDetectorAndroid::SafeArea(bool force) {
    const engine::Vec2i screen = ScreenUtils::ScreenSize();
    const bool resized = screen.y != _lastUpdatedHeight;
    // The stored frame starts far below zero, so the first call that isn't paused measures at
    // once.
    if (force || (!_pause && (resized || frame() - _lastUpdatedFrame > _frameInterval))) {
        _top = static_cast<int>(NativeBridge::CallStatic(UtilsClass, GetStatusBarHeight).asInteger());
        if (resized)
            _bottom = static_cast<int>(
                NativeBridge::CallStatic(UtilsClass, "PointsToPixels", {engine::Value(_safePointsBottom)}).asInteger());
        _lastUpdatedFrame = frame();
        _lastUpdatedHeight = screen.y;
    }
    // With a screen of 1080 by 2400, a top of 80 and a bottom of 48, this gives y 48 and height
    // 2272.
    return {0, static_cast<float>(_bottom), static_cast<float>(screen.x),
            static_cast<float>(screen.y - _top - _bottom)};
}

engine::Rect SafeAreaDetectorIos::SafeArea(bool force) {
    const engine::Vec2i screen = ScreenUtils::ScreenSize();
    if (force || (!_pause && (screen.x != _lastUpdatedWidth || frame() - _lastUpdatedFrame > _frameInterval))) {
        constexpr int SmallScreenHeight = 1136;
        _safeAreaCached = engine::app().device().safeArea();
        // Small screens report no status bar.
        if (screen.y <= SmallScreenHeight && std::fabs(_safeAreaCached.height - screen.y) < 0.1f)
            _safeAreaCached = {0, 0, static_cast<float>(screen.x), static_cast<float>(screen.y - _iphone5TopSafeSpace)};
        _lastUpdatedFrame = frame();
        _lastUpdatedWidth = screen.x;
    }
    return _safeAreaCached;
}

engine::Rect SafeAreaDetectorGamebox::SafeArea(bool) {
    return engine::app().device().safeArea();
}

bool SafeAreaMinSizeDetector::IsValidSafeArea(engine::Vec2i screen, engine::Rect area) {
    // A square screen counts as upright. An area of 2400 by 1000 on a screen of 1080 by 2400 is
    // refused.
    return screen.y >= screen.x ? area.width <= area.height : area.width > area.height;
}

engine::Rect SafeAreaMinSizeDetector::SafeArea(bool force) {
    const engine::Rect area = _safeAreaDetector->SafeArea(force);
    const engine::Vec2i screen = ScreenUtils::ScreenSize();
    const bool valid = IsValidSafeArea(screen, area);
    const auto stored = _safeAreas.find({screen.x, screen.y});
    if (stored == _safeAreas.end()) {
        // An area that lies the wrong way is still returned, but not remembered, as it would then
        // hold down later answers.
        if (valid) _safeAreas[{screen.x, screen.y}] = area;
        return area;
    }
    // Only heights are compared: after 2300 and then 2272, a later 2300 still gives 2272, even
    // when forced.
    if (valid && area.height < stored->second.height) stored->second = area;
    return stored->second;
}

void SafeAreaAnchors::onStarted() {
    UpdateSafeArea();
    ScreenUtils::OrientationChanged().subscribe(this, [this](engine::ScreenOrientation) { UpdateSafeArea(); });
}

void SafeAreaAnchors::UpdateSafeArea() {
    const float height = static_cast<float>(ScreenUtils::ScreenSize().y);
    const engine::Rect area = ScreenUtils::SafeArea();
    // With no offset and no extra size, the anchors alone decide the rectangle.
    rect().setAnchoredPosition({0, 0});
    rect().setSizeDelta({0, 0});
    rect().setAnchors({0, area.y / height}, {1, area.yMax() / height});
}

}  // namespace quillora::core
