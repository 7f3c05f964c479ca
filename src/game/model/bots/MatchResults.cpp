/*
 * Counts the outcomes of a list of games and derives the win rate from them.
 */
#include "game/model/bots/MatchResults.h"

#include <fmt/format.h>

#include <algorithm>

namespace quillora::game {

std::string MatchesResultInfo::ToString() const {
    return fmt::format("Wins: {}, Losses: {}, Draws: {}, Total Matches: {}, Win Rate: {}%", Wins, Losses, Draws,
                       TotalMatches(), WinRate * 100);
}

MatchesResultInfo GetMatchesResultInfo(std::span<const MatchResult> matchResults) {
    const auto count = [&](auto isSuch) { return static_cast<int>(std::ranges::count_if(matchResults, isSuch)); };
    MatchesResultInfo info{count(IsWin), count(IsLoss), count(IsDraw)};
    // None adds to the size but to no counter: Win, Loss, None, None gives a rate of 0.25 with
    // TotalMatches() at 2. An empty list keeps 0.
    if (!matchResults.empty()) info.WinRate = static_cast<float>(info.Wins) / static_cast<float>(matchResults.size());
    return info;
}

}  // namespace quillora::game
