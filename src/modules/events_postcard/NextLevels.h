#pragma once

#include "modules/events_core/EventData.h"

namespace quillora::postcard {

/// `StageComplete`: the event's screen has something to show or to lay out first.
enum class NextLevelRequestStatus { Success, StageComplete, EventFinished };
ENUM_NAMES(NextLevelRequestStatus, Success, StageComplete, EventFinished)

/// What may be played next, for a game that goes from one level straight to another.
struct NextLevels {
    NextLevelRequestStatus Status;
    std::vector<events::EventPlayRequest> Levels;
};

}  // namespace quillora::postcard
