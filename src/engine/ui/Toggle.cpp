/*
 * Turning a toggle on first switches off the others in its group, which raise their own events,
 * and only then raises this one's.
 */
#include "engine/ui/Toggle.h"

#include "engine/draw/Graphic.h"

namespace engine {

void Toggle::setIsOn(bool on) {
    if (_isOn == on) return;
    _isOn = on;
    showMark();
    if (on && _group) _group->switchedOn(*this);
    onValueChanged.raise(on);
}

void Toggle::setGroup(Ref<ToggleGroup> group) {
    if (_group) std::erase(_group->_toggles, this);
    _group = std::move(group);
    if (!_group) return;
    _group->_toggles.emplace_back(this);
    if (_isOn) _group->switchedOn(*this);
}

void Toggle::onCreated() {
    showMark();
    // Setting the group it already has enters the toggle in that group's list.
    setGroup(_group);
}

void Toggle::onPointerClick(const PointerEvent&) {
    if (isActiveAndEnabled() && isInteractable() && !(_isOn && _group)) setIsOn(!_isOn);
}

void Toggle::showMark() {
    if (_mark) _mark->setEnabled(_isOn);
}

void ToggleGroup::switchedOn(Toggle& toggle) {
    // Loops over a copy, since setIsOn raises events whose handlers may change the list.
    for (const auto& other : std::vector(_toggles))
        if (other && other != &toggle) other->setIsOn(false);
}

}  // namespace engine
