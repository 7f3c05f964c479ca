#pragma once

#include <span>
#include <vector>

#include "engine/base/Math.h"

namespace engine {

/// For `moveAlong`: a way without corners from a place through all the points (a Catmull-Rom spline).
std::vector<Vec3> smoothPath(Vec3 from, std::span<const Vec3> points);

}  // namespace engine
