/*
 * Keeps four colours that reach the shader as vertex data: a setter only stores its colour and, if
 * it differs noticeably, asks for a rebuild, in which modify writes all four to the mesh.
 */
#pragma once

#include "engine/draw/Graphic.h"

namespace quillora::widgets {

/// Hands four colours, without their alpha, to the graphic's material, such as "widgets/four_colors".
class UIGradientImageEffect : public engine::MeshEffect {
public:
    engine::Color ImageColor1() const { return imageColor1; }
    engine::Color ImageColor2() const { return imageColor2; }
    engine::Color ImageColor3() const { return imageColor3; }
    engine::Color ImageColor4() const { return imageColor4; }
    void SetImageColor1(engine::Color color) { Change(imageColor1, color); }
    void SetImageColor2(engine::Color color) { Change(imageColor2, color); }
    void SetImageColor3(engine::Color color) { Change(imageColor3, color); }
    void SetImageColor4(engine::Color color) { Change(imageColor4, color); }

    void modify(engine::Mesh& mesh, engine::Graphic& graphic) override;

private:
    void Change(engine::Color& field, engine::Color color);

    // Code should change these through the setters: a direct write would not ask for a rebuild.
    engine::Color imageColor1{1, 0, 0, 1}, imageColor2{0, 1, 0, 1}, imageColor3{0, 0, 1, 1}, imageColor4;

    REFLECT(UIGradientImageEffect, (engine::MeshEffect), imageColor1, imageColor2, imageColor3, imageColor4)
};

}  // namespace quillora::widgets
