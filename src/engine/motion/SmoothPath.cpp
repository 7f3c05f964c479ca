#include "engine/motion/SmoothPath.h"

namespace engine {

std::vector<Vec3> smoothPath(Vec3 from, std::span<const Vec3> points) {
    // Each piece leaves a point in the direction from the one before it to the one after it.
    std::vector<Vec3> way{from, from};
    way.insert(way.end(), points.begin(), points.end());
    way.push_back(way.back());
    std::vector<Vec3> curves;
    for (std::size_t i = 1; i + 2 < way.size(); ++i) {
        const Vec3 start = way[i], end = way[i + 1];
        curves.insert(curves.end(),
                      {end, start + (end - way[i - 1]) * (1 / 6.f), end - (way[i + 2] - start) * (1 / 6.f)});
    }
    return curves;
}

}  // namespace engine
