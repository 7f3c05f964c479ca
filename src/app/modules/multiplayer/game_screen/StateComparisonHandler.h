#pragma once

#include "app/modules/multiplayer/game_screen/GameStateComparison.h"

namespace quillora::session {
class GameInstanceDependencies;
}

namespace quillora::app {

/// What is told of a difference that nobody can explain.
enum class UnexpectedComparisonType {
    critical_mismatch,
    change_on_server_during_our_turn,
    change_on_server_during_opponent_turn
};
ENUM_NAMES(UnexpectedComparisonType, critical_mismatch, change_on_server_during_our_turn,
           change_on_server_during_opponent_turn)

/// Finds out what has happened when the server's state of the game differs from the one on the screen: the opponent has
/// moved or exchanged letters, or the game can't go on.
class StateComparisonHandler {
public:
    using GameState = multiplayer::GameState;
    using OnOpponentMove =
        std::function<void(const GameState&, const GameStateComparisonResult&, std::vector<game::LetterMove>)>;

    StateComparisonHandler(session::GameInstanceDependencies& dependencies, OnOpponentMove onOpponentMove)
        : _dependencies(dependencies), _onOpponentMove(std::move(onOpponentMove)) {}

    void HandleComparisonResult(const GameState& server, const GameStateComparisonResult& result);

private:
    std::vector<game::LetterMove> ExtractOpponentMoves(const GameStateComparisonResult& result) const;
    void HandleSwapHand(const GameState& server, game::PlayerType player);
    void HandleSwapUserHand(const GameState& server);
    void ExitWithError(UnexpectedComparisonType type);

    session::GameInstanceDependencies& _dependencies;
    const OnOpponentMove _onOpponentMove;
};

}  // namespace quillora::app
