/*
 * Replaces a graphic's mesh with a middle vertex and one ring for each further stop, every ring
 * joined to the one before. The themed effect resolves its colours on first use and keeps them
 * until UpdateGradientPointsList runs again.
 */
#include "ui/widgets/gradients/RadialGradient.h"

#include "engine/object/RectTransform.h"

namespace quillora::widgets {

void NimboBaseRadialGradientMeshEffect::modify(engine::Mesh& mesh, engine::Graphic& graphic) {
    const GradientPoints points = GetGradientData();
    const std::uint32_t corners = GetPointsCount();
    if (points.size() < 2 || corners <= 2) return;

    const engine::Rect area = graphic.rect().rectangle();
    const engine::Vec2 halfAxes = area.size() / 2;
    // Vertex 0 is the middle. With 72 corners, ring 2 begins at 73, and corner 72 wraps round to 0
    // to close the ring.
    const auto index = [corners](std::uint32_t ring, std::uint32_t corner) {
        return ring == 0 ? 0 : 1 + (ring - 1) * corners + corner % corners;
    };
    mesh.clear();
    mesh.add({area.center(), points.front().Color, {}});
    for (std::uint32_t ring = 1; ring < points.size(); ++ring) {
        const engine::Vec2 reach = halfAxes * std::clamp(points[ring].Position, 0.f, 1.f);
        for (std::uint32_t corner = 0; corner < corners; ++corner) {
            // Seen from the middle, the corners are evenly spread.
            const float seen = 2 * engine::Pi * static_cast<float>(corner) / static_cast<float>(corners);
            // With half axes of 100 and 50, a corner seen at 45 degrees gets an angle of about
            // 63.4, which puts it at (44.7, 44.7) from the middle.
            const float angle = std::atan2(halfAxes.x * std::sin(seen), halfAxes.y * std::cos(seen));
            mesh.add({area.center() + reach * engine::Vec2{std::cos(angle), std::sin(angle)}, points[ring].Color, {}});
            // This also names corners that are added only later in the loop. In ring 1 both inner
            // corners are the middle.
            mesh.quad(index(ring - 1, corner + 1), index(ring, corner + 1), index(ring, corner),
                      index(ring - 1, corner));
        }
    }
}

GradientPoints NimboThemedRadialGradientMeshEffect::GetGradientData() {
    Initialize();
    return _points;
}

void NimboThemedRadialGradientMeshEffect::UpdateGradientPointsList() {
    if (Scriptable) _points = InPresentTheme(Scriptable->Points);
}

}  // namespace quillora::widgets
