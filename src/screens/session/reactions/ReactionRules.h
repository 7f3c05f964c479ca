#pragma once

#include <functional>
#include <span>

#include "game/model/GameInstance.h"
#include "screens/board/moves/ReactionData.h"

namespace quillora::session {

/// Which reaction a move of the player has earned. It sees the moves of one game, in order.
class ReactionRules {
public:
    using Results = std::span<const game::MoveResult>;

    /// How the game stands; the opponent's answer has been played in it already.
    struct Situation {
        const game::GameInstance& Game;
        bool IsBoardFull;
        bool IsReloaded;  ///< the last reaction is long enough ago
    };

    /// For every move, also one for which nothing is chosen.
    void NoteMove(const game::GameInstance& game);
    /// Writes the most notable thing about the move into the record; false when there is none.
    bool Choose(Results results, const Situation& situation, board::ReactionData& reaction);

    /// It is none of those that `Choose` asks.
    static bool CheckRareLetterCondition(Results results, const std::function<bool(char16_t)>& isRare,
                                         board::ReactionData& reaction);

private:
    bool CheckStepsWithoutMistakesCondition(const Situation& situation, board::ReactionData& reaction);

    bool _isStepsWithoutMistakesIgnoreTimer = false;  // a run has been celebrated and still lasts
};

}  // namespace quillora::session
