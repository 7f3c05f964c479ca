#pragma once

#include <cstdint>

#include "engine/base/Reflect.h"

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
ENUM_NAMES(EventType, Adventure, Preparation, Race, BookStory, SnakeAndLadders, TeamRace, FirstTryChallenge, Postcard,
           Map, PaperPlaneTournament)

}  // namespace quillora::app
