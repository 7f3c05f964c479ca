/*
 * Turns the second version's progress records into readable text for people, not for saving. The
 * text of UserProgressData is built from the outside in: it calls ToString of the progress under
 * each locale and of its analytics, and fits their texts into its own.
 */
#include "game_data/migrations/ObsoleteRecords.h"

#include "game_data/saves/DebugText.h"

namespace quillora::game {

std::string UserProgressAnalytics::ToString() const {
    return fmt::format("UserProgressAnalytics(FirstMoveMade={}, UserMovesAmount={}, TotalMatches={})", FirstMoveMade,
                       UserMovesAmount, TotalMatches);
}

std::string LevelsProgressData::ToString() const {
    return fmt::format(
        "LevelsProgressData:\n  LevelPlayCounts: {}\n  MatchResults: [{}]\n  CurrentBotType: {}\n"
        "  CompletedLevelsData: {}",
        LevelsText(LevelPlayCounts), MatchResultsText(EncodedMatchResults), engine::enumName(CurrentBotType),
        LevelsText(CompletedLevelsData));
}

std::string UserProgressData::ToString() const {
    std::string text = "UserProgressData:";
    // The four spaces go before the first line of the nested text alone. Its further lines keep
    // the two spaces that LevelsProgressData gave them.
    for (const auto& [locale, progress] : LevelsProgressByLocale)
        text += fmt::format("\n  Locale: {}\n    {}", locale, progress.ToString());
    // Without this line an empty dictionary would leave no trace in the text.
    if (LevelsProgressByLocale.empty()) text += "\n  LevelsProgressByLocale: <none>";
    return text + fmt::format(
                      "\n  TotalLevelAttempts: {}\n  HintsLeft: {}\n  SwapsLeft: {}\n  CurrentTutorialStep: {}\n"
                      "  IsTutorialCompleted: {}\n  IsHintButtonTutorialCompleted: {}\n  Analytics: {}",
                      TotalLevelAttempts, HintsLeft, SwapsLeft, CurrentTutorialStep, IsTutorialCompleted,
                      IsHintButtonTutorialCompleted, Analytics.ToString());
}

}  // namespace quillora::game
