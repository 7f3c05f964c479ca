#pragma once

#include "screens/session/turns/BaseGameplayController.h"

namespace quillora::session {

class GameBackup;

/// Turns against the computer. Both moves are made and saved in the frame of the press; what follows only shows them.
/// A turn that fails on the way gives its move back.
class SinglePlayerGameplayController final : public BaseGameplayController {
protected:
    engine::Routine UserMoveCoroutineInternal() override { return ProcessUserAndBotMoves(false); }
    void OnGameStartedInternal() override;

private:
    /// Of a board that was full already.
    engine::Routine EndGame();
    engine::Routine ProcessUserAndBotMoves(bool ignoreUserMoveAnalytics);
    engine::Routine MakeAndShowMoves(bool ignoreUserMoveAnalytics);
    MoveResults MakeUserMove(bool ignoreUserMoveAnalytics);
    void GiveTurnToUser();
    void TakeBack(const GameBackup& before);
};

}  // namespace quillora::session
