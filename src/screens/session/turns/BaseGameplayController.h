#pragma once

#include <optional>

#include "engine/base/Subscriptions.h"
#include "engine/motion/Routine.h"
#include "screens/session/turns/GameInstanceMoveProcessor.h"

namespace quillora::session {

/// Turns a press of the submit button into a whole turn. This is what all kinds of opponent have in common.
class BaseGameplayController : public engine::Tracked {
public:
    void Initialize(GameInstanceDependencies& dependencies);
    /// The window has got the input, or lost it.
    void Subscribe();
    void Unsubscribe();
    void Dispose() { DisposeInternal(); }

    /// From the press to the end of the last animation that it has set off.
    bool IsMoveInProgress() const { return _move.isRunning(); }
    /// A tile lies on the grid.
    bool IsUserMoves() const { return !GetUserMovesFromCurrentState().empty(); }
    /// Plays the turn as the submit button does, but silently.
    void ProcessUserMove();

protected:
    virtual engine::Routine UserMoveCoroutineInternal() = 0;
    virtual void InitializeInternal() {}
    virtual void OnGameStartedInternal() {}
    virtual void SubscribeInternal() {}
    virtual void UnsubscribeInternal() {}
    virtual void DisposeInternal() {}

    GameInstanceDependencies& Dependencies() const { return *_dependencies; }
    GameInstanceMoveProcessor& MoveProcessor() { return *_moveProcessor; }

    /// The tiles on the grid, in the order of the hand.
    std::vector<game::LetterMove> GetUserMovesFromCurrentState() const;
    /// By what the screen shows, which is behind the game while moves are being shown.
    bool CheckEndGame() const;
    /// Only after a move that one may follow.
    engine::Routine TryShowGsInter(MoveResults userMoveResults, int openedCellsAmountForInter);

private:
    void OnSubmitButtonClick();

    GameInstanceDependencies* _dependencies = nullptr;  // which own this
    std::optional<GameInstanceMoveProcessor> _moveProcessor;
    engine::Subscriptions _click;
    engine::RoutineHandle _move;
};

}  // namespace quillora::session
