#pragma once

#include <cstdint>

// The ids under which the catalog of the awards describes them, for the services that hand awards out.
namespace services {

/// March 2026 is 202603.
constexpr std::uint32_t cupAwardId(int year, int month) {
    return static_cast<std::uint32_t>(year * 100 + month);
}

constexpr bool isCupId(std::uint32_t id) {
    return id >= cupAwardId(1000, 1);
}

constexpr int EventMedals = 200, Tournaments = 20, TournamentPlaces = 3;

/// Of a live event, counted from 0.
constexpr std::uint32_t eventMedalId(int event) {
    return static_cast<std::uint32_t>(1001 + event);
}
/// Tournaments are counted from 0, places from 1. The medals of one tournament are a set, whose id is that of place 0.
constexpr std::uint32_t tournamentMedalId(int tournament, int place) {
    return static_cast<std::uint32_t>(2000 + tournament * 10 + place);
}
constexpr bool isTournamentMedalId(std::uint32_t id) {
    return id >= tournamentMedalId(0, 0) && id < tournamentMedalId(Tournaments, 0);
}

}  // namespace services
