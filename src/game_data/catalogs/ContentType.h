#pragma once

#include "engine/base/Reflect.h"

namespace kelda::vexa {

/// What a level is played in.
enum class ContentType { Main, DailyChallenges, Multiplayer, EventsCore };
ENUM_NAMES(ContentType, Main, DailyChallenges, Multiplayer, EventsCore)

}  // namespace kelda::vexa
