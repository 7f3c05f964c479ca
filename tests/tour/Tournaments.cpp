#include "player/Tournaments.h"
#include "Tour.h"

namespace {

const Leg whole("tournament", [](Tour& tour) {
    weekly::begin(tour);
    tour.look("banner", 2);
    weekly::tapBanner(tour);
    tour.waitForScreen("tournaments_tutorial_popup");
    for (const char* page : {"rivals", "points"}) {
        tour.look(std::string("tutorial_") + page);
        tour.tapText(tour.text("tournaments_tutorial_next"));
    }
    tour.look("tutorial_medals");
    tour.go("tournaments_ok", "tournaments_calibration");
    tour.look("first_levels");
    tour.back();
    tour.waitForScreen("main_screen");

    tour.startGame();
    tour.skipToLastMove(5);
    tour.playToEnd();
    tour.look("widget_joined", 3);
    tour.tapText(tour.text("win_screen_button_main"));
    tour.waitForScreen("tournaments_calibration_finished_pop_up");
    tour.look("joined");
    tour.go("tournaments_ok", "main_screen");

    weekly::score(tour, 180);
    weekly::tapBanner(tour);
    tour.waitForScreen("tournaments_leaderboards");
    tour.look("leaderboard", 2);
    tour.tapText(tour.text("tournaments_leaderboards_tab_1"));
    tour.look("best_games", 2);
    tour.back();
    tour.waitForScreen("main_screen");

    tour.startGame();
    tour.skipToLastMove(5);
    tour.playToEnd();
    tour.look("widget", 3);
    tour.go("tournaments_widget_see_all", "tournaments_leaderboards");
    tour.look("card", 4);
    tour.back();
    tour.waitForScreen("win_screen");
    tour.go("win_screen_button_main", "main_screen");

    weekly::score(tour, 3000);
    tour.look("banner_news", 2);
    tour.setDate(tour.date().AddDays(8));
    tour.waitForScreen("tournaments_finish_awards", 30);
    tour.look("medal");
    tour.tapText(tour.text("tournaments_finished_btn_next"));
    tour.look("last_medal");
    tour.go("tournaments_finished_btn_ok", "main_screen");
});

}  // namespace
