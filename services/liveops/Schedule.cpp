#include "services/liveops/Schedule.h"

#include "core/extensions/Dates.h"
#include "engine/base/Value.h"

namespace services {

using quillora::extensions::ToUnixTimestamp;

std::vector<EventRun> scheduledRuns(const Content& content, std::uint32_t until) {
    const auto schedule = engine::Value::parse(content.read("events/schedule.json").value());
    std::vector<EventRun> runs;
    for (const engine::Value& line : schedule.items()) {
        const auto number = [&](const char* name, int least) {
            return static_cast<std::uint32_t>(line.at(name).asInteger(least, INT32_MAX));
        };
        EventRun run{.event = line.at("event").asString(),
                     .id = number("firstId", 1),
                     .seconds = number("days", 1) * SecondsPerDay,
                     .afterLevels = number("afterLevels", 0)};
        const auto from = quillora::core::DateTime::ParseExact(line.at("from").asString(), "yyyy-MM-dd").value();
        const std::uint64_t period = std::uint64_t{number("everyDays", 1)} * SecondsPerDay;
        for (std::uint64_t start = ToUnixTimestamp(from); start <= until; start += period, ++run.id, ++run.round) {
            run.start = static_cast<std::uint32_t>(start);
            runs.push_back(run);
        }
    }
    return runs;
}

}  // namespace services
