/*
 * Walks through the monthly calendar, once with the services up and once offline. Solved days are
 * put in with calendar::remember, so a month can be filled without playing, and opening the tab
 * afterwards shows what follows from them.
 */
#include "player/Calendar.h"

#include "Tour.h"

namespace {

using calendar::DateTime;

const Leg months("calendar", [](Tour& tour) {
    tour.setServices(Tour::Services::Up);
    calendar::startOn(tour, {2026, 9, 23});
    tour.settle();  // a month's new puzzles end the days that are begun but have no saved game
    // A date and a number of days from it: these 29 leave 30 and 31 August open, and the two days
    // added further down complete the month and bring its cup.
    calendar::remember({2026, 8, 1}, 29);
    calendar::remember({2026, 9, 1}, 9);
    calendar::remember({2026, 9, 12}, 5);
    calendar::remember({2026, 9, 18}, 1, 0.3f);
    // This is the day the calendar was started on. It's begun but not solved, so the play button
    // asks whether to continue or restart.
    calendar::remember({2026, 9, 23}, 1, 0.7f);
    calendar::open(tour);
    tour.waitUntil("the cup", [&] { return calendar::page(tour).CupImage().HasPicture(); });
    tour.look("this_month");
    tour.go("main_play", "dc_action_sheet");
    tour.look("continue_or_restart");
    tour.go("restart_popup_button_cancel", "dc_calendar");
    // Goes back to August 2026, which begins on a Saturday and so touches six weeks.
    tour.tapPicture("kit/icons/back");
    tour.wait(0.3f);
    tour.waitUntil("the cup", [&] { return calendar::page(tour).CupImage().HasPicture(); });
    tour.look("six_weeks");
    tour.go("tab_home", "main_screen");

    calendar::remember({2026, 8, 30}, 2);
    calendar::tapTab(tour);
    tour.waitForScreen("dc_get_award");
    tour.look("cup", 1.5f);
    tour.go("dc_cup_collect", "dc_calendar");
    tour.look("complete");
});

const Leg offline("calendar_offline", [](Tour& tour) {
    tour.setOnline(false);
    calendar::startOn(tour, {2026, 2, 10});
    calendar::open(tour);
    tour.look("no_cup", 1.5f);
    tour.go("tab_home", "main_screen");

    // All 31 days of the month before, so the cup is due although there is no connection.
    calendar::remember({2026, 1, 1}, 31);
    calendar::tapTab(tour);
    tour.waitForScreen("dc_get_award");
    tour.look("cup", 1.5f);
});

}  // namespace
