/*
 * Takes the player through the holiday event: from the invitation to the finished decoration, past
 * its last day, and with ordinary levels counting. As with the book, most levels are credited and
 * only the decisive one is played. The screen is looked at only after its controls answer, and the
 * tour returns to the menu before progress is added.
 */
#include "player/Holidays.h"

#include "FirstVisit.h"

namespace {

void openScreen(Tour& tour, std::uint32_t id) {
    holidays::tapBanner(tour, id);
    tour.waitForScreen("ge_screen");
    holidays::waitForControls(tour);
}

const Leg whole("treehouse", [](Tour& tour) {
    const std::uint32_t id = holidays::begin(tour);
    const auto text = [id](const char* key) { return holidays::text(key, id); };
    FirstVisit{.text = text,
               .accept = "um_holiday_play_now",
               .next = "um_holiday_tutorial_continue",
               .done = "um_holiday_ok",
               .pages = {"decorate", "unwrap", "collect"}}
        .walk(tour);
    tour.waitForScreen("ge_screen");
    holidays::waitForControls(tour);
    tour.look("bare");
    tour.back();
    tour.waitForScreen("main_screen");
    tour.look("banner", 2);

    holidays::complete(id, 4);
    openScreen(tour, id);
    tour.look("begun");
    tour.back();
    tour.waitForScreen("main_screen");

    // With the 4 from before this makes 11, so the level played next is the twelfth and last, and
    // the closing popup with the medal follows.
    holidays::complete(id, 7);
    openScreen(tour, id);
    holidays::play(tour, id);
    tour.skipToLastMove(5);
    tour.playToEnd();
    tour.look("level_won", 3);
    tour.go("dc_banner_continue", "ge_screen");
    // Comes up over the event's screen without a tap, hence the longer limit.
    tour.waitForScreen("events_finish_common", 30);
    tour.look("medal", 2);
    tour.tapText(text("um_holiday_ok"));
    tour.waitForScreen("ge_screen");
    tour.look("lit");
});

const Leg timeOver("treehouse_time_over", [](Tour& tour) {
    holidays::start(tour);
    // Moving the date is enough to close the event; no level is played.
    tour.setDate(tour.date().AddDays(12));
    tour.waitForScreen("events_finish_common");
    tour.look("closed");
});

/// With the experiment's group, whose ordinary levels count.
const Leg anyLevels("treehouse_any_levels", [](Tour& tour) {
    const std::uint32_t id = holidays::start(tour, 12, "small_holiday");
    tour.setConfig("events_any_levels_mode_enabled", "en-US fr-FR de-DE en-GB");
    // The setting is changed while the event is already there, so the game is quit and started
    // again under it. The event must be ready before the level begins, or the level might not
    // count.
    tour.quit();
    tour.startInMenu();
    holidays::waitUntilReady(tour, id);
    tour.startGame();
    tour.skipToLastMove(5);
    tour.playToEnd();
    tour.look("level_won", 3);
});

}  // namespace
