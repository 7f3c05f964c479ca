/*
 * Follows the postcard event through two cards and, in a second leg, past its closing date. Most
 * levels are completed directly on the event object that startWithEvent returns, while the last
 * one of the second card is won in a real game. Each finished card goes through collectRewards,
 * which takes the picture, the medal and the hints in turn and ends on the event screen.
 */
#include "player/Postcards.h"

#include "Tour.h"

namespace {

using postcards::PostcardEvent;

// The event is scheduled before the game starts, and its object is fetched by id only once it is
// ready.
PostcardEvent& startWithEvent(Tour& tour) {
    const auto id = postcards::schedule(tour);
    tour.startPastFirstLevel();
    return postcards::waitUntilReady(tour, id);
}

/// With the last level of a postcard just won; `way` leads to the screen.
void collectRewards(Tour& tour, const char* way, const std::string& card) {
    // The way is the key of the text to tap: the banner's button after levels completed directly,
    // the win screen's button after a real game.
    tour.go(way, "ge_screen");
    tour.look(card, 2.2f);
    tour.waitForScreen("g_event_reward");
    tour.look(card + "_medal");
    tour.tapText(tour.text("um_postcard_reward_button_next"));
    tour.look(card + "_hints");
    tour.go("um_postcard_reward_button_ok", "ge_screen");
}

void leave(Tour& tour) {
    tour.back();
    tour.waitForScreen("main_screen");
}

const Leg whole("postcards", [](Tour& tour) {
    PostcardEvent& ev = startWithEvent(tour);
    tour.look("banner", 2);
    tour.go("um_postcard_banner_play", "g_event_tutorial");
    for (const char* page : {"pick", "uncover"}) {
        tour.look(std::string("tutorial_") + page, 1.9f);
        tour.tapText(tour.text("um_postcard_tutorial_button_next"));
    }
    tour.look("tutorial_collect");
    tour.go("um_postcard_tutorial_button_ok", "ge_screen");
    tour.look("covered");
    leave(tour);

    postcards::complete(ev, 9);
    collectRewards(tour, "um_postcard_banner_play", "lighthouse");
    tour.wait(0.5f);
    tour.tapPicture("kit/round8");
    tour.look("sealed");
    leave(tour);
    postcards::complete(ev, 15);
    // The next level is left at 0.6 of its progress, so the screen is also seen with a level begun
    // but not won.
    ev.Progress().LevelProgressChanged(postcards::nextLevel(ev), 0.6f);
    tour.go("um_postcard_banner_play", "ge_screen");
    tour.look("begun");
    leave(tour);

    // Leaves the card one level short: the game played below wins the last one, as collectRewards
    // requires.
    postcards::complete(ev, 9);
    tour.go("um_postcard_banner_play", "ge_screen");
    tour.tapText(tour.text("um_postcard_button_play"));
    tour.waitForTurn();
    tour.skipToLastMove(5);
    tour.playToEnd();
    tour.look("level_won", 3);
    collectRewards(tour, "dc_banner_continue", "lanterns");
    // With the second card collected, going back leads to the event's win screen and not straight
    // to the menu.
    tour.back();
    tour.waitForScreen("g_event_win");
    tour.look("all_delivered");
});

const Leg timeOver("postcards_time_over", [](Tour& tour) {
    startWithEvent(tour);
    tour.waitForText(tour.text("um_postcard_banner_play"));
    tour.setDate(tour.date().AddDays(14));
    tour.waitForScreen("g_event_time_over");
    tour.look("closed");
});

}  // namespace
