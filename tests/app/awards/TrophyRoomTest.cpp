/*
 * Plays the profile and its awards screen through the menu by taps, swipes and restarts, then
 * compares what is on display, what was requested and what was reported. The fixture's helpers
 * bring a test to the screen; after that the tests mix finger actions with direct calls to
 * collection::awards() and to services they can silence, spoil or heal. Order counts: services,
 * device and connection are set before the menu starts, and faults are planted before the step
 * that would meet them. Waits let lists, pictures and answers settle, because a check that
 * something is absent would otherwise pass too early.
 */
#include "app/MenuPlayer.h"
#include "engine/platform/Device.h"
#include "modules/awards/AwardPictures.h"
#include "modules/awards/backend/AwardsDataManager.h"
#include "modules/awards/backend/AwardsMetaManager.h"
#include "modules/awards/ui/AwardsScreenVc.h"
#include "modules/awards/ui/cells/EventCellView.h"
#include "modules/awards/ui/rows/AwardsRowAbstract.h"
#include "modules/awards/ui/tabs/AwardsTabEvents.h"
#include "player/Collection.h"
#include "services/LocalServices.h"

namespace quillora::awards {
namespace {

using namespace collection;
using engine::Vec2;

class TrophyRoomTest : public MenuTest {
protected:
    // Waits for the download itself and not for a fixed time, so that the tests built on it never
    // see the screen in its loading state by chance.
    void startWithCatalog() {
        setServices(Services::Up);
        startInMenu();
        waitUntil("the catalog", [] { return collection::awards().IsCatalogDownloaded(); });
    }
    // Can be called again after back(), when the profile is already showing and needs no tap on
    // its tab. The wait covers the motion of opening, since most callers read the screen right
    // away.
    void openAwards() {
        if (screen() != "me") go("tab_me", "me");
        tapText(text("awards_subtitle"));
        wait(0.4f);
    }
    void leaveProfile() { go("tab_home", "main_screen"); }
    void chooseTab(std::string_view key) {
        tapText(text(key));
        wait(0.4f);
    }
    /// In shares of the screen, from a place that lies in the list on phones and tablets.
    void swipe(Vec2 way, int frames = 4) {
        // The shares become pixels here. On a screen 1000 wide, {-0.3, 0} starts at x = 700 and
        // ends at 400, so a negative x moves on to the next tab.
        const engine::Vec2i size = engine::app().device().screenSize();
        const Vec2 from{0.7f * size.x, 0.5f * size.y};
        press(from);
        moveTo(from + Vec2{way.x * size.x, way.y * size.y}, 0, frames);
        release();
    }
    // A list at its end answers a swipe with less than one unit of travel, which is the sign to
    // stop. The cap of 100 swipes keeps a list that never rests from looping forever, and reaching
    // it raises no failure, so callers check ScrolledBy() themselves. With +0.4 the finger moves
    // towards the older rows, with -0.4 back to zero.
    void scrollToEnd(const NimboScrollV2& list, float way) {
        for (int swipes = 0; swipes < 100; ++swipes) {
            const float before = list.ScrolledBy();
            swipe({0, way});
            step(0.1f);
            if (std::abs(list.ScrolledBy() - before) < 1) return;
        }
    }
    // Compares the whole path, so downloads under /award_pictures/ don't count. Tests take the
    // number before and after a step and look at the difference.
    std::size_t catalogRequests() {
        return std::ranges::count(services().requests(), "/api/v1/awards", &services::HttpRequest::path);
    }
};

TEST_F(TrophyRoomTest, AWonCupStandsThereWithABadgeThatGoesOnceItIsSeen) {
    startWithCatalog();
    // Twelve days of November are too few for a cup, hence no badge. Without a third argument the
    // whole month is played, and December does bring one.
    playMonth(2025, 11, 12);
    EXPECT_FALSE(tabHasNews());
    playMonth(2025, 12);
    EXPECT_TRUE(tabHasNews());
    winMedals(2);
    go("tab_me", "me");
    // One cup and two medals add up to 3 in the profile.
    EXPECT_TRUE(sees("3"));

    openAwards();
    waitForText("December");
    waitForText("12 of 30");
    EXPECT_TRUE(sees("Completed") && seesPicture("cups/12/thumbnail"));
    // Opening shows the tab of cups, which marks the one cup as seen. Neither the old sum of 3 nor
    // a 1 for the cup may remain, while the 2 of the medals does.
    EXPECT_FALSE(sees("3") || sees("1"));
    EXPECT_TRUE(sees("2") && tabHasNews());  // the medals are on the other tab

    swipe({-0.3f, 0});
    waitForText("Golden Quill");
    EXPECT_FALSE(sees("2") || tabHasNews());
    // The restart proves that having seen the awards is stored and not merely remembered by the
    // open screen.
    quit();
    startInMenu();
    EXPECT_FALSE(tabHasNews());
}

TEST_F(TrophyRoomTest, ACupLeadsToItsMonthInTheCalendarAndTheTabBarBack) {
    startWithCatalog();
    wait(1);  // for the daily challenge to claim this year's cups
    openAwards();
    tapText("January");
    waitForScreen("dc_tutorial");  // as at every first visit
    // The comma keeps both calls inside the loop, so the second page gets its tap after the first
    // has moved away.
    for (int page = 0; page < 2; ++page) tapText("Next"), wait(0.6f);
    go("dc_tutorial_ok", "dc_calendar");
    EXPECT_TRUE(sees("January 2026"));
    EXPECT_FALSE(sees(text("awards_tab_events")));
    // The whole list is compared, so the visit to the calendar has to be reported exactly once.
    // The fields that were asked for are joined by a slash.
    EXPECT_EQ(reported("g_awards_action", "action", "module_ver"), Texts{"dc_calendar/2.2.0"});

    go("tab_me", "me");
    // February 2026 has 28 days and none was played. Its row shows that the tab bar leads back to
    // the list of cups and not to the calendar.
    waitForText("0 of 28");
}

TEST_F(TrophyRoomTest, LongListsKeepFewRowsAliveAndNoPictureAfterClosing) {
    startWithCatalog();
    // Runs from January 2021 (month 0) to December 2025 (month 59: 2021 + 4 and 11 + 1), which
    // makes five years of rows.
    for (int month = 0; month < 60; ++month) playMonth(2021 + month / 12, month % 12 + 1);
    winMedals(200);
    for (const char* device : {"phone", "tablet"}) {
        SCOPED_TRACE(device);
        setDevice(device);
        // The restart builds the menu for the new device from the start. The months and medals won
        // above are kept, so both devices show the same long lists.
        quit();
        startInMenu();
        // Other parts of the menu may hold pictures too. Taking their number before the screen
        // opens lets the last check ask for exactly this number instead of zero.
        const std::size_t heldByOthers = collection::awards().Pictures().LoadedCount();
        openAwards();
        for (const auto& [tab, oldest] :
             {std::pair("awards_tab_challenges", "January"), std::pair("awards_tab_events", "3/10/2022")}) {
            chooseTab(tab);
            // The comparison gives false or true, which serves as index 0 for the challenges and 1
            // for the events. It relies on both tabs being active together and in this order.
            auto* shown = sight::active<AwardsTabAbstract>().at(std::string_view(tab).ends_with("events"));
            scrollToEnd(shown->Scroller(), 0.4f);
            waitForText(oldest);
            // Shows that the list really was long. A short one would stay under the limit of ten
            // rows without any reuse.
            EXPECT_GT(shown->Scroller().ScrolledBy(), 3000);
            scrollToEnd(shown->Scroller(), -0.4f);
            EXPECT_NEAR(shown->Scroller().ScrolledBy(), 0, 0.1f);
            // Pools never shrink, so these are all the rows that were ever alive at once.
            EXPECT_LE(shown->object().allInChildren<AwardsRowAbstract>().size(), 10u);
        }
        // The screen must have loaded pictures of its own before it closes, or the equal counts at
        // the end would prove nothing about letting them go.
        waitForText("Golden Quill");
        EXPECT_GT(collection::awards().Pictures().LoadedCount(), heldByOthers);
        leaveProfile();
        wait(0.5f);
        EXPECT_EQ(collection::awards().Pictures().LoadedCount(), heldByOthers);
    }
}

TEST_F(TrophyRoomTest, OnlyMedalsWithAKnownCrownAndARankWearOne) {
    startWithCatalog();
    placeInTournament(0, 100, 7);
    placeInTournament(1, 400, 150);
    // This medal has a rank, yet its 9 must not show below: a rank alone brings no crown when the
    // value before it belongs to none, as 150 does here.
    placeInTournament(2, 150, 9);
    winMedals(40);
    openAwards();
    chooseTab("awards_tab_events");
    // A rank of three digits has to fit the same crown, so it is set in smaller type than one of a
    // single digit.
    EXPECT_GT(waitForText("7").fontSize(), waitForText("150").fontSize());
    EXPECT_TRUE(seesPicture("awards/crowns/gold") && seesPicture("awards/crowns/white"));
    EXPECT_FALSE(sees("9"));

    // Scrolls the first medals out of view, so that their cells are filled again with medals that
    // have no crown. One left over from the earlier use would be found here.
    for (int times = 0; times < 3; ++times) swipe({0, 0.4f});
    wait(0.5f);
    EXPECT_EQ(find<EventCellCrownView>(), nullptr);  // their cells show other medals now
}

TEST_F(TrophyRoomTest, WithoutACatalogTheTabsSayWhyAndRecoverWhenItComes) {
    setServices(Services::Up);
    // Being offline has to come before the start, as the menu asks for the catalog while it
    // starts. For the same reason startWithCatalog() can't be used: its wait would not end well.
    setOnline(false);
    startInMenu();
    playMonth(2025, 12);
    openAwards();
    waitForText(text("um_awards_toast_network_no_title"));
    chooseTab("awards_tab_events");

    setOnline(true);
    tapText(text("common_try_again"));
    waitForText(text("awards_events_empty_title"));
    // Two tabs showed the message but the button was tapped once, so there is one report.
    EXPECT_EQ(reported("g_awards_action", "action", "module_ver"), Texts{"retry/2.2.0"});
    // The retry was tapped on the tab of events. The cups must come back as well, since both tabs
    // live on the same catalog, and the month played offline has to be among them.
    chooseTab("awards_tab_challenges");
    waitForText("December");
}

TEST_F(TrophyRoomTest, ATabWithoutCupsAsksForTheCatalogOnceAndNotAgainAtItsAnswer) {
    startWithCatalog();
    wait(1);
    // Takes the cups away behind the screen's back once the start is over, so the tab opens empty
    // although the services answer.
    collection::awards().DataManager().Data.ChallengeModels.clear();
    const std::size_t before = catalogRequests();
    openAwards();
    waitUntil("the answer", [] { return !collection::awards().AwardsMetaManager().IsUpdating(); });
    // An answer that again brought nothing for the tab could set off another request. This second
    // gives such a loop time to show in the count.
    wait(1);
    EXPECT_EQ(catalogRequests(), before + 1);

    playMonth(2025, 12, 3);  // the months may come later than the catalog
    waitForText("3 of 31");
}

TEST_F(TrophyRoomTest, PicturesThatFailBringOneToastForEachShowing) {
    startWithCatalog();
    // The path is a beginning and not a full name: it covers cups/10 and cups/11 but not cups/9.
    // September therefore gets its picture while October and November fail.
    services().spoil("/award_pictures/cups/1", services::Fault::Status, 1000, 404);
    for (const int month : {9, 10, 11}) playMonth(2025, month);
    openAwards();
    const std::string toast = text("um_awards_toast_network_bad_title");
    waitForText(toast);
    waitForText("September");
    EXPECT_FALSE(sees("October"));
    wait(5.5f);
    EXPECT_FALSE(sees(toast));
    // Two pictures failed, but the list holds a single report, so the toast belongs to the showing
    // of the screen and not to the picture.
    EXPECT_EQ(reported("awards_toast_show", "type", "module_ver"), Texts{"error/2.2.0"});

    back();
    wait(0.4f);
    // A new showing tries the pictures again and may complain again. This time the toast is closed
    // by its cross instead of being left to go by itself.
    openAwards();
    waitForText(toast);
    tapPicture("windows/cross");
    wait(0.4f);
    EXPECT_FALSE(sees(toast));

    services().heal();
    back();
    wait(0.4f);
    openAwards();
    waitForText("October");
}

TEST_F(TrophyRoomTest, ASilentHostOfPicturesHoldsUpNothingElseAndIsGivenUp) {
    startWithCatalog();
    // This month's picture is asked for without the screen being open. It must be through before
    // the host falls silent, or it would hang with the others and take a place among the
    // downloads.
    waitUntil("this month's cup", [this] { return !services().requestsTo("/award_pictures/").empty(); });
    settle();
    services().spoil("/award_pictures/", services::Fault::Silence);
    for (int month = 1; month <= 12; ++month) playMonth(2025, month);
    settle();
    openAwards();
    // March has to stand there right after the opening, though the picture host has answered
    // nothing since it fell silent.
    EXPECT_TRUE(sees("March"));

    const std::uint32_t medal = services::eventMedalId(0);
    // A claim made while the downloads hang must still reach its service. IsSyncRequired is
    // cleared by the confirmation, so the wait would fail if claims queued up behind pictures.
    collection::awards().ClaimAward({medal, AwardType::Event, true});
    waitUntil("the service's confirmation",
              [&] { return !collection::awards().DataManager().Data.FindMedal(medal)->IsSyncRequired; });

    waitForText(text("um_awards_toast_network_bad_title"), 45);  // two hosts, 20 seconds each
    services().heal();
    waitForText("July", 25);  // it had been waiting for its turn
}

TEST_F(TrophyRoomTest, ASilentCatalogServiceEndsInAButtonThatWorks) {
    setServices(Services::Up);
    // Set before the start, because the first request for the catalog goes out then. The silence
    // gives no error, so the screen shows that it is loading until the request runs out of time.
    services().spoil("/api/v1/awards", services::Fault::Silence);
    startInMenu();
    playMonth(2025, 12);
    openAwards();
    EXPECT_TRUE(sees(text("common_loading")));
    waitForText(text("common_try_again"), 25);
    services().heal();
    tapText(text("common_try_again"));
    waitForText("December");
    EXPECT_FALSE(sees("1") || tabHasNews());  // it has been seen now
}

TEST_F(TrophyRoomTest, OnATabletTheRowCountsOnlyWhatIsNotBesideItAndLongCountsFit) {
    setDevice("tablet");
    startWithCatalog();
    playMonth(2025, 12);
    winMedals(120);
    go("tab_me", "me");
    wait(0.4f);
    // A count of 121 would mean that the row still includes the December cup. On a tablet the cups
    // are open beside it and already seen, which leaves the 120 medals.
    EXPECT_EQ(std::ranges::count(texts(), "120"), 2);  // the row and the medals' segment
    for (engine::Label* count : sight::active<engine::Label>()) {
        if (count->text() != "120") continue;
        // The badge around the number has to grow with the text and keep more than 8 units to
        // spare in total.
        EXPECT_GT(count->rect().parent()->width(), count->preferredSize().x + 8);
    }
}

TEST_F(TrophyRoomTest, ANarrowerScreenKeepsAllColumns) {
    startWithCatalog();
    winMedals(6);
    openAwards();
    chooseTab("awards_tab_events");
    // The device changes while the screen is open, so the cells have to be laid out anew without a
    // restart.
    engine::app().device().use(engine::DeviceProfile::named("narrow phone"));
    wait(0.4f);
    const auto cells = sight::active<EventCellView>();
    // Stops the test if too few cells are active, as the loop below would otherwise pass with
    // nothing to look at.
    ASSERT_GE(cells.size(), 4u);
    for (const EventCellView* cell : cells) EXPECT_LE(cell->rect().worldRectangle().xMax(), 640);
}

TEST_F(TrophyRoomTest, AsAWindowOfItsOwnItKeepsItsTabUnlessThatIsGone) {
    startWithCatalog();
    playMonth(2025, 12);
    winMedals(1);
    windows().Open<AwardsScreenVc>();
    waitForScreen("awards_screen");
    chooseTab("awards_tab_events");
    go("common_done", "main_screen");

    windows().Open<AwardsScreenVc>({.IsBackButtonType = true}, false);
    waitForScreen("awards_screen");
    // The medals appear without a tap on their tab, so the second window took over the tab that
    // was chosen in the first.
    waitForText("Golden Quill");
    EXPECT_FALSE(sees(text("common_done")));
    back();
    waitForScreen("main_screen");
    // The button of the first window and the back key in the second are reported alike.
    EXPECT_EQ(reported("g_awards_action", "action", "module_ver"), (Texts{"back/2.2.0", "back/2.2.0"}));

    // Takes away the very tab that was open last. The window has to fall back to the cups, a swipe
    // must not lead to the other side, and with one tab left no titles are shown.
    collection::awards().SetOptions(ActiveOptions::Challenges);
    windows().Open<AwardsScreenVc>();
    waitForScreen("awards_screen");
    swipe({-0.5f, 0});
    wait(1);
    EXPECT_TRUE(sees("December"));
    EXPECT_FALSE(sees(text("awards_tab_challenges")));
}

// ---- The other entries

TEST_F(TrophyRoomTest, EveryEntryOfTheProfileLeadsSomewhere) {
    // The journal isn't emptied between the two devices, so the expected number of calls goes on
    // from 1 on the phone to 2 on the tablet.
    std::size_t visits = 0;
    for (const std::string device : {"phone", "tablet"}) {
        SCOPED_TRACE(device);
        setDevice(device);
        setFact("unread_replies", device == "tablet" ? 4 : 0);  // only who has asked for help gets any
        startInMenu();
        go("tab_me", "me");
        // On a tablet the awards stand beside the list of entries, on a phone they are a page of
        // their own.
        EXPECT_EQ(sees(text("awards_tab_events")), device == "tablet");
        for (const auto& [entry, onItsPage] :
             {std::pair("settings_about", "about_terms"), std::pair("settings_title", "settings_sound")}) {
            tapText(text(entry));
            wait(0.4f);
            EXPECT_TRUE(sees(text(onItsPage)));
            // A page covers the list on a phone and has to be left before the next entry can be
            // tapped.
            if (device == "phone") back(), wait(0.4f);
        }
        for (const char* entry : {"settings_help", "settings_privacy_rights", "common_privacy_preferences"}) {
            tapText(text(entry));
            // A second tap directly after the first, before the sheet has had time to open. It
            // must not open the same thing twice.
            tap(findText(text(entry)));
            wait(0.3f);
            answerSheet();
        }
        EXPECT_EQ(Journal::Calls("ZendeskUtils.ShowHelpCenter").size(), ++visits);  // not one for each tap
        EXPECT_EQ(reported("g_screen_action", "screen", "action").front(), "me/about");
        EXPECT_EQ(reported("g_screen", "screen", "placement").back(), "settings/me");

        EXPECT_EQ(sees(text("settings_messages")), device == "tablet");
        if (device == "tablet") {
            EXPECT_TRUE(sees("4") && tabHasNews());
            tapText(text("settings_messages"));
            wait(0.3f);
            EXPECT_EQ(Journal::Calls("ZendeskUtils.ShowUserTickets").size(), 1u);
            answerSheet();
        }
        // No page is left to go back to from the profile itself, so the key leads out of the app,
        // which then pauses.
        back();
        wait(0.1f);
        EXPECT_TRUE(engine::app().isPaused());
        quit();
    }
}

TEST_F(TrophyRoomTest, AnotherLanguageChosenInTheProfileChangesEveryTextAndTheLevels) {
    startWithCatalog();
    winMedals(1);
    leaveAGameUnfinished();
    const auto visit = [&](const char* key) {
        tapText(text(key));
        wait(0.5f);
    };
    const auto goBack = [&] { back(), wait(0.5f); };
    /// From the home screen to the page of languages.
    const auto readEverything = [&] {
        std::set<std::string> seen;
        const auto read = [&] { std::ranges::copy(texts(), std::inserter(seen, seen.end())); };
        read(), go("tab_me", "me"), read();
        visit("awards_subtitle"), visit("awards_tab_events"), wait(0.5f), read();
        visit("awards_tab_challenges"), wait(0.5f), read(), goBack();
        visit("settings_about"), read(), goBack();
        visit("settings_title"), read(), visit("settings_language"), read();
        // Drops what has fewer than two letters, such as "12" or "3/10/2022". Numbers and dates
        // can be the same in both languages and would look like texts that were not translated.
        std::erase_if(seen, [](const std::string& each) { return std::ranges::count_if(each, ::isalpha) < 2; });
        return seen;
    };
    const auto english = readEverything();
    tapText("Français");
    // What may read the same in both languages. The ascending order matters, because the
    // intersection below comes out sorted and is compared as a list.
    const Texts alike{"Deutsch", "English (UK)", "English (US)", "Français",
                      "Version " + engine::app().settings().version};
    // Both sides are 1 for a name such as "Deutsch" and 0 for a translated text. An English text
    // that stayed would give 1 against 0.
    for (const std::string& shown : texts()) EXPECT_EQ(english.count(shown), std::ranges::count(alike, shown)) << shown;
    EXPECT_EQ(reported("g_settings_action", "placement", "action").back(), "me/change_language_to_fr_fr");

    // readEverything() ends on the page of languages but begins on the home screen, so the way
    // back has to be walked before the second reading.
    goBack(), goBack(), leaveProfile();
    settle();  // the medals have their names from the service
    Texts unchanged;
    std::ranges::set_intersection(english, readEverything(), std::back_inserter(unchanged));
    EXPECT_EQ(unchanged, alike);

    leaveProfile();
    tapText("Jouer");
    waitUntil("the game", [this] {
        // Closes whatever stands between the button and the game, and does so on each try, since
        // it may come late or not at all.
        if (const auto* advertisementsButton = findText("Close")) tap(advertisementsButton);
        return screen() == "game_screen";
    });
    EXPECT_EQ(game().Setup.Locale, "fr-FR");
}

TEST_F(TrophyRoomTest, TheProfileFollowsLanguageAndRegionWhileItIsOpen) {
    setDevice("tablet");
    startInMenu();
    go("tab_me", "me");
    tapText("Settings");
    tapText("Language");
    tapText("Deutsch");
    waitForText("Trophäen");
    // The region changes while the app is in the background, so the profile has to look at it
    // again on return. By then text() gives the German wording.
    leave();
    setFact("region", "US_CA");
    comeBack();
    waitForText(text("common_do_not_sell"));

    leaveProfile();
    go("tab_me", "me");
    EXPECT_TRUE(sees(text("settings_sound")));  // the page that was open is back
}

}  // namespace
}  // namespace quillora::awards
