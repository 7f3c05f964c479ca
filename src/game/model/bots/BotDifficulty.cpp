/*
 * Moves the bot's strength by at most one step between games, judged by the share of recent games
 * won. The command reads the stored progress, chooses, writes the choice back and saves; the
 * provider runs the same choice on given results and stores nothing.
 */
#include "game/model/bots/BotDifficulty.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace quillora::game {

namespace {

BotType Choose(std::string_view reason, std::span<const MatchResult> results, BotType current, BotType lastGame,
               const BotDifficultyAdjustmentConfig& adjustment) {
    constexpr std::size_t fewestGames = 3;
    const auto latest = results.last(std::min<std::size_t>(results.size(), std::max(adjustment.GameCount, 0)));
    // With under three results in the window the answer is Easy, whatever the current type. A
    // GameCount below 3 therefore gives Easy too, however many games were played.
    if (latest.size() < fewestGames) return BotType::Easy;
    const bool isLost = IsLoss(latest.back());
    // Losing to a Hard bot lowers it at once, even with a high win rate.
    if (isLost && current == BotType::Hard && lastGame == BotType::Hard) return BotType::Medium;

    const auto info = GetMatchesResultInfo(latest);
    BotType next = current;
    if (info.WinRate < adjustment.WinRateDecreaseThreshold) next = GetDecreasedValue(next);
    // Both comparisons are strict, so a rate equal to a threshold changes nothing. A lost last
    // game blocks the rise.
    if (info.WinRate > adjustment.WinRateIncreaseThreshold && !isLost) next = GetIncreasedValue(next);
    engine::Log::info(fmt::format(
        "[Bot] {}currentBotType: {}\nlastGamesResults: {}\nthresholdDecrease: {}\nthresholdIncrease: {}\nresult: {}",
        reason, engine::enumName(current), info.ToString(), adjustment.WinRateDecreaseThreshold,
        adjustment.WinRateIncreaseThreshold, engine::enumName(next)));
    return next;
}

}  // namespace

void BotDifficultyUpdateCommand::Execute() {
    _progress.SetCurrentBotType(Choose("Updating bot type:", _progress.MatchResults(), _progress.CurrentBotType(),
                                       _lastGameBotType, _adjustment));
    _progress.Save(false);
}

BotType BotDifficultyProvider::GetCurrentBotType(std::span<const MatchResult> matchResults, BotType currentBotType,
                                                 const BotDifficultyAdjustmentConfig& adjustment) {
    return Choose("Calculating current bot type:", matchResults, currentBotType, BotType::Hard, adjustment);
}

}  // namespace quillora::game
