/*
 * Turns two points and a radius into one cubic Bezier curve that closely follows the shorter arc
 * between them.
 */
#include "modules/events_preparation/ui/widgets/BezierCurveHelper.h"

#include <cmath>
#include <numbers>

namespace quillora::preparation {

std::optional<BezierCurveHelper::Arc> BezierCurveHelper::GetCurveOnCircle(engine::Vec2 start, engine::Vec2 end,
                                                                          float radius, bool isRightSideCircle) {
    const double dx = end.x - start.x, dy = end.y - start.y, distance = std::hypot(dx, dy);
    if (distance < 0.001) return std::nullopt;
    // A circle through both points needs a radius of at least half their distance; a smaller one
    // would put a negative number under the root below.
    const double half = distance / 2, r = std::max<double>(radius, half + 0.001);
    const double height = std::sqrt(r * r - half * half) * (isRightSideCircle ? 1 : -1);
    // From (0,0) to (6,0) with radius 5, half is 3 and height 4, so the centre is (3,4), or (3,-4)
    // without the flag.
    const double x = (start.x + end.x) / 2 - dy * height / distance, y = (start.y + end.y) / 2 + dx * height / distance;
    const double from = std::atan2(start.y - y, start.x - x), to = std::atan2(end.y - y, end.x - x);
    const double angle = std::remainder(to - from, 2 * std::numbers::pi);  // the short way round
    // Keeps the sign of the angle, so both handles turn with the direction of travel.
    const double control = std::tan(angle / 4) * 4 / 3 * r;
    const auto point = [](double px, double py) {
        return engine::Vec3(static_cast<float>(px), static_cast<float>(py), 0);
    };
    return Arc{engine::Vec2(static_cast<float>(x), static_cast<float>(y)),
               static_cast<float>(r),
               {point(end.x, end.y), point(start.x - std::sin(from) * control, start.y + std::cos(from) * control),
                point(end.x + std::sin(to) * control, end.y - std::cos(to) * control)}};
}

}  // namespace quillora::preparation
