#pragma once

#include <initializer_list>

#include "engine/draw/Graphic.h"
#include "engine/motion/Motion.h"
#include "engine/ui/Canvas.h"

namespace quillora::kit {

/// One look of something that has several, and whether it is to be seen. One that is missing is passed over.
struct Face {
    Face(const engine::Ref<engine::CanvasGroup>& group, bool isShown) : Group(group.get()), IsShown(isShown) {}
    template <std::derived_from<engine::Graphic> T>
    Face(const engine::Ref<T>& graphic, bool isShown) : Graphic(graphic.get()), IsShown(isShown) {}

    engine::CanvasGroup* Group = nullptr;
    engine::Graphic* Graphic = nullptr;
    bool IsShown;
};

inline constexpr float FaceFadeDuration = 0.3f;

/// Fades the faces in and out together, each from the alpha it has:
///
///     _fade.play(FadeFaces({{_activeVisual, interactable}, {_inactiveVisual, !interactable}}));
engine::Sequence FadeFaces(std::initializer_list<Face> faces, float duration = FaceFadeDuration);
/// The same at once.
void ShowFaces(std::initializer_list<Face> faces);

}  // namespace quillora::kit
