#pragma once

#include <span>

#include "engine/base/Ref.h"
#include "game/model/scoring/MoveResult.h"

namespace quillora::session {

class GameInstanceDependencies;

/// Counts the player's moves and seconds in the saved game, and reports each move.
class GameInstanceAnalytics : public engine::Tracked {
public:
    using Results = std::span<const game::MoveResult>;

    explicit GameInstanceAnalytics(GameInstanceDependencies& dependencies);
    /// Its clocks stop.
    void Unsubscribe();

    /// Also saves the game.
    void AddMoveResults(Results results);
    void SendGameMistake(Results results);
    /// Reports the move in detail; the counts of the next one begin.
    void TrackMoveData(Results results);
    /// Those that the move has completed.
    static int GetWordsCountFromMoves(Results results);

private:
    void TryIncrementTimers();
    /// As the tiles were put on the grid, where that is known.
    std::vector<game::MoveResult> GetOrderedMoveResults(Results results,
                                                        std::span<const std::uint8_t> tilesMoveOrder) const;
    void AddWordsThrough(game::GridPosition cell, std::vector<std::u16string>& words) const;

    GameInstanceDependencies& _dependencies;
};

}  // namespace quillora::session
