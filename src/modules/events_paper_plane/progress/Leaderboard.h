#pragma once

#include "modules/events_paper_plane/data/ServiceRecords.h"

namespace quillora::paper_plane {

/// One player's row of the leaderboard.
struct LeaderboardUserData {
    std::string Username;
    bool IsPlayer = false;
    std::uint32_t Score = 0;  ///< planes that the service has counted
    std::uint64_t Time = 0;
    int PlaceIndex = 0;  ///< from 0
};

/// The best first. Of equal scores the earlier one leads, and of zeros the service's first.
std::vector<LeaderboardUserData> Ranked(const std::vector<PaperPlaneTournamentResponseUserDataModel>& users);

}  // namespace quillora::paper_plane
