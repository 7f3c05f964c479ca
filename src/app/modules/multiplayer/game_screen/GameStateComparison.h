#pragma once

#include <map>

#include "game/model/GameInstance.h"
#include "modules/multiplayer/protocol/GameRecords.h"

namespace quillora::app {

enum class StateComparisonResult { Equal, NotEqual, NotEqualCritical /* the two can't be of one game */ };

struct GameStateLettersComparisonResult {
    char16_t ServerValue = 0, ClientValue = 0;
};

/// How the server's view of a game differs from the one on the screen. A delta is what has to be added to ours.
struct GameStateComparisonResult {
    using HandDifferences = std::map<int, GameStateLettersComparisonResult>;  ///< by the place in the hand

    StateComparisonResult OverallResult = StateComparisonResult::NotEqualCritical;
    game::PlayerType ServerTurn = game::PlayerType::User, LocalTurn = game::PlayerType::User;
    int UserScoreDelta = 0, OpponentScoreDelta = 0;
    HandDifferences UserHandDifferences, OpponentHandDifferences;
    std::vector<game::GridPosition> GridDifferences;  ///< row by row

    bool HasUserHandDifferences() const { return !UserHandDifferences.empty(); }
    bool HasOpponentHandDifferences() const { return !OpponentHandDifferences.empty(); }
    bool HasGridDifferences() const { return !GridDifferences.empty(); }
};

struct MultiplayerGameStateComparer {
    static GameStateComparisonResult Compare(const multiplayer::GameState& server, const game::GameInstance& local,
                                             bool compareHands);
};

}  // namespace quillora::app
