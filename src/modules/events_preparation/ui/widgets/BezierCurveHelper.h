#pragma once

#include <optional>
#include <vector>

#include "engine/base/Math.h"

namespace quillora::preparation {

/// A flight along a part of a circle.
struct BezierCurveHelper {
    struct Arc {
        engine::Vec2 Center;
        float Radius;  ///< at least half the way
        /// The end, then the control points next to the start and next to the end.
        std::vector<engine::Vec3> Points;
    };
    /// None for two points that are one.
    static std::optional<Arc> GetCurveOnCircle(engine::Vec2 start, engine::Vec2 end, float radius,
                                               bool isRightSideCircle);
};

}  // namespace quillora::preparation
