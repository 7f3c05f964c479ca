#pragma once

#include "modules/tournaments/data/ServiceRecords.h"

namespace quillora::tournaments {

/// One player's row of one leaderboard.
class LeaderboardUserData {
public:
    LeaderboardUserData(TournamentsResponseTournamentLeaderboardData row, LeaderboardType type, int pos)
        : Pos(pos), _response(std::move(row)), _leaderboardType(type) {}

    const std::string& Name() const { return _response.U; }
    bool IsPlayer() const { return _response.P; }
    bool IsMaxLeaderboard() const { return _leaderboardType == LeaderboardType::max_score; }
    int Score() const { return IsMaxLeaderboard() ? _response.Ms : _response.Ts; }
    std::int64_t Time() const { return IsMaxLeaderboard() ? _response.Mt : _response.Tt; }
    std::uint32_t AvatarId() const { return _response.AvatarId; }
    LeaderboardType Type() const { return _leaderboardType; }

    int Pos;  ///< the place, from 0

private:
    TournamentsResponseTournamentLeaderboardData _response;
    LeaderboardType _leaderboardType;
};

/// A leaderboard, the best first. Of equal scores the earlier one leads, and of zeros the service's first.
struct LeaderboardData {
    LeaderboardData(LeaderboardType type, const std::vector<TournamentsResponseTournamentLeaderboardData>& rows);

    void Sort();
    /// None without one.
    const LeaderboardUserData* Player() const;

    LeaderboardType Type;
    std::vector<LeaderboardUserData> Data;
};

}  // namespace quillora::tournaments
