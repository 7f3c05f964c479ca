#pragma once

#include "engine/base/Event.h"
#include "engine/base/Math.h"
#include "engine/input/Pointer.h"
#include "engine/object/Component.h"

namespace engine {

class Graphic;

/// What a control lays over its graphic's own colour in each state.
struct ControlTints {
    Color normal, highlighted, pressed{0.78f, 0.78f, 0.78f}, selected, disabled{0.78f, 0.78f, 0.78f, 0.5f};
    float fadeDuration = 0.1f;

    REFLECT(ControlTints, (), normal, highlighted, pressed, selected, disabled, fadeDuration)
};

/// What a finger can operate: buttons, toggles, text fields. It knows its state and shows it in a colour over its
/// graphic, unless a derived class shows it in its own way.
class Control : public Component, public PointerDownHandler, public PointerUpHandler, public PointerOverHandler {
public:
    /// `Highlighted` is a finger that has just let go; `Selected` has the keyboard.
    enum class State { Normal, Highlighted, Pressed, Selected, Disabled };
    State state() const { return _state; }

    /// The control's own switch.
    bool interactable() const { return _interactable; }
    void setInteractable(bool interactable);
    /// Switched on here and in the canvas groups above.
    bool isInteractable() const;

    enum class Transition { None, Tint };
    Transition transition() const { return _transition; }
    void setTransition(Transition transition);
    const ControlTints& tints() const { return _tints; }
    void setTints(const ControlTints& tints);
    /// None: the first graphic on the same object.
    const Ref<Graphic>& targetGraphic() const { return _targetGraphic; }
    void setTargetGraphic(Ref<Graphic> graphic) { _targetGraphic = std::move(graphic); }

    /// Looks whether the state is still right; canvas groups call it.
    void updateState();

    void onPointerDown(const PointerEvent& event) override;
    void onPointerUp(const PointerEvent& event) override;
    void onPointerEnter(const PointerEvent& event) override;
    void onPointerExit(const PointerEvent& event) override;

protected:
    /// The state is another one now; `instant` when the control has just been enabled.
    virtual void onStateChanged(State state, bool instant);
    virtual bool hasKeyboard() const { return false; }

    void onEnabled() override;
    void onDisabled() override;
    void onParentChanged() override { updateState(); }

private:
    State currentState() const;

    bool _interactable = true;
    Transition _transition = Transition::Tint;
    ControlTints _tints;
    Ref<Graphic> _targetGraphic;
    State _state = State::Normal;
    bool _pressed = false, _under = false;

    REFLECT(Control, (Component), _interactable, _transition, _tints, _targetGraphic)
};
ENUM_NAMES(Control::State, Normal, Highlighted, Pressed, Selected, Disabled)
ENUM_NAMES(Control::Transition, None, Tint)

}  // namespace engine
