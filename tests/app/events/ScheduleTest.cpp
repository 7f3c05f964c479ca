// What a player meets in the course of the weeks.
#include <gtest/gtest.h>

#include <fstream>

#include "core/extensions/Dates.h"
#include "services/liveops/Schedule.h"

namespace {

using namespace services;
using quillora::core::DateTime;
using quillora::extensions::ToUnixTimestamp;

TEST(ScheduleTest, APlayerMeetsOneOrTwoEventsAtATimeAndEachWithinFiveWeeks) {
    const Content content({});
    const std::uint32_t start = ToUnixTimestamp(DateTime(2026, 3, 2)), weeks = 7 * SecondsPerDay;
    const auto runs = scheduledRuns(content, start + 20 * weeks);
    std::set<std::uint32_t> ids;
    std::map<std::uint32_t, std::uint32_t> lastStarts;  // by thousands of ids, which are those of an event type
    for (const EventRun& run : runs) {
        EXPECT_TRUE(ids.insert(run.id).second) << run.id;
        // Integer division groups the runs, so 5001 and 5002 would both fall under 5. The
        // comparison is between neighbouring starts in the order of the list, and a type's first
        // run has nothing to be compared with.
        const auto last = lastStarts.find(run.id / 1000);
        if (last != lastStarts.end()) {
            EXPECT_LE(run.start, last->second + 5 * weeks) << run.event;
        }
        lastStarts[run.id / 1000] = run.start;
    }
    // Looks at the first second of 70 days, half the span that was asked for. A run covers its
    // start but not its end, so one that ends at midnight no longer counts on that day.
    for (std::uint32_t day = start; day < start + 10 * weeks; day += SecondsPerDay) {
        const auto now = std::ranges::count_if(runs, [&](auto& run) { return run.start <= day && day < run.end(); });
        EXPECT_TRUE(now == 1 || now == 2) << now << " on day " << (day - start) / SecondsPerDay;
    }
}

TEST(ScheduleTest, EventsOfOneLineTakeTurns) {
    const auto folder = std::filesystem::temp_directory_path() / "schedule_test";
    std::filesystem::create_directories(folder / "events");
    // The unnamed stream closes at the end of this statement, so the file is complete before
    // Content reads the folder.
    std::ofstream(folder / "events/schedule.json") << R"([{ "events": ["a", "b"], "firstId": 5, "from": "2026-03-02",
        "everyDays": 7, "days": 7, "conditions": { "Levels": 3 } }])";
    std::string turns;
    // Starts fall on 2, 9, 16 and 23 March, the last one just before the limit. The names
    // alternate, the round rises after both have had a turn, and the ids run on from 5 to 8.
    for (const EventRun& run : scheduledRuns(Content({folder}), ToUnixTimestamp(DateTime(2026, 3, 24))))
        turns += fmt::format("{}{}:{} ", run.event, run.round, run.id);
    std::filesystem::remove_all(folder);
    EXPECT_EQ(turns, "a0:5 b0:6 a1:7 b1:8 ");
}

}  // namespace
