/*
 * Passes the state of the submit button on to its faces, of which at most one is active.
 */
#include "screens/session/turns/SubmitButton.h"

#include "screens/board/styles/GameWindowStyleController.h"

namespace quillora::session {

void SubmitButton::Initialize(board::BoardDependencies& dependencies) {
    _button->Initialize(dependencies);
    _waitingForOpponentState->Initialize(dependencies);
}

void SubmitButton::SetInteractable(bool interactable) {
    _button->setInteractable(interactable);
    _submitState->SetInteractable(interactable);
    _passState->SetInteractable(interactable);
}

void SubmitButton::SetState(SubmitButtonState state) {
    // The exchange stores the new state and yields the old one, so a repeated state doesn't start
    // the faces again. The first real state gets through because the field starts as Undefined.
    if (std::exchange(_currentState, state) == state) return;
    _submitState->SetActive(state == SubmitButtonState::Submit);
    _passState->SetActive(state == SubmitButtonState::Pass);
    _waitForRequestState->SetActive(state == SubmitButtonState::WaitForRequest);
    _waitingForOpponentState->SetActive(state == SubmitButtonState::WaitForOpponent);
}

}  // namespace quillora::session
