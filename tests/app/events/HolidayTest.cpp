// A holiday event in the running game, from its banner to its last popup.

#include "FullDisk.h"
#include "app/modules/events/EventLevelsRegister.h"
#include "game_data/catalogs/VexaPathHelper.h"
#include "modules/events_core/files/PathFilesUtils.h"
#include "modules/events_preparation/ui/EventPreparationBanner.h"
#include "player/Books.h"
#include "player/Collection.h"
#include "player/Failures.h"
#include "player/Holidays.h"
#include "player/Postcards.h"

namespace fs = std::filesystem;
using namespace quillora;
using events::EventPackageType;
using holidays::complete;
using preparation::PreparationEvent;
using services::EventPackage;
using stages::RunState;

namespace {

using Texts = std::vector<std::string>;

// The helpers look at the event whose id was stored last, so a test that starts one through
// liveOps has to store the id itself.
class HolidayTest : public BoardTest {
protected:
    services::LiveOps& liveOps() { return services().liveOps(); }
    // The lookup finds nothing once the event is gone, so this and the helpers built on it may be
    // called only while the event lives.
    PreparationEvent& event() const { return *holidays::find(id); }
    int level() const { return event().PreparationEvent::CurrentLevelIndex(); }
    int allLevels() const { return event().LevelsCount(); }
    void startEvent(int days = 12, const char* name = "treehouse") { id = holidays::start(*this, days, name); }
    void tapBanner() { holidays::tapBanner(*this, id); }
    void passHours(double hours) { setDate(date().AddHours(hours)); }
    /// For these locales each ordinary level that the player wins counts.
    void playAnyLevels(const char* locales) {
        setConfig("events_any_levels_mode_enabled", locales);
        quit();
        startInMenu();
        holidays::waitUntilReady(*this, id);
    }
    void makeAMove() {
        placeRightTiles();
        submit();
        waitForTurn();
    }
    std::string eventText(const char* key) const { return holidays::text(key, id); }
    /// Without any of its files.
    bool isGone() const { return !holidays::find(id) && eventPackageFiles() == 0 && saves() == 0; }

    /// What the holidays have found wrong.
    static Texts failures() { return failuresOf("holiday", "object"); }
    static std::vector<int> numbers(const char* event, const char* parameter) {
        std::vector<int> values;
        for (const engine::Value& report : Journal::Events(event))
            values.push_back(static_cast<int>(report.at(parameter).asInteger()));
        return values;
    }
    // The folder isn't kept for one id, so isGone also waits for the files of other holidays. The
    // iterator doesn't go into subfolders, hence a count for each.
    static int saves() {
        const fs::path folder = utils::ApplicationUtils::OpsSaveDirectory() / "com.quillora.event.preparation/events";
        return count(folder) + count(folder / "event_packages") + count(folder / "event_configs");
    }
    static int count(const fs::path& folder) {
        // With the error code, a folder that doesn't exist gives an empty iterator and so 0, where
        // the plain form would throw.
        std::error_code none;
        return std::count_if(fs::directory_iterator(folder, none), {},
                             [](auto& entry) { return entry.is_regular_file(); });
    }

    std::uint32_t id = 0;
};

TEST_F(HolidayTest, ARestartAtEachStepKeepsThePlaceAndWinsTheMedalOnce) {
    startEvent();
    // The game is killed, not quit, so only what was saved along the way comes back.
    const auto restartAndExpect = [&](int levels, std::size_t won) {
        SCOPED_TRACE(levels);
        wait(0.2f);
        kill();
        start();
        holidays::waitUntilReady(*this, id);
        EXPECT_EQ(level(), levels);
        EXPECT_EQ(collection::eventMedals(), won);
    };
    complete(id, 4);
    restartAndExpect(4, 0);

    // The next one, really played; the game stops on the game-end window.
    tapBanner();
    waitForScreen("ge_screen");
    holidays::play(*this, id);
    skipToLastMove(5);
    playToEnd();
    restartAndExpect(5, 0);
    std::vector<int> gifts;
    // A gift is won with the last level of its range, so that zero-based index plus one is the
    // number of levels it takes. Were the gifts at 2, 5 and 9, five won levels would have reported
    // 2 and 5. The search below needs them in ascending order.
    for (const auto& gift : event().Balance().RewardsInfo()) gifts.push_back(gift.LevelIndexTo + 1);
    const auto next = std::ranges::upper_bound(gifts, 5);
    EXPECT_EQ(numbers("lo_stage_finish", "level_num"), std::vector(gifts.begin(), next));

    // Five levels are done, four by the helper and one by play, and complete counts on from there.
    // Afterwards the index stays at the last level and doesn't go past it.
    complete(id, allLevels() - 5);
    restartAndExpect(allLevels() - 1, 1);
    EXPECT_EQ(event().State(), RunState::Completed);
    waitForScreen("events_finish_common");
    tapText(eventText("um_holiday_ok"));
    waitForScreen("main_screen");
    waitUntil("the event's end", [&] { return isGone(); });
    EXPECT_EQ(reported("lo_finish", "reason"), Texts{"win"});
    EXPECT_EQ(numbers("lo_finish", "stage"), std::vector(1, static_cast<int>(gifts.size())));
    // One more start shows that neither the event nor a second medal comes back.
    restart();
    settle();
    EXPECT_TRUE(isGone());
    EXPECT_EQ(collection::eventMedals(), 1u);
}

// One part of the scene is gone when its motion is made.
TEST_F(HolidayTest, AnErrorWhileGiftsAreUnwrappedLeavesTheScreenAlive) {
    allowError("points to nothing");
    startEvent();
    complete(id, 1);
    tapBanner();
    waitForScreen("ge_screen");
    find<preparation::EventPreparationScreenView>()->ItemsContainer().object().destroy();
    // No expectation follows: the check is that a level can still be started from the damaged
    // screen.
    holidays::play(*this, id);
}

TEST_F(HolidayTest, TheLastGiftIsUnwrappedOnceAndThePartyStaysForThoseWhoLook) {
    startEvent();
    complete(id, allLevels() - 1);
    tapBanner();
    waitForScreen("ge_screen");
    holidays::play(*this, id);
    skipToLastMove(5);
    playToEnd();
    go("dc_banner_continue", "ge_screen");
    waitUntil("the gift over the scene", [&] {
        const float middle = sight::middleOf(*find<preparation::EventPreparationField>()).y;
        return std::ranges::any_of(sight::images(), [&](const engine::Image* image) {
            return image->get<preparation::EventPreparationGiftBoxAnimation>() && sight::middleOf(*image).y > middle;
        });
    });
    waitForScreen("events_finish_common", 30);
    tapText(eventText("um_holiday_ok"));
    // The button leads back to the event's screen, which must still show its item at full opacity.
    // The event has to go once the player has left for the menu.
    waitForScreen("ge_screen");
    wait(0.5f);
    EXPECT_EQ(find<preparation::EventPreparationItemsContainer>()->GetItems({"fox"}).at(0)->Image().alpha(), 1);
    tapText(eventText("um_holiday_main"));
    waitForScreen("main_screen");
    waitUntil("the event's end", [&] { return isGone(); });
}

TEST_F(HolidayTest, AnEventRunsOutAndGoesWithItsFilesAlsoWhileTheGameIsClosed) {
    startEvent(3);
    EXPECT_EQ(eventStatesButWaiting(), (Texts{"new", "active"}));
    waitUntil("the banner", [&] { return find<preparation::EventPreparationBanner>(); });
    // This is noted while the event lives, because its levels are looked up again after it has
    // gone.
    const auto noted = app::EventLevelsRegister::Find({101, id});
    const auto levelsHere = [&] {
        return std::ranges::count_if(noted.Levels.Sequence, [&](const kelda::vexa::VexaLevel& level) {
            const fs::path file = kelda::vexa::VexaPathHelper::GetLevelPath(level, noted.Meta.Quality);
            const fs::path levels = utils::ApplicationUtils::GameResources() / "com.quillora.qlcs/levels";
            // Two parts are taken off the end of the level's path, so for a/b/c the folder a is
            // looked for, not the file itself.
            return fs::exists(levels / file.parent_path().parent_path());
        });
    };
    // A level must be on the disk first, or the later count of 0 would prove nothing.
    waitUntil("a level", [&] { return levelsHere() > 0; });
    passHours(3 * 24);
    waitForScreen("events_finish_common");
    tapText(eventText("um_holiday_ok"));
    waitForScreen("main_screen");
    waitUntil("the event's end", [&] { return isGone(); });
    EXPECT_EQ(eventStatesButWaiting().back(), "finished");
    EXPECT_EQ(levelsHere(), 0);

    // The second event ends while the game is closed: it lasts 3 days, and 5 days and an hour
    // pass. The next start has to clear it away and report its end.
    id = liveOps().start("treehouse", date(), 3);
    nextSession();
    holidays::waitUntilReady(*this, id);
    wait(0.5f);
    quit();
    passHours(5 * 24 + 1);
    startInMenu();
    settle();
    EXPECT_TRUE(isGone());
    EXPECT_EQ(reported("lo_finish", "reason"), (Texts{"time", "time"}));
}

TEST_F(HolidayTest, AWonEventThatEndsOnAFullDiskIsStillWonAfterAKill) {
    startEvent();
    complete(id, allLevels());
    restart();
    waitForScreen("events_finish_common");
    {
        // The disk is full only within this block. Here just the event is waited for, not its
        // files; those are asked for after the kill, when the game can write again.
        const FullDisk disk;
        tapText(eventText("um_holiday_ok"));
        waitForScreen("main_screen");
        waitUntil("the event's end", [&] { return !holidays::find(id); });
    }
    kill();
    start();
    waitForScreen("main_screen");
    waitUntil("the event's end", [&] { return isGone(); });
}

TEST_F(HolidayTest, AnEventThatIsProlongedShowsItAtOnce) {
    startEvent(3);
    const auto prolong = [&] {
        events::MasterConfigEvent config = event().Config();
        // This adds 86400 seconds, one day. Some time has already passed, so 3 days show as 2d
        // 23h, then 3d 23h in the menu and 4d 23h on the open screen, with no restart in between.
        config.Meta->DurationSec += 24 * 3600;
        event().UpdateConfig(config);
    };
    waitForText("2d 23h");
    prolong();
    waitForText("3d 23h");
    tapBanner();
    waitForScreen("ge_screen");
    prolong();
    waitForText("4d 23h");
}

TEST_F(HolidayTest, AnEventThatIsDroppedGoesAtOnceAndBeginsAfreshWhenItIsListedAgain) {
    startEvent();
    complete(id, 4);
    tapBanner();
    waitForScreen("ge_screen");
    holidays::play(*this, id);
    makeAMove();
    back();  // to the event's screen, beneath which there is no menu now
    waitForScreen("ge_screen");
    holidays::waitForControls(*this);
    tapText(eventText("um_holiday_play"));
    waitForText(text("common_button_continue_game"));
    // The player is on the event's screen, with a game begun, when the event is no longer listed.
    // The next session must close that screen and show the menu.
    liveOps().drop(id);
    nextSession();
    waitForScreen("main_screen");
    EXPECT_FALSE(find<preparation::EventPreparationScreenView>());
    EXPECT_TRUE(isGone());
    EXPECT_EQ(eventStatesButWaiting().back(), "disappeared");

    liveOps().bringBack(id);
    nextSession();
    holidays::waitUntilReady(*this, id);
    // The id is the same and four levels had been won, so 0 shows that the old progress went with
    // the files.
    EXPECT_EQ(level(), 0);

    wait(0.5f);
    quit();
    liveOps().drop(id);
    startInMenu();
    settle();
    EXPECT_TRUE(isGone());
    // The event was already unlisted at this start, yet the last report of its state must still
    // carry an id.
    EXPECT_NE(reported("lo_state", "id").back(), "");
}

TEST_F(HolidayTest, EachBrokenPackageIsReportedOnceAndTheEventOpensWhenItIsMended) {
    setFact("session_seconds", 1);
    setServices(Services::Up);
    liveOps().suspendSchedule();
    startInMenu();
    Texts reports;
    for (const auto& [package, object] :
         {std::pair(EventPackage::Banner, "EventPreparationBannerData"),
          std::pair(EventPackage::Resources, "EventPreparationData"), std::pair(EventPackage::Levels, "balance")}) {
        SCOPED_TRACE(object);
        reports.push_back(object);
        id = liveOps().start("treehouse", date(), 1);
        liveOps().breakPackage(id, package);
        nextSession();
        // Failures aren't cleared between the rounds, so the expected list grows by one each time.
        // The wait accepts more than that, and the comparison after it catches a failure reported
        // twice.
        waitUntil("the report", [&] { return failures().size() >= reports.size(); });
        EXPECT_EQ(failures(), reports);

        liveOps().mend(id, package);
        nextSession();
        holidays::waitUntilReady(*this, id);
        holidays::declineInvitation(*this, id);
        tapBanner();
        waitForScreen("ge_screen");
        EXPECT_EQ(failures(), reports);
        passHours(3 * 24 + 1);
        waitForScreen("main_screen");
        waitUntil("the event's end", [&] { return isGone(); });
    }
}

TEST_F(HolidayTest, APackageWithoutItsScreenIsReportedAndGivesWayToAMendedOne) {
    startEvent(12, "viewless_holiday");
    tapBanner();
    waitForScreen("smth_wrong_popup");
    EXPECT_EQ(failures(), Texts{"EventPreparationScreenView"});
    back();
    waitForScreen("main_screen");
    // The event keeps its id and gets only other resources, so the new session must replace the
    // package that it already had.
    liveOps().update(id, EventPackage::Resources, "treehouse");
    nextSession();
    tapBanner();
    waitForScreen("ge_screen");
}

TEST_F(HolidayTest, WhoeverWaitsForASilentHostIsToldAndCanTryAgain) {
    startEvent();
    // Without its resources the event has to download them when the banner is tapped, and the
    // silent host keeps it waiting, so the window gets a longer limit.
    event().Packages().Remove(EventPackageType::Resources);
    setServices(Services::Silent);
    tapBanner();
    waitForScreen("smth_wrong_popup", 16);
    setServices(Services::Up);
    back();
    waitForScreen("main_screen");
    tapBanner();
    waitForScreen("ge_screen");
}

TEST_F(HolidayTest, TwoEventsOfDifferentTypesLeaveEachOtherAlone) {
    startEvent(2);
    const std::uint32_t cards = liveOps().start("owl_post", date(), 14);
    nextSession();
    postcards::waitUntilReady(*this, cards);
    complete(id, 3);
    EXPECT_EQ(postcards::find(cards)->Progress().CurrentLevelIndexGlobal(), 0u);
    // The two advance by different counts, 3 and 2, so progress that went to the wrong event would
    // show.
    postcards::complete(*postcards::find(cards), 2);
    EXPECT_EQ(level(), 3);
    passHours(5 * 24);
    // Only the holiday is asked for: isGone also wants no package files, and the cards last 14
    // days and are still running.
    waitUntil("the holiday's end", [&] { return !holidays::find(id); });
    EXPECT_EQ(postcards::find(cards)->Progress().CurrentLevelIndexGlobal(), 2u);
    EXPECT_TRUE(postcards::find(cards)->IsCanShowFullUi());
}

TEST_F(HolidayTest, TheEndOfAnEventIsToldBeforeTheNextOneInvites) {
    const std::uint32_t book = books::begin(*this, 3);
    books::declineInvitation(*this, book);
    // The book ends and the holiday begins behind this open game. On the way back the book's last
    // window must come first, so the invitation is dealt with only after its button.
    startGame();
    passHours(3 * 24);
    id = liveOps().start("treehouse", date(), 12);
    nextSession();
    holidays::waitUntilReady(*this, id);
    back();
    waitForScreen("events_finish_common");
    tapText(books::text("um_book_ok", book));
    holidays::declineInvitation(*this, id);
}

TEST_F(HolidayTest, AHolidayAndABookCountTheSamePuzzleAndEachKeepsItsOwnLevels) {
    startEvent();
    const std::uint32_t book = liveOps().start("moon_clock", date(), 12);
    nextSession();
    books::waitUntilReady(*this, book);
    books::declineInvitation(*this, book);
    const auto levels = [&] { return std::pair(level(), books::find(book)->CurrentLevelIndex()); };
    // Both get these places in the ordinary mode. In the other mode each starts from 0, so one win
    // gives 1 and 1, and switching back brings 3 and 7 again.
    complete(id, 3);
    books::complete(book, 7);
    playAnyLevels("en-US");
    books::waitUntilReady(*this, book);
    startGame();
    skipToLastMove(5);
    playToEnd();
    EXPECT_EQ(levels(), std::pair(1, 1));
    waitForText("Next gift: 0 of 1");
    waitForText("This chapter: 1 of 6");
    playAnyLevels("");
    EXPECT_EQ(levels(), std::pair(3, 7));
}

TEST_F(HolidayTest, RemindersFollowTheEventsDaysAndTheirLinkOpensItsScreen) {
    const auto planned = [] {
        Texts all;
        auto* reminders = holidays::controller().GetFeature<events::IEventTypeFeatureNotifications>();
        for (const auto& each : reminders->GetNotifications()) {
            EXPECT_FALSE(each.Title.empty() || each.Text.empty()) << each.NotificationId;
            // The size of the literal includes its closing null, so 22 characters are cut: the 21
            // of the name and the separator after it. An id holiday_notiffication_start_ leaves
            // start_, to which the day and time are added. A shorter id would throw.
            all.push_back(each.NotificationId.substr(std::size("holiday_notiffication")) +
                          extensions::FromUnixTimestamp(each.TimeUnixSec).Format("dd HH:mm"));
        }
        return all;
    };
    startEvent(10);
    Texts days = {"start_02 13:00", "1dayleft_11 17:58", "day_2_03 17:58", "3daysleft_08 17:58", "5daysleft_06 17:58"};
    EXPECT_EQ(planned(), days);
    leave();
    setFact("deeplink", "game://preparation");
    comeBack();
    waitForScreen("ge_screen");
    EXPECT_EQ(reported("lo_screen", "placement").back(), "g_event_reminder");
    // Once the screen has been opened, the reminder of the start, the first in the list, is no
    // longer planned.
    days.erase(days.begin());
    EXPECT_EQ(planned(), days);
    complete(id, allLevels());
    EXPECT_EQ(planned(), Texts{});
}

TEST_F(HolidayTest, AnOldSaveNamesItsLevelAndOneThatIsNoMoreIsTheFirst) {
    startEvent();
    for (const auto& [name, index] : {std::pair("3", 2), std::pair("lost", 0)}) {
        // An index of -1 makes the loading go by the name. The name 3 leads to index 2, and a name
        // that isn't found gives 0.
        event().Saved().CurrentLevelIndex = -1;
        event().Saved().CurrentLevelId = name;
        event().Save();
        restart();
        holidays::waitUntilReady(*this, id);
        EXPECT_EQ(level(), index);
    }
}

// It has the levels of all players, and names its packages in a list of their own.
TEST_F(HolidayTest, AnOldVersionsFileOfPackagesKeepsItsLevelsAndItsPackagesGoWithTheEvent) {
    startEvent(3);
    complete(id, 4);
    const int levels = allLevels();
    auto& saved = static_cast<preparation::EventPackagesPersistantData&>(event().Packages().Saved());
    stages::ObsoletePackage old{*event().Packages().Current(EventPackageType::Banner)};
    old.PackageId = 77;
    const int files = eventPackageFiles();
    holidays::controller().CoreInitializationData().Packages->RequestDownloadPackage(
        &old, {.Meta = std::make_shared<events::AnalyticsEventMeta>(event().AnalyticsMeta())});
    waitUntil("the old package", [&] { return eventPackageFiles() > files; });
    saved.PackagesObsolete = {old};
    // The exchange moves the balance into the old list and leaves its newer field empty, so after
    // the restart the levels have to come from the list.
    saved.Balance.SegmentsBalance = {std::exchange(saved.SegmentBalance, {})};
    event().Packages().Save();
    restart();
    holidays::waitUntilReady(*this, id);
    EXPECT_EQ(level(), 4);
    EXPECT_EQ(allLevels(), levels);
    // The event's end covers both lists: isGone wants no package file at all, so those of the old
    // package have to go too.
    passHours(5 * 24 + 1);
    waitUntil("the event's end", [&] { return isGone(); });
}

TEST_F(HolidayTest, AnotherGroupPlaysAnotherBalanceAndEachKeepsItsPlace) {
    startEvent(12, "small_holiday");
    complete(id, 1);
    playAnyLevels("en-US");
    EXPECT_EQ(event().LevelsMode(), stages::LevelsMode::AnyLevel);
    EXPECT_EQ(level(), 0);
    startGame();
    skipToLastMove(-5);
    playToEnd();
    waitForText("Next gift: 0 of 1");
    EXPECT_FALSE(event().Saved().NeedBadgeOnWidget);
    go("win_screen_button_main", "main_screen");

    startGame();
    skipToLastMove(5);
    playToEnd();
    // Two games were played in this mode and the index is 1, so only the second one counted.
    EXPECT_EQ(level(), 1);
    EXPECT_FALSE(event().Saved().IsWon);

    playAnyLevels("");
    EXPECT_EQ(event().LevelsMode(), stages::LevelsMode::Default);
    // This 1 comes from the level completed before the first switch, not from the game just won.
    EXPECT_EQ(level(), 1);
    EXPECT_EQ(collection::eventMedals(), 0u);
}

}  // namespace
