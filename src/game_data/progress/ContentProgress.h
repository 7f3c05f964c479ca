#pragma once

#include <string>
#include <vector>

#include "game/model/GameTypes.h"
#include "storage/record/Dictionary.h"
#include "storage/record/Record.h"

namespace quillora::game {

struct CompletedLevelData {
    std::uint16_t PlaysCount = 0;
    game::GameMode GameMode = game::GameMode::Default;  ///< of the latest finished game
    std::uint8_t SkipCount = 0;

    std::string ToString() const;

    static constexpr auto record =
        describe(ClassId{21}, "CompletedLevelData", field<1>(&CompletedLevelData::PlaysCount),
                 field<2>(&CompletedLevelData::GameMode), field<3>(&CompletedLevelData::SkipCount));
};
/// By level id.
using CompletedLevels = Dictionary<std::uint32_t, CompletedLevelData>;

/// What the player has reached in one language.
struct LocaleContentProgressData {
    BotType CurrentBotType = BotType::Easy;         ///< the opponent of the next games
    std::vector<std::uint8_t> EncodedMatchResults;  ///< see MatchResultsConverter
    CompletedLevels CompletedLevelsData;

    void IncrementLevelPlayCount(std::uint32_t levelId, GameMode gameMode);
    /// How often it was played or skipped: the lowest comes first.
    std::uint16_t GetLevelRating(std::uint32_t levelId) const;
    std::uint16_t GetLevelPlayCount(std::uint32_t levelId) const;
    int GetTotalPlaysCount() const;
    /// Over the levels that were last played in that mode.
    int GetTotalPlaysCount(GameMode gameMode) const;
    std::string ToString() const;

    static constexpr auto record =
        describe(ClassId{26}, "LocaleContentProgressData", field<1>(&LocaleContentProgressData::CurrentBotType),
                 array<2>(&LocaleContentProgressData::EncodedMatchResults),
                 field<3>(&LocaleContentProgressData::CompletedLevelsData));
};

struct ContentProgressData {
    Dictionary<std::string, LocaleContentProgressData> ContentProgress;  ///< by locale

    std::string ToString() const;

    static constexpr auto record =
        describe(ContainerId{11}, ClassId{22}, "ContentProgressData", field<1>(&ContentProgressData::ContentProgress));
};

}  // namespace quillora::game
