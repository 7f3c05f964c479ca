/*
 * Builds a leaderboard from the service's rows: they are numbered as they arrive, then sorted and
 * numbered again from 0.
 */
#include "modules/tournaments/event/LeaderboardData.h"

namespace quillora::tournaments {

LeaderboardData::LeaderboardData(LeaderboardType type,
                                 const std::vector<TournamentsResponseTournamentLeaderboardData>& rows)
    : Type(type) {
    for (const auto& row : rows) Data.emplace_back(row, type, static_cast<int>(Data.size()));
    Sort();
}

void LeaderboardData::Sort() {
    std::ranges::sort(Data, {}, [](const LeaderboardUserData& user) {
        // Negated in 64 bits, so the highest score leads without overflow. Zeros ignore the time,
        // and Pos, still the old order, settles ties.
        return std::tuple(-std::int64_t{user.Score()}, user.Score() == 0 ? 0 : user.Time(), user.Pos);
    });
    for (std::size_t i = 0; i < Data.size(); ++i) Data[i].Pos = static_cast<int>(i);
}

const LeaderboardUserData* LeaderboardData::Player() const {
    const auto found = std::ranges::find_if(Data, &LeaderboardUserData::IsPlayer);
    return found == Data.end() ? nullptr : &*found;
}

}  // namespace quillora::tournaments
