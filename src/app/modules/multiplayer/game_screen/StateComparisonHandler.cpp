/*
 * Turns a difference between the server's game and the local one into one of three outcomes: a
 * friend's move passed to the callback, a hand replaced by the server's, or an exit with an error.
 * The local turn picks the branch; the server's turn and the differences in hands and grid decide
 * within it. Hands are replaced only after the checks of their branch have passed.
 */
#include "app/modules/multiplayer/game_screen/StateComparisonHandler.h"

#include "app/modules/multiplayer/Converter.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/session/GameInstanceBehaviour.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/hints/HintsBehaviour.h"

namespace quillora::app {

using game::PlayerType;

void StateComparisonHandler::HandleComparisonResult(const GameState& server, const GameStateComparisonResult& result) {
    using enum UnexpectedComparisonType;
    if (result.OverallResult == StateComparisonResult::NotEqualCritical) return ExitWithError(critical_mismatch);
    if (result.LocalTurn == PlayerType::Opponent) {
        if (result.ServerTurn == PlayerType::User) return _onOpponentMove(server, result, ExtractOpponentMoves(result));
        // The server hasn't given the turn to the user, so only an exchange of letters fits: the
        // friend's hand differs and the grid doesn't.
        if (!result.HasOpponentHandDifferences() || result.HasGridDifferences())
            return ExitWithError(change_on_server_during_opponent_turn);
        return HandleSwapHand(server, PlayerType::Opponent);
    }
    // On the user's turn, too, only an exchange is accepted. The user's hand must differ and the
    // grid must not; if the server has the friend's turn, the friend's hand must differ as well.
    if (!result.HasUserHandDifferences()) return ExitWithError(change_on_server_during_our_turn);
    if (result.ServerTurn == PlayerType::Opponent && !result.HasOpponentHandDifferences())
        return ExitWithError(change_on_server_during_opponent_turn);
    if (result.HasGridDifferences()) return ExitWithError(change_on_server_during_our_turn);
    HandleSwapUserHand(server);
}

std::vector<game::LetterMove> StateComparisonHandler::ExtractOpponentMoves(
    const GameStateComparisonResult& result) const {
    std::vector<game::LetterMove> moves;
    for (const game::GridPosition position : result.GridDifferences) {
        // The server only knows that the cell is filled.
        const game::CellConfigData* cell = _dependencies.GameInstance->LevelConfig().GetCell(position);
        // Positions without a cell or a letter, and pre-filled ones, are skipped: three
        // differences with one pre-filled cell among them give two moves.
        if (cell && cell->Letter && !cell->IsPreFilled) moves.push_back({cell->Letter, -1, position});
    }
    return moves;
}

void StateComparisonHandler::HandleSwapHand(const GameState& server, PlayerType player) {
    _dependencies.GameInstance->SetHandLetters(player, Converter::GetHand(server, player));
}

void StateComparisonHandler::HandleSwapUserHand(const GameState& server) {
    // The game's data gets the new hand before the tiles are told to update.
    HandleSwapHand(server, PlayerType::User);
    _dependencies.UserLetterHandBehaviour->UpdateUserHand(false);
    _dependencies.UserLetterHandBehaviour->ReturnAllLettersToHand(board::HandReturnAnimationType::Immediate);
    _dependencies.HintsBehaviour->ResetHints();
}

void StateComparisonHandler::ExitWithError(UnexpectedComparisonType type) {
    _dependencies.GameInstanceBehaviour->ExitWithError(
        game::GameErrorType::SomethingWentWrong,
        {"multiplayer_game_state", game::GameHandledExceptionReason::logic_error, "game_state_comparison_handler",
         std::string(engine::enumName(type))});
}

}  // namespace quillora::app
