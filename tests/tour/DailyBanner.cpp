/*
 * Looks at the daily puzzle's banner in the menu while the puzzle is new, begun and solved.
 */
#include "Tour.h"
#include "modules/daily_challenge/DailyChallengeController.h"

using namespace quillora;

namespace {

const Leg dailyBanner("daily_banner", [](Tour& tour) {
    tour.setDate({2026, 9, 24, 12, 0, 0, core::DateTimeKind::Utc});  // a long date
    tour.startInMenu();
    tour.look("new");
    tour.tapText(tour.text("dc_banner_play"));
    tour.waitForTurn();
    tour.placeRightTiles(3);
    tour.submit();
    tour.waitForTurn();
    tour.back();
    tour.waitForScreen("main_screen");
    tour.look("begun");

    // Raises the completion of today's level by hand, so the puzzle counts as solved without being
    // played to its end.
    tour.service<daily::DailyChallengeController>().AppStateSender().LevelComplete.raise(tour.date().Date(), 1);
    tour.leaveAGameUnfinished();
    tour.look("solved");
});

}  // namespace
