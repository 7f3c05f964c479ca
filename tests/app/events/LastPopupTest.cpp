// Who closes the game before an event ends, and comes back soon after.
#include "player/Books.h"
#include "player/Holidays.h"
#include "player/PaperPlanes.h"
#include "player/Postcards.h"
#include "player/Tournaments.h"

using namespace quillora;

namespace {

// `popup` is the screen the test waits for and `report` the type that lo_screen has to carry. The
// two can differ: a holiday that was won shows events_finish_common but reports g_event_win.
struct Ending {
    const char* event;
    void (*play)(BoardPlayer& player, std::uint32_t id);
    const char *popup, *report;
};

// GoogleTest finds this by argument-dependent lookup, so it has to stay in the namespace of
// Ending; a failure then prints `treehouse g_event_win` instead of raw bytes.
void PrintTo(const Ending& ending, std::ostream* out) {
    *out << ending.event << ' ' << ending.report;
}

class LastPopupTest : public BoardTest, public testing::WithParamInterface<Ending> {};

TEST_P(LastPopupTest, AwaitsWhoeverComesBackAnHourAfterTheEnd) {
    const std::uint32_t id = beginEvent(*this, GetParam().event, 3);
    GetParam().play(*this, id);
    waitUntil("the banner", [&] { return find<events::EventBannerBase>(); });
    quit();
    // Three days is the length given to beginEvent above, so the hour on top puts the return just
    // after the end. Change the two together.
    setDate(date().AddDays(3).AddHours(1));
    start();
    waitForScreen(GetParam().popup, 30);
    EXPECT_EQ(std::ranges::count(reported("lo_screen", "type"), GetParam().report), 1);

    forgetEverything();  // somebody else hears nothing of it
    startInMenu();
    // The two checks below expect an absence and would pass at once, so a late popup first gets
    // five seconds to appear.
    wait(5);
    EXPECT_EQ(screen(), "main_screen");
    EXPECT_FALSE(find<events::EventBannerBase>());
}

void meetHoliday(BoardPlayer& player, std::uint32_t id) {
    holidays::waitUntilReady(player, id);
    holidays::declineInvitation(player, id);
}
void winHoliday(BoardPlayer& player, std::uint32_t id) {
    meetHoliday(player, id);
    holidays::complete(id, 12);
}
void meetBook(BoardPlayer& player, std::uint32_t id) {
    books::waitUntilReady(player, id);
    books::declineInvitation(player, id);
}
void meetPostcards(BoardPlayer& player, std::uint32_t id) {
    postcards::waitUntilReady(player, id);
}
void flyPlanes(BoardPlayer& player, std::uint32_t id) {
    planes::waitUntilReady(player, id);
    planes::declineInvitation(player, id);
    planes::reportLevel(true);
}
constexpr Ending Endings[] = {{"treehouse", meetHoliday, "events_finish_common", "g_event_time_over"},
                              {"treehouse", winHoliday, "events_finish_common", "g_event_win"},
                              {"moon_clock", meetBook, "events_finish_common", "g_event_time_over"},
                              {"owl_post", meetPostcards, "g_event_time_over", "g_event_time_over"},
                              {"sky_race", flyPlanes, "g_event_time_over", "g_event_time_over"}};
INSTANTIATE_TEST_SUITE_P(Events, LastPopupTest, testing::ValuesIn(Endings));

using ReturnTest = BoardTest;

TEST_F(ReturnTest, AllThatHasEndedIsToldBeforeTheNextEventInvites) {
    weekly::begin(*this);  // four more days
    setFact("session_seconds", 1);
    weekly::score(*this, 40);
    waitForScreen("tournaments_calibration_finished_pop_up");
    go("tournaments_ok", "main_screen");
    weekly::score(*this, 9000);
    // The race runs from day 0 to 4 and the holiday starts on day 3, so a return at day 4 and one
    // hour finds the race and the week over and the holiday open.
    const std::uint32_t race = services().liveOps().start("sky_race", date(), 4);
    nextSession();
    flyPlanes(*this, race);
    services().liveOps().start("treehouse", date().AddDays(3), 12);
    nextSession();
    waitUntil("the packages of both", [] { return eventPackageFiles() == 7; });
    quit();
    setDate(date().AddDays(4).AddHours(1));
    start();
    // The order of this list is the assertion: a popup out of turn leaves waitForScreen without
    // its screen. The inner loop taps the last text until the popup has gone, however many taps
    // that takes.
    for (const char* popup : {"g_event_time_over", "tournaments_finish_awards", "g_promo_popup"}) {
        waitForScreen(popup, 30);
        while (screen() == popup) tapText(texts().back());
    }
}

TEST_F(ReturnTest, WhoRestsOnTheMenuHearsHowAnEventHasEndedBeforeTheNextOneInvites) {
    flyPlanes(*this, planes::begin(*this, 3));
    const core::DateTime end = date().AddDays(3);
    services().liveOps().start("treehouse", end, 12);
    nextSession();
    waitUntil("the packages of both", [] { return eventPackageFiles() == 7; });
    // Ten seconds are left until the race is over and the holiday starts, so the change comes
    // while the player rests on the menu and within the 30 seconds of waitForScreen.
    setDate(end.AddSeconds(-10));
    nextSession();
    for (const char* popup : {"g_event_time_over", "g_promo_popup"}) {
        waitForScreen(popup, 30);
        while (screen() == popup) tapText(texts().back());
    }
}

}  // namespace
