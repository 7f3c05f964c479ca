#pragma once

#include "modules/multiplayer/data/GameHubDataManager.h"
#include "modules/multiplayer/notifications/MultiplayerNotificationController.h"
#include "modules/multiplayer/protocol/MainServerRecords.h"

namespace quillora::multiplayer {

/// Brings the stored games and friends in line with the server's, and makes news of what friends have done meanwhile.
class GameHubMerge {
public:
    /// `playedRoomId`: of the game that is on the screen, whose moves and end are for its board to tell; may be empty.
    GameHubMerge(GameHubDataManager& hub, MultiplayerNotificationController& notifications, std::string playedRoomId)
        : _hub(hub), _notifications(notifications), _playedRoomId(std::move(playedRoomId)) {}

    /// Answers whether anything is another than before. Nothing is saved yet.
    bool Merge(const ServerGameHub& server);

private:
    /// The hub may lag behind: it still has the game that has ended on a board here.
    bool HasEndedHere(const std::string& roomId) const;
    bool MergeFinishedGames(const ServerGameHub& server);
    bool MergeFriends(const ServerGameHub& server);
    bool MergeActiveGames(const std::vector<ServerActiveGame>& games);
    void AddActiveGame(const ServerActiveGame& game, std::uint32_t priority);
    bool UpdateActiveGame(ActiveGameData& stored, const ServerActiveGame& game, std::uint32_t priority);
    void EndActiveGame(const std::string& roomId);

    GameHubDataManager& _hub;
    MultiplayerNotificationController& _notifications;
    const std::string _playedRoomId;
};

}  // namespace quillora::multiplayer
