#pragma once

#include "engine/draw/Graphic.h"

namespace quillora::widgets {

/// Tints a graphic's vertices from one colour to another. At 0 degrees the first is at the top, at 90 at the right.
class UIGradient : public engine::MeshEffect {
public:
    engine::Color m_color1, m_color2;
    float m_angle = 0;
    bool m_ignoreRatio = true;  ///< the angle is that of a square, stretched with the rectangle

    /// After the fields have been changed.
    void ManualUpdate() { markForRebuild(); }
    void modify(engine::Mesh& mesh, engine::Graphic& graphic) override;

    REFLECT(UIGradient, (engine::MeshEffect), m_color1, m_color2, m_angle, m_ignoreRatio)
};

struct UIGradientUtils {
    struct Matrix2x3 {
        float m00, m01, m02, m10, m11, m12;

        engine::Vec2 operator*(engine::Vec2 p) const {
            return {m00 * p.x - m01 * p.y + m02, m10 * p.x + m11 * p.y + m12};
        }
    };

    static engine::Vec2 RotationDir(float angle);
    static engine::Vec2 CompensateAspectRatio(engine::Rect rect, engine::Vec2 direction);
    /// To where the gradient runs along y, from 0 to 1. What has no width or no height lies in the middle that way.
    static Matrix2x3 LocalPositionMatrix(engine::Rect rect, engine::Vec2 direction);
};

}  // namespace quillora::widgets
