#pragma once

#include <vector>

#include "game/model/GameTypes.h"
#include "game/model/scoring/MoveResult.h"

namespace quillora::session {

class GameInstanceDependencies;

using MoveResults = std::vector<game::MoveResult>;

/// The bookkeeping after every move: analytics, who moved last, and then the save or the end of the game.
class GameInstanceMoveProcessor {
public:
    explicit GameInstanceMoveProcessor(GameInstanceDependencies& dependencies) : _dependencies(dependencies) {}

    void ProcessUserMove(const MoveResults& userMoveResults, bool ignoreUserMoveAnalytics);
    /// Makes the computer's move; none when the game is over.
    MoveResults ProcessBotMove();

    void SetLastMove(game::PlayerType player, const MoveResults& results);
    /// Saves the game, or reports its end.
    void FinalizeMove();

private:
    void PrepareForUserMove();
    void HandleTutorialFirstMove(const MoveResults& results);
    MoveResults DetermineBotMove();

    GameInstanceDependencies& _dependencies;
};

}  // namespace quillora::session
