/*
 * Packs four colours into the extra channels of a mesh, the same values for each vertex. The
 * setters go through `Change`, which asks for a rebuild so that `modify` runs with the new
 * colours.
 */
#include "ui/kit/UIGradientImageEffect.h"

namespace quillora::kit {

using engine::Color;

void UIGradientImageEffect::Change(Color& stored, Color color) {
    const auto squared = [](float x) { return x * x; };
    const float distance = squared(stored.r - color.r) + squared(stored.g - color.g) + squared(stored.b - color.b) +
                           squared(stored.a - color.a);
    // The limit applies to the squared distance, so a change shorter than about 0.00001 is dropped
    // and costs no rebuild.
    if (distance < 1e-10f) return;
    stored = color;
    markForRebuild();
}

void UIGradientImageEffect::modify(engine::Mesh& mesh, engine::Graphic&) {
    const auto channel = [](Color color, float w) { return engine::Vec4{color.r, color.g, color.b, w}; };
    mesh.extras.resize(mesh.vertices.size());
    for (engine::VertexExtra& vertex : mesh.extras) {
        vertex.uv1 = channel(imageColor1, imageColor4.r);
        vertex.uv2 = channel(imageColor2, imageColor4.g);
        vertex.uv3 = channel(imageColor3, imageColor4.b);
    }
}

}  // namespace quillora::kit
