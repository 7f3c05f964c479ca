#pragma once

#include <cmath>

#include "engine/base/Math.h"

namespace quillora::extensions {

using engine::Vec2;
using engine::Vec3;

// Comparisons within a tolerance; a difference of exactly the tolerance is too much.
inline constexpr float Epsilon = 1e-5f;
inline bool EqualsX(Vec3 vector, Vec3 target, float epsilon = Epsilon) {
    return std::fabs(vector.x - target.x) < epsilon;
}
inline bool EqualsY(Vec3 vector, Vec3 target, float epsilon = Epsilon) {
    return std::fabs(vector.y - target.y) < epsilon;
}
inline bool EqualsZ(Vec3 vector, Vec3 target, float epsilon = Epsilon) {
    return std::fabs(vector.z - target.z) < epsilon;
}
inline bool EqualsXY(Vec3 vector, Vec3 target, float epsilon = Epsilon) {
    return EqualsX(vector, target, epsilon) && EqualsY(vector, target, epsilon);
}
inline bool EqualsXY(Vec2 vector, Vec2 target, float epsilon = Epsilon) {
    return EqualsXY(Vec3(vector), Vec3(target), epsilon);
}
inline bool EqualsXYZ(Vec3 vector, Vec3 target, float epsilon = Epsilon) {
    return EqualsXY(vector, target, epsilon) && EqualsZ(vector, target, epsilon);
}

/// An upright box by its centre and half sizes.
struct Bounds {
    Vec3 center, extents;
    Vec3 min() const { return center - extents; }
    Vec3 max() const { return center + extents; }
};

/// Edges belong to the box, and z is ignored.
bool ContainsXY(const Bounds& bounds, Vec3 point);
bool IntersectsXY(const Bounds& bounds1, const Bounds& bounds2, Vec3 addPosition = {});
/// How far `bounds2` may move along an axis direction before it touches `bounds1`, when moving by `addPosition` would
/// take it that far; else nothing. A small gap stays between the two.
Vec3 AllowableDistanceXY(const Bounds& bounds1, const Bounds& bounds2, Vec3 addPosition, Vec2 direction);

}  // namespace quillora::extensions
