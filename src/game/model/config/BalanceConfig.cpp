/*
 * Supplies the built-in balance values and checks whether a configuration can be used. Validity
 * runs from the top down: the balance asks its bots, and these ask each bot and the difficulty
 * adjustment.
 */
#include "game/model/config/BalanceConfig.h"

#include <algorithm>

namespace quillora::game {

namespace {

// NaN fails both comparisons and so is no share.
bool IsShare(float value) {
    return value >= 0 && value <= 1;
}

}  // namespace

bool BotConfig::IsValid() const {
    return Difficulty <= BotType::Hard && BestScorePercentMin <= BestScorePercentMax && BestScorePercentMax <= 100;
}

bool BotDifficultyAdjustmentConfig::IsValid() const {
    return IsShare(WinRateIncreaseThreshold) && IsShare(WinRateDecreaseThreshold);
}

BotsConfig BotsConfig::CreateDefault() {
    return {{{BotType::Easy, 10, 30}, {BotType::Medium, 30, 50}, {BotType::Hard, 50, 80}},
            BotDifficultyAdjustmentConfig::CreateDefault()};
}

bool BotsConfig::IsValid() const {
    constexpr std::array difficulties{BotType::Easy, BotType::Medium, BotType::Hard};
    // Requires exactly one entry for each difficulty, in this order; a missing, repeated or Custom
    // entry fails.
    return std::ranges::equal(DefaultBotsConfigs, difficulties, {}, &BotConfig::Difficulty) &&
           std::ranges::all_of(DefaultBotsConfigs, &BotConfig::IsValid) && DifficultyAdjustment &&
           DifficultyAdjustment->IsValid();
}

const BotConfig& BotsConfig::GetBotConfig(BotType difficulty) const {
    const auto found = std::ranges::find(DefaultBotsConfigs, difficulty, &BotConfig::Difficulty);
    // An unlisted difficulty such as Custom gets the first entry, and an empty list makes at(0)
    // throw. The reference lasts only as long as the list is unchanged.
    return found == DefaultBotsConfigs.end() ? DefaultBotsConfigs.at(0) : *found;
}

BalanceConfig BalanceConfig::CreateDefault() {
    return {game::BotsConfig::CreateDefault(), game::RulesConfig::CreateDefault(), 20, {}};
}

bool BalanceConfig::IsValid() const {
    return BotsConfig && BotsConfig->IsValid() && RulesConfig && HintButtonTutorialInactivitySecondsRequired >= 0;
}

}  // namespace quillora::game
