#pragma once

#include "modules/multiplayer/data/MultiplayerDataManager.h"
#include "modules/multiplayer/data/SavedRecords.h"

namespace quillora::multiplayer {

/// The player's games and friends, as the server has told them last. Nothing here saves by itself: whoever has finished
/// a batch of changes calls `SaveData`. What is there already is never replaced by an `Add`.
class GameHubDataManager : public MultiplayerDataManager<GameHubData> {
public:
    /// The server has told them at least once.
    bool HasPrevState() const { return Data().HasPrevState; }
    void SetHasPrevState(bool has) { Data().HasPrevState = has; }

    // Games by room, friends by user. All can be changed in place.
    Dictionary<std::string, ActiveGameData>& ActiveGames() const { return Data().ActiveGames; }
    Dictionary<std::string, FinishedGameData>& FinishedGames() const { return Data().FinishedGames; }
    Dictionary<std::string, FriendData>& Friends() const { return Data().Friends; }
    bool IsAnyItem() const;

    /// Answers the game as it was given, whether or not it is the one that is kept.
    ActiveGameData AddActiveGame(ActiveGameData game) {
        ActiveGames().add(game.RoomId, game);
        return game;
    }
    void AddFinishedGame(const FinishedGameData& game) { FinishedGames().add(game.RoomId, game); }
    void AddFriend(const FriendData& added) { Friends().add(added.UserId, added); }
    // None when there is no such entry.
    ActiveGameData* GetActiveGame(const std::string& roomId) const { return ActiveGames().find(roomId); }
    FinishedGameData* GetFinishedGame(const std::string& roomId) const { return FinishedGames().find(roomId); }
    FriendData* FindFriend(const std::string& userId) const { return Friends().find(userId); }
    /// Empty for an unknown room.
    std::string GetOpponentName(const std::string& roomId) const;

private:
    REFLECT(GameHubDataManager, (core::VInitializeBase))
};

}  // namespace quillora::multiplayer
