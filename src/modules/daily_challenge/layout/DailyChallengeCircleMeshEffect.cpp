/*
 * Builds the ellipse from pairs of points, one above and one below the centre line, and joins
 * neighbouring pairs with quads, going from right to left.
 */
#include "modules/daily_challenge/layout/DailyChallengeCircleMeshEffect.h"

#include "engine/object/RectTransform.h"

namespace quillora::daily {

void DailyChallengeCircleMeshEffect::modify(engine::Mesh& mesh, engine::Graphic& graphic) {
    if (PointsCount % 4 != 0) return;
    const engine::Rect area = graphic.rect().rectangle();
    const engine::Vec2 radius = area.size() / 2, center = area.center();
    const float limit = area.y + area.height * VerticalMaximum;
    const auto add = [&](float x, float y) {
        const float share = area.height > 0 ? std::clamp((y - area.y) / area.height, 0.f, 1.f) : 0;
        return mesh.add({{x, std::min(y, limit)}, engine::lerp(BottomColor, TopColor, share), {}});
    };

    mesh.clear();
    for (int k = 0; k < PointsCount / 2; ++k) {
        const float direction = 2 * engine::Pi * static_cast<float>(k) / static_cast<float>(PointsCount);
        // Bends the angle so that the point lies in the wanted direction from the centre. With
        // radii 200 and 100, a direction of 45 degrees becomes about 63, which gives 89 across and
        // 89 up.
        const float angle = std::atan2(radius.x * std::sin(direction), radius.y * std::cos(direction));
        const float x = center.x + radius.x * std::cos(angle), rise = radius.y * std::sin(angle);
        const auto top = add(x, center.y + rise), bottom = add(x, center.y - rise);
        // Each pair adds two points, so the previous pair's are two back.
        if (k > 0) mesh.quad(top - 2, bottom - 2, bottom, top);
    }
}

}  // namespace quillora::daily
