#pragma once

#include "engine/draw/Graphic.h"
#include "engine/motion/Motion.h"

namespace quillora::session {

/// Dots that light up one after the other while a friend thinks.
class OpponentAvatarBubbleView : public engine::Component {
public:
    void StartAnimation();
    /// The dots stay as they are.
    void StopAnimation() { _animation.stop(); }

private:
    std::vector<engine::Ref<engine::Graphic>> _dots;
    engine::Animation _animation{this};

    REFLECT(OpponentAvatarBubbleView, (engine::Component), _dots)
};

}  // namespace quillora::session
