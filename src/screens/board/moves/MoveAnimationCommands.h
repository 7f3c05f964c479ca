#pragma once

#include <vector>

#include "engine/motion/Routine.h"
#include "game/model/GameTypes.h"
#include "game/model/scoring/MoveResult.h"

namespace quillora::board {

class BoardDependencies;
class GridCellView;

/// One step in showing a move that the game has already scored. It must outlive the routine of its `Execute`.
class MoveAnimationCommand {
public:
    MoveAnimationCommand(engine::Ref<BoardDependencies> dependencies, std::vector<game::MoveResult> results)
        : _dependencies(std::move(dependencies)), _results(std::move(results)) {}

protected:
    /// Counts the shown score up or down, never below 0. The routine may outlive the command, and ends when the player
    /// has seen the new score.
    engine::RoutineHandle AddScoreForPlayerAnimated(game::PlayerType player, int score) const;
    GridCellView& CellAt(game::GridPosition position) const;
    /// With the level's letter, at once.
    void FillCell(game::GridPosition position) const;

    const engine::Ref<BoardDependencies> _dependencies;
    const std::vector<game::MoveResult> _results;
};

/// Celebrates a whole hand without a wrong letter, where the game gives points for that.
class DeckBonusAnimationCommand : public MoveAnimationCommand {
public:
    using MoveAnimationCommand::MoveAnimationCommand;
    engine::Routine Execute() const;
};

/// Judges the player's tiles: right ones melt into their cells, wrong ones fly back to the hand.
class UserSeparatedLettersMoveAnimationCommand : public MoveAnimationCommand {
public:
    using MoveAnimationCommand::MoveAnimationCommand;
    engine::Routine Execute() const;

private:
    void SettleTile(const game::MoveResult& result) const;
};

/// Lights up the words that the player has completed, the shortest first.
class UserLettersInWordAnimationCommand : public MoveAnimationCommand {
public:
    using MoveAnimationCommand::MoveAnimationCommand;
    engine::Routine Execute() const;

private:
    void ShowWord(const game::WordScore& word, bool isLast) const;
};

/// Flies the opponent's letters into their cells, then counts the points.
class OpponentMoveAnimationCommand : public MoveAnimationCommand {
public:
    OpponentMoveAnimationCommand(engine::Ref<BoardDependencies> dependencies, std::vector<game::MoveResult> results,
                                 int scoreDelta)
        : MoveAnimationCommand(std::move(dependencies), std::move(results)), _scoreDelta(scoreDelta) {}
    engine::Routine Execute() const;

private:
    const int _scoreDelta;
};

/// Clears the screen after the last move, then asks for the window with the result.
class ShowGameEndingAnimationCommand {
public:
    explicit ShowGameEndingAnimationCommand(engine::Ref<BoardDependencies> dependencies)
        : _dependencies(std::move(dependencies)) {}
    engine::Routine Execute() const;

private:
    const engine::Ref<BoardDependencies> _dependencies;
};

bool HasCompletedWords(const std::vector<game::MoveResult>& results);

}  // namespace quillora::board
