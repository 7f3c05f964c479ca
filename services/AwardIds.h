#pragma once

#include <cstdint>
#include <stdexcept>
#include <string_view>

#include "modules/tournaments/data/Kinds.h"

// The ids under which the catalog of the awards describes them, for the services that hand awards out. The awards take
// each id once, and whoever has one keeps it. So none is given out anew, and none ever means another award.
namespace services {

using quillora::tournaments::LeaderboardType;
using quillora::tournaments::TrophyType;

/// March 2026 is 202603.
constexpr std::uint32_t cupAwardId(int year, int month) {
    return static_cast<std::uint32_t>(year * 100 + month);
}

/// The first ids last for 33 rounds of an event and for 20 tournaments. Each turn after that has them so much higher.
constexpr std::uint32_t IdsOfTurn = 1'000'000;

constexpr bool isCupId(std::uint32_t id) {
    return id >= cupAwardId(1000, 1) && id < IdsOfTurn;
}

constexpr int EventMedals = 200;
/// Of the first turn, counted from 0.
constexpr std::uint32_t eventMedalId(int event) {
    return static_cast<std::uint32_t>(1001 + event);
}
/// The one with that picture, such as "lantern". Each round of an event, counted from 0, has another.
std::uint32_t eventMedalId(std::string_view picture, int round);

constexpr int TournamentsOfTurn = 20;
/// Tournaments are counted from 0. To the awards a leaderboard's medals are a set, whose id is that of the medal
/// `None`.
constexpr std::uint32_t tournamentMedalId(int tournament, TrophyType medal,
                                          LeaderboardType board = LeaderboardType::total_score) {
    constexpr int MostMedals = 5, First = 2000;
    if (static_cast<int>(medal) > MostMedals) throw std::logic_error("A sixth kind of medal needs ids of its own");
    return tournament / TournamentsOfTurn * IdsOfTurn + First +
           (tournament % TournamentsOfTurn * 2 + static_cast<int>(board) - 1) * MostMedals + static_cast<int>(medal);
}
constexpr bool isTournamentMedalId(std::uint32_t id) {
    constexpr std::uint32_t None = tournamentMedalId(0, TrophyType::None);
    return id % IdsOfTurn > None && id % IdsOfTurn <= None + TournamentsOfTurn * 10;
}

}  // namespace services
