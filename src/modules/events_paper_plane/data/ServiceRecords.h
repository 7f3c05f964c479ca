#pragma once

// The bodies that go to the service of the paper planes and come back. An event keeps the last answer in its progress.

#include <optional>
#include <string>
#include <vector>

#include "storage/record/Record.h"

namespace quillora::paper_plane {

// clang-format off

/// A counted level that the service hasn't acknowledged yet.
struct PaperPlaneTournamentRequestGamesDataModel {
    std::uint32_t Score = 0;  ///< planes
    std::uint64_t Time = 0;   ///< Unix seconds

    static constexpr auto record = describe(ClassId{2}, "PaperPlaneTournamentRequestGamesDataModel",
        field<1>(&PaperPlaneTournamentRequestGamesDataModel::Score),
        field<2>(&PaperPlaneTournamentRequestGamesDataModel::Time));
};

struct PaperPlaneTournamentRequestDataModel {
    std::int32_t Timezone = 0;  ///< whole hours ahead of UTC, at most 12 either way
    std::vector<PaperPlaneTournamentRequestGamesDataModel> Games;

    static constexpr auto record = describe(ContainerId{1}, ClassId{1}, "PaperPlaneTournamentRequestDataModel",
        field<1>(&PaperPlaneTournamentRequestDataModel::Timezone),
        array<2>(&PaperPlaneTournamentRequestDataModel::Games));
};

struct PaperPlaneTournamentResponseResultAwardDataModel {
    std::uint32_t AwardId = 0;
    std::uint32_t MaxPlace = 0;  ///< the last place, counted from 1, that earns it

    static constexpr auto record = describe(ClassId{4}, "PaperPlaneTournamentResponseResultAwardDataModel",
        field<1>(&PaperPlaneTournamentResponseResultAwardDataModel::AwardId),
        field<2>(&PaperPlaneTournamentResponseResultAwardDataModel::MaxPlace));
};

struct PaperPlaneTournamentResponseUserDataModel {
    std::string Username;
    bool IsPlayer = false;
    std::uint32_t Score = 0;  ///< planes
    std::uint64_t Time = 0;   ///< of the score; of equal ones, the earlier ranks first

    static constexpr auto record = describe(ClassId{6}, "PaperPlaneTournamentResponseUserDataModel",
        field<1>(&PaperPlaneTournamentResponseUserDataModel::Username),
        field<2>(&PaperPlaneTournamentResponseUserDataModel::IsPlayer),
        field<3>(&PaperPlaneTournamentResponseUserDataModel::Score),
        field<4>(&PaperPlaneTournamentResponseUserDataModel::Time));
};

struct PaperPlaneTournamentResponseLeaderboardDataModel {
    std::vector<PaperPlaneTournamentResponseUserDataModel> Users;
    std::vector<PaperPlaneTournamentResponseResultAwardDataModel> AchievedAwards;  ///< the player's

    static constexpr auto record = describe(ClassId{5}, "PaperPlaneTournamentResponseLeaderboardDataModel",
        array<1>(&PaperPlaneTournamentResponseLeaderboardDataModel::Users),
        array<2>(&PaperPlaneTournamentResponseLeaderboardDataModel::AchievedAwards));
};

struct PaperPlaneTournamentResponseDataModel {
    std::uint32_t EventId = 0;  ///< 0 is no answer
    bool IsSilent = true;       ///< it runs without being shown
    std::vector<PaperPlaneTournamentResponseResultAwardDataModel> Awards;  ///< on offer
    std::optional<PaperPlaneTournamentResponseLeaderboardDataModel> Leaderboard;

    static constexpr auto record = describe(ContainerId{2}, ClassId{3}, "PaperPlaneTournamentResponseDataModel",
        field<1>(&PaperPlaneTournamentResponseDataModel::EventId),
        field<2>(&PaperPlaneTournamentResponseDataModel::IsSilent),
        array<3>(&PaperPlaneTournamentResponseDataModel::Awards),
        field<4>(&PaperPlaneTournamentResponseDataModel::Leaderboard));
};

}  // namespace quillora::paper_plane
