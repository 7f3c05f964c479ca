#pragma once

#include <string>

#include "core/time/DateTime.h"
#include "modules/tournaments/data/ServiceRecords.h"

namespace quillora::tournaments {

/// A medal on offer.
struct TrophyInfo {
    tournaments::TrophyType TrophyType = tournaments::TrophyType::None;
    int MaxPlace = 0;  ///< the last place, counted from 1, that wins it, unless a better medal covers that
    std::uint32_t AwardResourceId = 0;

    static TrophyInfo Create(const TournamentsResponseTournamentTrophyData& trophy);
};

/// A medal that the player has won.
struct AchievementInfo {
    core::DateTime ClaimedDate;  ///< local
    TrophyType Medal = TrophyType::None;
    LeaderboardType Type = LeaderboardType::None;
    std::uint32_t AwardResourceId = 0;
    std::string Id;

    static AchievementInfo Create(const TournamentsResponseTournamentAchievementData& achievement);
};

/// An avatar on offer.
struct TournamentsAvatarInfo {
    std::uint32_t Id = 0;
    LeaderboardType BoardType = LeaderboardType::None;
    int MaxPlace = 0, MinScore = 0;
    TournamentsAvatarGiveType GiveType = TournamentsAvatarGiveType::None;

    static TournamentsAvatarInfo Create(const TournamentsResponseAvatarData& avatar);
    /// Places count from 0.
    bool IsAvailableFor(int place) const;
};

/// An avatar that the player has won.
struct TournamentsAchievementAvatarInfo {
    std::uint32_t Id = 0;
    LeaderboardType BoardType = LeaderboardType::None;
    core::DateTime ClaimedDate;  ///< local
    TournamentsAvatarGiveType GiveType = TournamentsAvatarGiveType::None;

    static TournamentsAchievementAvatarInfo Create(const TournamentsResponseAchievementAvatarData& avatar);
    std::string Text() const;
};

}  // namespace quillora::tournaments
