#pragma once

// What a counted level earns, as an event's levels package says it and as the event keeps it for its whole life.

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "storage/record/Record.h"

namespace quillora::paper_plane {

// clang-format off

/// Planes for a won level. -1 stands for any mode or any opponent.
struct PaperPlaneTournamentEventBalanceRule {
    std::int32_t Difficulty = 0, LevelMode = 0;  ///< the numbers of the game's opponent and mode
    std::uint32_t Value = 0;

    static constexpr auto record = describe(ClassId{12}, "PaperPlaneTournamentEventBalanceRule",
        field<1>(&PaperPlaneTournamentEventBalanceRule::Difficulty),
        field<2>(&PaperPlaneTournamentEventBalanceRule::LevelMode),
        field<3>(&PaperPlaneTournamentEventBalanceRule::Value));
    REFLECT(PaperPlaneTournamentEventBalanceRule, (), Difficulty, LevelMode, Value)
};

struct PaperPlaneTournamentEventBalance {
    std::vector<std::uint32_t> Multipliers;  ///< each win is a step up, a loss leads back to the first
    std::vector<PaperPlaneTournamentEventBalanceRule> Rules;
    std::uint32_t PlanesPerLevelDefault = 0;

    /// All that is wrong with it, as codes with commas between; empty when it is good.
    std::string FindErrors() const;

    static constexpr auto record = describe(ContainerId{4}, ClassId{11}, "PaperPlaneTournamentEventBalance",
        array<1>(&PaperPlaneTournamentEventBalance::Multipliers), array<2>(&PaperPlaneTournamentEventBalance::Rules),
        field<3>(&PaperPlaneTournamentEventBalance::PlanesPerLevelDefault));
    REFLECT(PaperPlaneTournamentEventBalance, (), Multipliers, Rules, PlanesPerLevelDefault)
};

/// An event's own copy of a rule.
struct PaperPlaneTournamentGameplayDataRule {
    std::int32_t Difficulty = 0, LevelMode = 0;
    std::uint32_t Value = 0;

    static constexpr auto record = describe(ClassId{18}, "PaperPlaneTournamentGameplayDataRule",
        field<1>(&PaperPlaneTournamentGameplayDataRule::Difficulty),
        field<2>(&PaperPlaneTournamentGameplayDataRule::LevelMode),
        field<3>(&PaperPlaneTournamentGameplayDataRule::Value));
};

struct PaperPlaneTournamentGameplayData {
    std::vector<std::uint32_t> Multipliers;
    std::vector<PaperPlaneTournamentGameplayDataRule> Rules;
    std::uint32_t PlanesPerLevelDefault = 0;

    PaperPlaneTournamentGameplayData() = default;
    explicit PaperPlaneTournamentGameplayData(const PaperPlaneTournamentEventBalance& balance)
        : Multipliers(balance.Multipliers), PlanesPerLevelDefault(balance.PlanesPerLevelDefault) {
        for (const auto& rule : balance.Rules) Rules.push_back({rule.Difficulty, rule.LevelMode, rule.Value});
    }

    static constexpr auto record = describe(ClassId{17}, "PaperPlaneTournamentGameplayData",
        array<1>(&PaperPlaneTournamentGameplayData::Multipliers), array<2>(&PaperPlaneTournamentGameplayData::Rules),
        field<3>(&PaperPlaneTournamentGameplayData::PlanesPerLevelDefault));
};

// clang-format on

}  // namespace quillora::paper_plane
