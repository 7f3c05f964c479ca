#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"
#include "ui/framework/transitions/NimboTransition.h"

namespace quillora::ui {

/// Dims with an image whose own colour is the full strength: from clear to that, or back.
class Blackout {
public:
    explicit Blackout(const engine::Component* owner) : _fade(owner) {}

    /// `staysOn`: it is still seen after it has come.
    void Play(engine::Image& image, NimboTransitionType type, float duration, engine::Ease curve, bool staysOn = false);

private:
    engine::Animation _fade;
};

}  // namespace quillora::ui
