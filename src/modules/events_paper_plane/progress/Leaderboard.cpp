/*
 * Copies the service's user records into rows, sorts them and numbers the places from 0.
 */
#include "modules/events_paper_plane/progress/Leaderboard.h"

#include <algorithm>

namespace quillora::paper_plane {

std::vector<LeaderboardUserData> Ranked(const std::vector<PaperPlaneTournamentResponseUserDataModel>& users) {
    std::vector<LeaderboardUserData> ranked;
    for (const auto& user : users) ranked.push_back({user.Username, user.IsPlayer, user.Score, user.Time});
    std::ranges::stable_sort(ranked, [](const LeaderboardUserData& a, const LeaderboardUserData& b) {
        // Scores 5 at time 20, 5 at time 10 and 0 become 10, 20, then zero. Zeros compare as
        // equal, so the stable sort keeps their order.
        return a.Score != b.Score ? a.Score > b.Score : a.Score != 0 && a.Time < b.Time;
    });
    for (std::size_t i = 0; i < ranked.size(); ++i) ranked[i].PlaceIndex = static_cast<int>(i);
    return ranked;
}

}  // namespace quillora::paper_plane
