#pragma once

#include "engine/motion/Tween.h"
#include "ui/framework/controls/buttons/NimboButtonStyle.h"
#include "ui/framework/transitions/AnimationUtils.h"

namespace quillora::ui {

class NimboAnimatedButton;

/// How buttons go over from one state to another. One object serves any number of buttons.
class INimboButtonAnimation {
public:
    virtual ~INimboButtonAnimation() = default;
    // These do nothing when the button is in the state already.
    virtual engine::Playing TransitionToPressed(NimboAnimatedButton& button, bool instant) = 0;
    virtual engine::Playing TransitionToNormal(NimboAnimatedButton& button, bool instant) = 0;
    virtual engine::Playing TransitionToDisabled(NimboAnimatedButton& button, bool instant) = 0;
    /// The change of the colours alone, to be played or placed in a sequence; none when it was instant.
    virtual engine::Motion UpdateColors(NimboAnimatedButton& button, NimboButtonState state, float duration,
                                        bool instant) = 0;
};

struct NimboButtonDefaultAnimationSettings {
    float Duration = 0.15f, DurationBack = 0.3f;  ///< seconds
    engine::Ease DefaultCurve = AnimationUtils::DefaultCurve();
};

/// Fades the colours.
class NimboButtonDefaultAnimation : public INimboButtonAnimation {
public:
    explicit NimboButtonDefaultAnimation(const NimboButtonDefaultAnimationSettings& settings = {})
        : Settings(settings) {}

    NimboButtonDefaultAnimationSettings Settings;

    engine::Playing TransitionToPressed(NimboAnimatedButton& button, bool instant) override;
    engine::Playing TransitionToNormal(NimboAnimatedButton& button, bool instant) override;
    engine::Playing TransitionToDisabled(NimboAnimatedButton& button, bool instant) override;
    engine::Motion UpdateColors(NimboAnimatedButton& button, NimboButtonState state, float duration,
                                bool instant) override;
    /// What it still plays on the button. The colours arrive at once.
    virtual void KillAnimations(NimboAnimatedButton& button);

protected:
    /// None when it was instant.
    virtual engine::Motion Transition(NimboAnimatedButton& button, NimboButtonState state, float duration,
                                      bool instant) {
        return UpdateColors(button, state, duration, instant);
    }

private:
    engine::Playing Play(NimboAnimatedButton& button, NimboButtonState state, float duration, bool instant);
};

struct NimboButtonScaleAnimationSettings : NimboButtonDefaultAnimationSettings {
    float PressedScale = 0.9f;
};

/// Shrinks the button under the finger too.
class NimboButtonScaleAnimation : public NimboButtonDefaultAnimation {
public:
    explicit NimboButtonScaleAnimation(const NimboButtonScaleAnimationSettings& settings = {})
        : NimboButtonDefaultAnimation(settings), PressedScale(settings.PressedScale) {}

    float PressedScale;

protected:
    engine::Motion Transition(NimboAnimatedButton& button, NimboButtonState state, float duration,
                              bool instant) override;
};

}  // namespace quillora::ui
