/*
 * Looks through the kept games and friends without changing them.
 */
#include "modules/multiplayer/data/GameHubDataManager.h"

namespace quillora::multiplayer {

bool GameHubDataManager::IsAnyItem() const {
    return !ActiveGames().empty() || !FinishedGames().empty() || !Friends().empty();
}

std::string GameHubDataManager::GetOpponentName(const std::string& roomId) const {
    // A running game comes first, should the room also be kept among the finished ones.
    if (const auto* active = GetActiveGame(roomId)) return active->OpponentName;
    const auto* finished = GetFinishedGame(roomId);
    return finished ? finished->OpponentName : "";
}

}  // namespace quillora::multiplayer
