/*
 * Sends a button's state changes to the animator of the current window style. In the default
 * style, or with a transition other than tint, the engine's own button handles them instead.
 */
#include "ui/kit/buttons/StyledAnimatedButton.h"

namespace quillora::kit {

void StyledAnimatedButton::UpdateImplementation(game::GameWindowStyle style) {
    // This must come before `_style` changes, since the old style is what finds the animator that
    // may still be playing.
    _animatorProvider.For(_style).Dispose();
    _style = style;
}

void StyledAnimatedButton::onStateChanged(State state, bool instant) {
    if (_style == game::GameWindowStyle::Default || transition() != Transition::Tint)
        return Button::onStateChanged(state, instant);
    IButtonAnimator& animator = _animatorProvider.For(_style);
    switch (state) {
        case State::Normal:
            return animator.DoNormalStateTransition(instant);
        case State::Highlighted:
            return animator.DoHighlightedStateTransition(instant);
        case State::Pressed:
            return animator.DoPressedStateTransition(instant);
        case State::Selected:
            return animator.DoSelectedStateTransition(instant);
        case State::Disabled:
            return animator.DoDisabledStateTransition(instant);
    }
    throw std::out_of_range("state");
}

// Stops the animation and ends the subscription, whose callback would otherwise reach a destroyed
// button.
void StyledAnimatedButton::onDestroyed() {
    _animatorProvider.For(_style).Dispose();
    _styleChanged.end();
}

}  // namespace quillora::kit
