#pragma once

// The bodies that go to the tournaments service and come back. The answer is kept as a file too.

#include <string>
#include <vector>

#include "modules/tournaments/data/Kinds.h"
#include "storage/record/Record.h"

namespace quillora::tournaments {

/// Of a record that may be missing, which the service stores as an array of at most one.
template <class T>
const T* OnlyOf(const std::vector<T>& optionalField) {
    return optionalField.empty() ? nullptr : &optionalField.front();
}

// clang-format off

/// A finished level.
struct TournamentsRequestGameData {
    std::int64_t Time = 0;  ///< Unix seconds on the service's clock
    std::int32_t Score = 0;

    static constexpr auto record = describe(ClassId{10}, "TournamentsRequestGameData",
        field<1>(&TournamentsRequestGameData::Time), field<2>(&TournamentsRequestGameData::Score));
};

struct TournamentsRequestData {
    static constexpr std::int32_t Unchanged = -100;  ///< in place of a value that the service has been told

    std::int32_t TimeZone = Unchanged;  ///< whole hours ahead of UTC, at most 12 either way
    std::int32_t ScoreGroup = Unchanged;
    std::vector<TournamentsRequestGameData> Games;

    static constexpr auto record = describe(ContainerId{22}, ClassId{23}, "TournamentsRequestData",
        field<1>(&TournamentsRequestData::TimeZone), field<2>(&TournamentsRequestData::ScoreGroup),
        array<3>(&TournamentsRequestData::Games));
};

/// A medal on offer.
struct TournamentsResponseTournamentTrophyData {
    std::uint32_t AwardResourceId = 0;  ///< in the catalog of the awards
    std::string Type, Medal;            ///< names of a `LeaderboardType` and, in lower case, of a `TrophyType`
    std::int32_t MaxPlace = 0;          ///< the last place, counted from 1, that wins it; better ones may win a better

    bool IsValid() const;

    static constexpr auto record = describe(ClassId{11}, "TournamentsResponseTournamentTrophyData",
        field<1>(&TournamentsResponseTournamentTrophyData::AwardResourceId),
        field<2>(&TournamentsResponseTournamentTrophyData::Type),
        field<3>(&TournamentsResponseTournamentTrophyData::Medal),
        field<4>(&TournamentsResponseTournamentTrophyData::MaxPlace));
};

/// An avatar on offer.
struct TournamentsResponseAvatarData {
    std::uint32_t Id = 0;
    std::string BoardType;
    std::int32_t MaxPlace = 0, MinScore = 0;
    std::int32_t GiveType = 0;  ///< a `TournamentsAvatarGiveType`

    bool IsValid() const;

    static constexpr auto record = describe(ClassId{24}, "TournamentsResponseAvatarData",
        field<1>(&TournamentsResponseAvatarData::Id), field<2>(&TournamentsResponseAvatarData::BoardType),
        field<3>(&TournamentsResponseAvatarData::MaxPlace), field<4>(&TournamentsResponseAvatarData::MinScore),
        field<5>(&TournamentsResponseAvatarData::GiveType));
};

struct TournamentsResponseTournamentInfoData {
    std::string Name;
    std::string Qgas;       ///< the remote resource with its screens and texts; empty for the one that the game names
    bool IsSilent = false;  ///< it runs without being shown
    std::int64_t StartTime = 0, EndTime = 0;  ///< Unix seconds
    bool HasMaxScore = false, HasTotalScore = false;
    std::vector<TournamentsResponseTournamentTrophyData> Trophies;
    std::vector<TournamentsResponseAvatarData> Avatars;

    bool IsValid() const;

    static constexpr auto record = describe(ClassId{14}, "TournamentsResponseTournamentInfoData",
        field<1>(&TournamentsResponseTournamentInfoData::Name), field<2>(&TournamentsResponseTournamentInfoData::Qgas),
        field<3>(&TournamentsResponseTournamentInfoData::IsSilent),
        field<4>(&TournamentsResponseTournamentInfoData::StartTime),
        field<5>(&TournamentsResponseTournamentInfoData::EndTime),
        field<6>(&TournamentsResponseTournamentInfoData::HasMaxScore),
        array<7>(&TournamentsResponseTournamentInfoData::Trophies),
        array<8>(&TournamentsResponseTournamentInfoData::Avatars),
        field<9>(&TournamentsResponseTournamentInfoData::HasTotalScore));
};

/// A row of the leaderboards.
struct TournamentsResponseTournamentLeaderboardData {
    std::string U;                   ///< the name
    bool P = false;                  ///< it is the player who asks
    std::int32_t Ms = 0, Ts = 0;     ///< best and total score
    std::int64_t Mt = 0, Tt = 0;     ///< when they were reached, Unix seconds
    std::uint32_t AvatarId = 0;

    bool IsValid() const;

    static constexpr auto record = describe(ClassId{15}, "TournamentsResponseTournamentLeaderboardData",
        field<1>(&TournamentsResponseTournamentLeaderboardData::U),
        field<2>(&TournamentsResponseTournamentLeaderboardData::P),
        field<3>(&TournamentsResponseTournamentLeaderboardData::Ms),
        field<4>(&TournamentsResponseTournamentLeaderboardData::Mt),
        field<5>(&TournamentsResponseTournamentLeaderboardData::Ts),
        field<6>(&TournamentsResponseTournamentLeaderboardData::Tt),
        field<7>(&TournamentsResponseTournamentLeaderboardData::AvatarId));
};

/// A medal that the player has won.
struct TournamentsResponseTournamentAchievementData {
    std::string Trophy;
    std::uint32_t Award = 0;  ///< in the catalog of the awards
    std::string Type, Medal;
    bool IsSilent = false;
    std::int64_t ClaimedAt = 0;

    static constexpr auto record = describe(ClassId{12}, "TournamentsResponseTournamentAchievementData",
        field<1>(&TournamentsResponseTournamentAchievementData::Trophy),
        field<2>(&TournamentsResponseTournamentAchievementData::Award),
        field<3>(&TournamentsResponseTournamentAchievementData::Type),
        field<4>(&TournamentsResponseTournamentAchievementData::Medal),
        field<5>(&TournamentsResponseTournamentAchievementData::IsSilent),
        field<6>(&TournamentsResponseTournamentAchievementData::ClaimedAt));
};

/// An avatar that the player has won.
struct TournamentsResponseAchievementAvatarData {
    std::uint32_t Id = 0;
    std::string BoardType;
    std::int64_t ClaimedAt = 0;
    std::int32_t GiveType = 0;

    static constexpr auto record = describe(ClassId{25}, "TournamentsResponseAchievementAvatarData",
        field<1>(&TournamentsResponseAchievementAvatarData::Id),
        field<2>(&TournamentsResponseAchievementAvatarData::BoardType),
        field<3>(&TournamentsResponseAchievementAvatarData::ClaimedAt),
        field<4>(&TournamentsResponseAchievementAvatarData::GiveType));
};

struct TournamentsResponseTournamentData {
    static constexpr std::string_view NotFound = "not.found";  ///< the status of a result when it was called off

    std::string Uuid, Status;
    std::int32_t GamesLeft = 0;  ///< until the player joins the leaderboards
    std::int32_t TimeZone = 0, ScoreGroup = 0;
    std::vector<TournamentsResponseTournamentInfoData> InfoOptionalField;
    std::vector<TournamentsResponseTournamentLeaderboardData> Scores;
    std::vector<TournamentsResponseTournamentAchievementData> Achievements;
    std::vector<TournamentsResponseAchievementAvatarData> AchievedAvatars;

    /// The service may leave it out for a client that knows it.
    const TournamentsResponseTournamentInfoData* Info() const { return OnlyOf(InfoOptionalField); }
    bool IsValid() const;

    static constexpr auto record = describe(ContainerId{5}, ClassId{5}, "TournamentsResponseTournamentData",
        field<1>(&TournamentsResponseTournamentData::Uuid), field<2>(&TournamentsResponseTournamentData::Status),
        field<3>(&TournamentsResponseTournamentData::GamesLeft),
        field<4>(&TournamentsResponseTournamentData::TimeZone),
        field<5>(&TournamentsResponseTournamentData::ScoreGroup),
        array<6>(&TournamentsResponseTournamentData::InfoOptionalField),
        array<7>(&TournamentsResponseTournamentData::Scores),
        array<8>(&TournamentsResponseTournamentData::Achievements),
        array<9>(&TournamentsResponseTournamentData::AchievedAvatars));
};

struct TournamentsResponseData {
    std::vector<TournamentsResponseTournamentData> TournamentOptionalField, TournamentResultOptionalField;
    bool IsUpdatedFromServer = false;  ///< in this run; not stored

    /// The one that is on, or will be next.
    const TournamentsResponseTournamentData* Tournament() const { return OnlyOf(TournamentOptionalField); }
    /// Of one that has ended.
    const TournamentsResponseTournamentData* TournamentResult() const { return OnlyOf(TournamentResultOptionalField); }
    bool IsFinished() const { return TournamentResult(); }
    /// The tournament was called off.
    bool IsForceKill() const {
        return IsFinished() && TournamentResult()->Status == TournamentsResponseTournamentData::NotFound;
    }
    /// The result when there is one.
    const TournamentsResponseTournamentData* GetActualTournamentResponse() const {
        return IsFinished() ? TournamentResult() : Tournament();
    }
    std::string GetLastTournamentUuid() const { return Tournament() ? Tournament()->Uuid : ""; }
    void ClearFinish() { TournamentResultOptionalField.clear(); }
    void DropDamage();

    static constexpr auto record = describe(ContainerId{9}, ClassId{9}, "TournamentsResponseData",
        array<1>(&TournamentsResponseData::TournamentOptionalField),
        array<2>(&TournamentsResponseData::TournamentResultOptionalField));
};

}  // namespace quillora::tournaments
