/*
 * Gives the kinds of banner their bits in a 32-bit value, so that several can be joined into one.
 */
#pragma once

#include <cstdint>

namespace quillora::app {

/// The kind of a banner; or several, joined with `|`.
enum class BannerTypeFlag : std::uint32_t {
    None = 0,
    DC = 1,
    LiveOps = 2,
    Tournament = 4,
    Adventure = 2048,
    Preparation = 4096,
    Race = 8192,
    BookStory = 16384,
    SnakeAndLadders = 32768,
    // The same bit as the line above, so the two compare equal and a mask cannot tell them apart.
    TeamRace = SnakeAndLadders,
    FirstTryChallenge = 131072,
    Postcard = 262144,
    Map = 524288,
    PaperPlaneTournament = 1048576
};

constexpr BannerTypeFlag operator|(BannerTypeFlag a, BannerTypeFlag b) {
    return BannerTypeFlag(static_cast<std::uint32_t>(a) | static_cast<std::uint32_t>(b));
}

}  // namespace quillora::app
