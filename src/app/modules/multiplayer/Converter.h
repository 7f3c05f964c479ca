#pragma once

#include "game/model/GameTypes.h"
#include "game/model/level/GridPosition.h"
#include "modules/multiplayer/protocol/GameRecords.h"

namespace quillora::app {

/// What the game server says, in the game's own terms.
struct Converter {
    /// Row by row. Cells that the field doesn't cover aren't filled.
    static std::vector<game::GridPosition> GetFilledCells(const multiplayer::GameState& state);
    /// A letter for each place; what is no letter is an empty one.
    static std::u16string GetHand(const multiplayer::GameState& state, game::PlayerType player);
};

}  // namespace quillora::app
