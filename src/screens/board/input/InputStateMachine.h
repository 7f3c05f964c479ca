#pragma once

#include <map>
#include <memory>
#include <typeindex>

#include "engine/base/AtEnd.h"
#include "engine/base/Subscriptions.h"
#include "engine/motion/Motion.h"

namespace quillora::board {

class BoardDependencies;
class InputStateMachine;

/// One meaning of the fingers on the board. A state listens, while it is current, to exactly what may move it on. Each
/// has an `Enter`, with the input that it needs.
class InputStateBase : public engine::Tracked {
public:
    InputStateBase(InputStateMachine& stateMachine, BoardDependencies& dependencies)
        : _stateMachine(stateMachine), _dependencies(dependencies) {}

    /// Stops listening and gives the buttons back.
    virtual void Exit();

protected:
    /// Until the state is left.
    void LockButtons();

    InputStateMachine& _stateMachine;
    BoardDependencies& _dependencies;
    engine::Subscriptions _subscriptions;

private:
    engine::AtEnd _buttons;
};

/// Keeps apart what a finger can do on the board: drag a tile, take one back, zoom the grid or pan it. The states are
/// in `InputStates.h`, and only they change the state. It belongs to the dependencies that it is made with.
class InputStateMachine : public engine::Tracked {
public:
    explicit InputStateMachine(BoardDependencies& dependencies) : _dependencies(dependencies) {}

    /// Once the grid, the hand and the zoom are set up.
    void Start();

    template <class State, class... Input>
    void EnterState(const Input&... input) {
        if (_currentState) _currentState->Exit();
        auto& state = static_cast<State&>(*_stateTypeToState.at(typeid(State)));
        _currentState = &state;
        state.Enter(input...);
    }

private:
    template <class... States>
    void Register();

    BoardDependencies& _dependencies;
    std::map<std::type_index, std::unique_ptr<InputStateBase>> _stateTypeToState;
    InputStateBase* _currentState = nullptr;
};

}  // namespace quillora::board
