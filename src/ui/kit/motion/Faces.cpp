/*
 * Shows or hides a set of looks by their alpha, either as one sequence of parallel fades or by
 * setting the values at once.
 */
#include "ui/kit/motion/Faces.h"

#include "engine/motion/Tween.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::kit {

engine::Sequence FadeFaces(std::initializer_list<Face> faces, float duration) {
    auto fades = engine::sequence();
    for (const Face& face : faces) {
        if (!face.Group && !face.Graphic) continue;
        const float alpha = face.IsShown ? 1 : 0;
        // The constructors of Face fill either Group or Graphic and leave the other null, so one
        // fade is enough.
        auto fade = face.Group ? engine::fade(face.Group, alpha) : engine::fade(face.Graphic, alpha);
        fades.insert(0, fade.over(duration).ease(DesignConstants::MainCurve_25_01_25_1));
    }
    return fades;
}

void ShowFaces(std::initializer_list<Face> faces) {
    for (const Face& face : faces) {
        const float alpha = face.IsShown ? 1 : 0;
        if (face.Group) face.Group->setAlpha(alpha);
        if (face.Graphic) face.Graphic->setAlpha(alpha);
    }
}

}  // namespace quillora::kit
