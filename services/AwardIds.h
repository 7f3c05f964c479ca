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

constexpr int EventMedals = 200, Tournaments = 20, TournamentPlaces = 3;

/// Of a live event, counted from 0.
constexpr std::uint32_t eventMedalId(int event) {
    return static_cast<std::uint32_t>(1001 + event);
}
/// The one with that picture, such as "lantern". Each round has another, until they are used up and come again.
std::uint32_t eventMedalId(std::string_view picture, int round);
/// Tournaments are counted from 0, places from 1. The medals of one tournament are a set, whose id is that of place 0.
constexpr std::uint32_t tournamentMedalId(int tournament, int place) {
    return static_cast<std::uint32_t>(2000 + tournament * 10 + place);
}
constexpr bool isTournamentMedalId(std::uint32_t id) {
    return id >= tournamentMedalId(0, 0) && id < tournamentMedalId(Tournaments, 0);
}

}  // namespace services
