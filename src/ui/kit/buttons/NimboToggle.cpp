/*
 * Both setters store `_state` before anything else, because `BackColor` and `KnobPlace` derive
 * their results from it.
 */
#include "ui/kit/buttons/NimboToggle.h"

#include "engine/motion/Tween.h"
#include "ui/kit/layout/Rectangles.h"

namespace quillora::kit {

float NimboToggle::KnobPlace() {
    // Measured before the knob is first moved; the absolute value makes either side of the middle
    // serve as the template's position.
    if (_travel == 0) _travel = std::abs(handle->rect().anchoredPosition().x);
    return _state ? _travel : -_travel;
}

void NimboToggle::SetState(bool state) {
    _state = state;
    _slide.play(engine::sequence()
                    .append(engine::tint(back, BackColor()).over(_Time))
                    .join(engine::moveX(handle, KnobPlace()).over(_Time)));
}

void NimboToggle::SetStartValue(bool state) {
    _slide.stop();
    _state = state;
    back->setColor(BackColor());
    SetAnchoredPositionX(handle->rect(), KnobPlace());
}

void NimboToggle::onPointerDown(const engine::PointerEvent&) {
    if (_slide.isActive()) return;
    SetState(!_state);
    // The handler is called through a copy, so it may unsubscribe or replace itself while it runs.
    if (const auto onClick = _onClick) onClick(_state);
}

}  // namespace quillora::kit
