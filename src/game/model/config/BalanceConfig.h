#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "game/model/GameTypes.h"
#include "storage/record/Record.h"
#include "storage/record/SerializationFacade.h"

namespace quillora::game {

/// What a move is worth.
struct RulesConfig {
    std::int32_t ScoreForCorrectLetter = 0;
    std::int32_t ScoreForIncorrectLetter = 0;
    std::int32_t ScoreForEachLetterInWord = 0;  ///< of a word that the move completes

    static RulesConfig CreateDefault() { return {1, -1, 1}; }

    static constexpr auto record =
        describe(ClassId{10}, "RulesConfig", field<1>(&RulesConfig::ScoreForCorrectLetter),
                 field<2>(&RulesConfig::ScoreForIncorrectLetter), field<3>(&RulesConfig::ScoreForEachLetterInWord));
    REFLECT(RulesConfig, (), ScoreForCorrectLetter, ScoreForIncorrectLetter, ScoreForEachLetterInWord)
};

/// How good the computer's moves are: what they score, in percent of the best move that there is.
struct BotConfig {
    BotType Difficulty = BotType::Easy;
    std::uint8_t BestScorePercentMin = 0, BestScorePercentMax = 0;

    bool IsValid() const;
    friend bool operator==(const BotConfig&, const BotConfig&) = default;

    static constexpr auto record =
        describe(ClassId{8}, "BotConfig", field<1>(&BotConfig::Difficulty), field<2>(&BotConfig::BestScorePercentMin),
                 field<3>(&BotConfig::BestScorePercentMax));
    REFLECT(BotConfig, (), Difficulty, BestScorePercentMin, BestScorePercentMax)
};

/// When the player meets a stronger or weaker opponent.
struct BotDifficultyAdjustmentConfig {
    float WinRateIncreaseThreshold = 0, WinRateDecreaseThreshold = 0;  ///< from 0 to 1
    std::int32_t GameCount = 0;                                        ///< the latest games, over which it is measured

    static BotDifficultyAdjustmentConfig CreateDefault() { return {0.7f, 0.4f, 3}; }
    bool IsValid() const;

    static constexpr auto record = describe(ClassId{9}, "BotDifficultyAdjustmentConfig",
                                            field<1>(&BotDifficultyAdjustmentConfig::WinRateIncreaseThreshold),
                                            field<2>(&BotDifficultyAdjustmentConfig::WinRateDecreaseThreshold),
                                            field<3>(&BotDifficultyAdjustmentConfig::GameCount));
    REFLECT(BotDifficultyAdjustmentConfig, (), WinRateIncreaseThreshold, WinRateDecreaseThreshold, GameCount)
};

struct BotsConfig {
    std::vector<BotConfig> DefaultBotsConfigs;  ///< easy, medium and hard
    std::optional<BotDifficultyAdjustmentConfig> DifficultyAdjustment;

    static BotsConfig CreateDefault();
    bool IsValid() const;
    /// The easy one for a type that has none.
    const BotConfig& GetBotConfig(BotType difficulty) const;

    static constexpr auto record = describe(ClassId{7}, "BotsConfig", array<1>(&BotsConfig::DefaultBotsConfigs),
                                            field<2>(&BotsConfig::DifficultyAdjustment));
    REFLECT(BotsConfig, (), DefaultBotsConfigs, DifficultyAdjustment)
};

/// The numbers that balance the game. A valid one has all of its parts.
struct BalanceConfig {
    std::optional<game::BotsConfig> BotsConfig;
    std::optional<game::RulesConfig> RulesConfig;
    float HintButtonTutorialInactivitySecondsRequired = 0;
    std::string ConfigId;  ///< known to whoever loaded it, and not part of the record

    static BalanceConfig CreateDefault();
    bool IsValid() const;
    /// None: the levels come from catalogs.
    std::vector<std::string> LatestLevelCollection() const { return {}; }

    static constexpr auto record = describe(ContainerId{5}, ClassId{6}, "BalanceConfig",
                                            field<1>(&BalanceConfig::BotsConfig), field<2>(&BalanceConfig::RulesConfig),
                                            field<3>(&BalanceConfig::HintButtonTutorialInactivitySecondsRequired));
    REFLECT(BalanceConfig, (), BotsConfig, RulesConfig, HintButtonTutorialInactivitySecondsRequired)
};

class ConfigSerializer : public storage::SerializationFacade<ConfigSerializer, BalanceConfig> {};

}  // namespace quillora::game
