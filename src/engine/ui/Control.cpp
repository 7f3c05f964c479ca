/*
 * Works out a control's state from its own switch, the canvas groups above it, the pointer flags
 * and the keyboard, and shows it as a tint. The pointer handlers store a flag and call
 * updateState, which tells onStateChanged when the result differs from the stored state; enabling
 * tells it without a fade. Derived classes join in through hasKeyboard and onStateChanged.
 */
#include "engine/ui/Control.h"

#include "engine/draw/Graphic.h"
#include "engine/ui/Canvas.h"

namespace engine {

void Control::setInteractable(bool interactable) {
    _interactable = interactable;
    updateState();
}

bool Control::isInteractable() const {
    if (!_interactable) return false;
    // The walk begins at the control's own object, so a group beside it counts too. A group that
    // is off decides before its ignoreParentGroups is asked.
    for (const Object* object = &this->object(); object; object = object->parent()) {
        const auto* group = object->get<CanvasGroup>();
        if (!group || !group->isActiveAndEnabled()) continue;
        if (!group->interactable()) return false;
        if (group->ignoreParentGroups()) break;
    }
    return true;
}

void Control::setTransition(Transition transition) {
    _transition = transition;
    Graphic* graphic = _targetGraphic ? _targetGraphic.get() : get<Graphic>();
    // onStateChanged does nothing without the tint transition, so the last tint would stay on the
    // graphic.
    if (transition == Transition::None && graphic) graphic->fadeTint(Color::white(), 0);
}

void Control::setTints(const ControlTints& tints) {
    _tints = tints;
    if (isActiveAndEnabled()) onStateChanged(_state, true);
}

Control::State Control::currentState() const {
    if (!isInteractable()) return State::Disabled;
    // A pressed finger that slides off the control no longer shows Pressed, but does so again when
    // it returns.
    if (_pressed && _under) return State::Pressed;
    if (hasKeyboard()) return State::Selected;
    return _under ? State::Highlighted : State::Normal;
}

void Control::updateState() {
    if (!isActiveAndEnabled()) return;
    const State now = currentState();
    if (std::exchange(_state, now) != now) onStateChanged(now, false);
}

void Control::onEnabled() {
    _state = currentState();
    onStateChanged(_state, true);
}

void Control::onDisabled() {
    _pressed = _under = false;
}

void Control::onPointerDown(const PointerEvent&) {
    _pressed = true;
    updateState();
}
void Control::onPointerUp(const PointerEvent&) {
    _pressed = false;
    updateState();
}
void Control::onPointerEnter(const PointerEvent&) {
    _under = true;
    updateState();
}
void Control::onPointerExit(const PointerEvent&) {
    _under = false;
    updateState();
}

void Control::onStateChanged(State state, bool instant) {
    if (_transition != Transition::Tint) return;
    Graphic* graphic = _targetGraphic ? _targetGraphic.get() : get<Graphic>();
    if (!graphic) return;
    // The state is the index here, so the colours must keep the order of State's enumerators.
    const Color colors[] = {_tints.normal, _tints.highlighted, _tints.pressed, _tints.selected, _tints.disabled};
    graphic->fadeTint(colors[static_cast<int>(state)], instant ? 0 : _tints.fadeDuration);
}

}  // namespace engine
