#pragma once

#include "engine/motion/Tween.h"
#include "engine/object/RectTransform.h"

namespace quillora::events {

/// A flight along one curve, from where the object is. The factors say how much of the way, across and up, lies between
/// each end and its control point.
struct CurvePathAnimation {
    struct Factors {
        Factors(engine::Vec2 start, engine::Vec2 finish) : Start(start), Finish(finish) {}
        /// It leaves upright and arrives level.
        Factors(float curveFactor) : Factors({0, curveFactor}, {1 - curveFactor, 0}) {}

        engine::Vec2 Start, Finish;
    };

    /// The finish, then the control points next to the start and next to the finish.
    static std::vector<engine::Vec3> GetPoints(engine::Vec3 start, engine::Vec3 finish, Factors factors) {
        const engine::Vec2 way{finish.x - start.x, finish.y - start.y};
        return {finish,
                {start.x + factors.Start.x * way.x, start.y + factors.Start.y * way.y, start.z},
                {finish.x - factors.Finish.x * way.x, finish.y - factors.Finish.y * way.y, finish.z}};
    }

    static engine::Tween<float> GetPathTween(engine::RectTransform& movable, engine::Vec3 finishPoint, float duration,
                                             engine::Ease ease, Factors factors) {
        return engine::moveAlong(movable, GetPoints(movable.position(), finishPoint, factors))
            .over(duration)
            .ease(ease);
    }

    /// In the parent's coordinates.
    static engine::Tween<float> GetLocalPathTween(engine::RectTransform& movable, engine::Vec3 finishPoint,
                                                  float duration, engine::Ease ease, Factors factors) {
        return engine::moveAlong(movable, GetPoints(movable.localPosition(), finishPoint, factors), false)
            .over(duration)
            .ease(ease);
    }
};

}  // namespace quillora::events
