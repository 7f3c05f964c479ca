#pragma once

#include "game/flow/EntryData.h"
#include "game/model/level/LevelConfig.h"
#include "game_data/saves/SaveDataManager.h"
#include "modules/multiplayer/MultiplayerActiveGameData.h"

namespace quillora::app {

/// Brings the saved game of a room in line with the server, which is right whenever the two differ.
class MultiplayerEntryDataProvider {
public:
    using EntryData = std::shared_ptr<const game::MultiplayerGameInstanceEntryData>;

    explicit MultiplayerEntryDataProvider(engine::Ref<game::SaveDataManager> saves) : _saves(std::move(saves)) {}

    /// What the room's game goes on from. None when the server's state isn't one of this level.
    EntryData TryGetEntryData(const game::LevelConfig& level, const multiplayer::MultiplayerActiveGameData& room) const;

private:
    const engine::Ref<game::SaveDataManager> _saves;
};

}  // namespace quillora::app
