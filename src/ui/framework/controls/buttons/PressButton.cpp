#include "ui/framework/controls/buttons/PressButton.h"

namespace quillora::ui {

void PressButton::Show(NimboButtonState state, bool instant) {
    TransitionTo(state, instant);
    _pressState = state;
}

void PressButton::onPointerDown(const engine::PointerEvent& event) {
    if (!isInteractable()) return;
    if (ShowsPresses()) Show(NimboButtonState::Pressed, false);
    Button::onPointerDown(event);
}

void PressButton::onPointerExit(const engine::PointerEvent& event) {
    if (isInteractable() && ShowsPresses()) Show(NimboButtonState::Normal, false);
    Button::onPointerExit(
        event);  // always, or a button that was switched off meanwhile believes the finger still there
}

void PressButton::onStateChanged(Control::State state, bool instant) {
    PrepareToShow();
    if (!ShowsPresses()) return;
    const bool wasDisabled = _pressState == NimboButtonState::Disabled;
    switch (state) {
        case Control::State::Normal:  // the end of a press has been shown already
            if (instant || wasDisabled) Show(NimboButtonState::Normal, instant);
            break;
        case Control::State::Highlighted:
            Show(NimboButtonState::Normal, instant);
            break;
        case Control::State::Pressed:  // its beginning too, unless the button was off then
            if (instant || wasDisabled) Show(NimboButtonState::Pressed, instant);
            break;
        case Control::State::Selected:
            break;
        case Control::State::Disabled:
            Show(NimboButtonState::Disabled, instant);
            break;
    }
}

engine::Vec3 ScaleKeepingSides(const engine::RectTransform& rect, float factor) {
    return {rect.scale().x > 0 ? factor : -factor, factor, 1};
}

}  // namespace quillora::ui
