/*
 * Plays the daily puzzle from start to finish under the conditions it has to survive: services
 * that are down, silent, late or wrong, damaged packages, a full disk, a wrong date and another
 * language. Many tests follow one pattern: prepare assets and services, start, let things settle,
 * then disturb one thing and play or restart. Results are read from the screen, the stored
 * progress, the awards, the journal and the requests that the local services counted. A fault must
 * be set before the step that meets it, and the package files are mostly damaged between quitting
 * and the next start, when the game does not use them.
 */
#include <set>
#include <thread>

#include "FullDisk.h"
#include "app/MenuPlayer.h"
#include "app/modules/awards/AwardsWrapper.h"
#include "app/modules/daily_challenge/DailyChallengeWrapper.h"
#include "core/json/Json.h"
#include "engine/platform/Files.h"
#include "game/flow/GameController.h"
#include "game_data/saves/SaveDataManager.h"
#include "modules/daily_challenge/content/DailyChallengeResourceManager.h"
#include "modules/daily_challenge/progress/DailyChallengeDataProvider.h"
#include "player/Calendar.h"
#include "player/Collection.h"
#include "services/DailyMonths.h"
#include "services/LocalServices.h"

namespace {

namespace fs = std::filesystem;
using namespace quillora;
using core::DateTime;
using services::Fault;

// Used to pick requests and to place faults. March begins with Packages, so a request for March
// counts under both.
constexpr char List[] = "/api/v1/dc-content", Packages[] = "/daily/", March[] = "/daily/2026_03";
const DateTime Today(2026, 3, 2);

class DailyPuzzleTest : public MenuTest {
protected:
    daily::DailyChallengeController& module() const { return service<daily::DailyChallengeController>(); }
    // Empty when the content provider has no puzzle for the day, as after a first start without
    // room on the disk.
    std::optional<kelda::vexa::VexaLevel> levelOf(DateTime day) const {
        return service<app::DailyChallengeWrapper>().DailyChallengeContentProvider().GetLevel(day);
    }
    static fs::path package(std::uint32_t id) { return daily::DailyChallengeCacheManager::GetPath(id); }

    /// In the profile.
    Texts cups() const {
        Texts all;
        for (const auto& cup : service<app::AwardsWrapper>().AwardsManager().GetChallengesAwards())
            all.push_back(fmt::format("{} {}/{}{}", cup->AwardId, cup->CurrentValue, cup->RequiredValue,
                                      cup->IsAccepted() && !cup->IsSyncRequired ? " kept by the service" : ""));
        std::ranges::sort(all);
        return all;
    }

    void play(const char* key) {
        tapText(text(key));
        waitForTurn();
    }
    void makeAMoveAndLeave(const std::string& toScreen) {
        placeRightTiles();
        submit();
        waitForTurn();
        back();
        waitForScreen(toScreen);
    }
    // Expects the main menu with today unsolved. The rating request may come before the win screen
    // and is declined. The collect tap is the last step, so the caller has to wait for the star or
    // the cup that follows.
    void winToday() {
        play("dc_banner_play");
        skipToLastMove(5);
        playToEnd();
        if (screen() == "rate_us") go("rate_us_no", "dc_win_screen");
        tapText(text("dc_winscreen_collect"));
    }
    // Finds the button once and then taps that same spot blindly, so the later taps land even if
    // the text changes or something else covers it.
    void tapTwentyTimes(const char* key) {
        const engine::Vec2 button = Spot(waitForText(text(key)));
        for (int i = 0; i < 20; ++i) tap(button);
    }
    // Flips one bit in the middle. The length stays the same, so a check of existence or size
    // would not notice the damage.
    static void flipAByte(const fs::path& file) {
        Bytes bytes = engine::loadFile(file);
        bytes[bytes.size() / 2] ^= std::byte{1};
        engine::replaceFile(file, bytes);
    }
};

TEST_F(DailyPuzzleTest, LeftHalfDoneWithoutServicesItGoesOnWithThemAndIsWon) {
    startPastFirstLevel();
    play("dc_banner_play");
    EXPECT_TRUE(sees("March\u00a02"));
    makeAMoveAndLeave("main_screen");
    // Strictly between 0 and 1: begun but not won. It is compared after the restart to show that
    // no progress was lost.
    const float half = module().GetProgressForDay(Today);
    EXPECT_GT(half, 0);
    EXPECT_LT(half, 1);

    kill();
    setServices(Services::Up);
    startInMenu();
    settle();
    // The services' package carries the year in its number, unlike the shipped ones such as
    // package(3), so its presence proves the download.
    EXPECT_TRUE(fs::exists(package(202603)));
    play("dc_banner_continue");
    EXPECT_GT(game().GetScore(game::PlayerType::User), 0);
    EXPECT_GE(game().Progress(), half);
    EXPECT_EQ(reported("dc_calendar_play", "level_id", "source").back(), "Level_3_2/banner");
    EXPECT_EQ(reported("dc_calendar_play", "month", "available").back(), "2026_03-01/0.06");

    skipToLastMove(5);
    playToEnd();
    EXPECT_EQ(screen(), "dc_win_screen");
    kill();
    startInMenu();
    waitForText(text("dc_banner_completed"));
    // A won game must leave the saves, or the banner could offer to continue it.
    EXPECT_EQ(service<game::SaveDataManager>().GamesInProgress.DailyChallenge.Get(*levelOf(Today), Today), nullptr);
}

TEST_F(DailyPuzzleTest, ABegunDayOfTheCalendarAsksWhetherToGoOnAndAnotherLanguageForgetsIt) {
    const DateTime yesterday = Today.AddDays(-1);
    setConfig("dc_start_date", "de-DE:2026-03");
    calendar::startOn(*this, Today);
    calendar::remember({2026, 1, 5}, 1, 0.5f);
    // Today counts as won, so the calendar opens on yesterday, the 1st, which becomes the begun
    // day of this test.
    calendar::remember(Today, 1);
    calendar::open(*this);
    play("main_play");
    const auto english = game().LevelConfig().LevelId();
    makeAMoveAndLeave("dc_calendar");
    // A begun day asks first. Continuing keeps the score above 0, while restarting brings it back
    // to 0.
    go("main_play", "dc_action_sheet");
    play("common_button_continue_game");
    EXPECT_GT(game().GetScore(game::PlayerType::User), 0);
    back();
    waitForScreen("dc_calendar");
    go("main_play", "dc_action_sheet");
    play("common_button_restart_game");
    EXPECT_EQ(game().GetScore(game::PlayerType::User), 0);
    EXPECT_EQ(reported("dc_calendar_play", "day", "day_diff").back(), "past/-1");
    makeAMoveAndLeave("dc_calendar");
    go("tab_home", "main_screen");

    EXPECT_GT(module().GetProgressForDay(yesterday), 0);
    // A begun game belongs to a puzzle of the old language, so its progress drops to 0; the won
    // day keeps its 1. The level behind yesterday's date changes too.
    service<game::GameController>().SetLocale("de-DE");
    EXPECT_EQ(module().GetProgressForDay(yesterday), 0);
    EXPECT_EQ(module().GetProgressForDay(Today), 1);
    EXPECT_NE(levelOf(yesterday)->LevelId, english);
    EXPECT_EQ(daily::Calendar().GetMonthsData().size(), 1u);  // January doesn't come back for its forgotten day
    calendar::open(*this);
    play("main_play");
    EXPECT_TRUE(sees("1.\u00a0März"));
}

TEST_F(DailyPuzzleTest, AMonthPlayedDayByDayEndsWithACupInTheProfileAndAtTheService) {
    constexpr int DaysWonBefore = 26;  // with none the test takes two minutes
    const DateTime february(2026, 2, 1);
    // Looks into the service's own store under this player's id. A missing awards entry ends the
    // check with false before at() could ask for it.
    const auto serviceHasCup = [&] {
        const auto kept = services().store().read("awards/" + service<platform::INimboAppController>().Quid());
        return kept.find("awards") && kept.at("awards").find("202602");
    };
    setServices(Services::Up);
    setConfig("dc_start_date", "en-US:2026-02");
    calendar::startOn(*this, february.AddDays(DaysWonBefore));
    calendar::remember(february, DaysWonBefore);

    // With 26 days remembered the game starts on 27 February, and the loop runs once, for day 27.
    // The date then moves to the 28th, whose win follows separately because it leads to the cup
    // instead of the menu.
    for (int day = DaysWonBefore + 1; day < 28; ++day) {
        winToday();
        waitUntil("the day's star",
                  [&] { return screen() == "dc_calendar" && calendar::day(*this, day).LooksCompleted(); });
        waitForText(fmt::format("{}/28", day));
        go("tab_home", "main_screen");
        waitForText(text("dc_banner_completed"));
        setDate(date().AddDays(1));
    }
    settle();
    // One day short of the full month, neither the service nor the profile tab may know of a cup.
    EXPECT_FALSE(serviceHasCup() || collection::tabHasNews());

    winToday();
    waitForScreen("dc_get_award");
    wait(1);  // it stays until the cup has arrived
    go("dc_cup_collect", "dc_calendar");
    EXPECT_TRUE(collection::tabHasNews());
    waitUntil("the service's cup", serviceHasCup);
    go("tab_me", "me");
    EXPECT_TRUE(sees("1"));
    tapText(text("awards_subtitle"));
    waitUntil("the cup", [&] { return sees("Completed") && seesPicture("cups/02/thumbnail"); });

    go("tab_home", "main_screen");
    // The first day of March brings a second award to collect, next to February's finished one.
    setDate(date().AddDays(1));
    waitForText(text("dc_banner_play"));
    waitUntil("the next cup", [] { return collection::awards().GetChallengesAwards().size() == 2; });
    EXPECT_EQ(gameReports().size(), 0u);
}

TEST_F(DailyPuzzleTest, AMonthCompletedWithoutServicesGetsItsCupWhenTheyAnswer) {
    startInMenu();
    // 20 January plus 40 days: 12 fall in January, up to the 31st, and 28 fill February. Hence
    // 12/31 and 28/28 below, and a cup for February alone.
    calendar::remember({2026, 1, 20}, 12 + 28);
    quit();
    setServices(Services::Up);
    startInMenu();
    settle();
    calendar::remember(Today, 1);
    EXPECT_EQ(cups(), (Texts{"202601 12/31", "202602 28/28 kept by the service", "202603 1/31"}));
}

TEST_F(DailyPuzzleTest, AFullDiskLosesNoDay) {
    calendar::startOn(*this, Today);
    calendar::remember({2026, 2, 1}, 20);
    {
        FullDisk disk;
        // The 21st is won with no room to save it and the game quits, so the next start knows 20
        // days.
        calendar::remember({2026, 2, 21}, 1);
        quit();
    }
    startInMenu();
    EXPECT_EQ(module().GetCompletedDaysForMonth({2026, 2, 1}), 20);

    // One that is won meanwhile is saved when the player leaves, to make room, and comes back.
    {
        FullDisk disk;
        calendar::remember({2026, 2, 21}, 1);
        leave();
    }
    // Coming back happens after the disk has room again. The count is read after a restart, so 21
    // must have reached the disk by then.
    comeBack();
    kill();
    startInMenu();
    EXPECT_EQ(module().GetCompletedDaysForMonth({2026, 2, 1}), 21);
}

TEST_F(DailyPuzzleTest, TheSecondStartDownloadsNothingButADamagedMonthAgain) {
    setServices(Services::Up);
    startInMenu();
    settle();
    // One request for the list covers the three months from January to March.
    ASSERT_EQ(services().requestsTo(List).size(), 1u);
    EXPECT_EQ(services().requestsTo(List)[0].header("x-nimbo-from"), "1_2026");
    EXPECT_EQ(services().requestsTo(List)[0].header("x-nimbo-to"), "3_2026");
    EXPECT_EQ(services().requestsTo(Packages).size(), 6u);  // three months from both hosts

    // Only "not modified" leaves a stored answer that differs from the service's.
    module().DataController().BackendData().Response.IsRepeatable = false;
    module().DataController().SaveBackendData();
    quit();
    startInMenu();
    settle();
    // The second start asks for the list again, but sends the stored tag along. The packages stay
    // at 6 because nothing has changed.
    ASSERT_EQ(services().requestsTo(List).size(), 2u);
    const std::string tag(services().requestsTo(List)[1].header("If-None-Match"));
    EXPECT_EQ(tag, module().DataController().BackendData().ResponseEtag);
    EXPECT_NE(tag, "");
    EXPECT_FALSE(module().DataController().BackendData().Response.IsRepeatable);
    EXPECT_EQ(services().requestsTo(Packages).size(), 6u);

    const fs::path march = package(202603);
    const Bytes whole = engine::loadFile(march);
    quit();
    flipAByte(march);
    startInMenu();
    settle();
    // 6 and 2 more: the damaged month is asked for at both hosts. For March alone that makes 2 and
    // 2, and the other months are left in peace.
    EXPECT_EQ(services().requestsTo(Packages).size(), 8u);
    EXPECT_EQ(services().requestsTo(March).size(), 4u);
    EXPECT_EQ(engine::loadFile(march), whole);

    // From this date the range asked for reaches into April, whose package is fetched ahead from
    // both hosts.
    setDate(DateTime(2026, 3, 20, 0, 0, 1, core::DateTimeKind::Utc));
    settle();
    EXPECT_EQ(services().requestsTo(List).back().header("x-nimbo-to"), "4_2026");
    EXPECT_EQ(services().requestsTo("/daily/2026_04").size(), 2u);
}

TEST_F(DailyPuzzleTest, AfterACorrectionTheBannerStartsTheNewPuzzle) {
    auto folders = engine::defaultAssetFolders();
    // The folder for corrections stands first, so a file written there takes the place of the
    // shipped one of the same name. It starts out without them, and the first puzzle is the
    // uncorrected one.
    folders.insert(folders.begin(), dataFolder() / "corrections");
    services::LocalServices maker(folders);
    useServicesAt(maker.url(""));
    setFact("session_seconds", 1);
    startInMenu();
    play("dc_banner_play");
    makeAMoveAndLeave("main_screen");

    const services::Content content(folders);
    const auto correct = [&](const std::string& file, const std::string& text) {
        fs::create_directories((folders[0] / file).parent_path());
        engine::replaceFile(folders[0] / file, std::as_bytes(std::span(text)));
    };
    auto list = engine::Value::parse(content.read("daily/shipped_months.json").value());
    daily::DailyChallengeBackendResponseModel months;
    json::FromValue(list.at("Response"), months);
    // March is the third entry, hence index 2. It gets April's checksum because April's file is
    // put in its place below; with its own checksum the new package would be refused. The raised
    // UpdatedAt marks it as changed.
    months.Files[2].Crc = months.Files[3].Crc;
    ++months.Files[2].UpdatedAt;
    correct("daily/shipped_months.json", list.set("Response", json::ToValue(months)).text());
    correct(services::shippedDailyMonth(3), content.read(services::shippedDailyMonth(4)).value());
    nextSession();
    // The begun game belonged to the replaced puzzle, so the banner says play and no longer
    // continue.
    waitForText(text("dc_banner_play"));
}

TEST_F(DailyPuzzleTest, WithServicesDownOrSilentTheSplashEndsInTimeAndTodayPlays) {
    for (const Services state : {Services::Down, Services::Silent}) {
        setServices(state);
        const DateTime begun = date();
        startInMenu();
        // The start may not wait for an answer that fails or never comes: it has less than two
        // seconds in either state.
        EXPECT_LT((date() - begun).TotalSeconds(), 2);
        play("dc_banner_play");
        // The second state has to begin with an empty profile too, or it would live on what the
        // first one stored.
        forgetEverything();
    }
}

TEST_F(DailyPuzzleTest, WithoutServicesEveryDayOfEveryYearHasAPuzzle) {
    startInMenu();
    // Shipped months have numbers without a year and serve any year: package(1) is used for
    // January 2028 and again for January 2029.
    const fs::path january = package(1);
    setDate(DateTime(2028, 2, 29, 12, 0, 0, core::DateTimeKind::Utc));
    wait(1);
    play("dc_banner_play");
    EXPECT_TRUE(sees("February\u00a029"));
    // A set drops duplicates, so a size of 366 proves a different level for each day of the leap
    // year. A day without a level would make value() throw.
    std::set<std::uint32_t> levels;
    for (DateTime day(2028, 1, 1); day.Year() == 2028; day = day.AddDays(1))
        levels.insert(levelOf(day).value().LevelId);
    EXPECT_EQ(levels.size(), 366u);

    // Damaged copies come from the game's own files again, also when the stored answer is gone.
    const fs::path answer = daily::DailyChallengeDataProvider().Path() / "ResourcesManagerData";
    quit();
    // Damaged after quitting, and the date then moves to 1 January, so the next start needs just
    // this package.
    flipAByte(january);
    EXPECT_TRUE(fs::remove(answer));
    setDate(DateTime(2029, 1, 1, 12, 0, 0, core::DateTimeKind::Utc));
    startInMenu();
    play("dc_banner_play");
}

TEST_F(DailyPuzzleTest, ADamagedMonthOfTheServicesGivesWayToTheShippedOneWithoutThem) {
    setServices(Services::Up);
    startInMenu();
    settle();
    const fs::path march = package(202603);
    quit();
    // The stored package of the services is broken and they cannot send it again, so today's
    // puzzle has to come from the shipped month.
    flipAByte(march);
    setServices(Services::Down);
    startInMenu();
    play("dc_banner_play");
}

TEST_F(DailyPuzzleTest, AFirstStartOnAFullDiskGetsItsPuzzlesWhenThereIsRoom) {
    allowError("Can't write");
    start();
    {
        FullDisk disk;
        wait(2);
        leave();
    }
    // Nothing could be written at the start. The return to the game, now with room, has to make up
    // for it without a restart.
    comeBack();
    wait(1);
    EXPECT_TRUE(levelOf(Today));
}

TEST_F(DailyPuzzleTest, AfterAFirstStartOnAFullDiskAnotherTapOnPlayIsEnough) {
    allowError("Can't write");
    // The full disk is the cause both times, but the player reads about a failed download when
    // online and about the connection when offline.
    for (const bool isOnline : {true, false}) {
        setOnline(isOnline);
        {
            FullDisk disk;
            startInMenu();
            tapText(text("dc_banner_play"));
            calendar::readTutorial(*this);
            waitForScreen(isOnline ? "dc_download_error" : "dc_no_internet");
        }
        go("dc_tutorial_ok", "dc_calendar");
        // The disk has room again, so this one tap must fetch or unpack the month and start the
        // game.
        play("main_play");
        forgetEverything();
    }
}

TEST_F(DailyPuzzleTest, AFirstStartWithAWrongDateLeavesNeitherMonthsNorCups) {
    setServices(Services::Up);
    const DateTime now = date();
    for (const DateTime wrong : {DateTime(2024, 9, 5), DateTime(2031, 3, 2)}) {
        SCOPED_TRACE(wrong.Year());
        // The game's clock is set wrong and the services are shifted by the opposite amount, so
        // they keep the true time. For the year 2024 the shift is positive, for 2031 negative.
        setServicesAhead(now - wrong);
        setDate(wrong.As(core::DateTimeKind::Utc));
        startInMenu();
        settle();
        setServicesAhead({});
        setDate(now);
        settle();
        // January to March of the true year are left. A month or cup made up under the wrong date
        // would raise the count or show in the list.
        EXPECT_EQ(module().Data().Months.size(), 3u);
        EXPECT_EQ(cups(), (Texts{"202601 0/31", "202602 0/28", "202603 0/31"}));
        forgetEverything();
    }
}

TEST_F(DailyPuzzleTest, TwentyTapsWhileTheMonthIsFetchedMakeOneRequestAndOneLevel) {
    setInAsset("daily/shipped_months.json", "Response", engine::Value::object());
    setServices(Services::Up);
    // Two failures, one for each host, use up the requests of the start and leave March missing
    // when the calendar opens.
    services().spoil(March, Fault::Status, 2, 404);
    calendar::startOn(*this, Today);
    settle();
    calendar::open(*this);

    // The next two requests are answered late, which keeps the download open while all twenty taps
    // arrive.
    services().spoil(March, Fault::Late, 2);
    tapTwentyTimes("main_play");
    // 2 failed requests from the start and 2 late ones. Going on sooner could heal or end the test
    // before the second host was asked.
    waitUntil("both questions", [&] { return services().requestsTo(March).size() >= 4; });
    // Real time has to pass here, since the services hold their answers back for that long.
    std::this_thread::sleep_for(std::chrono::seconds(services::LocalServices::LateSeconds));
    waitForTurn();
    // One list at the start and one for the tap. Twenty taps may add neither further requests nor
    // a second game.
    EXPECT_EQ(services().requestsTo(List).size(), 2u);
    EXPECT_EQ(services().requestsTo(March).size(), 4u);
    EXPECT_EQ(Journal::Events("dc_calendar_play").size(), 1u);
    EXPECT_EQ(Journal::Events("g_game_start").size(), 1u);
}

TEST_F(DailyPuzzleTest, SilentHostsOfMonthsAreGivenUpSoonAndThePlayerTriesAgain) {
    setInAsset("daily/shipped_months.json", "Response", engine::Value::object());
    setServices(Services::Up);
    services().spoil(Packages, Fault::Silence);
    calendar::startOn(*this, Today);
    calendar::open(*this);
    tapText(text("main_play"));
    // Waits up to 31 seconds, the limit within which both silent hosts must have been given up.
    waitForScreen("dc_download_error", 31);
    services().heal();
    go("dc_tutorial_ok", "dc_calendar");
    play("main_play");
}

TEST_F(DailyPuzzleTest, TwentyTapsWhileTheLevelIsFetchedMakeOneRequestAndOneLevel) {
    // With no folder of that name to read from, the level itself has to come from the services,
    // though its month is there.
    setInAsset("vexa/levels.json", "folder", "none");
    setConfig("dc_start_date", "en-US:2026-03");
    setServices(Services::Up);
    // So many failures that none of the attempts during the start gets the level; heal() then
    // clears the way for the taps.
    services().spoil("/levels/", Fault::Status, 1'000'000, 404);
    startInMenu();
    settle();
    services().heal();

    const std::string level = fmt::format("/{}/", levelOf(Today)->LevelId);
    // The start may have asked for this level already, so the count is compared with this one
    // instead of with 0.
    const auto before = services().requestsTo(level).size();
    tapTwentyTimes("dc_banner_play");
    waitForTurn();
    EXPECT_EQ(services().requestsTo(level).size(), before + 1);
    EXPECT_EQ(Journal::Events("g_game_start").size(), 1u);
}

TEST_F(DailyPuzzleTest, ADamagedGameOfTheDayIsStartedOver) {
    startInMenu();
    play("dc_banner_play");
    const auto level = game().LevelConfig().VexaData;
    makeAMoveAndLeave("main_screen");
    auto& games = service<game::SaveDataManager>().GamesInProgress.DailyChallenge;
    // Changes the stored game in place, after it was left, so that no later move writes over the
    // damage. Continuing then has to notice the extra position and offer a restart.
    games.Get(level, Today)->EncodedOpenedPositions.push_back(0xffff);
    go("dc_banner_continue", "damaged_game_popup");
    play("common_button_restart_game");
    EXPECT_EQ(game().GetScore(game::PlayerType::User), 0);
}

TEST_F(DailyPuzzleTest, ASilentHostOfLevelsIsGivenUpSoonAndThePlayerTriesAgain) {
    setInAsset("vexa/levels.json", "folder", "none");
    setServices(Services::Up);
    services().spoil("/levels/", Fault::Silence);
    startInMenu();
    tapText(text("dc_banner_play"));
    waitForScreen("nimbo_loading_screen");
    // The player can leave the loading screen while the silent host is still being waited for.
    EXPECT_TRUE(seesPicture("windows/back"));
    waitForText(text("um_smth_wrong_popup_title"), 16);
    services().heal();
    go("common_ok", "main_screen");
    play("dc_banner_play");
}

TEST_F(DailyPuzzleTest, ADayWithoutALevelSaysSoAndTheBackKeyClosesThat) {
    startInMenu();
    // Damaged while the game runs, so the first tap finds no level. The second one gets a puzzle,
    // which shows that the failure is not remembered.
    flipAByte(package(3));
    go("dc_banner_play", "dc_download_error");
    back();
    waitForScreen("main_screen");
    play("dc_banner_play");
}

TEST_F(DailyPuzzleTest, AFailureBlamesTheDateOnlyWhenTheServiceWasLastHeardInAnotherMonth) {
    setInAsset("daily/shipped_months.json", "Response", engine::Value::object());
    setServices(Services::Up);
    // The list still arrives at the start, so the service is heard in March while March's package
    // stays unusable.
    services().spoil(March, Fault::WrongChecksum);
    calendar::startOn(*this, Today);
    settle();
    calendar::open(*this);
    services().spoil(List, Fault::Status, 1, 200);  // an answer that can't be read
    go("main_play", "dc_download_error");
    go("dc_tutorial_ok", "dc_calendar");

    // The date moves to April and the list fails, so the last word from the service is a month
    // old. This time the failure is put down to the date.
    services().spoil(List, Fault::Status, 2, 404);
    setDate(date().AddMonths(1));
    settle();
    go("main_play", "dc_wrong_time");
    go("dc_tutorial_ok", "dc_calendar");
    EXPECT_EQ(reported("dc_no_content", "reason", ""), (Texts{"no_content/", "incorrect_date/"}));

    services().heal();
    play("main_play");
}

TEST_F(DailyPuzzleTest, AMonthIsFetchedAgainOnDemandUnlessTheGameBringsItsOwnPuzzles) {
    setServices(Services::Up);
    startInMenu();
    settle();
    fs::remove(package(202603));
    // Two calls in a row must share one download: March goes from 2 requests to 4, not to 6.
    for (int i = 0; i < 2; ++i) module().ForceUpdateContentForMonth(Today);
    settle();
    EXPECT_EQ(services().requestsTo(March).size(), 4u);
    EXPECT_TRUE(fs::exists(package(202603)));

    // From here the game counts as having its own puzzles. Even with the folder gone, neither a
    // list nor a package is asked for, the folder is not created again, and the state is local.
    module().InitializationData().Settings->SetUseCustomQlr(true);
    fs::remove_all(daily::DailyChallengeCacheManager::GetFolder());
    module().ResourceManager().OnFileInvalidated();
    settle();
    module().ForceUpdateContentForMonth(Today);
    settle();
    EXPECT_EQ(services().requestsTo(List).size(), 2u);
    EXPECT_EQ(services().requestsTo(March).size(), 4u);
    EXPECT_FALSE(fs::exists(daily::DailyChallengeCacheManager::GetFolder()));
    EXPECT_EQ(module().GetPackLoadingState(), daily::DailyChallengeAnalytics::LoadingState::local);
}

TEST_F(DailyPuzzleTest, SevenRemindersWaitWhileThePlayerIsAway) {
    // Late in the evening of 28 March, past the hour of the reminder, so the first of the seven
    // falls on the 29th.
    setDate(DateTime(2026, 3, 28, 23, 40, 0, core::DateTimeKind::Utc));
    startInMenu();
    leave();
    Texts reminders;
    // Other notifications are left out by their title. substr(5, 11) drops the year and the
    // seconds, so that 2026-03-29T18:58:00 becomes 03-29T18:58. The icon follows the month of the
    // reminder: three for March, four for April.
    for (const engine::Value& call : Journal::Calls("NotificationCenter.Send"))
        if (const engine::Value& each = call.items().at(0); each.at("title").asString() == "Today’s puzzle is ready")
            reminders.push_back(each.at("fire_time").asString().substr(5, 11) + " " + each.at("large_icon").asString());
    EXPECT_EQ(reminders, (Texts{"03-29T18:58 dcnot3", "03-30T18:58 dcnot3", "03-31T18:58 dcnot3", "04-01T18:58 dcnot4",
                                "04-02T18:58 dcnot4", "04-03T18:58 dcnot4", "04-04T18:58 dcnot4"}));
}

}  // namespace
