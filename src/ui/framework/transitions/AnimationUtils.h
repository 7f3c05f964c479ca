#pragma once

#include "engine/motion/Ease.h"

namespace quillora::ui {

struct AnimationUtils {
    /// The cubic Bézier curve from (0, 0) to (1, 1) with these control points.
    static constexpr engine::Ease CreateCurve(float x1, float y1, float x2, float y2) {
        return engine::bezier(x1, y1, x2, y2);
    }
    /// What windows and controls move on, unless they say otherwise.
    static constexpr engine::Ease DefaultCurve() { return CreateCurve(0.25f, 0.1f, 0.25f, 1); }
};

}  // namespace quillora::ui
