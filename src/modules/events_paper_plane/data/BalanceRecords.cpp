/*
 * Gathers the faults of an event's balance as short codes. FindErrors passes one list through the
 * multiplier check, the rule check and the look at the default, so faults from all three parts
 * come out together, joined by commas. The result is empty when no check added a code.
 */
#include "modules/events_paper_plane/data/BalanceRecords.h"

#include <fmt/ranges.h>

namespace quillora::paper_plane {

namespace {

using Codes = std::vector<std::string>;

std::string Joined(const Codes& codes) {
    return fmt::format("{}", fmt::join(codes, ","));
}

void CheckMultipliers(const std::vector<std::uint32_t>& multipliers, Codes& codes) {
    constexpr std::size_t Least = 2;
    constexpr std::uint32_t Greatest = 999;
    if (multipliers.empty()) return codes.push_back("multipliers_null");  // a file knows no empty list
    if (multipliers.size() < Least) return codes.push_back("multipliers_insufficient");
    // Equal neighbours pass, a drop doesn't: 1, 3, 2 gives multiplier_2_less. The range is tested
    // first, so 5, 0 gives multiplier_1_invalid alone.
    for (std::size_t i = 0; i < multipliers.size(); ++i) {
        if (multipliers[i] < 1 || multipliers[i] > Greatest)
            codes.push_back(fmt::format("multiplier_{}_invalid", i));
        else if (i > 0 && multipliers[i] < multipliers[i - 1])
            codes.push_back(fmt::format("multiplier_{}_less", i));
    }
}

void CheckRules(const std::vector<PaperPlaneTournamentEventBalanceRule>& rules, Codes& codes) {
    for (std::size_t i = 0; i < rules.size(); ++i) {
        Codes own;
        if (rules[i].Difficulty < 0 && rules[i].LevelMode < 0) own.push_back("diff_mode_invalid");
        if (rules[i].Value == 0) own.push_back("value_invalid");
        // Only the first code gets the rule's prefix: rule 0 with both numbers at -1 and no value
        // gives rule_0_diff_mode_invalid,value_invalid.
        if (!own.empty()) codes.push_back(fmt::format("rule_{}_{}", i, Joined(own)));
    }
    // Compares each pair once and leaves Value out. Only exact matches count, so a rule for any
    // mode may stand beside one for a single mode.
    for (std::size_t i = 0; i < rules.size(); ++i)
        for (std::size_t j = i + 1; j < rules.size(); ++j)
            if (rules[i].Difficulty == rules[j].Difficulty && rules[i].LevelMode == rules[j].LevelMode)
                codes.push_back(fmt::format("rule_{}_equals_{}", i, j));
}

}  // namespace

std::string PaperPlaneTournamentEventBalance::FindErrors() const {
    Codes codes;
    CheckMultipliers(Multipliers, codes);
    CheckRules(Rules, codes);
    if (PlanesPerLevelDefault == 0) codes.push_back("planes_default_invalid");
    return Joined(codes);
}

}  // namespace quillora::paper_plane
