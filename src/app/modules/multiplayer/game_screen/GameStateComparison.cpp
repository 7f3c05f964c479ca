/*
 * Measures how far the local game is from the server's state: whose turn it is, the scores, the
 * hands if asked for, and each cell. The two sides mark cells differently, so both are first
 * translated to CellState. Differences are collected in the result, and those that mean the local
 * game is ahead of or at odds with the server make it critical.
 */
#include "app/modules/multiplayer/game_screen/GameStateComparison.h"

#include "app/modules/multiplayer/Converter.h"
#include "game/flow/EntryData.h"

namespace quillora::app {

using game::CellState;
using game::GridPosition;
using game::PlayerType;
using multiplayer::GameState;

namespace {

GameStateComparisonResult::HandDifferences CompareHands(const GameState& server, const game::GameInstance& local,
                                                        PlayerType player) {
    const std::u16string serverHand = Converter::GetHand(server, player);
    // A blank server hand says nothing about the letters, so it gives no differences. The length 5
    // is needed because the set begins with a zero character, which would otherwise end it at
    // once.
    if (serverHand.find_first_not_of(std::u16string_view(u"\0 \t\r\n", 5)) == std::u16string::npos) return {};
    GameStateComparisonResult::HandDifferences differences;
    const game::LetterHandData& hand = local.LetterHands[player];
    for (int i = 0; i < hand.Length(); ++i) {
        // Places past the end of the server's hand count as empty. With "AB" against a local A, C,
        // D, place 1 gives {B, C} and place 2 gives {0, D}.
        const char16_t expected = i < std::ssize(serverHand) ? serverHand[i] : u'\0';
        if (expected != hand[i]) differences[i] = {expected, hand[i]};
    }
    return differences;
}

/// To the server a letter that is open from the start is a blocked cell.
CellState LocalState(const game::GameInstance& local, GridPosition position) {
    const CellState state = local.Grid[position].State;
    const game::CellConfigData* cell = local.LevelConfig().GetCell(position);
    return state == CellState::Filled && cell && cell->IsPreFilled ? CellState::Inactive : state;
}

// Any other byte is a letter. Which letter it is gets lost here, so different letters in the same
// cell are not a difference.
CellState ServerState(std::byte cell) {
    if (cell == GameState::EmptyCell) return CellState::Unfilled;
    return cell == GameState::BlockedCell ? CellState::Inactive : CellState::Filled;
}

}  // namespace

GameStateComparisonResult MultiplayerGameStateComparer::Compare(const GameState& server,
                                                                const game::GameInstance& local, bool compareHands) {
    GameStateComparisonResult result;
    // Returned untouched, the result is NotEqualCritical by default: boards of different sizes
    // can't be compared cell by cell.
    if (!server.IsWhole() || server.Width != local.Grid.Width() || server.Height != local.Grid.Height()) return result;

    result.ServerTurn = server.Active ? PlayerType::User : PlayerType::Opponent;
    // The turn belongs to whoever didn't move last: after a move of the opponent it is the user's.
    result.LocalTurn = game::GetOpposite(local.LastMovePlayer);
    // The server counts a move of the player that this game doesn't have.
    bool isCritical = result.LocalTurn == PlayerType::User && result.ServerTurn == PlayerType::Opponent;

    // The game knows no score below 0.
    result.UserScoreDelta = std::max(server.PlayerScore(), 0) - local.GetScore(PlayerType::User);
    // With 30 on the server and 25 here the delta is 5; a server score of -3 is taken as 0.
    result.OpponentScoreDelta = std::max(server.OpponentScore(), 0) - local.GetScore(PlayerType::Opponent);
    if (compareHands) {
        result.UserHandDifferences = CompareHands(server, local, PlayerType::User);
        result.OpponentHandDifferences = CompareHands(server, local, PlayerType::Opponent);
    }
    for (int y = 0; y < server.Height; ++y)
        for (int x = 0; x < server.Width; ++x) {
            const GridPosition position(x, y);
            // Cells are stored row by row: in a field 5 wide, position (2, 1) is at 2 + 1 * 5 = 7.
            const std::byte cell = server.Field[x + y * server.Width];
            const CellState localState = LocalState(local, position);
            if (ServerState(cell) == localState) continue;
            result.GridDifferences.push_back(position);
            isCritical |= cell == GameState::EmptyCell;  // a letter or a clue that the server doesn't have
        }

    // Hands that weren't compared are empty maps and count as equal.
    const bool isEqual = result.ServerTurn == result.LocalTurn && result.UserScoreDelta == 0 &&
                         result.OpponentScoreDelta == 0 && !result.HasUserHandDifferences() &&
                         !result.HasOpponentHandDifferences() && !result.HasGridDifferences();
    result.OverallResult = isCritical ? StateComparisonResult::NotEqualCritical
                           : isEqual  ? StateComparisonResult::Equal
                                      : StateComparisonResult::NotEqual;
    return result;
}

}  // namespace quillora::app
