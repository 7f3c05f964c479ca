/*
 * Makes one object for each input state and enters the waiting one, so a state's fields outlast a
 * visit and whatever must not carry over has to be cleared on exit.
 */
#include "screens/board/input/InputStateMachine.h"

#include "screens/board/BoardDependencies.h"
#include "screens/board/input/GameWindowButtonsContainer.h"
#include "screens/board/input/InputStates.h"

namespace quillora::board {

void InputStateBase::LockButtons() {
    _buttons = _dependencies.ButtonsContainer->Hold();
}

void InputStateBase::Exit() {
    _subscriptions.end();
    _buttons.end();
}

template <class... States>
void InputStateMachine::Register() {
    (_stateTypeToState.emplace(typeid(States), std::make_unique<States>(*this, _dependencies)), ...);
}

void InputStateMachine::Start() {
    // `EnterState` looks states up with `at`, which throws for one that is missing from this list.
    Register<WaitInputState, ZoomInputState, BlockInputState, GridMoveState, DragLetterInputState>();
    EnterState<WaitInputState>();
}

}  // namespace quillora::board
