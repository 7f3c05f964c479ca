/*
 * Unrolls each line of the schedule into runs at even distances, up to the given time, with the
 * line's events in turn. Ids count on from `firstId`, and as changes are stored by id, the lines
 * need first ids far enough apart.
 */
#include "services/liveops/Schedule.h"

#include "core/extensions/Dates.h"
#include "core/json/Json.h"

namespace services {

using quillora::extensions::ToUnixTimestamp;

namespace {

struct Line {
    std::vector<std::string> events;
    std::uint32_t firstId = 0, everyDays = 0, days = 0;
    std::string from;
    StartConditions conditions;

    REFLECT(Line, (), events, firstId, everyDays, days, from, conditions)
};

}  // namespace

std::vector<EventRun> scheduledRuns(const Content& content, std::uint32_t until) {
    std::vector<Line> lines;
    quillora::json::FromValue(engine::Value::parse(content.read("events/schedule.json").value()), lines);
    std::vector<EventRun> runs;
    for (const Line& line : lines) {
        // Without `everyDays` the loop below would never end, and without events its remainder
        // would divide by zero.
        if (line.events.empty() || !line.firstId || !line.everyDays || !line.days)
            throw std::invalid_argument("A line of the schedule needs events, firstId, everyDays and days");
        const auto from = quillora::core::DateTime::ParseExact(line.from, "yyyy-MM-dd").value();
        // In 64 bits, so that the sum can pass the largest `until` and end the loop instead of
        // wrapping around.
        std::uint64_t start = ToUnixTimestamp(from);
        // With two events, `everyDays` 7 and `firstId` 100, run 3 begins 21 days after `from`,
        // with the second event, id 103 and round 1.
        for (std::uint32_t run = 0; start <= until; ++run, start += std::uint64_t{line.everyDays} * SecondsPerDay)
            runs.push_back({.event = line.events[run % line.events.size()],
                            .id = line.firstId + run,
                            .start = static_cast<std::uint32_t>(start),
                            .seconds = line.days * SecondsPerDay,
                            .conditions = line.conditions,
                            .round = static_cast<int>(run / line.events.size())});
    }
    return runs;
}

}  // namespace services
