#pragma once

#include <string>

#include "screens/board/score/ScoreViews.h"

namespace quillora::board {

/// Who plays the present game between two people. The multiplayer module binds it in the project context.
class IMultiplayerNames {
public:
    virtual ~IMultiplayerNames() = default;
    virtual std::string PlayerName() const = 0;
    virtual std::string OpponentName() const = 0;

    REFLECT(IMultiplayerNames, ())
};

/// Both scores, and whose turn it is. The scores are its own: while a move is played they lag behind the game's.
class ScoreboardView : public engine::Component {
public:
    void Initialize(BoardDependencies& dependencies);
    /// Nil all, with the user to move.
    void Setup();

    /// The last one that was set, wherever the count is.
    int GetScore(game::PlayerType player) const { return _currentScore[player]; }
    /// Unless it is immediate, the number pops, flashes and counts to its new value.
    void SetScore(game::PlayerType player, int score, bool immediately);
    /// For what a move brings step by step. Like the game, it raises the total to 0 for the move as a whole, not after
    /// each step.
    void BeginMove() { _moveScore = _currentScore; }
    void AddScore(game::PlayerType player, int points);
    void HighlightPlayer(game::PlayerType targetPlayer);
    void UpdatePlayerNames();

    AbstractScoreView& ViewOf(game::PlayerType player) const;

private:
    engine::Ref<PlayerScoreView> _playerScoreView;
    engine::Ref<OpponentScoreView> _opponentScoreView;
    engine::Color _failColor, _successColor;

    engine::Ref<BoardDependencies> _dependencies;
    game::PerPlayer<int> _currentScore;
    game::PerPlayer<int> _moveScore;  // it may be below 0 on the way
    game::PerPlayer<engine::Playing> _counting;

    REFLECT(ScoreboardView, (engine::Component), _playerScoreView, _opponentScoreView, _failColor, _successColor)
};

}  // namespace quillora::board
