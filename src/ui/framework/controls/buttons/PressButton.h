#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "ui/framework/controls/buttons/NimboButtonStyle.h"

namespace quillora::ui {

/// Base of the buttons that show a press in motions of their own, in place of a tint.
class PressButton : public engine::Button {
public:
    void onPointerDown(const engine::PointerEvent& event) override;
    void onPointerExit(const engine::PointerEvent& event) override;

protected:
    /// Called before anything is shown, any number of times.
    virtual void PrepareToShow() = 0;
    virtual bool ShowsPresses() const = 0;
    /// Goes over to the look of a state. `PressState` is still the one before.
    virtual void TransitionTo(NimboButtonState state, bool instant) = 0;

    NimboButtonState PressState() const { return _pressState; }
    void SetPressState(NimboButtonState state) { _pressState = state; }

    void onStateChanged(Control::State state, bool instant) override;

private:
    void Show(NimboButtonState state, bool instant);

    NimboButtonState _pressState = NimboButtonState::None;

    REFLECT(PressButton, (engine::Button))
};

/// The same factor both ways. What is mirrored stays mirrored.
engine::Vec3 ScaleKeepingSides(const engine::RectTransform& rect, float factor);

}  // namespace quillora::ui
