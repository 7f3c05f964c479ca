#pragma once

#include <optional>

#include "screens/board/BoardDependencies.h"

namespace quillora::session {

// These change the game and neither the screen nor the saved file.

/// The grid, the hands and the scores as they were when this was made, to go back to.
class GameBackup {
public:
    explicit GameBackup(game::GameInstance& game);
    void Restore() const;

private:
    game::GameInstance& _game;
    const game::GridData _grid;
    game::PerPlayer<std::u16string> _letters;
    const game::PerPlayer<int> _scores;
    const bool _isHintActive;
};

// Each of the rest runs once, and is undone once at most.

/// Scores the player's letters, takes the right ones out of the hand and refills it.
class SubmitUserMoveCommand {
public:
    SubmitUserMoveCommand(board::BoardDependencies& dependencies, std::vector<game::LetterMove> userMove)
        : _dependencies(dependencies), _userMove(std::move(userMove)) {}

    void Execute();
    /// Brings back the grid and the player's hand and score.
    void Cancel();
    const std::vector<game::MoveResult>& Result() const { return _result; }

private:
    board::BoardDependencies& _dependencies;
    std::vector<game::LetterMove> _userMove;
    std::vector<game::MoveResult> _result;
    std::optional<GameBackup> _beforeSubmit;
    bool _isExecuted = false;
};

/// Makes a move that the opponent has made elsewhere, where it has been scored too.
class SubmitOpponentMoveCommand {
public:
    SubmitOpponentMoveCommand(board::BoardDependencies& dependencies, std::vector<game::LetterMove> move,
                              int scoreDelta)
        : _game(*dependencies.GameInstance), _move(std::move(move)), _scoreDelta(scoreDelta) {}

    void Execute();
    const std::vector<game::MoveResult>& Result() const { return _result; }

private:
    game::GameInstance& _game;
    std::vector<game::LetterMove> _move;
    int _scoreDelta;
    std::vector<game::MoveResult> _result;
    bool _isExecuted = false;
};

/// Exchanges letters of a hand, from the first chosen one on, for as many as the bank has.
class SwapLettersInHandCommand {
public:
    /// Indexes outside the hand are dropped.
    SwapLettersInHandCommand(board::BoardDependencies& dependencies, game::PlayerType playerType,
                             std::vector<int> indexes, game::LettersProviderType lettersProviderType);

    void Execute();
    void Cancel();
    /// What was in the chosen places, in the order of the indexes.
    const std::u16string& BackupLetters() const { return _backupLetters; }

private:
    void Put(std::u16string_view letters);

    game::GameInstance& _game;
    game::PlayerType _playerType;
    std::vector<int> _indexes;
    game::LettersProviderType _lettersProviderType;
    std::u16string _backupLetters;
    bool _isExecuted = false, _isCancelled = false;
};

}  // namespace quillora::session
