/*
 * Plays the paper plane event in four legs, each begun with planes::begin, whose id the later
 * banner and text calls need. The first leg walks through the invitation and tutorial; the other
 * three decline the invitation and go on from the menu. Progress comes either from reported levels
 * or from a real game cut short before its last move. The legs then switch the connection and move
 * the date to reach the screens of a win, a loss and the event's end.
 */
#include "player/PaperPlanes.h"
#include "FirstVisit.h"
#include "modules/events_paper_plane/ui/widget/PaperPlaneTournamentWidgetController.h"
#include "screens/session/game_end/WinScreenView.h"

using quillora::paper_plane::PaperPlaneTournamentWidgetButton;

namespace {

constexpr char Screen[] = "ppt_event_screen";

void openScreen(Tour& tour, std::uint32_t id) {
    planes::tapBanner(tour, id);
    tour.waitForScreen(Screen);
}

void leave(Tour& tour) {
    tour.wait(0.5f);
    tour.back();
    tour.waitForScreen("main_screen");
}

// The sign of the lead decides the outcome: the legs pass 5 where they expect the screens of a win
// and -5 where they expect those of a loss.
void finishGame(Tour& tour, int lead) {
    tour.startGame();
    tour.skipToLastMove(lead);
    tour.playToEnd();
}

const Leg whole("planes", [](Tour& tour) {
    const std::uint32_t id = planes::begin(tour);
    const auto text = [id](const char* key) { return planes::text(key, id); };
    FirstVisit{.text = text,
               .accept = "um_ppt_to_event",
               .next = "um_ppt_continue",
               .done = "um_ppt_ok",
               .pages = {"win", "streak", "medal"},
               .tutorial = "g_event_tutorial"}
        .walk(tour);
    tour.waitForScreen(Screen);
    tour.look("first_visit");
    leave(tour);
    tour.look("banner", 2);

    // The comma keeps the wait inside the loop, so a second passes after each report and not just
    // after the last.
    for (int i = 0; i < 2; ++i) planes::reportLevel(true), tour.wait(1);
    openScreen(tour, id);
    tour.look("streak", 4);
    leave(tour);

    finishGame(tour, 5);
    tour.look("game_won", 5);
    const engine::Vec2 middle = Spot(tour.find<quillora::session::WinScreenView>());
    // The drag keeps its x and ends at one and a half times the starting y: from (200, 400) it
    // goes to (200, 600).
    tour.drag(middle, middle * engine::Vec2(1, 1.5f));  // on small phones the widgets lie below
    tour.wait(1);
    tour.tap(tour.find<PaperPlaneTournamentWidgetButton>());  // the weekly tournament has one with the same text
    tour.waitForScreen(Screen);
    tour.look("after_a_game", 4);
    tour.back();
    tour.wait(2);
    tour.glimpse("win_screen_again");
});

const Leg loss("planes_loss", [](Tour& tour) {
    const std::uint32_t id = planes::begin(tour);
    planes::declineInvitation(tour, id);
    for (int i = 0; i < 3; ++i) planes::reportLevel(true), tour.wait(1);
    finishGame(tour, -5);
    // A lost game offers a second chance first, which has to be refused before the result can be
    // seen.
    tour.waitForScreen("rewarded_popup");
    tour.look("second_chance");
    tour.tapText(tour.text("noads_cancel_button"));
    tour.look("game_lost", 5);
});

const Leg offline("planes_offline", [](Tour& tour) {
    const std::uint32_t id = planes::begin(tour);
    planes::declineInvitation(tour, id);
    tour.startGame();
    tour.skipToLastMove(5);
    // The game starts online and loses the connection just before its last move, so the win itself
    // is played offline.
    tour.setOnline(false);
    tour.playToEnd();
    tour.look("game_won", 5);
});

const Leg end("planes_end", [](Tour& tour) {
    const std::uint32_t id = planes::begin(tour, 3);
    planes::declineInvitation(tour, id);
    for (int i = 0; i < 60; ++i) planes::reportLevel(true), tour.wait(1);
    // The event runs out while offline, which shows a different screen from the reward. That one
    // is awaited only in the session after the connection is back.
    tour.setOnline(false);
    tour.setDate(tour.date().AddDays(3).AddSeconds(60));
    tour.nextSession();
    tour.look("time_is_up", 3);
    tour.setOnline(true);
    tour.nextSession();
    tour.waitForScreen("g_event_reward", 30);
    tour.look("medal", 2);
});

const Leg withoutMedal("planes_end_without_medal", [](Tour& tour) {
    const std::uint32_t id = planes::begin(tour, 3);
    planes::declineInvitation(tour, id);
    // One level instead of the 60 above, so this end leads to the time-over screen and not to a
    // reward.
    planes::reportLevel(true);
    tour.wait(1);
    tour.setDate(tour.date().AddDays(3).AddSeconds(60));
    tour.nextSession();
    tour.waitForScreen("g_event_time_over", 30);
    tour.look("landed");
});

}  // namespace
