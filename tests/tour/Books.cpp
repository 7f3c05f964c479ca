/*
 * Takes the player through the book event in three legs: the whole book from invitation to last
 * page, a book whose time runs out, and one where ordinary levels count. Levels are mostly
 * credited with books::complete, and only those whose ending matters are played. The small helpers
 * return when the awaited screen or button is there, so the steps can follow each other directly.
 * The id from books::begin ties banner, texts and progress to the same event.
 */
#include "player/Books.h"

#include "FirstVisit.h"
#include "modules/events_book_story/ui/screen/EventsBookStoryScreenView.h"

namespace {

using namespace quillora::book;

// Of the 26 levels the whole tour credits 5, plays the 6th and credits the remaining 20.
constexpr int FirstChapter = 6, AllLevels = 26;

void open(Tour& tour, std::uint32_t id) {
    books::tapBanner(tour, id);
    tour.waitForScreen("events_bookstory");
}

void close(Tour& tour) {
    tour.back();
    tour.waitForScreen("main_screen");
}

/// Until the book has shown what was won.
void waitForControls(Tour& tour) {
    tour.wait(0.5f);
    tour.waitUntil(
        "the book's controls",
        [&] {
            // The button may not exist yet, so the pointer is tested before its state is asked.
            const auto* button = tour.find<EventsBookStoryScreenMainButton>();
            return button && button->get<engine::Button>()->isInteractable();
        },
        60);
}

// The result of find is used untested, so the book's screen must be open and ready.
void turnPage(Tour& tour) {
    tour.tap(tour.find<EventsBookStoryScreenButtons>()->NextPageButton());
}

const Leg whole("book", [](Tour& tour) {
    const std::uint32_t id = books::begin(tour);
    const auto text = [id](const char* key) { return books::text(key, id); };
    FirstVisit{.text = text,
               .accept = "um_book_play_now",
               .next = "um_book_continue",
               .done = "um_book_ok",
               .pages = {"win", "pieces", "story"}}
        .walk(tour);
    tour.waitForScreen("events_bookstory");
    tour.look("hand");
    close(tour);
    tour.look("banner", 2);

    // One level short of the first chapter, so the level played below is the one that finishes it.
    books::complete(id, FirstChapter - 1);
    open(tour, id);
    // Taken before the controls are awaited, as the uncovering is over once they answer.
    tour.glimpse("uncovering");
    waitForControls(tour);
    tour.look("begun");
    turnPage(tour);
    tour.wait(0.4f);
    tour.glimpse("turning");
    tour.look("locked", 2);
    close(tour);

    open(tour, id);
    tour.tapText(text("um_book_play"));
    tour.waitForTurn();
    // The number is the lead before the last move; a positive one ends in a win.
    tour.skipToLastMove(5);
    tour.playToEnd();
    tour.look("level_won", 3);
    tour.go("dc_banner_continue", "events_bookstory");
    waitForControls(tour);
    tour.look("story");
    close(tour);

    // The level just played counts as the sixth, which leaves 26 - 6 = 20. Opening the book then
    // brings the reward by itself.
    books::complete(id, AllLevels - FirstChapter);
    open(tour, id);
    tour.waitForScreen("events_reward_common", 60);
    tour.look("medal", 2);
    tour.tapText(text("um_book_continue"));
    tour.look("hints");
    tour.tapText(text("um_book_ok"));
    tour.waitForScreen("events_bookstory");
    tour.look("read");
});

const Leg timeOver("book_time_over", [](Tour& tour) {
    const std::uint32_t id = books::begin(tour);
    books::declineInvitation(tour, id);
    // The clock alone ends the event: after the jump of 14 days the closing popup is awaited
    // without a tap.
    tour.setDate(tour.date().AddDays(14));
    tour.waitForScreen("events_finish_common");
    tour.look("closed");
});

/// With the experiment's group, whose ordinary levels count.
const Leg anyLevels("book_any_levels", [](Tour& tour) {
    tour.setConfig("events_any_levels_mode_enabled", "en-US fr-FR de-DE en-GB");
    const std::uint32_t id = books::begin(tour);
    const auto tap = [&](const char* key) { tour.tapText(books::text(key, id)); };
    tour.waitForScreen("g_promo_popup");
    tap("um_book_play_now");
    tour.waitForScreen("events_tutorial_common");
    tour.look("tutorial_win", 1.9f);
    // The tutorial has three pages: two are left with "continue" and the last with "ok". Just the
    // first is looked at here.
    for (int page = 0; page < 2; ++page) tap("um_book_continue");
    tap("um_book_ok");
    tour.waitForScreen("events_bookstory");
    close(tour);
    // Started from the menu and not from the book, so this is an ordinary level.
    tour.startGame();
    tour.skipToLastMove(5);
    tour.playToEnd();
    tour.look("level_won", 3);
});

}  // namespace
