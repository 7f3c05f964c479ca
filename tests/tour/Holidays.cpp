#include "player/Holidays.h"

#include "Tour.h"

namespace {

void openScreen(Tour& tour, std::uint32_t id) {
    holidays::tapBanner(tour, id);
    tour.waitForScreen("ge_screen");
    holidays::waitForControls(tour);
}

const Leg whole("treehouse", [](Tour& tour) {
    const std::uint32_t id = holidays::begin(tour);
    const auto tap = [&](const char* key) { tour.tapText(holidays::text(key, id)); };
    tour.waitForScreen("g_promo_popup");
    tour.look("invitation");
    tap("um_holiday_play_now");
    tour.waitForScreen("g_event_tutorial");
    for (const char* page : {"decorate", "unwrap"}) {
        tour.look(std::string("tutorial_") + page, 1.9f);
        tap("um_holiday_tutorial_continue");
    }
    tour.look("tutorial_collect", 1.9f);
    tap("um_holiday_ok");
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

    holidays::complete(id, 7);
    openScreen(tour, id);
    holidays::play(tour, id);
    tour.skipToLastMove(5);
    tour.playToEnd();
    tour.look("level_won", 3);
    tour.go("dc_banner_continue", "ge_screen");
    tour.waitForScreen("g_event_win", 30);
    tour.look("medal", 2);
    tap("um_holiday_ok");
    tour.waitForScreen("ge_screen");
    tour.look("lit");
});

const Leg timeOver("treehouse_time_over", [](Tour& tour) {
    holidays::start(tour);
    tour.setDate(tour.date().AddDays(12));
    tour.waitForScreen("g_event_time_over");
    tour.look("closed");
});

/// With the experiment's group, whose ordinary levels count.
const Leg anyLevels("treehouse_any_levels", [](Tour& tour) {
    const std::uint32_t id = holidays::start(tour, 12, "small_holiday");
    tour.setConfig("events_any_levels_mode_enabled", "en-US fr-FR de-DE en-GB");
    tour.quit();
    tour.startInMenu();
    holidays::waitUntilReady(tour, id);
    tour.startGame();
    tour.skipToLastMove(5);
    tour.playToEnd();
    tour.look("level_won", 3);
});

}  // namespace
