/*
 * Compares the stored games and friends with one answer of the server, entry by entry, and changes
 * the store to match. Finished games come first, then friends, then running games, because the
 * last step looks among the finished ones to tell a game that has ended from one that has
 * vanished. Differences in running games become notifications, except for the game on the screen.
 * A game that ended on this device but still runs in the server's answer is kept as finished until
 * the server lists it so.
 */
#include "modules/multiplayer/GameHubMerge.h"

#include <set>

namespace quillora::multiplayer {

namespace {

/// Whether it was another value.
template <class T>
bool Set(T& field, const std::type_identity_t<T>& value) {
    // The type comes from the field alone, so a value of another type is converted to it rather
    // than making the deduction fail.
    if (field == value) return false;
    field = value;
    return true;
}

/// The first of a list is the most important one.
std::uint32_t PriorityOf(const auto& entry, const auto& list) {
    // Counts from the end by address, so `entry` has to be the element of `list` itself and not a
    // copy. In a list of three the first gets 2 and the last 0.
    return static_cast<std::uint32_t>(&list.back() - &entry);
}

// Scores are the player's and then the opponent's.
std::int32_t PlayerScore(const auto& game) {
    return game.Scores.empty() ? 0 : game.Scores[0];
}
std::int32_t OpponentScore(const auto& game) {
    return game.Scores.size() < 2 ? 0 : game.Scores[1];
}

/// The stored keys that the server doesn't name any more.
std::vector<std::string> Missing(const auto& stored, const auto& list, auto key) {
    // Returns copies of the keys, so the caller can erase from the store while it walks the
    // result.
    std::set<std::string> listed;
    for (const auto& entry : list) listed.insert(entry.*key);
    std::vector<std::string> missing;
    for (const auto& [id, data] : stored)
        if (!listed.contains(id)) missing.push_back(id);
    return missing;
}

std::string DisplayName(const ServerActiveGame& game) {
    return game.OpponentName.empty() ? "Anonymous" : game.OpponentName;
}

}  // namespace

bool GameHubMerge::Merge(const ServerGameHub& server) {
    // In this order: a game that has ended is looked up among the finished ones.
    const bool finished = MergeFinishedGames(server);
    const bool friends = MergeFriends(server);
    const bool active = MergeActiveGames(server.ActiveGames);
    // The three results are held in variables first, since joining the calls with `||` would skip
    // the later merges after the first change.
    return finished || friends || active;
}

// `KeepResult` stores such a game with the priority `PriorityUntilListed`. The mark goes as soon
// as `MergeFinishedGames` finds the game in the server's list and gives it a real priority.
bool GameHubMerge::HasEndedHere(const std::string& roomId) const {
    const FinishedGameData* game = _hub.GetFinishedGame(roomId);
    return game && game->Priority == FinishedGameData::PriorityUntilListed;
}

bool GameHubMerge::MergeFinishedGames(const ServerGameHub& server) {
    const auto& games = server.FinishedGames;
    auto missing = Missing(_hub.FinishedGames(), games, &ServerFinishedGame::RoomId);
    // The server still counts these games as running, so they can't be in its finished list yet.
    // Without this step the result would be erased here and the game would come back as a new one.
    for (const ServerActiveGame& game : server.ActiveGames)
        if (HasEndedHere(game.RoomId)) std::erase(missing, game.RoomId);
    for (const std::string& roomId : missing) _hub.FinishedGames().erase(roomId);
    bool hasChanged = !missing.empty();
    for (const auto& game : games) {
        const std::uint32_t priority = PriorityOf(game, games);
        if (FinishedGameData* stored = _hub.GetFinishedGame(game.RoomId)) {
            // `|=` evaluates its right side every time, so all fields are updated even after the
            // first difference. The scores and the level of a stored game aren't touched.
            hasChanged |= Set(stored->UserId, game.UserId);
            hasChanged |= Set(stored->OpponentName, game.OpponentName);
            hasChanged |= Set(stored->Priority, priority);
            continue;
        }
        // The record wants the opponent's score before the player's, the reverse of the server's
        // order. Both are numbers, so the compiler wouldn't notice a swap.
        _hub.AddFinishedGame({priority, game.UserId, game.RoomId, game.LevelId, game.OpponentName, OpponentScore(game),
                              PlayerScore(game)});
        hasChanged = true;
    }
    return hasChanged;
}

bool GameHubMerge::MergeFriends(const ServerGameHub& server) {
    // Whoever plays with the player right now is shown with that game only.
    std::set<std::string> playing;
    for (const ServerActiveGame& game : server.ActiveGames) playing.insert(game.UserId);
    auto missing = Missing(_hub.Friends(), server.Friends, &ServerFriend::UserId);
    // Keys are gathered here and erased afterwards, so that the map doesn't change under the loop.
    for (const auto& [userId, data] : _hub.Friends())
        if (playing.contains(userId)) missing.push_back(userId);
    for (const std::string& userId : missing) _hub.Friends().erase(userId);

    bool hasChanged = !missing.empty();
    for (const auto& each : server.Friends) {
        if (playing.contains(each.UserId)) continue;
        // Counted over the whole list, including those who are skipped. With A, B and C, of whom B
        // is playing, A gets 2 and C gets 0, which keeps their order.
        const std::uint32_t priority = PriorityOf(each, server.Friends);
        if (FriendData* stored = _hub.FindFriend(each.UserId)) {
            hasChanged |= Set(stored->Name, each.Name);
            hasChanged |= Set(stored->Priority, priority);
            continue;
        }
        _hub.AddFriend({priority, each.UserId, each.RoomId, each.Name});
        hasChanged = true;
    }
    return hasChanged;
}

bool GameHubMerge::MergeActiveGames(const std::vector<ServerActiveGame>& games) {
    auto missing = Missing(_hub.ActiveGames(), games, &ServerActiveGame::RoomId);
    // The game on the screen stays stored although the server no longer lists it as running,
    // because its board still has to show the end.
    std::erase(missing, _playedRoomId);
    bool hasChanged = !missing.empty();
    for (const ServerActiveGame& game : games) {
        const std::uint32_t priority = PriorityOf(game, games);
        if (ActiveGameData* stored = _hub.GetActiveGame(game.RoomId)) {
            hasChanged |= UpdateActiveGame(*stored, game, priority);
            continue;
        }
        // The server lags behind a result that is already kept here. Adding the game would bring
        // it back to life with a notification.
        if (HasEndedHere(game.RoomId)) continue;
        AddActiveGame(game, priority);
        hasChanged = true;
    }
    for (const std::string& roomId : missing) EndActiveGame(roomId);
    return hasChanged;
}

void GameHubMerge::AddActiveGame(const ServerActiveGame& game, std::uint32_t priority) {
    // With no earlier state every game would look new, so the first merge adds them silently.
    if (_hub.HasPrevState()) {
        // A finished game with the same user means a rematch, and anyone else has accepted an
        // invitation. The friends can't answer this, as `MergeFriends` has just removed everyone
        // who is playing.
        const bool isKnownOpponent = std::ranges::any_of(
            _hub.FinishedGames(), [&](const auto& finished) { return finished.value.UserId == game.UserId; });
        _notifications.AddNotification(game.RoomId, DisplayName(game),
                                       isKnownOpponent ? MultiplayerNotificationType::NewGameStarted
                                                       : MultiplayerNotificationType::InviteAccepted);
    }
    _hub.AddActiveGame({priority, game.UserId, game.SessionId, game.RoomId, game.LevelId, game.LevelVersion(),
                        game.Status, DisplayName(game), OpponentScore(game), PlayerScore(game)});
}

bool GameHubMerge::UpdateActiveGame(ActiveGameData& stored, const ServerActiveGame& game, std::uint32_t priority) {
    bool hasChanged = Set(stored.OpponentName, game.OpponentName);
    hasChanged |= Set(stored.Priority, priority);
    hasChanged |= Set(stored.UserId, game.UserId);
    hasChanged |= Set(stored.LevelId, game.LevelId);
    hasChanged |= Set(stored.LevelVersion, game.LevelVersion());
    hasChanged |= Set(stored.OpponentScore, OpponentScore(game));
    hasChanged |= Set(stored.PlayerScore, PlayerScore(game));
    // The order of the two tests matters: for the game on the screen the status isn't even
    // written. For the others an unchanged status ends here, so a move that was already announced
    // isn't announced again by the next answer.
    if (game.RoomId == _playedRoomId || !Set(stored.Status, game.Status)) return hasChanged;
    if (game.Status == MultiplayerGameStatus::CanMakeMove)
        _notifications.AddNotification(game.RoomId, DisplayName(game), MultiplayerNotificationType::NewMove);
    return true;
}

/// An end that a board has shown doesn't come here: the game isn't among the running ones any more.
void GameHubMerge::EndActiveGame(const std::string& roomId) {
    // A game found among the finished ones has a result to tell. One that is in neither list has
    // just gone, so its old notification and badge go too.
    if (_hub.GetFinishedGame(roomId)) {
        _notifications.AddNotification(roomId, _hub.GetActiveGame(roomId)->OpponentName,
                                       MultiplayerNotificationType::GameFinished);
    } else {
        _notifications.RemoveNotification(roomId, true);
        _notifications.RemoveBadge(roomId);
    }
    // Comes last, because the notification above reads the opponent's name from this entry.
    _hub.ActiveGames().erase(roomId);
}

}  // namespace quillora::multiplayer
