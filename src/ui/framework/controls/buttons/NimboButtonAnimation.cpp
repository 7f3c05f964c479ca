/*
 * Takes a button from the look of one state to that of another with motions tagged with the
 * button's object. The three transitions pick a state and a duration and meet in `Play`, which
 * drops a request for the current state, stops what is still running and plays what the virtual
 * `Transition` builds. That is a fade of the colours in the base class; the scale animation joins
 * a change of size to it.
 */
#include "ui/framework/controls/buttons/NimboButtonAnimation.h"

#include "engine/app/Application.h"
#include "engine/motion/Tweens.h"
#include "ui/framework/controls/buttons/NimboAnimatedButton.h"

namespace quillora::ui {

using engine::Motion;
using engine::Playing;

Playing NimboButtonDefaultAnimation::TransitionToPressed(NimboAnimatedButton& button, bool instant) {
    return Play(button, NimboButtonState::Pressed, Settings.Duration, instant);
}
Playing NimboButtonDefaultAnimation::TransitionToNormal(NimboAnimatedButton& button, bool instant) {
    return Play(button, NimboButtonState::Normal, Settings.DurationBack, instant);
}
Playing NimboButtonDefaultAnimation::TransitionToDisabled(NimboAnimatedButton& button, bool instant) {
    return Play(button, NimboButtonState::Disabled, Settings.Duration, instant);
}

Playing NimboButtonDefaultAnimation::Play(NimboAnimatedButton& button, NimboButtonState state, float duration,
                                          bool instant) {
    if (button.State() == state) return {};
    // Must come before `Transition`: the new motions carry the same tag and would be stopped with
    // the old ones.
    KillAnimations(button);
    return Transition(button, state, duration, instant).play(&button);
}

// Finds the motions by the button's object, the tag that `UpdateColors` and `Transition` give to
// their sequences. A new sequence needs it too, or it runs on against the next transition.
void NimboButtonDefaultAnimation::KillAnimations(NimboAnimatedButton& button) {
    engine::app().tweens().stop(button.object());
}

Motion NimboButtonDefaultAnimation::UpdateColors(NimboAnimatedButton& button, NimboButtonState state, float duration,
                                                 bool instant) {
    if (instant) {
        button.SetColors(button.GetButtonColors(state));
        return {};
    }
    const NimboButtonColors colors = button.GetButtonColors(state);
    auto fade = [&](engine::Graphic& graphic, engine::Color color) {
        return tint(&graphic, color).over(duration).ease(Settings.DefaultCurve);
    };
    engine::Sequence fades =
        engine::sequence().append(fade(*button.Background, colors.Background)).join(fade(*button.Text, colors.Text));
    // The shadow is optional, while `Background` and `Text` are used without a check and must be
    // set.
    if (button.Shadow) fades.join(fade(*button.Shadow, colors.Shadow));
    // The colours are asked for again, as the theme may have changed meanwhile.
    return std::move(fades).linkedTo(&button).taggedWith(&button.object()).onEnded([&button, state] {
        button.SetColors(button.GetButtonColors(state));
    });
}

Motion NimboButtonScaleAnimation::Transition(NimboAnimatedButton& button, NimboButtonState state, float duration,
                                             bool instant) {
    const bool isPress = state == NimboButtonState::Pressed;
    // Every state but `Pressed` goes to factor 1. With a `PressedScale` of 0.9, a button mirrored
    // to an x scale of -1 shrinks to (-0.9, 0.9, 1).
    const engine::Vec3 target = ScaleKeepingSides(*button.AnimationRect, isPress ? PressedScale : 1);
    // Comes before the test for `instant`, as an instant change sets the colours right in this
    // call and leaves only the scale to do.
    Motion colors = UpdateColors(button, state, duration, instant);
    if (instant) {
        button.AnimationRect->setScale(target);
        return {};
    }
    engine::Sequence transition =
        engine::sequence()
            .append(scale(button.AnimationRect, target).over(duration).ease(Settings.DefaultCurve))
            .join(std::move(colors))
            .linkedTo(&button)
            .taggedWith(&button.object());
    if (!isPress) transition.onEnded([&button, target] { button.AnimationRect->setScale(target); });
    return transition;
}

}  // namespace quillora::ui
