/*
 * Keeps what the player has seen and done in one tournament, inside a progress record that a file
 * wrapper loads, saves and deletes. The constructor claims the record for its tournament, and the
 * setters then change it in memory and ask for a write when something has really changed. Flags
 * without a field of their own go through `Set`, as named custom values.
 */
#include "modules/tournaments/event/TournamentEventData.h"

namespace quillora::tournaments {

namespace {

/// Empty for a leaderboard without promotions.
std::string PromotionKey(LeaderboardType type) {
    if (type == LeaderboardType::total_score) return "IsPromotionShownTotal";
    return type == LeaderboardType::max_score ? "IsPromotionShownMax" : "";
}

}  // namespace

// A record that carries another tournament's id is dropped before the new id goes in, since after
// that the two could no longer be told apart.
TournamentEventData::TournamentEventData(const storage::LocalStorage& storage, const std::string& uuid,
                                         GetEventProgressData legacyProgress)
    : _uuid(uuid), _file(TournamentsEventProgressDataWrapper::Create(storage, uuid, std::move(legacyProgress))) {
    if (Progress().TournamentId != uuid) _file->Delete();
    Progress().TournamentId = uuid;
    Progress().TryPopulateSeen();
}

void TournamentEventData::SetVisitedTournamentScreen() {
    if (!std::exchange(Progress().VisitedTournamentScreen, true)) OnProgressChanged();
}

// Only the first visit creates the seen data, so a different count in a later call has no effect.
void TournamentEventData::SetVisitedLeaderboards(std::size_t leaderboards) {
    if (std::exchange(Progress().VisitedLeaderboards, true)) return;
    Progress().CreateSeenData(leaderboards);
    OnProgressChanged();
}

// A type without a key, such as `None`, reads as not shown, and `SetPromotionShown` ignores it.
bool TournamentEventData::IsPromotionShown(LeaderboardType type) const {
    const std::string key = PromotionKey(type);
    return !key.empty() && IsSet(key);
}

void TournamentEventData::SetPromotionShown(LeaderboardType type) {
    if (const std::string key = PromotionKey(type); !key.empty()) Set(key);
}

void TournamentEventData::Set(const std::string& key, const std::string& value) {
    // "Not asked for" and "no longer asked for" are the same.
    if (value.empty() && !IsSet(key)) return;
    if (Progress().TrySetCustomValue(key, value)) OnProgressChanged();
}

}  // namespace quillora::tournaments
