// The paper planes' tournament in the running game, from its invitation to its medal.

#include "FullDisk.h"
#include "modules/events_paper_plane/ui/PaperPlaneTournamentEventBanner.h"
#include "modules/events_paper_plane/ui/widget/PaperPlaneTournamentWidgetController.h"
#include "platform/standin/Advertisement.h"
#include "player/Collection.h"
#include "player/PaperPlanes.h"
#include "ui/framework/popups/LoadingScreen.h"

namespace fs = std::filesystem;
using namespace quillora;

namespace {

constexpr int Level = 10;  // planes for a win against the easy opponent

class PaperPlanesTest : public BoardTest {
protected:
    void startEvent(int days = 9) {
        id = planes::begin(*this, days);
        planes::declineInvitation(*this, id);
    }
    paper_plane::PaperPlaneTournamentEvent& event() const { return *planes::find(id); }
    std::string eventText(const char* key) const { return planes::text(key, id); }
    /// The service counts no two levels of one second.
    void reportLevel(bool isWon) {
        planes::reportLevel(isWon);
        wait(1);
    }
    /// As the service has counted them.
    int counted() const { return static_cast<int>(event().Progress().GetPlayerData()->Score); }
    // Planes move from here to counted() when the service answers, so a test that doesn't wait for
    // the answer has to add the two.
    int pending() const { return event().Progress().GetPendingScore(); }
    /// The service hears of a win at once, and of what comes meanwhile with the next request.
    void waitUntilCounted(int planes) {
        nextSession();
        nextSession();
        // Both conditions are needed: the count could be right for a moment while more planes are
        // still waiting to be sent.
        waitUntil("the service's count", [&] { return counted() == planes && pending() == 0; });
    }
    /// The request that a silent service leaves without an answer.
    void waitUntilGivenUp() {
        const auto& backend = event().Backend();
        // One second over the back end's own limit, so that its time-out comes before this one.
        waitUntil("the time-out", [&] { return !backend.RequestInProgress(); }, backend.TimeOutSeconds + 1);
    }
    static fs::path saveFolder() {
        return utils::ApplicationUtils::OpsSaveDirectory() / "com.quillora.events.paper-plane-tournament";
    }
    static int saves() {
        std::error_code none;
        // With the error code a missing folder doesn't throw but gives 0, which is what the tests
        // for a finished event wait for.
        return static_cast<int>(std::distance(fs::directory_iterator(saveFolder() / "progress", none), {}));
    }

    std::uint32_t id = 0;
};

TEST_F(PaperPlanesTest, EachWinInARowIsWorthMoreAndAVideoGivesALostStreakBack) {
    startEvent();
    // The multipliers add up to 16, so the five wins bring 160 planes, the Level * 16 that other
    // tests use as well.
    for (const int multiplier : {1, 2, 3, 5, 5}) {
        const int before = counted() + pending();
        reportLevel(true);
        EXPECT_EQ(counted() + pending() - before, Level * multiplier);
    }
    EXPECT_TRUE(event().Progress().NeedWidgetAnimation());  // the last step up is still to be seen
    waitUntilCounted(Level * 16);

    reportLevel(false);
    EXPECT_EQ(event().Progress().GetCurrentMultiplier(), 1u);
    auto& chance = *planes::controller().GetFeature<events::IEventTypeFeatureSecondChance>();
    ASSERT_EQ(chance.CanShowRewardedPopup(), id);
    chance.RestoreLastMultiplier(id);
    EXPECT_EQ(event().Progress().GetCurrentMultiplier(), 5u);
    // Three steps up for five wins: 1 to 2, 2 to 3 and 3 to 5, where the fourth and fifth win
    // stay. Getting the streak back reports no step.
    EXPECT_EQ(reported("lo_multiplier_change", "change_type"), (std::vector<std::string>{"up", "up", "up", "down"}));
}

TEST_F(PaperPlanesTest, LevelsThatAreWonOfflineAreCountedOnceWhenTheConnectionIsBack) {
    startEvent();
    setOnline(false);
    for (int i = 0; i < 5; ++i) reportLevel(true);  // the last two bring the same
    EXPECT_EQ(pending(), Level * 16);
    wait(0.5f);
    // The wins have to be on the device by now, because pending() is read from a fresh start that
    // is still offline.
    kill();
    start();
    waitUntil("the event", [&] { return planes::find(id) && event().Progress().HasUsers(); });
    EXPECT_EQ(pending(), Level * 16);
    setOnline(true);
    waitUntilCounted(Level * 16);
    // Two more sessions have to leave the count at 160; planes counted a second time would raise
    // it.
    waitUntilCounted(Level * 16);
}

TEST_F(PaperPlanesTest, ALevelThatIsWonWhileOneLikeItIsOnItsWayCountsToo) {
    startEvent();
    for (int i = 0; i < 5; ++i) reportLevel(true);
    waitUntilCounted(Level * 16);
    setServices(Services::Silent);
    reportLevel(true);
    waitUntilGivenUp();
    setOnline(false);
    wait(1.5f);
    setOnline(true);
    // The back end still has its request open while the network has none: that is the pause
    // between two tries, the moment in which the next win has to arrive.
    const auto waitsToTryAgain = [&] {
        return event().Backend().RequestInProgress() && service<net::VNetwork>().RequestsInProcessNow() == 0;
    };
    waitUntil("the second request's failure", waitsToTryAgain, 2 * event().Backend().TimeOutSeconds);
    setServices(Services::Up);
    reportLevel(true);
    // 160 from before and 50 for each of the two wins since, which are alike in worth and must not
    // be taken for one.
    waitUntilCounted(Level * 26);
}

TEST_F(PaperPlanesTest, AGameThatIsWonOfflineShowsItsStepOnceTheConnectionIsBack) {
    startEvent();
    startGame();
    skipToLastMove(5);
    setOnline(false);
    playToEnd();
    waitForText(eventText("um_ppt_widget_no_internet_header"));
    wait(2);
    setOnline(true);
    // One win makes the multiplier 2, so x2 has to stand out from x3.
    EXPECT_NE(waitForText("x2").color(), waitForText("x3").color());
}

TEST_F(PaperPlanesTest, OnlyAWholeVideoAfterALostGameGivesTheStreakBack) {
    startEvent();
    for (int i = 0; i < 2; ++i) reportLevel(true);
    startGame();
    skipToLastMove(-5);
    playToEnd();
    waitForScreen("rewarded_popup");
    const auto isOffered = [&] {
        // The text alone isn't enough, as the button around it may not be ready to be tapped.
        const auto* offer = findText(text("rewarded_watch_button"));
        return offer && offer->getInParents<engine::Button>()->interactable();
    };
    // Two endings without a whole video have to bring the offer back with the multiplier at 1. The
    // last round skips that check and leaves the video open, to be closed below.
    for (const char* end : {"fail", "vanish", ""}) {
        setFact("advertisements", end);
        wait(1);
        tapText(text("rewarded_watch_button"));
        if (*end) {
            waitUntil("the next offer", isOffered, 20);
            EXPECT_EQ(event().Progress().GetCurrentMultiplier(), 1u) << end;
        }
    }
    waitUntil("the video", [&] { return find<platform::standin::Advertisement>() != nullptr; });
    tapText("Close");
    waitForScreen("loose_screen");
    EXPECT_EQ(event().Progress().GetCurrentMultiplier(), 3u);
    tapText("Back to home");
    waitForScreen("main_screen");
}

TEST_F(PaperPlanesTest, TheOfferOfAVideoGoesWithItsEvent) {
    startEvent(3);
    for (int i = 0; i < 2; ++i) reportLevel(true);
    startGame();
    skipToLastMove(-5);
    playToEnd();
    waitForScreen("rewarded_popup");
    setDate(date().AddDays(3).AddSeconds(60));
    nextSession();
    // Nobody declines the offer here: it has to give way by itself once the event is over.
    waitForScreen("loose_screen");
    tapText("Back to home");
    waitForScreen("g_event_time_over");
}

TEST_F(PaperPlanesTest, PlanesThatAreWonOnAFullDiskAreKeptOnceThereIsRoom) {
    startEvent();
    setOnline(false);
    {
        // The disk is full for the length of this block; the space is back when `disk` goes out of
        // scope, before comeBack.
        FullDisk disk;
        for (int i = 0; i < 2; ++i) reportLevel(true);
        leave();  // to make room
    }
    comeBack();
    // Leaving once more gives the game a chance to save with room on the disk before the kill.
    leave();
    kill();
    start();
    waitUntil("the event", [&] { return planes::find(id) && event().Progress().HasUsers(); });
    // 10 for the first win and 20 for the second.
    EXPECT_EQ(pending(), Level * 3);
    EXPECT_EQ(event().Progress().GetCurrentMultiplier(), 3u);
}

TEST_F(PaperPlanesTest, TheWidgetsButtonGoesWithItsCountdown) {
    startEvent(3);
    startGame();
    skipToLastMove(5);
    playToEnd();
    const auto button = [&] { return find<paper_plane::PaperPlaneTournamentWidgetButton>(); };
    waitUntil("the widget", [&] { return button() != nullptr; });
    wait(3);
    setServices(Services::Silent);  // so the event doesn't hear that it is over
    // Three seconds are left: after one the button must still be there, and after four it must be
    // gone.
    setDate(extensions::FromUnixTimestamp(event().MetaData().FinishDateUtc()).AddSeconds(-3));
    wait(1);
    EXPECT_TRUE(button());
    wait(3);
    EXPECT_FALSE(button());
}

TEST_F(PaperPlanesTest, TheBannersCountdownOutlivesAChangeOfTheTimeZone) {
    startEvent(3);
    setDate(extensions::FromUnixTimestamp(event().MetaData().FinishDateUtc()).AddHours(-5));
    nextSession();
    waitForText("4h 59m");
    leave();
    // Nine hours are more than the five that are left, so a countdown in local time would be far
    // off.
    engine::app().clock().setZoneOffsetSeconds(9 * 3600);
    comeBack();
    wait(1);
    EXPECT_TRUE(sees("4h 59m"));
}

TEST_F(PaperPlanesTest, AFirstVisitShowsTheTutorialAndThenAUsableScreenAlsoWithoutAConnection) {
    startEvent();
    setOnline(false);
    wait(1.5f);
    planes::tapBanner(*this, id);
    waitForScreen("g_event_tutorial");
    for (int page = 0; page < 2; ++page) tapText(eventText("um_ppt_continue"));
    tapText(eventText("um_ppt_ok"));
    waitForScreen("no_internet_popup");
    back();
    waitForScreen("ppt_event_screen");
    EXPECT_TRUE(sees(eventText("um_ppt_me")));
    wait(0.5f);
    back();
    waitForScreen("main_screen");

    setOnline(true);
    wait(1.5f);
    planes::tapBanner(*this, id);
    waitForScreen("ppt_event_screen");
    tapText(eventText("um_ppt_play"));
    waitForTurn();
    // The list covers both visits, so a step that was shown again on the second one would appear
    // twice.
    EXPECT_EQ(reported("lo_onboarding", "step"), (std::vector<std::string>{"1a", "2", "3.1", "3.2", "3.3", "4"}));
}

TEST_F(PaperPlanesTest, AfterTheTimeIsUpOneLevelCountsAndTheMedalComesOnce) {
    startEvent(3);
    // Sixty wins bring 10 + 20 + 30 and 57 times 50, so 2910 planes, enough for the medal that is
    // expected below.
    for (int i = 0; i < 60; ++i) reportLevel(true);
    const int won = counted() + pending();
    waitUntilCounted(won);
    setDate(extensions::FromUnixTimestamp(event().MetaData().FinishDateUtc()).AddSeconds(-30));
    nextSession();
    setServices(Services::Silent);  // so that its last word is late
    waitUntil("the end", [&] { return event().MetaData().IsFinished(); }, 60);
    reportLevel(true);
    reportLevel(true);
    // Of the two late wins the first alone adds its 50.
    EXPECT_EQ(counted() + pending(), won + Level * 5);
    waitUntilGivenUp();
    setServices(Services::Up);
    nextSession();
    waitForScreen("g_event_reward", 30);
    EXPECT_EQ(collection::eventMedals(), 1u);
    tapText(eventText("um_ppt_ok"));
    waitForScreen("main_screen");
    // The event has to leave the controller and its saved progress the disk, so that the restart
    // can't find it and give a second medal.
    waitUntil("the event's end", [&] { return !planes::find(id) && saves() == 0; });
    restart();
    settle();
    EXPECT_EQ(collection::eventMedals(), 1u);
    EXPECT_FALSE(planes::find(id));
}

TEST_F(PaperPlanesTest, AWinnerWhoOnlyHeardTheTimeBeforeAKillStillGetsTheMedal) {
    startEvent(3);
    for (int i = 0; i < 60; ++i) reportLevel(true);
    waitUntilCounted(counted() + pending());
    setDate(date().AddDays(3).AddSeconds(60));
    leave();
    comeBack();
    // The kill has to fall between hearing the time and hearing the final result, so this pause
    // can't be made much longer.
    wait(0.5f);
    kill();
    setOnline(false);
    start();
    wait(5);
    setOnline(true);
    nextSession();
    waitForScreen("g_event_reward", 30);
    EXPECT_EQ(collection::eventMedals(), 1u);
}

TEST_F(PaperPlanesTest, AWinnerWhoComesBackTooLateForTheLastPopupStillGetsTheMedal) {
    startEvent(3);
    for (int i = 0; i < 60; ++i) reportLevel(true);
    waitUntilCounted(counted() + pending());
    quit();
    setDate(date().AddDays(6));
    startInMenu();
    // No popup is awaited here: three days after the end the medal has to be in the collection
    // without one.
    waitUntil("the event's end", [&] { return !planes::find(id) && saves() == 0; });
    EXPECT_EQ(collection::eventMedals(), 1u);
}

TEST_F(PaperPlanesTest, WhoTapsAnEventThatIsLongOverComesBackToTheMenu) {
    startEvent(3);
    setServices(Services::Silent);  // but for the time
    planes::tapBanner(*this, id);
    waitForScreen("nimbo_loading_screen");
    leave();
    setDate(date().AddDays(6));
    // The service answers again before the player returns, so that coming back can lead from the
    // loading screen to the menu.
    services().heal();
    comeBack();
    waitForScreen("main_screen");
    EXPECT_FALSE(planes::find(id));
}

TEST_F(PaperPlanesTest, WhoDoesntWaitForTheScreenStaysInTheMenu) {
    startEvent();
    setServices(Services::Silent);
    planes::tapBanner(*this, id);
    waitForScreen("nimbo_loading_screen");
    back();
    waitForScreen("main_screen");
    setServices(Services::Up);
    nextSession();
    // An answer may still arrive now, and the event's screen gets two seconds to open by mistake.
    wait(2);
    EXPECT_EQ(screen(), "main_screen");
}

TEST_F(PaperPlanesTest, WindowsLieWhereTheSettingsPutThem) {
    startEvent();
    auto& settings = *planes::controller().Game().Settings;
    settings.IsOverridePopupsSorting = settings.IsOverrideLoadingSorting = true;
    settings.PopupsSortingIndex = 40;
    settings.LoadingSortingIndex = 30;
    setServices(Services::Silent);
    planes::tapBanner(*this, id);
    waitForScreen("nimbo_loading_screen");
    EXPECT_EQ(find<ui::NimboLoadingScreenView>()->Canvas()->sortingOrder(), 30);
    waitForScreen("no_internet_popup");
    // One above PopupsSortingIndex, 40, while the loading screen takes its index, 30, as it is.
    EXPECT_EQ(waitForText(text("common_ok")).getInParents<engine::Canvas>()->sortingOrder(), 41);
}

TEST_F(PaperPlanesTest, AFileThatCantBeReadIsReportedAndBegunAnew) {
    startEvent();
    const fs::path folder = saveFolder();
    quit();
    // Written after quit, so the running game can't save over the damage.
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) std::ofstream(entry.path()) << "damaged";
    start();
    planes::waitUntilReady(*this, id);
    // A set, because what counts is which providers report and not how often.
    std::set<std::string> files;
    for (const std::string& report : reported("game_handled_exception", "source", "object"))
        if (report.starts_with("common_data/")) files.insert(report);
    EXPECT_EQ(files, (std::set<std::string>{"common_data/PaperPlaneTournamentCommonDataProvider.TryDeserialize",
                                            "common_data/PaperPlaneTournamentEventDataProvider.TryDeserialize",
                                            "common_data/PaperPlaneTournamentFinishDataProvider.TryDeserialize"}));
}

TEST_F(PaperPlanesTest, AnEventThatTheServiceDropsLeavesTheGame) {
    startEvent();
    services().liveOps().drop(id);
    nextSession();
    restart();
    waitForScreen("main_screen");
    // The progress files have to go with the event, also when it was dropped and not finished.
    waitUntil("the event's end", [&] { return !planes::find(id) && saves() == 0; });
    EXPECT_FALSE(find<paper_plane::PaperPlaneTournamentEventBanner>());
}

}  // namespace
