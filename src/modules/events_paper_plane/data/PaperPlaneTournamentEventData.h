/*
 * Holds what one event remembers between runs: the levels still to be acknowledged, the multiplier
 * step, what the player last saw, the service's last answer and the event's own copy of the
 * balance. PaperPlaneTournamentEventData is the root that is saved, and the other records nest in
 * it. The defaults describe an event that hasn't been played and has had no answer.
 */
#pragma once

// The file "progress/<event id>".

#include "modules/events_paper_plane/data/BalanceRecords.h"
#include "modules/events_paper_plane/data/ServiceRecords.h"
#include "storage/record/Dictionary.h"

namespace quillora::paper_plane {

// clang-format off

struct PaperPlaneTournamentLevelProgressData {
    // Signed, unlike the Score of the request: a negative number would turn into a huge one there.
    std::int32_t Score = 0;       ///< planes
    std::uint64_t Timestamp = 0;  ///< Unix seconds on the service's clock

    static constexpr auto record = describe(ClassId{16}, "PaperPlaneTournamentLevelProgressData",
        field<1>(&PaperPlaneTournamentLevelProgressData::Score),
        field<2>(&PaperPlaneTournamentLevelProgressData::Timestamp));
};

struct PaperPlaneTournamentEventProgressData {
    // Lies below every real index and score, because 0 already means the first place or no planes.
    static constexpr std::int32_t Unseen = -1;

    /// That the service hasn't acknowledged yet. Keys are used again.
    Dictionary<std::int32_t, PaperPlaneTournamentLevelProgressData> CompletedLevels;
    // A position in the balance's Multipliers, not the multiplier itself: with 1, 2, 5 an index of
    // 2 means 5. It has to stay below the size of that list.
    std::int32_t MultiplierIndex = 0;
    // Starts equal to MultiplierIndex, so a new event has no step that the player missed.
    std::int32_t LastSeenMultiplierIndex = 0;
    std::int32_t LastSeenPlayerIndex = Unseen, LastSeenPlayerScore = Unseen;  ///< on the leaderboard, from 0
    std::int32_t LastEarnedAmount = 0;                                        ///< 0 after a loss
    /// How many levels were won at each multiplier.
    Dictionary<std::uint32_t, std::uint32_t> LevelsByMultipliers;

    static constexpr auto record = describe(ClassId{15}, "PaperPlaneTournamentEventProgressData",
        field<1>(&PaperPlaneTournamentEventProgressData::CompletedLevels),
        field<2>(&PaperPlaneTournamentEventProgressData::MultiplierIndex),
        field<3>(&PaperPlaneTournamentEventProgressData::LastSeenMultiplierIndex),
        field<4>(&PaperPlaneTournamentEventProgressData::LastSeenPlayerIndex),
        field<5>(&PaperPlaneTournamentEventProgressData::LastSeenPlayerScore),
        field<6>(&PaperPlaneTournamentEventProgressData::LastEarnedAmount),
        field<7>(&PaperPlaneTournamentEventProgressData::LevelsByMultipliers));
};

struct PaperPlaneTournamentEventData {
    std::uint32_t Onboarding = 0;  ///< see `OnboardingComboStruct`
    PaperPlaneTournamentEventProgressData Progress;
    // Starts with an empty leaderboard instead of none. The other fields keep their defaults, so
    // EventId is 0, which marks that no answer has come, and the event counts as silent.
    PaperPlaneTournamentResponseDataModel LastResponse{.Leaderboard = PaperPlaneTournamentResponseLeaderboardDataModel()};
    PaperPlaneTournamentGameplayData GameplayData;
    // Tells a balance that was set from the default one, which has no multipliers, no rules and 0
    // planes for a level.
    bool IsBalanceSet = false;

    static constexpr auto record = describe(ContainerId{6}, ClassId{14}, "PaperPlaneTournamentEventData",
        field<1>(&PaperPlaneTournamentEventData::Onboarding), field<2>(&PaperPlaneTournamentEventData::Progress),
        field<3>(&PaperPlaneTournamentEventData::LastResponse),
        field<4>(&PaperPlaneTournamentEventData::GameplayData),
        field<5>(&PaperPlaneTournamentEventData::IsBalanceSet));
};

// clang-format on

}  // namespace quillora::paper_plane
