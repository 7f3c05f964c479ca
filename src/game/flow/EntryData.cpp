#include "game/flow/EntryData.h"

#include "core/extensions/Unicode.h"
#include "game_data/games/GameInstanceData.h"

namespace quillora::game {

PlayerType GetOpposite(PlayerType player) {
    if (player == PlayerType::User) return PlayerType::Opponent;
    if (player == PlayerType::Opponent) return PlayerType::User;
    throw std::invalid_argument("Unknown PlayerType");
}

GameInstanceEntryDataCommon::GameInstanceEntryDataCommon(const GameInstanceData& data)
    : HasEntryData(data.HasSavedData()),
      BalanceConfigId(data.BalanceConfigId),
      LevelId(data.LevelId),
      UserScore(data.UserScore),
      OpponentScore(data.OpponentScore),
      UserHand(extensions::ToUtf16(data.UserHand)),
      LastMovePlayer(data.GetLastMovePlayer()),
      OpenedPositions(data.GetOpenedPositions()),
      LastMove(data.GetLastMove()),
      PreSubmitLetters(data.GetPreSubmitLetters()),
      BotType(data.BotType),
      IsHintActive(data.IsHintActive) {}

}  // namespace quillora::game
