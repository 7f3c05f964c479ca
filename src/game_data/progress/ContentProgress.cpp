/*
 * Counts plays per level and adds them up for one language, and renders the progress as text. The
 * lookups use find, so asking about an unknown level gives 0 and adds no entry, while
 * IncrementLevelPlayCount makes the entry it needs.
 */
#include "game_data/progress/ContentProgress.h"

#include "game_data/saves/DebugText.h"

namespace quillora::game {

std::string CompletedLevelData::ToString() const {
    return fmt::format("CompletedLevelData(PlaysCount={}, GameMode={})", PlaysCount, engine::enumName(GameMode));
}

void LocaleContentProgressData::IncrementLevelPlayCount(std::uint32_t levelId, GameMode gameMode) {
    auto& level = CompletedLevelsData[levelId];
    // The mode belongs to the level, not to the single play. After three plays in one mode and one
    // in another, all four count for the latter in GetTotalPlaysCount.
    level.GameMode = gameMode;
    ++level.PlaysCount;
}

std::uint16_t LocaleContentProgressData::GetLevelRating(std::uint32_t levelId) const {
    const auto* level = CompletedLevelsData.find(levelId);
    // Two plays and one skip give 3. A level without an entry gives 0 and so ranks among the
    // lowest.
    return level ? static_cast<std::uint16_t>(level->PlaysCount + level->SkipCount) : 0;
}

std::uint16_t LocaleContentProgressData::GetLevelPlayCount(std::uint32_t levelId) const {
    const auto* level = CompletedLevelsData.find(levelId);
    return level ? level->PlaysCount : 0;
}

int LocaleContentProgressData::GetTotalPlaysCount() const {
    // Summed as int, since the 16-bit counts of several levels can together exceed 65535.
    int plays = 0;
    for (const auto& [id, level] : CompletedLevelsData) plays += level.PlaysCount;
    return plays;
}

int LocaleContentProgressData::GetTotalPlaysCount(GameMode gameMode) const {
    int plays = 0;
    for (const auto& [id, level] : CompletedLevelsData)
        if (level.GameMode == gameMode) plays += level.PlaysCount;
    return plays;
}

std::string LocaleContentProgressData::ToString() const {
    return fmt::format("LevelsProgressData:\n  MatchResults: [{}]\n  CurrentBotType: {}\n  CompletedLevelsData: {}",
                       MatchResultsText(EncodedMatchResults), engine::enumName(CurrentBotType),
                       LevelsText(CompletedLevelsData));
}

std::string ContentProgressData::ToString() const {
    // Says outright that there are no locales, rather than leaving a bare heading.
    if (ContentProgress.empty()) return "ContentProgressData: <no locales>";
    std::string text = "ContentProgressData:";
    for (const auto& [locale, progress] : ContentProgress)
        text += fmt::format("\n  Locale: {}\n    {}", locale, progress.ToString());
    return text;
}

}  // namespace quillora::game
