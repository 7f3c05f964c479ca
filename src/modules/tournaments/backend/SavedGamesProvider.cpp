/*
 * Keeps a queue of scores in a file and tracks in memory which are on their way. A score goes from
 * SavePassedLevel through GetGameResultsToSendPerUser and AppToPending to RemoveFromPending, which
 * either deletes it or leaves it free to be sent again. After a restart nothing counts as pending,
 * so whatever is still queued can go out once more.
 */
#include "modules/tournaments/backend/SavedGamesProvider.h"

namespace quillora::tournaments {

void SavedGamesProvider::SavePassedLevel(int score, const std::string& token) {
    if (score < 0) return;
    const bool hasServerTime = _clock.HasServerTimeStamp();
    const std::int64_t time =
        hasServerTime ? _clock.ServerTimeStamp() : modules::TimeStampController::DeviceTimeStamp();
    // The id must be unique in the queue, as RemoveFromPending deletes by it: with 500 and 501
    // taken, a clock at 500 gives 502.
    std::int64_t id = core::VTime::UtcNow().Ticks();
    // The device's clock may have been set back.
    while (std::ranges::find(Queue(), id, &TournamentsSavedGameResultData::ResultId) != Queue().end()) ++id;
    Queue().push_back({id, token, {{time, score}, hasServerTime}});
    Save();
}

void SavedGamesProvider::OverrideEmptyTokensForSavedGameResults(const std::string& token) {
    bool isChanged = false;
    for (TournamentsSavedGameResultData& game : Queue())
        if (game.Token.empty()) {
            game.Token = token;
            isChanged = true;
        }
    if (isChanged) Save();
}

void SavedGamesProvider::TryApplyServerTimestamp() {
    if (!_clock.HasServerTimeStamp()) return;
    bool isChanged = false;
    for (TournamentsSavedGameResultData& game : Queue()) {
        // The exchange marks the entry and tells whether it was marked before, so a time is
        // converted only once.
        if (std::exchange(game.Result.HasServerTimeStamp, true)) continue;
        std::int64_t& time = game.Result.GameInfo.Time;
        // A converted time never lies ahead of the service's clock: 1040 at a server time of 1000
        // becomes 1000.
        time = std::min(_clock.ApplyServerTimeStamp(time), _clock.ServerTimeStamp());
        isChanged = true;
    }
    if (isChanged) Save();
}

Dictionary<std::string, SavedGamesProvider::Games> SavedGamesProvider::GetGameResultsToSendPerUser() {
    TryApplyServerTimestamp();
    Dictionary<std::string, Games> games;
    for (const TournamentsSavedGameResultData& game : Queue())
        if (game.IsValid() && game.Result.HasServerTimeStamp && !IsPending(game.ResultId))
            games[game.Token].push_back(game);
    return games;
}

void SavedGamesProvider::AppToPending(const Games& games) {
    for (const TournamentsSavedGameResultData& game : games) _pendingForResponse.insert(game.ResultId);
}

void SavedGamesProvider::RemoveFromPending(const Games& games, bool haveArrived) {
    for (const TournamentsSavedGameResultData& game : games) {
        _pendingForResponse.erase(game.ResultId);
        if (haveArrived) std::erase_if(Queue(), [&](const auto& queued) { return queued.ResultId == game.ResultId; });
    }
    if (haveArrived && !games.empty()) Save();
}

}  // namespace quillora::tournaments
