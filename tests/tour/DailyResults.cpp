/*
 * Loses today's puzzle, restarts and wins it, then follows the collected prize through the
 * tutorial to the calendar.
 */
#include "Tour.h"

namespace {

const Leg results("daily_result", [](Tour& tour) {
    tour.setDate({2026, 9, 24, 12, 0, 0, quillora::core::DateTimeKind::Utc});  // a long name in every language
    tour.startPastFirstLevel();
    tour.startTodaysPuzzle();
    // A lead of -7 loses the game; the 12 after the restart wins it.
    tour.skipToLastMove(-7);
    tour.playToEnd();
    tour.look("loss");
    tour.tapText(tour.text("dc_losescreen_restart"));
    tour.waitForTurn();
    tour.skipToLastMove(12);
    tour.playToEnd();
    tour.look("win", 4.5f);

    tour.go("dc_winscreen_collect", "dc_tutorial");
    for (const char* page : {"every_day", "stars"}) {
        tour.look(std::string("tutorial_") + page);
        tour.tapText(tour.text("dc_tutorial_continue"));
    }
    tour.look("tutorial_cups");
    tour.go("dc_tutorial_ok", "dc_calendar");
});

}  // namespace
