/*
 * Plays with the main menu's daily banner as a user would and checks what it shows, where its taps
 * lead and what it reports. One test takes a puzzle from untouched through half done to solved and
 * on to the next day; the other removes the month's package and follows the tap into the calendar.
 * The fixture looks the banner up anew at each call, because the menu is left and entered again in
 * between.
 */
#include "app/MenuPlayer.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "modules/daily_challenge/banner/DailyChallengeBannerController.h"
#include "modules/daily_challenge/content/DailyChallengeCacheManager.h"
#include "modules/daily_challenge/progress/DailyChallengeDataController.h"
#include "player/Calendar.h"

namespace quillora::daily {
namespace {

class DailyBannerTest : public MenuTest {
protected:
    DailyChallengeController& module() const { return service<DailyChallengeController>(); }
    DailyChallengeBannerController& banner() const { return *find<DailyChallengeBannerController>(); }
    // A hidden ring comes back as null, so EXPECT_FALSE(ring()) can tell a solved day from one
    // still to be played.
    modules::ProgressRing* ring() const {
        auto* ring = banner().getInChildren<modules::ProgressRing>();
        return ring->isActiveAndEnabled() ? ring : nullptr;
    }
    void playFromBanner(std::string_view key) {
        tapText(text(key));
        waitForTurn();
        ASSERT_EQ(game().Setup.GameMode, game::GameMode::DailyChallenge);
    }
    void goHome() {
        back();
        waitForScreen("main_screen");
    }
    static Texts states() { return reported("dc_banner", "state", ""); }
};

TEST_F(DailyBannerTest, StartsTodaysPuzzleContinuesItAndThenOpensTheCalendar) {
    startInMenu();
    EXPECT_TRUE(sees("March\u00a02"));
    EXPECT_EQ(ring()->Fill(), 0);
    playFromBanner("dc_banner_play");
    placeRightTiles(2);
    submit();
    waitForTurn();
    // Taken once the turn has come back, so the same count after continuing shows that the
    // position was restored.
    const int cellsLeft = game().OpenedCellsLeft();
    goHome();

    EXPECT_GT(ring()->Fill(), 0);
    playFromBanner("dc_banner_continue");
    EXPECT_EQ(game().OpenedCellsLeft(), cellsLeft);
    goHome();
    // Completes the day by its event, without playing to the end; the trip to the settings then
    // enters the menu again.
    module().AppStateSender().LevelComplete.raise(date().Date(), 1);
    openSettings();
    go("common_done", "main_screen");

    EXPECT_FALSE(ring());
    EXPECT_TRUE(seesPicture("daily/banner/solved"));
    tapText(text("dc_banner_completed"));
    calendar::readTutorial(*this);
    wait(2);
    EXPECT_EQ(screen(), "dc_calendar");
    goHome();
    EXPECT_EQ(states().size(), 1u) << "Once in a session, however many menus there were";

    setDate(date().AddDays(1));
    waitForText("March\u00a03");
    EXPECT_TRUE(sees(text("dc_banner_play")));
}

TEST_F(DailyBannerTest, WithoutTheMonthsPackageItAsksTheCalendarToFetchIt) {
    setOnline(false);
    startInMenu();
    std::vector<bool> openedCalendar;
    banner().OnBannerClick.subscribe([&](bool opens) { openedCalendar.push_back(opens); });
    // The package goes after the menu has started, so the banner has to notice the loss when the
    // menu is next entered.
    module().CacheManager().DeleteFile(*module().DataController().GetFileByDateWithRepeatableReplacement({2026, 3, 1}));
    openSettings();
    go("common_done", "main_screen");
    EXPECT_EQ(states().back(), "loading/");

    tapText(text("dc_banner_play"));
    calendar::readTutorial(*this);
    waitForScreen("dc_no_internet");
    EXPECT_EQ(openedCalendar, std::vector{true});
    EXPECT_EQ(reported("dc_no_content", "reason", "").front(), "no_internet/");
    EXPECT_TRUE(Journal::Events("g_game_start").empty());
}

}  // namespace
}  // namespace quillora::daily
