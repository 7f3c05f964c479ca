/*
 * Writes the same three vectors to each vertex of a mesh, so a shader reads constant colours
 * across the graphic; storing a new colour asks for a rebuild, one that is practically equal does
 * not.
 */
#include "ui/widgets/gradients/UIGradientImageEffect.h"

namespace quillora::widgets {

void UIGradientImageEffect::modify(engine::Mesh& mesh, engine::Graphic&) {
    // The fourth colour travels in what the other three leave free.
    const auto with = [](engine::Color color, float channel) {
        return engine::Vec4{color.r, color.g, color.b, channel};
    };
    mesh.extras.resize(mesh.vertices.size());
    for (engine::VertexExtra& extra : mesh.extras) {
        extra.uv1 = with(imageColor1, imageColor4.r);
        extra.uv2 = with(imageColor2, imageColor4.g);
        extra.uv3 = with(imageColor3, imageColor4.b);
    }
}

void UIGradientImageEffect::Change(engine::Color& field, engine::Color color) {
    // std::hypot takes at most three values, hence two steps. One 8-bit step in a channel, 1/255
    // or about 0.004, is well above the limit.
    const float difference =
        std::hypot(std::hypot(field.r - color.r, field.g - color.g), field.b - color.b, field.a - color.a);
    if (difference < 1e-5f) return;
    field = color;
    markForRebuild();
}

}  // namespace quillora::widgets
