#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace services {

/// What somebody has reached in a leaderboard. Times are Unix seconds.
struct Standing {
    std::string name;
    std::int32_t best = 0, total = 0;
    std::int64_t bestTime = 0, totalTime = 0;

    void add(std::int32_t score, std::int64_t time);
};

/// Between 20 and 200 made-up players from all over, as they stand at a moment. Each plays on at its own pace, by day
/// where it lives. The same seed gives the same players; `usualScore` is what one of them earns in a level.
std::vector<Standing> rivalsAt(std::uint64_t seed, int usualScore, std::int64_t start, std::int64_t now);

}  // namespace services
