/*
 * Tours the profile tab, its settings and the awards, both filled and in the ways they can fail to
 * load. The legs put the local services or the connection into a state, start the game in the menu
 * and open rows by their text keys. Where awards are to be shown, startWithCatalog comes first,
 * and only then are months, medals and tournament places added through the collection helpers.
 */
#include "Tour.h"
#include "player/Collection.h"
#include "services/LocalServices.h"

namespace {

void open(Tour& tour, std::string_view key) {
    tour.tapText(tour.text(key));
    tour.wait(0.5f);
}

/// On a tablet the list is there all the time.
void backToList(Tour& tour) {
    // Finding the text isn't enough, since the list may still exist beneath another page; it must
    // also be reachable. If it is, going back would leave the profile itself.
    if (tour.findText(tour.text("settings_help")) && sight::isReachable(*tour.findText(tour.text("settings_help"))))
        return;
    tour.back();
    tour.wait(0.5f);
}

// The services must be up before the start, or the wait for the catalog couldn't end.
void startWithCatalog(Tour& tour) {
    tour.setServices(Tour::Services::Up);
    tour.startInMenu();
    tour.waitUntil("the catalog", [] { return collection::awards().IsCatalogDownloaded(); });
}

const Leg profile("profile", [](Tour& tour) {
    startWithCatalog(tour);
    tour.go("tab_me", "me");
    open(tour, "settings_help");
    tour.answerSheet();
    tour.quit();

    // With every row that there can be.
    tour.setFact("region", "US_CA");
    // Set between quitting and starting again, so the second run has these facts from its
    // beginning.
    tour.setFact("unread_replies", 12);
    startWithCatalog(tour);
    collection::winMedals(2);
    tour.look("news");
    tour.go("tab_me", "me");
    tour.look("list");
    open(tour, "settings_about");
    tour.look("about");
    backToList(tour);
    open(tour, "settings_title");
    tour.look("settings");
    open(tour, "settings_language");
    tour.look("language");
});

const Leg awards("awards", [](Tour& tour) {
    startWithCatalog(tour);
    for (int month = 1; month <= 12; ++month) collection::playMonth(2025, month);
    collection::playMonth(2026, 1, 0);
    collection::playMonth(2026, 2, 19);
    collection::winMedals(7);
    // Ranks 1, 2, 3 and 128 go to tournaments 0 to 3 with 100, 200, 300 and 400 as the middle
    // value, which gives three places on the podium and one far below.
    for (int tournament = 0; const std::uint32_t rank : {1, 2, 3, 128}) {
        collection::placeInTournament(tournament, 100 * (tournament + 1), rank);
        ++tournament;
    }
    tour.go("tab_me", "me");
    open(tour, "awards_subtitle");
    tour.look("cups");
    open(tour, "awards_tab_events");
    tour.look("medals");
});

const Leg awardsMissing("awards_missing", [](Tour& tour) {
    tour.setServices(Tour::Services::Up);
    tour.setOnline(false);
    tour.startInMenu();
    tour.go("tab_me", "me");
    open(tour, "awards_subtitle");
    tour.look("offline");

    // Online again, but the services never answer, so the retry stays on its loading state; the
    // short rest of 0.2 catches it there.
    tour.setServices(Tour::Services::Silent);
    tour.setOnline(true);
    open(tour, "common_try_again");
    tour.look("loading", 0.2f);
    tour.quit();

    // Here the services fail instead of keeping silent, so the offer to try again appears by
    // itself.
    tour.setServices(Tour::Services::Down);
    tour.startInMenu();
    tour.go("tab_me", "me");
    open(tour, "awards_subtitle");
    tour.waitForText(tour.text("common_try_again"));
    tour.look("failed");
    tour.quit();

    startWithCatalog(tour);
    // Spoiled only after the catalog has arrived: the awards are known, and just their pictures
    // are answered with 404.
    tour.services().spoil("/award_pictures/", services::Fault::Status, 1000, 404);
    for (int month = 9; month <= 12; ++month) collection::playMonth(2025, month);
    tour.go("tab_me", "me");
    open(tour, "awards_subtitle");
    tour.waitForText(tour.text("um_awards_toast_network_bad_title"));
    tour.look("no_pictures");
    tour.tapPicture("windows/cross");
    // This run played months but won no medals, so the events tab is empty.
    open(tour, "awards_tab_events");
    tour.look("no_medals");
});

}  // namespace
