/*
 * Sums up a list of match results as wins, losses, draws and the share of games that were won.
 */
#pragma once

#include <span>
#include <string>

#include "game/model/GameTypes.h"

namespace quillora::game {

struct MatchesResultInfo {
    int Wins = 0, Losses = 0, Draws = 0;
    float WinRate = 0;  ///< from 0 to 1

    int TotalMatches() const { return Wins + Losses + Draws; }
    std::string ToString() const;
};
MatchesResultInfo GetMatchesResultInfo(std::span<const MatchResult> matchResults);

}  // namespace quillora::game
