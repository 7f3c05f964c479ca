/*
 * Builds the line's mesh as a fan of triangles for each round end and a quad between them, all
 * from the flattened end points and the width.
 */
#include "ui/widgets/color_space/LineRenderer.h"

#include "engine/object/RectTransform.h"

namespace quillora::widgets {

using engine::Vec2;

void LineRenderer::buildMesh(engine::Mesh& mesh) {
    constexpr Vec2 Depth{0.45f, 0.3f};
    constexpr std::uint32_t CapVertices = 8;
    const auto flat = [this, Depth](engine::Vec3 point) {
        return point.xy() + Depth * point.z - rect().localPosition().xy();
    };
    // Without a length both parts are 0 and atan2 gives 0, so the two halves still close into a
    // full circle.
    const Vec2 way = flat(_positions[1]) - flat(_positions[0]);

    // Half a circle around each end, which together are the outline.
    for (std::size_t end = 0; end < 2; ++end) {
        const float from = std::atan2(way.y, way.x) + engine::Pi * (end == 0 ? 0.5f : 1.5f);
        for (std::uint32_t i = 0; i <= CapVertices + 1; ++i) {
            const float angle = from + engine::Pi * static_cast<float>(i) / (CapVertices + 1);
            mesh.add({flat(_positions[end]) + Vec2{std::cos(angle), std::sin(angle)} * (_width / 2), _colors[end], {}});
        }
    }
    const std::uint32_t perEnd = CapVertices + 2;
    for (const std::uint32_t first : {0u, perEnd})
        for (std::uint32_t i = 1; i + 1 < perEnd; ++i) mesh.triangle(first, first + i, first + i + 1);
    // Each end has 10 vertices, so this joins 0, 9, 10 and 19: the points where the half circles
    // meet the straight sides.
    mesh.quad(0, perEnd - 1, perEnd, 2 * perEnd - 1);
}

}  // namespace quillora::widgets
