#pragma once

#include "modules/events_preparation/balance/EventBalance.h"

namespace quillora::preparation {

enum class EventPreparationLevelState {
    Completed,
    Current,  ///< the reward that is being played for
    Locked,
    CompletedLast,  ///< the one in focus of a won event
};
ENUM_NAMES(EventPreparationLevelState, Completed, Current, Locked, CompletedLast)

/// A reward on the panel.
struct EventPreparationLevelData {
    int RewardIndex = 0;
    EventPreparationLevelState State = EventPreparationLevelState::Locked;
    std::string Text;    ///< of levels, done and in all; only in the one that is being played for
    float Progress = 0;  ///< how full its ring is

    bool operator==(const EventPreparationLevelData&) const = default;
};

struct LevelsPanelData {
    std::vector<EventPreparationLevelData> Levels;
    int Focus = 0;  ///< the reward with the level that was asked for

    struct Place {
        int LevelIndex = 0;
        bool IsWin = false;
        bool NeedFullProgress = false;  ///< the reward in focus has just been reached
    };
    static LevelsPanelData Of(const SegmentBalance& balance, const Place& place);
};

}  // namespace quillora::preparation
