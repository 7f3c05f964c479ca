#pragma once

#include <cstdint>

namespace quillora::app {

/// The kinds of live events, by the ids that the server and the saves know.
enum class EventType : std::uint32_t {
    Adventure = 100,
    Preparation = 101,
    Race = 102,
    BookStory = 103,
    SnakeAndLadders = 104,
    TeamRace = 105,
    FirstTryChallenge = 106,
    Postcard = 107,
    Map = 108,
    PaperPlaneTournament = 115
};

}  // namespace quillora::app
