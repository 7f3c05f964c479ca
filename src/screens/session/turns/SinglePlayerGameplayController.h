#pragma once

#include "screens/session/turns/BaseGameplayController.h"

namespace quillora::session {

/// Turns against the computer. Both moves are made and saved in the frame of the press; what follows only shows them.
class SinglePlayerGameplayController final : public BaseGameplayController {
protected:
    engine::Routine UserMoveCoroutineInternal() override { return ProcessUserAndBotMoves(false); }
    void OnGameStartedInternal() override;

private:
    engine::Routine ProcessUserAndBotMoves(bool ignoreUserMoveAnalytics);
    MoveResults MakeUserMove(bool ignoreUserMoveAnalytics);
    void GiveTurnToUser();
};

}  // namespace quillora::session
