#pragma once

#include "engine/motion/Ease.h"
#include "engine/object/RectTransform.h"

namespace quillora::postcard {

struct PostcardAnimationUtils {
    /// Seconds in which one postcard gives way to another.
    static constexpr float MoveDuration = 0.33f;

    /// A cubic Bézier ease. A control point that lies on its end of the curve makes that end flat.
    static constexpr engine::Ease CreateCurve(float x1, float y1, float x2, float y2) {
        if (x1 == 0 && y1 == 0) return engine::bezier(1.f / 3, 0, x2, y2);
        if (x2 == 1 && y2 == 1) return engine::bezier(x1, y1, 2.f / 3, 1);
        return engine::bezier(x1, y1, x2, y2);
    }
    static engine::Ease CreateCurve(engine::Vec4 points) { return CreateCurve(points.x, points.y, points.z, points.w); }
};

inline void SetAnchoredPositionY(engine::RectTransform& rect, float y) {
    rect.setAnchoredPosition({rect.anchoredPosition().x, y});
}

}  // namespace quillora::postcard
