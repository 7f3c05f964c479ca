#pragma once

#include <cstdint>
#include <string_view>

// The ids under which the catalog of the awards describes them, for the services that hand awards out.
namespace services {

/// March 2026 is 202603.
constexpr std::uint32_t cupAwardId(int year, int month) {
    return static_cast<std::uint32_t>(year * 100 + month);
}

constexpr bool isCupId(std::uint32_t id) {
    return id >= cupAwardId(1000, 1);
}

constexpr int EventMedals = 200;
/// Tournaments take the sets of medals in turn. Each leaderboard has its own: gold, silver, bronze and copper.
constexpr int TournamentSets = 20, TournamentMedals = 4;
enum class TournamentBoard { Total, Best };

/// Of a live event, counted from 0.
constexpr std::uint32_t eventMedalId(int event) {
    return static_cast<std::uint32_t>(1001 + event);
}
/// The one with that picture, such as "lantern". Each round has another, until they are used up and come again.
std::uint32_t eventMedalId(std::string_view picture, int round);
/// Sets are counted from 0, medals from 1, which is gold. The medals of a leaderboard are a set to the awards too,
/// whose id is that of medal 0.
constexpr std::uint32_t tournamentMedalId(int set, int medal, TournamentBoard board = TournamentBoard::Total) {
    return static_cast<std::uint32_t>(2000 + set * 10 + static_cast<int>(board) * 5 + medal);
}
constexpr bool isTournamentMedalId(std::uint32_t id) {
    return id >= tournamentMedalId(0, 0) && id < tournamentMedalId(TournamentSets, 0);
}

}  // namespace services
