#pragma once

#include <array>

#include "engine/draw/Camera.h"
#include "engine/object/RectTransform.h"

namespace quillora::widgets {

/// For modules that point out a place on the screen.
struct UiUtils {
    /// The lower left and the upper right one, as shares of the screen.
    using Corners = std::array<engine::Vec2, 2>;

    /// Zeros without a camera. For a language from right to left they are counted from the right.
    static Corners GetRectCorners(const engine::RectTransform& rect, const engine::Camera* camera, bool isArabic);
    /// The same place in the units of a rectangle that fills the screen.
    static void SetRectByCorners(const Corners& corners, engine::Vec2& leftBottomCorner, engine::Vec2& sizeDelta,
                                 const engine::RectTransform& fullScreenRect);
};

}  // namespace quillora::widgets
