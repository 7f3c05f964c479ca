/*
 * Opens a window behind a full cover: the image is made opaque, the caller's show logic runs under
 * it, and a tween then fades it out and switches it off. The window code starts it through the
 * show-animation interface and learns from the completion callback that the fade is over.
 */
#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Tween.h"
#include "modules/events_preparation/ui/AnimationConstants.h"
#include "ui/framework/windows/WindowAnimation.h"

namespace quillora::preparation {

/// A cover over the screen, which fades away when that opens.
class EventPreparationScreenAppearAnimation : public engine::Component, public ui::IShowAnimation {
public:
    // Either callback may be empty.
    void PlayShow(std::function<void()> showLogic, std::function<void()> onComplete) override {
        _animationImage->object().setActive(true);
        _animationImage->setAlpha(1);
        // Runs while the cover is opaque, so the set-up isn't seen.
        if (showLogic) showLogic();
        _animation.play(engine::fade(_animationImage, 0)
                            .over(Animation::ScreenAppearDuration)
                            .ease(engine::inOutQuad)
                            .onCompleted([this, onComplete = std::move(onComplete)] {
                                // The cover goes before the caller is told, so onComplete finds
                                // the screen uncovered.
                                _animationImage->object().setActive(false);
                                if (onComplete) onComplete();
                            }));
    }

private:
    engine::Ref<engine::Image> _animationImage;
    engine::Animation _animation{this};

    REFLECT(EventPreparationScreenAppearAnimation, (engine::Component, ui::IShowAnimation), _animationImage)
};

}  // namespace quillora::preparation
