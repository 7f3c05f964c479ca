/*
 * Walks through the daily calendar as a player does: choosing days, turning months, winning stars
 * and cups, and waiting for content that is late or missing. A test first sets the date, the
 * stored progress and the state of the services, then opens the calendar and reads the page, the
 * screen name and the reported events. That order matters, since the page picks its month and
 * selected day from what it finds on opening. Several tests break something midway and then leave
 * for the menu or play, to show that the calendar still responds.
 */
#include "player/Calendar.h"

#include "../MenuPlayer.h"
#include "modules/daily_challenge/cup/DailyChallengeCupWindow.h"
#include "services/LocalServices.h"
#include "ui/framework/templates/UiSceneSettings.h"

using namespace quillora;
using calendar::DateTime;

namespace {

class CalendarTest : public MenuTest {
protected:
    calendar::Page& page() const { return calendar::page(*this); }
    calendar::Page::Day& day(int number) const { return calendar::day(*this, number); }
    int selectedDay() const { return calendar::selectedDay(*this); }
    void waitForCup() {
        waitUntil("the cup's picture", [&] { return page().CupImage().HasPicture(); });
    }
    // The drag starts on the 16th, a day that exists in any month. Negative pixels lead to a later
    // month, positive ones to an earlier one, and the wait lets the page come to rest before it is
    // read.
    void swipe(float pixels) {
        const engine::Vec2 from = Spot(day(16));
        drag(from, from + engine::Vec2{pixels, 0});
        wait(0.3f);
    }
    // Compares the horizontal positions alone, to within one unit: it proves that a heading shares
    // the cell's column, not that it is higher up.
    static bool isAbove(const engine::Component& heading, const engine::Component& cell) {
        return std::abs(engine::Vec2(Spot(heading)).x - engine::Vec2(Spot(cell)).x) < 1;
    }
};

TEST_F(CalendarTest, TheLastDayOfAMonthIsWonItsStarFliesInAndTheCupIsHandedOver) {
    setServices(Services::Up);
    setConfig("dc_start_date", "en-US:2026-02");
    calendar::startOn(*this, {2026, 2, 27});
    // Fills 1 to 27 February, today included, which gives 27/28 and leaves the 28th as tomorrow's
    // locked day.
    calendar::remember({2026, 2, 1}, 27);
    calendar::open(*this);
    EXPECT_TRUE(sees("27/28"));
    EXPECT_TRUE(day(28).IsLocked());
    const auto cupHasPadlock = [&] { return page().CupImage().object().find("Padlock")->active(); };
    EXPECT_TRUE(cupHasPadlock());

    setDate(date().AddDays(1));
    // The calendar stays open over the change of date, so the page itself has to unlock the 28th
    // and move the selection there.
    waitUntil("the new day", [&] { return selectedDay() == 28; });
    go("tab_home", "main_screen");
    startTodaysPuzzle();
    skipToLastMove(5);
    playToEnd();
    tapText(text("dc_winscreen_collect"));

    waitUntil("the star", [&] { return find<daily::DailyChallengeAnimationBehaviour>(); });
    const auto& star = *find<daily::DailyChallengeAnimationBehaviour>();
    // Measured anew at each call, as the star moves: more than 300 units away at first, less than
    // 1 when the day turns completed.
    const auto distance = [&] { return (engine::Vec2(Spot(star)) - engine::Vec2(Spot(day(28)))).length(); };
    EXPECT_GT(distance(), 300);
    waitUntil("its landing", [&] { return day(28).LooksCompleted(); });
    EXPECT_LT(distance(), 1);
    EXPECT_FALSE(star.Canvas->enabled());

    waitForScreen("dc_get_award");
    waitForText("You solved every daily puzzle of February\u00a02026.");
    EXPECT_EQ(reported("dc_calendar_cupGot", "month", "count"), Texts{"2026_02/1"});
    wait(1);
    EXPECT_TRUE(find<daily::DailyChallengeCupWindow>()->getInChildren<daily::DailyChallengeCupImage>()->HasPicture());
    go("dc_cup_collect", "dc_calendar");
    EXPECT_TRUE(sees("28/28"));
    EXPECT_TRUE(sight::isVisible(page().CupImage().Image()));
    EXPECT_EQ(page().CupImage().Image().color(), engine::Color::white());
    EXPECT_FALSE(cupHasPadlock());

    // A restart must not hand the same cup over again, so after two seconds the calendar is still
    // the screen in front.
    kill();
    startInMenu();
    calendar::open(*this);
    wait(2);
    EXPECT_EQ(screen(), "dc_calendar");
}

TEST_F(CalendarTest, TheBackKeyAllThroughTwoCupsLeavesNoDeadScreen) {
    calendar::startOn(*this, {2026, 3, 2});
    // 31 + 28 days from 1 January end on 28 February, so two months are complete and two cups are
    // due on 2 March.
    calendar::remember({2026, 1, 1}, 31 + 28);
    calendar::tapTab(*this);
    // The back key is pressed at each check of the condition, so it hits whatever window or
    // animation is up at that moment.
    waitUntil("the menu", [&] {
        back();
        return screen() == "main_screen";
    });
    EXPECT_EQ(reported("dc_calendar_cupGot", "month", "month_diff"), (Texts{"2026_02/-1", "2026_01/-2"}));

    waitForScreen("main_screen");
    calendar::open(*this);
    tap(day(1));
    EXPECT_EQ(selectedDay(), 1);
}

TEST_F(CalendarTest, ACupWindowThatDoesNotOpenLeavesTheCalendarAlive) {
    calendar::startOn(*this, {2026, 3, 2});
    calendar::remember({2026, 1, 1}, 31 + 28);
    calendar::tapTab(*this);
    waitUntil("the calendar", [&] { return find<daily::DailyChallengeCalendarWindow>(); });
    allowError("No prefab");
    // Taken away once the calendar is there but before the cups are handed over, so the cup window
    // cannot be created. Both cups must still be reported and the tab must still work.
    windows().RemoveSceneSettings(engine::app().assets().get<ui::UiSceneSettings>("daily/cup/windows"));
    waitUntil("both cups", [&] { return Journal::Events("dc_calendar_cupGot").size() == 2; });
    go("tab_home", "main_screen");
}

// One part of the screen goes meanwhile.
TEST_F(CalendarTest, AnErrorWhileStarAndCupAreHandedOverLeavesTheCalendarAlive) {
    allowError("points to nothing");
    calendar::startOn(*this, {2026, 2, 28});
    calendar::remember({2026, 2, 1}, 27);
    startTodaysPuzzle();
    skipToLastMove(5);
    playToEnd();
    tapText(text("dc_winscreen_collect"));
    waitUntil("the star", [&] { return find<daily::DailyChallengeAnimationBehaviour>(); });
    // The star vanishes in flight, yet the day has to end up completed, or the calendar would wait
    // for a landing that cannot come.
    find<daily::DailyChallengeAnimationBehaviour>()->object().destroy();
    waitUntil("its landing", [&] { return day(28).LooksCompleted(); });
    go("tab_home", "main_screen");

    calendar::tapTab(*this);
    waitUntil("the calendar", [&] { return find<daily::DailyChallengeCalendarWindow>(); });
    wait(0.5f);
    page().CupImage().object().destroy();  // while the days light up one by one
    wait(5);
    EXPECT_EQ(screen(), "dc_calendar");
    go("tab_home", "main_screen");
}

TEST_F(CalendarTest, PagesTurnByArrowAndSwipeAndOnlyDaysUpToTodayCanBeChosen) {
    setConfig("dc_start_date", "en-US:2026-01");
    calendar::startOn(*this, {2026, 3, 12});
    // With the 12th already solved, the selection on opening falls back to the 11th. The 13th lies
    // ahead and a tap on it changes nothing; the 3rd is past and can be chosen.
    calendar::remember({2026, 3, 12}, 1);
    calendar::open(*this);
    EXPECT_EQ(selectedDay(), 11);
    tap(day(13));
    EXPECT_EQ(selectedDay(), 11);
    tap(day(3));
    EXPECT_EQ(selectedDay(), 3);
    EXPECT_FALSE(day(11).IsSelected());
    EXPECT_TRUE(isAbove(*findText("Sun"), day(1)));
    EXPECT_LT(day(1).rect().position().x, day(2).rect().position().x);

    swipe(-60);  // there is no later month
    EXPECT_TRUE(sees("March 2026"));
    swipe(60);
    EXPECT_TRUE(sees("February 2026"));
    // Nothing is solved in February, so its last day is selected.
    EXPECT_EQ(selectedDay(), 28);
    tapPicture("kit/icons/back");
    wait(0.3f);
    EXPECT_TRUE(sees("January 2026"));
    // January is the configured first month, so the arrow to an earlier one is gone.
    EXPECT_FALSE(seesPicture("kit/icons/back"));
    EXPECT_EQ(sight::active<calendar::Page>().size(), 1u);
    EXPECT_EQ(reported("dc_calendar_month_show", "month", "by"),
              (Texts{"2026_03/show_calendar", "2026_02/swipe", "2026_01/arrow_tap"}));
}

TEST_F(CalendarTest, AMonthThatStandsAloneGetsItsSuccessorAtMidnightAlsoInTheMiddleOfAMove) {
    setLanguage("de-DE");
    setConfig("dc_start_date", "de-DE:2026-03");
    calendar::startOn(*this, {2026, 3, 31});
    calendar::open(*this);
    EXPECT_TRUE(sees("März 2026"));
    EXPECT_TRUE(isAbove(*findText("So"), day(1)));
    EXPECT_GT(day(1).rect().position().x, day(2).rect().position().x);  // the week ends with it

    // Not done with swipe(), because its closing wait would let the page settle before the date
    // changes. March is the first month and has no successor yet, so April has to appear while the
    // page is still moving.
    const engine::Vec2 from = Spot(day(16));
    drag(from, from + engine::Vec2{90, 0});
    setDate(date().AddDays(1));
    wait(0.5f);
    EXPECT_TRUE(sees("April 2026"));
    EXPECT_EQ(selectedDay(), 1);
    swipe(60);
    EXPECT_TRUE(sees("März 2026"));
    back();
    waitForScreen("main_screen");
}

TEST_F(CalendarTest, ACupThatDoesNotComeIsToldOnceAndAskedForAgain) {
    setServices(Services::Up);
    // The fault hits the picture of March's cup alone. After healing, leaving and opening the
    // calendar again is enough for a new request.
    services().spoil("cups/03", services::Fault::Status);
    calendar::startOn(*this, {2026, 3, 2});
    calendar::open(*this);
    waitForText(text("dc_toast_title"));
    services().heal();
    go("tab_home", "main_screen");
    calendar::open(*this);
    waitForCup();

    setOnline(false);
    // The first swipe brings the offline message within a second; the second must not repeat it.
    // The report therefore holds two entries, one for the error and one for being offline.
    swipe(60);
    waitForText(text("dc_toast_offline_title"), 1);
    swipe(60);
    wait(5);
    EXPECT_FALSE(sees(text("dc_toast_offline_title")));
    EXPECT_EQ(reported("dc_toast_show", "screen", "type"), (Texts{"calendar/error", "calendar/offline"}));
    setOnline(true);
    waitForCup();

    // Kept before leaving, so that the closed page can still be asked whether it has let go of its
    // picture.
    const engine::Ref shown(&page());
    go("tab_home", "main_screen");
    EXPECT_FALSE(shown->CupImage().HasPicture());
}

TEST_F(CalendarTest, PlayWaitsVisiblyForAMissingMonthAndSaysWhyItCannotStart) {
    setServices(Services::Up);
    calendar::startOn(*this, {2026, 3, 2});
    calendar::open(*this);
    waitForCup();
    // Silent services and an emptied folder keep the month missing for as long as the test needs,
    // so the loading text can be seen. Turning the page must end that wait.
    setServices(Services::Silent);
    std::filesystem::remove_all(daily::DailyChallengeCacheManager::GetFolder());

    setOnline(false);
    go("main_play", "dc_no_internet");
    go("dc_tutorial_ok", "dc_calendar");

    setOnline(true);
    tapText(text("main_play"));
    waitForText(text("dc_calendar_loading"), 2);
    swipe(60);
    wait(0.2f);
    EXPECT_FALSE(sees(text("dc_calendar_loading")));
}

TEST_F(CalendarTest, ADownloadThatFailsEndsTheWaitWithItsPopupAndPlayWorksAgain) {
    // Empties the shipped list before the start, so that a month lost later cannot be replaced
    // from the game's own files.
    setInAsset("daily/shipped_months.json", "Response", engine::Value::object());
    setServices(Services::Up);
    calendar::startOn(*this, {2026, 3, 2});
    calendar::open(*this);
    waitForCup();
    std::filesystem::remove_all(daily::DailyChallengeCacheManager::GetFolder());
    services().spoil("", services::Fault::Status, 1000, 404);

    tapText(text("main_play"));
    waitForText(text("dc_tutorial_ok"));
    go("dc_tutorial_ok", "dc_calendar");
    EXPECT_EQ(Journal::Events("dc_no_content").size(), 1u);
    EXPECT_FALSE(sees(text("dc_calendar_loading")));

    services().heal();
    tapText(text("main_play"));
    EXPECT_TRUE(waitForTurn());
}

TEST_F(CalendarTest, ANewcomerReadsHowItGoesAndAMissingMonthStartsOnceItHasCome) {
    setServices(Services::Up);
    startInMenu();
    calendar::tapTab(*this);
    waitForScreen("dc_tutorial");
    // Taps through however many pages the tutorial has, until the closing button shows.
    while (!sees(text("dc_tutorial_ok"))) {
        tapText(text("dc_tutorial_continue"));
        wait(0.6f);
    }
    go("dc_tutorial_ok", "dc_calendar");
    waitForCup();

    std::filesystem::remove_all(daily::DailyChallengeCacheManager::GetFolder());
    tap(day(1));
    // Taps again while the button still reads as play, three times at most. The single report at
    // the end shows that the taps started one game.
    for (int taps = 0; taps < 3 && sees(text("main_play")); ++taps) tap(findText(text("main_play")));
    waitForTurn();
    EXPECT_EQ(reported("dc_calendar_play", "level_id", "source"), Texts{"Level_3_1/calendar"});
}

// Keeps the callbacks instead of answering them, so the test decides when the pictures arrive, and
// notes the days whose sprites are returned.
class Previews : public engine::Tracked, public daily::IDailyChallengeLevelPreviewProvider {
public:
    void GetCalendarDayLevelPreview(DateTime, OnPicture onComplete) override { answers.push_back(onComplete); }
    void GetWinScreenLevelPreview(DateTime, OnPicture) override {}
    void UnloadSprite(DateTime date, engine::Image&) override { givenBack.push_back(date.Day()); }

    std::vector<OnPicture> answers;
    std::vector<int> givenBack;
};

TEST_F(CalendarTest, AGameWithPicturesOfItsDaysShowsThemInPlaceOfStars) {
    setConfig("dc_start_date", "en-US:2026-01");
    calendar::startOn(*this, {2026, 3, 3});
    Previews previews;
    daily::DailyChallengeContext::Bind<daily::IDailyChallengeLevelPreviewProvider>(previews);
    daily::Controller().InitializationData().Settings->SetUseCustomImagesForDays(true);
    calendar::remember({2026, 3, 1}, 2);
    calendar::open(*this);
    EXPECT_TRUE(seesPicture("daily/results/star"));

    // The selection moves while the pictures are still pending, so the late answers must fit the
    // day's new look, with a frame in place of the star.
    tap(day(2));
    for (const auto& answer : previews.answers) answer(&engine::app().assets().get<engine::Sprite>("menus/icon"));
    EXPECT_TRUE(seesPicture("menus/icon"));
    EXPECT_TRUE(seesPicture("daily/calendar/day/selection_frame"));
    EXPECT_FALSE(seesPicture("daily/results/star"));

    // Two turns take March out of use. Its two solved days are then given back once and in order.
    swipe(60);
    swipe(60);
    EXPECT_FALSE(seesPicture("menus/icon"));
    EXPECT_EQ(previews.givenBack, (std::vector{1, 2}));
}

}  // namespace
