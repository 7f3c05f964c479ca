#pragma once

#include <map>

#include "modules/events_core/conditions/EventStartConditions.h"
#include "services/Content.h"

namespace services {

/// What an event waits for.
using StartConditions = std::map<quillora::events::EventConditionType, std::uint32_t>;

/// One time that an event takes place. Times are Unix seconds.
struct EventRun {
    std::string event;  ///< the name of its folder
    std::uint32_t id = 0, start = 0, seconds = 0;
    StartConditions conditions;
    int round = 0;  ///< how often the event has run before

    std::uint32_t end() const { return start + seconds; }

    REFLECT(EventRun, (), event, id, start, seconds, conditions, round)
};

inline constexpr std::uint32_t SecondsPerDay = 86400;

/// The runs of "events/schedule.json" that have begun by then, the earlier ones of each line first.
std::vector<EventRun> scheduledRuns(const Content& content, std::uint32_t until);

}  // namespace services
