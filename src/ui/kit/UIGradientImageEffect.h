#pragma once

#include "engine/draw/Graphic.h"

namespace quillora::kit {

/// Hands four colours, without their alphas, to the graphic's shader: the first three are the xyz of `uv1`, `uv2` and
/// `uv3`, the fourth is the w of the three.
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

    void modify(engine::Mesh& mesh, engine::Graphic&) override;

private:
    void Change(engine::Color& stored, engine::Color color);

    engine::Color imageColor1{1, 0, 0}, imageColor2{0, 1, 0}, imageColor3{0, 0, 1}, imageColor4{1, 1, 1};

    REFLECT(UIGradientImageEffect, (engine::MeshEffect), imageColor1, imageColor2, imageColor3, imageColor4)
};

}  // namespace quillora::kit
