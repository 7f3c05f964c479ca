/*
 * Checks the rules of the postcard event through the running game: when it starts and ends, what
 * counts as progress, what is granted, and what happens to its packages and saved games. The
 * fixture keeps the id of one event, and its helpers look that event up again on each call, so
 * they still work after a restart and follow when a test puts another id in place. A typical test
 * schedules an event, starts in the menu, waits for the packages, completes levels and then moves
 * the date or restarts. The outcome is read from the event's progress, the player's hints and
 * medals, and the reported analytics.
 */
#include "app/modules/events/EventsCoreWrapper.h"
#include "core/extensions/Dates.h"
#include "game_data/catalogs/VexaPathHelper.h"
#include "game_data/levels/VexaLevelsDataLoader.h"
#include "game_data/saves/SaveDataManager.h"
#include "modules/events_core/files/PathFilesUtils.h"
#include "modules/events_core/types/Features.h"
#include "modules/events_postcard/data/PostcardSyncData.h"
#include "modules/events_postcard/ui/PostcardEventBanner.h"
#include "platform/standin/StandIn.h"
#include "player/Collection.h"
#include "player/Failures.h"
#include "player/Postcards.h"

namespace fs = std::filesystem;
using namespace quillora;
using namespace quillora::postcard;
using postcards::controller;
using services::EventPackage;

namespace {

using Texts = std::vector<std::string>;

class PostcardTest : public BoardTest {
protected:
    PostcardTest() { setFact("session_seconds", 1); }

    services::LiveOps& liveOps() { return services().liveOps(); }
    // Dereferences the result of the lookup, so the event has to exist. Use isGone() where it may
    // have ended. Don't keep the reference across a restart, which builds the event anew.
    PostcardEvent& event() const { return *postcards::find(id); }
    PostcardEventProgressController& progress() const { return event().Progress(); }
    // An event has gone when the controller no longer knows it, its banner has left the menu and
    // no package file is left. The last part covers the files of other events too.
    bool isGone() const { return !postcards::find(id) && !find<PostcardEventBanner>() && eventPackageFiles() == 0; }

    // The event is scheduled before the game starts, so the first start already finds it. Skipping
    // the tutorial lets a tap on the banner lead straight to "ge_screen".
    void startEvent(int days = 14) {
        id = postcards::schedule(*this, days);
        startInMenu();
        postcards::waitUntilReady(*this, id);
        postcards::skipTutorial();
    }
    void passHours(double hours) { setDate(date().AddHours(hours)); }
    void tapBanner() { postcards::tapBanner(*this); }
    std::string eventText(const char* key) const { return controller().Localization().GetTranslation(id, key); }

    /// Leaves a saved game of the event's first level.
    void beginLevel() {
        tapBanner();
        waitForScreen("ge_screen");
        tapText(eventText("um_postcard_button_play"));
        waitForTurn();
        // Must be read while the level is open. The level and its file are remembered here for
        // hasSavedGame() and hasLevelFile(), which mean nothing before this method has run.
        level = game().LevelConfig().VexaData;
        const auto quality =
            service<app::EventsCoreWrapper>().ContentProvider().FindLevelCatalog(key(), level)->Meta.Quality;
        levelFile = kelda::vexa::VexaPathHelper::GetLevelPath(level, quality);
        back();
        waitForScreen("ge_screen");
        // A failed ASSERT leaves this helper but not the test that called it, so the test goes on
        // after the failure is recorded.
        ASSERT_TRUE(hasSavedGame() && hasLevelFile());
    }
    // Follows id. A test that switches to another event has to copy the key first if it still
    // wants to ask about the earlier one.
    game::EventKey key() const { return {Constants::EventTypeId, id}; }
    bool hasSavedGame() const { return hasSavedGame(key()); }
    bool hasSavedGame(game::EventKey of) const {
        // Saved games are found by level and event together, so two events that offer the same
        // level each have their own.
        return service<game::SaveDataManager>().GamesInProgress.EventsCore.Get(level, of);
    }
    bool hasLevelFile() const {
        return service<kelda::vexa::VexaLevelsDataLoader>().ContentProvider().ContentCached(levelFile);
    }
    std::uint32_t startRunOfTheSameLevels(int days) {
        // Three runs are started and dropped at once to use up the other sets of levels, so the
        // next run has the same levels as the one before them. A run started in between would
        // shift the sets.
        constexpr int otherSets = 3;
        for (int i = 0; i < otherSets; ++i) liveOps().drop(liveOps().start("owl_post", date(), 1));
        return liveOps().start("owl_post", date(), days);
    }
    // The comma operator keeps the order: the date moves while the game is closed, so the next
    // start finds the time already gone.
    void restartAfter(double hours) { quit(), passHours(hours), startInMenu(), settle(); }

    std::uint32_t id = 0;
    kelda::vexa::VexaLevel level;
    std::string levelFile;
};

TEST_F(PostcardTest, TheSchedulesEventWaitsForTheThirdLevel) {
    setServices(Services::Up);
    id = liveOps().runningId("owl_post");
    startPastFirstLevel();
    // Two matches are on record, so the game played next is the third. The banner may not be shown
    // until that game has ended, even though the packages are complete.
    service<game::SaveDataManager>().ProgressAnalytics.SetTotalMatches(2);
    waitUntil("the packages", [&] { return postcards::find(id) && event().PackagesController().IsAllDownloaded(); });
    startGame();
    skipToLastMove(5);
    EXPECT_FALSE(event().IsCanShowBanner());
    playToEnd();
    EXPECT_TRUE(event().IsCanShowFullUi());
    EXPECT_EQ(extensions::FromUnixTimestamp(event().FinishDate()), core::DateTime(2026, 3, 16));
}

TEST_F(PostcardTest, ARestartAtEachStepKeepsThePlaceAndGrantsNothingTwice) {
    startEvent();
    const int before = hints();
    // The numbers are totals since the beginning, not steps. The game is killed 0.2 seconds after
    // the last action, so whatever is to survive must have been saved by then.
    const auto restartAndExpect = [&](std::uint32_t levels, int wonHints, std::size_t wonMedals, bool isUnwatched) {
        SCOPED_TRACE(levels);
        wait(0.2f);
        kill();
        start();
        postcards::waitUntilReady(*this, id);
        EXPECT_EQ(progress().CurrentLevelIndexGlobal(), levels);
        EXPECT_EQ(hints(), before + wonHints);
        EXPECT_EQ(collection::eventMedals(), wonMedals);
        EXPECT_EQ(progress().IsUnwatchedAward(), isUnwatched);
    };
    postcards::complete(event(), 8);
    restartAndExpect(8, 0, 0, false);

    // The card's last level, really played; the game stops on the game-end window.
    tapBanner();
    waitForScreen("ge_screen");
    tapText(eventText("um_postcard_button_play"));
    waitForTurn();
    skipToLastMove(5);
    playToEnd();
    EXPECT_EQ(reported("lo_level_finish", "loc").back(), "3, 3");
    EXPECT_EQ(reported("lo_reward_claim", "message"), Texts{"award:1005,Hints:2"});
    // The ninth level brings 2 hints and the first medal at once. They are there after the kill
    // although the popup hasn't been seen, which is what the true at the end says.
    restartAndExpect(9, 2, 1, true);

    tapBanner();
    waitForScreen("g_event_reward");
    // Opening the popup is enough to mark the award as watched. The kill comes before it is
    // closed, and neither popup nor hints may come again.
    restartAndExpect(9, 2, 1, false);

    tapBanner();
    waitForScreen("ge_screen");
    postcards::complete(event(), 25);
    // 9 and 25 make the 34 levels of the event. The three cards bring 2, 3 and 5 hints, hence 10.
    restartAndExpect(34, 10, 3, true);
    waitForScreen("g_event_win");
    wait(0.2f);
    // Killed once more with the win popup open. The next start has to finish the event without
    // granting its rewards again.
    kill();
    startInMenu();
    settle();
    EXPECT_TRUE(isGone());
    EXPECT_EQ(hints(), before + 10);
    EXPECT_EQ(controller().Processor().GetFinishedEventsCount(events::EventFinishFilter::Win), 1u);
}

TEST_F(PostcardTest, OnlyAnOpenLevelOfTheCurrentCardCounts) {
    startEvent();
    SubControllerLevels& levels = controller().Levels();
    // Kept as a copy of the request for the first level, to be sent again later when that level is
    // no longer open.
    const events::EventPlayRequest first = postcards::nextLevel(event());
    // Progress above 1 is cut to 1, and a lost level goes back to 0.
    levels.EventLevelProgressChanged(first, 1.5f);
    EXPECT_EQ(postcards::nextLevel(event()).Progress, 1);
    levels.EventLevelLose(first, 60, {}, {});
    EXPECT_EQ(postcards::nextLevel(event()).Progress, 0);

    postcards::complete(event(), 1);
    // The first level is complete by now, so a loss, some progress and a second win for it change
    // nothing.
    levels.EventLevelLose(first, 60, {}, {});
    levels.EventLevelProgressChanged(first, 0.5f);
    levels.EventLevelCompleted(first, 60, {}, {});
    EXPECT_EQ(progress().CurrentLevelIndexGlobal(), 1u);
    // Twenty levels are asked for, but the current card has 9 and one is done, so 8 come back.
    // Levels of the next card aren't handed out in advance.
    EXPECT_EQ(controller().GetNextLevels(id, 20).Levels.size(), 8u);

    postcards::complete(event(), 8);
    const int granted = hints();
    levels.EventLevelCompleted(first, 60, {}, {});
    EXPECT_EQ(progress().CurrentLevelIndexGlobal(), 9u);
    EXPECT_EQ(hints(), granted);
    // With the card full, a request for more levels gets this status, not a level of the second
    // card.
    EXPECT_EQ(controller().GetNextLevels(id, 1).Status, NextLevelRequestStatus::StageComplete);
    EXPECT_EQ(reported("lo_onboarding", "step"), Texts{"5"});
}

TEST_F(PostcardTest, ABalanceThatEndsTheEventGrantsTheLastMedalAndAddsUpItsRewards) {
    startEvent();
    // Nine of the third card's 16 levels are done. The balance that follows cuts the card to nine,
    // so these 27 levels are suddenly the whole event.
    postcards::complete(event(), 27);
    const int before = hints();
    // Both rewards stand at level 27. Their amounts, 1 and 3, are added up and reported as a
    // single claim of 4 hints.
    PostcardEventBalanceData shorter{.Awards = {{0, 9}, {1, 18}, {2, 27}}, .Rewards = {{1, 27, 1}, {1, 27, 3}}};
    for (int level = 0; level < 27; ++level) {
        // A new card begins at levels 0, 9 and 18, which gives three cards of nine. The level ids
        // count from 1.
        if (level % 9 == 0) shorter.Stages.emplace_back();
        shorter.Stages.back().Levels.push_back({.LevelId = std::to_string(level + 1)});
    }
    event().SetBalance(shorter, 0);
    EXPECT_TRUE(event().MetaData().IsWon());
    EXPECT_EQ(hints(), before + 4);
    EXPECT_EQ(collection::eventMedals(), 3u);
    EXPECT_EQ(reported("lo_reward_claim", "message").back(), "award:1003,Hints:4");
}

TEST_F(PostcardTest, ACompleteCellCountsOnceWhenABalanceMovesAnotherLevelOntoIt) {
    startEvent();
    progress().GetStageLevelProgressDatas(0);
    controller().Levels().EventLevelCompleted(progress().GetPlayRequest(1, 0, 1), 60, {}, {});
    // The new list has "new" in the first cell, "1" in the second and no "2". The second cell is
    // already complete, and it must stay so and be counted once.
    PostcardEventBalanceData moved{.Awards = {{0, 9}}, .Stages = {{}}};
    for (const char* levelId : {"new", "1", "3", "4", "5", "6", "7", "8", "9"})
        moved.Stages[0].Levels.push_back({.LevelId = levelId});
    event().SetBalance(moved, 0);
    EXPECT_EQ(progress().CurrentLevelIndexGlobal(), 1u);
    EXPECT_TRUE(progress().GetStageLevelProgressDatas(0)[1].IsComplete());
}

TEST_F(PostcardTest, AnotherDevicesProgressIsMergedOnceAndItsEndEndsTheEvent) {
    startEvent();
    postcards::complete(event(), 33);
    // Starts from this device's own data. With the 34th level added as complete, it looks like the
    // state of another device that has finished the event.
    PostcardCurrentEventSyncData theirs = controller().GetCurrentEventsData().at(0);
    theirs.LevelsProgress.push_back(progress().GetStageLevelProgressDatas(2).back());
    theirs.LevelsProgress.back().State = PostcardLevelState::Complete;
    PostcardCurrentEventSyncData unknown = theirs;
    unknown.EventId = 77;

    const int before = hints();
    // The same data comes twice, but the last card's 5 hints are granted once. The event with id
    // 77 isn't running here, and its id is still kept among the cached ones.
    EXPECT_EQ(controller().ApplyCurrentEventsData({theirs, theirs, unknown}), "");
    EXPECT_TRUE(event().MetaData().IsWon());
    EXPECT_EQ(hints(), before + 5);
    EXPECT_EQ(collection::eventMedals(), 3u);
    EXPECT_EQ(controller().GetCachedEvents(), (std::vector<std::uint32_t>{id, 77}));

    controller().ApplyFinishedEventsData({{.EventId = 5}, {.EventId = id}});
    EXPECT_EQ(reported("lo_synced", "message").back(), "1, 5");
    waitUntil("the event's end", [&] { return isGone(); });
}

TEST_F(PostcardTest, AnEventStartsOnItsDateRunsOutAndGoesAfterItsLastPopup) {
    id = postcards::schedule(*this, 3, 5);
    startInMenu();
    // The packages are fetched ahead of the start, one file each for banner, resources,
    // localization and levels.
    waitUntil("the packages", [] { return eventPackageFiles() == 4; });
    // 4.9 hours and then 0.1 reach the start after exactly 5 hours, so the banner is checked on
    // both sides of the limit. The end after 3 days is tested in the same way.
    passHours(4.9);
    wait(1);
    EXPECT_FALSE(find<PostcardEventBanner>());
    passHours(0.1);
    waitUntil("the banner", [&] { return find<PostcardEventBanner>(); });

    passHours(3 * 24 - 0.1);
    wait(1);
    EXPECT_EQ(screen(), "main_screen");
    passHours(0.1);
    waitForScreen("g_event_time_over");
    tapText(eventText("um_postcard_finish_lose_button_ok"));
    waitForScreen("main_screen");
    waitUntil("the event's end", [&] { return isGone(); });
    EXPECT_EQ(eventStatesButWaiting(), (Texts{"new", "active", "time_out"}));
    // The event that ran out must not come back when a new session asks the services again.
    nextSession();
    EXPECT_TRUE(isGone());
}

TEST_F(PostcardTest, AnEventThatRanOutWhileTheGameWasClosedWaitsTwoDaysWithItsLastPopup) {
    startEvent(3);
    wait(0.5f);
    quit();
    // 119 hours are 47 hours past the end of a three-day event, just inside the two days in which
    // its last popup still waits. One more hour closes the popup and removes the event.
    passHours(5 * 24 - 1);
    start();
    waitForScreen("g_event_time_over");
    passHours(1);
    waitForScreen("main_screen");
    waitUntil("the event's end", [&] { return isGone(); });

    id = liveOps().start("owl_post", date(), 3);
    nextSession();
    postcards::waitUntilReady(*this, id);
    beginLevel();
    // 121 hours are past the run and the two days of waiting. The event goes without a popup, so
    // the count below stays at the one from the first half.
    restartAfter(5 * 24 + 1);
    EXPECT_FALSE(hasSavedGame() || hasLevelFile());
    EXPECT_EQ(std::ranges::count(reported("lo_screen", "type"), "g_event_time_over"), 1);
    EXPECT_EQ(reported("lo_finish", "reason"), (Texts{"time", "time"}));
    EXPECT_EQ(screen(), "main_screen");
    EXPECT_TRUE(isGone());
}

TEST_F(PostcardTest, ALevelThatIsWonAfterTheTimeStillWinsTheEvent) {
    startEvent(1);
    postcards::complete(event(), 33);
    tapBanner();
    waitForScreen("ge_screen");
    passHours(24);
    wait(0.1f);
    // The last of the 34 levels is won after the end while the screen is still open. The event has
    // already been reported as out of time and is then reported as won, with its third medal.
    postcards::complete(event(), 1);
    EXPECT_EQ(reported("lo_finish", "reason"), (Texts{"time", "win"}));
    EXPECT_EQ(collection::eventMedals(), 3u);
}

TEST_F(PostcardTest, AnEventThatVanishesComesBackWithItsProgress) {
    startEvent();
    postcards::complete(event(), 4);
    beginLevel();
    // Dropped by the services, the event is gone after a restart, but its progress and saved game
    // are kept in case it returns.
    liveOps().drop(id);
    nextSession();
    EXPECT_EQ(eventStatesButWaiting().back(), "disappeared");
    quit();
    startInMenu();
    settle();
    EXPECT_TRUE(isGone());

    liveOps().bringBack(id);
    nextSession();
    postcards::waitUntilReady(*this, id);
    // Four levels were completed before it vanished, so it goes on with the fifth.
    EXPECT_EQ(postcards::nextLevel(event()).LevelNum, 5u);
    EXPECT_TRUE(hasSavedGame());
    tapBanner();
    waitForScreen("ge_screen");

    liveOps().drop(id);
    nextSession();
    // 14 days of play, 2 days of waiting and one hour more. After that the saved game and the
    // level file of the vanished event are cleared away.
    restartAfter(16 * 24 + 1);
    EXPECT_FALSE(hasSavedGame() || hasLevelFile());
}

TEST_F(PostcardTest, TwoEventsAtOnceKeepTheirGamesOfOneLevelApart) {
    startEvent();
    beginLevel();
    const game::EventKey first = key();
    // From here on id, key() and hasSavedGame() mean the second event, while first still leads to
    // the saved game of the first.
    id = startRunOfTheSameLevels(3);
    nextSession();
    postcards::waitUntilReady(*this, id);
    EXPECT_TRUE(hasSavedGame(first));
    EXPECT_FALSE(hasSavedGame());

    // Raised directly for the second event, because two events are running and the request names
    // the one that is meant.
    controller().Levels().RequestLevelStart.raise(postcards::nextLevel(event()));
    waitForTurn();
    EXPECT_EQ(game().LevelConfig().VexaData, level);
    back();
    waitForScreen("ge_screen");
    EXPECT_TRUE(hasSavedGame(first) && hasSavedGame());

    // The second run, 3 days and 2 of waiting, is over after 121 hours, while the first has 14
    // days. The level file must stay, because the first event's saved game still needs it.
    restartAfter(5 * 24 + 1);
    EXPECT_TRUE(hasSavedGame(first) && hasLevelFile());
    EXPECT_FALSE(hasSavedGame());
}

TEST_F(PostcardTest, ARunThatReusesTheLevelsOfAVanishedOneBeginsThemAnew) {
    startEvent();
    beginLevel();
    liveOps().drop(id);
    // The new run has the vanished one's levels, but its key is different, so it must not pick up
    // the old saved game.
    id = startRunOfTheSameLevels(20);
    nextSession();
    postcards::waitUntilReady(*this, id);
    EXPECT_FALSE(hasSavedGame());

    restartAfter(0);
    const auto first = level;
    beginLevel();
    EXPECT_EQ(level, first);
    // 16 days and an hour end the vanished 14-day run and clear its leftovers. The new run lasts
    // 20 days, so its saved game of the same level has to remain.
    restartAfter(16 * 24 + 1);  // the vanished one's end
    EXPECT_TRUE(hasSavedGame());
}

TEST_F(PostcardTest, ASegmentWithoutABalanceGetsTheDefaultOne) {
    // The hour before the start leaves time to put the event into a segment once its packages are
    // there.
    id = postcards::schedule(*this, 3, 1);
    startInMenu();
    waitUntil("the packages", [] { return eventPackageFiles() == 4; });
    // The package has no balance named for segment 2. The event reports that, falls back to
    // segment 0 and opens all the same.
    event().MetaData().Segment = 2;
    event().MetaData().SetFlag(PostcardEventFlags::SegmentSelected);
    passHours(1);
    postcards::waitUntilReady(*this, id);
    EXPECT_EQ(event().Segment(), 0);
    EXPECT_EQ(reported("lo_validation_error", "message"), Texts{"balance bytes are null. path: postcard_balance_2"});
}

TEST_F(PostcardTest, EachBrokenPackageIsReportedOnceAndTheEventOpensWhenItIsMended) {
    setServices(Services::Up);
    liveOps().suspendSchedule();
    startInMenu();
    postcards::skipTutorial();
    const std::pair<EventPackage, const char*> cases[] = {
        {EventPackage::Banner, "Has no BannerData"},
        {EventPackage::Resources, "Has no BundleData"},
        {EventPackage::Localization, "Has no Localization"},
        {EventPackage::Levels, "balance bytes are null. path: postcard_balance"}};
    // Grows by one text in each round and is compared with the whole list of reports, so a report
    // that came twice in any round would show.
    Texts reports;
    for (const auto& [package, report] : cases) {
        SCOPED_TRACE(report);
        reports.push_back(report);
        id = liveOps().start("owl_post", date(), 1);
        liveOps().breakPackage(id, package);
        nextSession();
        // Waits for at least the expected number. settle() then gives a second report time to
        // arrive before the exact comparison further down.
        waitUntil("the report", [&] { return reported("lo_validation_error", "message").size() >= reports.size(); });
        settle();
        EXPECT_FALSE(event().IsCanShowFullUi());
        // With its banner package broken the event has no banner to tap, so this case skips the
        // popup.
        if (package != EventPackage::Banner) {
            tapBanner();
            waitForScreen("smth_wrong_popup");
            back();
            waitForScreen("main_screen");
        }

        liveOps().mend(id, package);
        nextSession();
        postcards::waitUntilReady(*this, id);
        tapBanner();
        waitForScreen("ge_screen");
        EXPECT_EQ(reported("lo_validation_error", "message"), reports);
        // One day of play, two of waiting and an hour, so that the event is gone before the next
        // round starts its own.
        passHours(3 * 24 + 1);
        waitForScreen("main_screen");
        waitUntil("the event's end", [&] { return isGone(); });
    }
}

TEST_F(PostcardTest, AWaitForHostsThatFailIsShort) {
    id = postcards::schedule(*this);
    services().spoil("owl_post/resources", services::Fault::Status);
    startInMenu();
    postcards::skipTutorial();
    const auto tapInVain = [&] {
        tapBanner();
        waitForScreen("smth_wrong_popup");
        back();
        waitForScreen("main_screen");
    };
    tapInVain();  // while the first downloads sleep between two attempts
    tapInVain();
    quit();

    services().spoil("/coord", services::Fault::Status);
    startInMenu();
    // Now a second address fails as well, from the start of the game. The taps must still end in
    // the popup, and once the services are healed a tap opens the screen without a restart.
    tapInVain();
    tapInVain();
    services().heal();
    tapBanner();
    waitForScreen("ge_screen");
}

TEST_F(PostcardTest, AnEarlierFailureSaysNothingAboutADownloadThatRuns) {
    id = postcards::schedule(*this);
    // The host gives no answer at all instead of an error, so the download stays under way and the
    // loading screen stays open.
    services().spoil("owl_post/resources", services::Fault::Silence);
    startInMenu();
    postcards::skipTutorial();
    tapBanner();
    waitForScreen("loading_screen");
    setOnline(false);
    waitForScreen("no_internet_popup", 40);
    setOnline(true);
    // The popup about the network came from an earlier wait. Online again, each new tap has to
    // show the loading screen, as the download is running.
    for (int times = 0; times < 2; ++times) {
        back();
        waitForScreen("main_screen");
        tapBanner();
        waitForScreen("loading_screen");
    }
    services().heal();
    waitForScreen("ge_screen", 40);
}

TEST_F(PostcardTest, ItsLevelsComeAlsoAfterAFirstStartWithoutServices) {
    leaveAGameUnfinished();  // for its sake the shipped catalog stays, which names no hosts
    quit();
    startEvent();
    // The check is the one at the end of beginLevel(): the level's file must be there and its game
    // saved.
    beginLevel();
}

TEST_F(PostcardTest, WhatCantWorkIsRefusedWithItsReason) {
    startEvent();
    events::MasterConfigEvent incomplete = event().Config();
    incomplete.Meta->EventId = 2;
    // Banner and levels are left out, and each missing package gets its own message.
    incomplete.Packages = {event().Package(events::EventPackageType::Resources),
                           event().Package(events::EventPackageType::Localization)};
    controller().SetEvents({event().Config(), incomplete});
    EXPECT_FALSE(postcards::find(2));
    EXPECT_EQ(failuresOf("postcard", "message"),
              (Texts{"Banner package null. ev id: 2", "Levels package null. ev id: 2"}));

    // Makes the inherited constructor and FindMissing() reachable for the test. Check() is empty
    // because FindMissing() is called directly.
    struct Validator : events::CommonEventPackageValidator {
        using CommonEventPackageValidator::CommonEventPackageValidator, CommonEventPackageValidator::FindMissing;
        void Check() override {}
    } resources({incomplete.Packages[0], controller().Packages()});
    const std::string themes = event().Bundle()->ThemesPath;
    // The path exists in the bundle, so what is refused here is the repetition and not a missing
    // file.
    EXPECT_EQ(resources.FindMissing({themes, themes}), themes + " is named twice");
    EXPECT_EQ(resources.FindMissing({themes, "lost"}), "lost is not exist");
}

TEST_F(PostcardTest, ANewerPackageWaitsForTheNextStartWhichNeedsNoService) {
    // Looks the event up at each call, since the restart below replaces the object.
    const auto version = [&] { return event().Package(events::EventPackageType::Levels).UpdatedAtUnix; };
    startEvent();
    const std::uint32_t first = version();
    liveOps().update(id, EventPackage::Levels);
    nextSession();
    EXPECT_EQ(version(), first);
    quit();
    // The newer package was fetched during the session before, so this start has to take it from
    // what is stored.
    setServices(Services::Down);
    startInMenu();
    postcards::waitUntilReady(*this, id);
    EXPECT_NE(version(), first);
}

TEST_F(PostcardTest, AnEventThatEndsUnderAPopupLeavesAMenuThatWorks) {
    startEvent(1);
    postcards::complete(event(), 9);
    tapBanner();
    waitForScreen("g_event_reward");
    // One day of play, two of waiting and an hour, so the event ends while its reward popup is
    // open. Opening the settings afterwards shows that the menu takes taps again.
    passHours(3 * 24 + 1);
    waitForScreen("main_screen");
    waitUntil("the event's end", [&] { return isGone(); });
    openSettings();
}

TEST_F(PostcardTest, WhatIsSwitchedOffAsksForNothing) {
    id = postcards::schedule(*this);
    setConfig("events_core_enabled", 0);
    startInMenu();
    settle();
    nextSession();
    EXPECT_TRUE(services().requestsTo("/liveops").empty());
    // With the whole events module off, neither the schedule nor an event's files are asked for.
    // Further down, with just the postcard type changed, the schedule is asked for but still no
    // files.
    EXPECT_TRUE(services().requestsTo("events/").empty());

    quit();
    setConfig("events_core_enabled", 1);
    setConfig("events_postcard_enabled", 2);
    startInMenu();
    settle();
    nextSession();
    EXPECT_FALSE(services().requestsTo("/liveops").empty());
    EXPECT_TRUE(services().requestsTo("events/").empty());
}

TEST_F(PostcardTest, ALinkOpensTheEventThatItNames) {
    startEvent();
    // The first link belongs to nothing here and the second names an event that doesn't exist, so
    // the menu must stay. The third names the running one and opens its screen.
    for (const char* link : {"game://other", "game://postcard?eventid=99", "game://postcard?eventid=1"}) {
        EXPECT_EQ(screen(), "main_screen");
        // The link is set while the player is away and is read when the game comes back.
        leave();
        setFact("deeplink", link);
        comeBack();
        wait(1);
    }
    waitForScreen("ge_screen");
    EXPECT_EQ(reported("lo_deeplink", "id"), (Texts{"", "owl_post_0"}));
    EXPECT_EQ(reported("lo_screen", "placement"), Texts{"g_event_reminder"});
}

TEST_F(PostcardTest, RemindersFollowTheEventsDaysAndThePlayer) {
    const auto planned = [] {
        Texts all;
        for (const auto& each : controller().GetFeature<events::IEventTypeFeatureNotifications>()->GetNotifications()) {
            EXPECT_FALSE(each.Title.empty() || each.Text.empty()) << each.NotificationId;
            // std::size of the literal counts its closing zero, so the cut also takes the
            // separator after the prefix. What is left, such as "3l_", is joined with day and time
            // to "3l_09 18:58".
            all.push_back(each.NotificationId.substr(std::size("postcard_notiffication")) +
                          extensions::FromUnixTimestamp(each.TimeUnixSec).Format("dd HH:mm"));
        }
        return all;
    };
    startEvent(10);
    EXPECT_EQ(planned(), (Texts{"start_02 13:00", "d2_03 18:58", "3l_09 18:58", "5l_07 18:58"}));

    leave();
    // Read after leave(), when the planned reminders have been handed to the platform.
    const engine::Value waiting = platform::standin::Remembered("notifications", engine::Value::array());
    const std::string title = eventText("um_postcard_notiffication_start_title");
    EXPECT_TRUE(std::ranges::any_of(waiting.items(), [&](auto& each) { return each.at("title").asString() == title; }));
    comeBack();

    tapBanner();
    waitForScreen("ge_screen");
    postcards::complete(event(), 1);
    // A completed level replaces the "start" reminder with "1l". Eight days later the reminders of
    // the 3rd, 7th and 9th have passed and the one of the 11th is left.
    EXPECT_EQ(planned(), (Texts{"1l_11 18:58", "d2_03 18:58", "3l_09 18:58", "5l_07 18:58"}));
    passHours(8 * 24);
    EXPECT_EQ(planned(), Texts{"1l_11 18:58"});
}

}  // namespace
