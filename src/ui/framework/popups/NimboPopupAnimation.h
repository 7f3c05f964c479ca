#pragma once

#include "engine/draw/Graphic.h"
#include "engine/motion/Motion.h"
#include "engine/ui/Canvas.h"
#include "ui/framework/windows/WindowAnimation.h"

namespace quillora::ui {

/// Beside the view of a popup: its card grows and fades in over a dimmed background, also while the game is paused.
class NimboPopupAnimation : public engine::Component, public IShowAnimation, public IHideAnimation {
public:
    void PlayShow(std::function<void()> showLogic, std::function<void()> onComplete) override;
    void PlayHide(std::function<void()> hideLogic, std::function<void()> onComplete) override;

protected:
    engine::Ease _showEase = engine::outBack.overshoot(2);  ///< of the card

private:
    engine::Ref<engine::Graphic> _back;  ///< its own colour is the full dimming
    engine::Ref<engine::CanvasGroup> _content;
    engine::Animation _animation{this};

    REFLECT(NimboPopupAnimation, (engine::Component), _back, _content)
};

}  // namespace quillora::ui
