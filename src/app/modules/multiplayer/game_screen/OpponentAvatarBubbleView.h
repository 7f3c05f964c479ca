#pragma once

#include "engine/draw/Graphic.h"
#include "engine/motion/Motion.h"
#include "screens/session/turns/ButtonStates.h"

namespace quillora::app {

/// Dots that light up one after the other while a friend thinks.
class OpponentAvatarBubbleView : public engine::Component, public session::IThinkingBubble {
public:
    void StartAnimation() override;
    /// The dots stay as they are.
    void StopAnimation() override { _animation.stop(); }

private:
    std::vector<engine::Ref<engine::Graphic>> _dots;
    engine::Animation _animation{this};

    REFLECT(OpponentAvatarBubbleView, (engine::Component, session::IThinkingBubble), _dots)
};

}  // namespace quillora::app
