/*
 * Declares the button that ends a turn, with one object for each face and a single shared button
 * underneath that takes the clicks. Initialize comes before use, then SetState picks the face and
 * SetInteractable decides whether it can be pressed; neither changes the other.
 */
#pragma once

#include "screens/session/turns/ButtonStates.h"
#include "ui/kit/buttons/StyledAnimatedButton.h"

namespace quillora::session {

// Undefined has no face: setting it deactivates the four others.
enum class SubmitButtonState { Undefined, Submit, Pass, WaitForRequest, WaitForOpponent };
ENUM_NAMES(SubmitButtonState, Undefined, Submit, Pass, WaitForRequest, WaitForOpponent)

/// The one button that ends a turn. It is told which of its faces to show, and fades to that.
class SubmitButton : public engine::Component {
public:
    void Initialize(board::BoardDependencies& dependencies);

    bool Interactable() const { return _button->interactable(); }
    void SetInteractable(bool interactable);
    SubmitButtonState State() const { return _currentState; }
    void SetState(SubmitButtonState state);

    // The underlying button's own event, so subscribers stay attached whichever face is shown.
    engine::Event<>& ClickEvent() { return _button->onClick; }

private:
    engine::Ref<kit::StyledAnimatedButton> _button;
    engine::Ref<ButtonState> _submitState, _passState;
    engine::Ref<WaitForRequestButtonState> _waitForRequestState;
    engine::Ref<WaitForOpponentButtonState> _waitingForOpponentState;
    SubmitButtonState _currentState = SubmitButtonState::Undefined;

    REFLECT(SubmitButton, (engine::Component), _button, _submitState, _passState, _waitForRequestState,
            _waitingForOpponentState)
};

}  // namespace quillora::session
