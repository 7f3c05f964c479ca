/*
 * Tests and limits the movement of upright boxes in the plane, working from their lowest and
 * highest corners.
 */
#include "core/extensions/Geometry.h"

namespace quillora::extensions {

bool ContainsXY(const Bounds& bounds, Vec3 point) {
    const Vec3 min = bounds.min(), max = bounds.max();
    return min.x <= point.x && point.x <= max.x && min.y <= point.y && point.y <= max.y;
}

// The second box is tested as if moved by addPosition. Boxes meet when their ranges overlap on
// both axes, and touching edges count.
bool IntersectsXY(const Bounds& bounds1, const Bounds& bounds2, Vec3 addPosition) {
    const Vec3 min = bounds2.min() + addPosition, max = bounds2.max() + addPosition;
    return bounds1.min().x <= max.x && bounds1.max().x >= min.x && bounds1.min().y <= max.y && bounds1.max().y >= min.y;
}

Vec3 AllowableDistanceXY(const Bounds& bounds1, const Bounds& bounds2, Vec3 addPosition, Vec2 direction) {
    constexpr float Gap = 0.0085f;
    const auto is = [&](Vec2 unit) {
        const Vec2 d = direction - unit;
        return d.x * d.x + d.y * d.y < 1e-10f;
    };
    const Vec3 min1 = bounds1.min(), max1 = bounds1.max(), min2 = bounds2.min(), max2 = bounds2.max();
    // With min1.x 5, max2.x 3 and a step of 4, the box would reach 7, so it may move 5 - 0.0085 -
    // 3 = 1.9915. If the edges already touch, the result is -0.0085, a small step back. Only edges
    // along the direction are compared.
    if (is({1, 0}) && min1.x <= addPosition.x + max2.x) return {min1.x - Gap - max2.x, 0};
    if (is({-1, 0}) && max1.x >= addPosition.x + min2.x) return {max1.x + Gap - min2.x, 0};
    if (is({0, 1}) && min1.y <= addPosition.y + max2.y) return {0, min1.y - Gap - max2.y};
    if (is({0, -1}) && max1.y >= addPosition.y + min2.y) return {0, max1.y + Gap - min2.y};
    return {};
}

}  // namespace quillora::extensions
