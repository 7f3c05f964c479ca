/*
 * Tints the vertices a mesh already has between two colours and multiplies their own colour
 * instead of replacing it. The angle becomes a direction, which is fitted to the rectangle's shape
 * unless that is switched off, and a matrix then turns each position into a share of the way.
 */
#include "ui/widgets/gradients/UIGradient.h"

#include "engine/object/RectTransform.h"

namespace quillora::widgets {

using engine::Vec2;

void UIGradient::modify(engine::Mesh& mesh, engine::Graphic& graphic) {
    const engine::Rect area = graphic.rect().rectangle();
    Vec2 direction = UIGradientUtils::RotationDir(m_angle);
    if (!m_ignoreRatio) direction = UIGradientUtils::CompensateAspectRatio(area, direction);
    const auto toGradient = UIGradientUtils::LocalPositionMatrix(area, direction);
    for (engine::Vertex& vertex : mesh.vertices) {
        // At 0 degrees the share runs from 0 at the bottom, m_color2, to 1 at the top, m_color1.
        // Slanted directions go past these limits: at 45 degrees a square's corner reaches about
        // 1.21.
        const float share = std::clamp((toGradient * vertex.position.xy()).y, 0.f, 1.f);
        vertex.color = engine::Color(vertex.color) * engine::lerp(m_color2, m_color1, share);
    }
}

Vec2 UIGradientUtils::RotationDir(float angle) {
    return {std::cos(engine::radians(angle)), std::sin(engine::radians(angle))};
}

Vec2 UIGradientUtils::CompensateAspectRatio(engine::Rect rect, Vec2 direction) {
    // In a rectangle 200 wide and 100 high, 45 degrees end up as about (0.447, 0.894).
    if (rect.width != 0) direction.x *= rect.height / rect.width;
    return direction.length() > 1e-5f ? direction / direction.length() : Vec2();
}

UIGradientUtils::Matrix2x3 UIGradientUtils::LocalPositionMatrix(engine::Rect rect, Vec2 direction) {
    // A side of no length gives 0 instead of a division by zero, so it adds nothing to the share.
    const auto inverse = [](float length) { return length == 0 ? 0 : 1 / length; };
    const Vec2 perUnit{inverse(rect.width), inverse(rect.height)}, middle = rect.center() * perUnit;
    const auto [cos, sin] = direction;
    return {cos * perUnit.x, sin * perUnit.y, 0.5f - (cos * middle.x - sin * middle.y),
            sin * perUnit.x, cos * perUnit.y, 0.5f - (sin * middle.x + cos * middle.y)};
}

}  // namespace quillora::widgets
