#pragma once

#include "modules/multiplayer/protocol/GameRecords.h"

namespace quillora::multiplayer {

/// The game that is being played, or was played last.
struct MultiplayerActiveGameData {
    std::string RoomId, SessionId;
    std::uint32_t LevelId = 0;
    std::string Locale;          ///< whose catalog has the level
    GameState InitialGameState;  ///< as the server had it just before the start
};

}  // namespace quillora::multiplayer
