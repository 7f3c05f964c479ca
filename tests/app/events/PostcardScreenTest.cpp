/*
 * Plays the postcard event's screen the way a player does, by taps, drags and moves of the clock,
 * and checks what can be seen. The fixture schedules the event while it is being built, so it
 * exists before a test starts the game. A test then gets past the first level, skips the tutorial
 * or goes through it, and opens the screen from the banner. Progress is mostly set through the
 * postcards helpers, and cells() and inFront() turn the result on the screen into values that can
 * be compared. Some tests break a download or an asset first and check that the menu still works
 * afterwards.
 */
#include "game_data/saves/SaveDataManager.h"
#include "modules/events_core/EventsController.h"
#include "modules/events_core/ui/SubControllerUi.h"
#include "modules/events_postcard/ui/screen/PostcardEventScreenVc.h"
#include "player/Collection.h"
#include "player/Postcards.h"
#include "ui/framework/windows/WindowsManager.h"

using namespace quillora;
using namespace quillora::postcard;

namespace {

class PostcardScreenTest : public BoardTest {
protected:
    // Sets ev, which stays null in tests that call startPastFirstLevel() themselves because their
    // packages can't arrive.
    void startWithEvent() {
        startPastFirstLevel();
        ev = &postcards::waitUntilReady(*this, id);
    }
    // Expects to land on the event's own screen, so the tutorial must have been skipped, be
    // finished or be unable to open. Otherwise the tap leads to "g_event_tutorial" first.
    void openScreen() {
        postcards::tapBanner(*this);
        waitForScreen("ge_screen");
        wait(0.3f);
    }
    void leaveScreen() {
        back();
        waitForScreen("main_screen");
    }
    void expectUsableMenu() {
        EXPECT_TRUE(service<ui::WindowsManager>().OnEscape()) << "the menu has its back key";
        go("tab_me", "me");
        go("tab_home", "main_screen");
    }
    std::string say(const std::string& key) const { return text("um_postcard_" + key); }
    void pressButton(const std::string& key) {
        tapText(say(key));
        wait(0.4f);
    }
    // The distance is a share of one card's width. A negative value drags to the left and brings
    // the next postcard, a positive one the postcard before.
    void swipe(float cards) {
        const engine::Vec2 from = Spot(viewer());
        drag(from, from + engine::Vec2{cards * viewer().StageViews()[0]->rect().worldRectangle().width, 0});
        wait(0.4f);
    }

    PostcardViewer& viewer() const { return *find<PostcardViewer>(); }
    /// The postcard in the middle of the screen; -1 between two.
    int inFront() const {
        // A card counts as in front when its middle lies less than 1 unit from the viewer's
        // middle, so a drag that hasn't come to rest gives -1.
        for (int i = 0; const auto& card : viewer().StageViews()) {
            if (std::abs(sight::middleOf(*card).x - sight::middleOf(viewer()).x) < 1) return i;
            ++i;
        }
        return -1;
    }
    /// Row by row: '#' covers the picture, '*' is selected too, '.' shows it.
    std::string cells() const {
        // The image inside a cell is its cover. A hidden cover gives '.' even if the cell is
        // selected, so '*' stands for a selected cell that is still covered.
        std::string marks;
        for (auto* cell : sight::active<PostcardLevelView>()) {
            const bool isSelected = cell == find<PostcardEventScreenVc>()->SelectedLevelView();
            marks += !sight::isShown(*cell->getInChildren<engine::Image>()) ? '.' : isSelected ? '*' : '#';
        }
        return marks;
    }

    // The initializer runs after the BoardTest part is built and before the test body, which is
    // what lets the test body begin with the start of the game.
    const std::uint32_t id = postcards::schedule(*this);
    PostcardEvent* ev = nullptr;
};

TEST_F(PostcardScreenTest, AfterTheTutorialALevelThatIsWonUncoversItsCell) {
    startWithEvent();
    postcards::tapBanner(*this);
    waitForScreen("g_event_tutorial");
    pressButton("tutorial_button_next");
    pressButton("tutorial_button_next");
    go("um_postcard_tutorial_button_ok", "ge_screen");
    EXPECT_EQ(cells(), "*########");

    // Index 5 is the sixth cell, so the '*' moves from the first place to the sixth.
    tap(sight::active<PostcardLevelView>().at(5));
    EXPECT_EQ(cells(), "#####*###");
    pressButton("button_play");
    waitForTurn();
    EXPECT_TRUE(sees("Owl Post"));
    postcards::winLevel(*this);
    waitForScreen("ge_screen");
    // Right after the win the board still shows the cell covered, with the selection back on the
    // first open level. The cover goes during the wait that follows.
    EXPECT_EQ(cells(), "*########");
    wait(1.5f);  // while the stamp falls
    EXPECT_EQ(screen(), "ge_screen") << "the tutorial comes once";
    EXPECT_EQ(cells(), "*####.###");
    EXPECT_TRUE(sees("1 of 9 uncovered"));
    // An uncovered cell can't be selected again, so the '*' stays on the first cell.
    tap(sight::active<PostcardLevelView>().at(5));
    EXPECT_EQ(cells(), "*####.###");
    leaveScreen();
    EXPECT_FALSE(service<ui::WindowsManager>().IsOpened<PostcardEventScreenVc>()) << "it doesn't stay beneath the menu";
}

TEST_F(PostcardScreenTest, TheScreenComesBackFromBeneathAFullWindow) {
    startWithEvent();
    postcards::skipTutorial();
    openScreen();
    // The loading screen is asked for directly, with no download behind it, so the test decides
    // when it covers the postcard and when it goes.
    events::EventsController::Instance()->Ui().ShowLoadingScreen(nullptr, ev->AnalyticsEventMeta());
    waitForScreen("loading_screen");
    back();
    waitForScreen("ge_screen");
    EXPECT_EQ(cells(), "*########");
    leaveScreen();
}

TEST_F(PostcardScreenTest, AFinishedPostcardIsCelebratedAndGivesWayToTheNext) {
    startWithEvent();
    postcards::skipTutorial();
    // Read before the levels are completed, because the hints are granted with the ninth level and
    // not when the reward popup is closed.
    const int hintsBefore = hints();
    postcards::complete(*ev, 9);
    openScreen();
    // Nine levels fill the first card, yet it stays in front until its reward has been shown.
    // After that the second card, index 1, takes its place.
    EXPECT_EQ(inFront(), 0);
    EXPECT_TRUE(sees("9 of 9 uncovered"));
    back();
    pressButton("button_play");
    waitForScreen("g_event_reward");
    EXPECT_TRUE(sees(say("reward_medal_more")));
    waitUntil("the medal", [&] { return seesPicture("medals/lighthouse/thumbnail"); });
    pressButton("reward_button_next");
    EXPECT_TRUE(sees("+2"));
    go("um_postcard_reward_button_ok", "ge_screen");
    wait(0.5f);
    EXPECT_EQ(inFront(), 1);
    EXPECT_EQ(cells(), "*########");
    EXPECT_EQ(hints(), hintsBefore + 2);

    leaveScreen();
    go("tab_me", "me");
    tapText(text("awards_subtitle"));
    tapText(text("awards_tab_events"));
    waitUntil("the medal among the awards", [&] { return seesPicture("medals/lighthouse/thumbnail"); });
}

TEST_F(PostcardScreenTest, DragsDotsAndTheButtonLeadFromPostcardToPostcard) {
    startWithEvent();
    postcards::skipTutorial();
    // Ten levels are the nine of the first card and one of the second, so the screen opens on
    // index 1.
    postcards::complete(*ev, 10);
    openScreen();
    ASSERT_EQ(inFront(), 1);

    // A tenth of the width is enough to turn to the next card. The third one isn't open yet and
    // shows an envelope in place of its picture.
    swipe(-0.1f);
    EXPECT_EQ(inFront(), 2);
    EXPECT_TRUE(seesPicture("screen/envelope"));
    EXPECT_FALSE(seesPicture("cards/third"));
    // There is no card after the third, so a longer drag springs back to it.
    swipe(-0.3f);
    EXPECT_EQ(inFront(), 2);
    pressButton("button_back");
    EXPECT_EQ(inFront(), 1);
    swipe(0.4f);
    EXPECT_EQ(inFront(), 0);
    tap(find<modules::Paginator>());
    wait(0.4f);
    EXPECT_EQ(inFront(), 1);
    EXPECT_TRUE(sees(say("button_play")));
}

TEST_F(PostcardScreenTest, TheLastPostcardEndsTheEventWithAllItsMedals) {
    startWithEvent();
    postcards::skipTutorial();
    // The cards have 9, 9 and 16 cells, 34 in all. After 33 levels the last card shows 15 pictures
    // and one covered cell.
    postcards::complete(*ev, 33);
    openScreen();
    wait(1.5f);  // while the last stamp falls
    EXPECT_EQ(cells(), "...............*");
    pressButton("button_play");
    waitForTurn();
    postcards::winLevel(*this);
    waitForScreen("g_event_reward");
    // The last card has its own text, without the "more" of the earlier ones, since no postcard
    // follows.
    EXPECT_TRUE(sees(say("reward_medal")));
    pressButton("reward_button_next");
    go("um_postcard_reward_button_ok", "ge_screen");
    EXPECT_EQ(inFront(), 2);
    // From the last card the button leads round to the first.
    pressButton("button_next");
    EXPECT_EQ(inFront(), 0);

    back();
    waitForScreen("g_event_win");
    for (const std::string medal : {"lighthouse", "balloon", "lantern"})
        waitUntil(medal, [&] { return seesPicture("medals/" + medal + "/thumbnail"); });
    go("um_postcard_finish_win_button_ok", "main_screen");
    waitUntil("the banner's end", [&] { return !sees("Owl Post") && !postcards::find(id); });
}

TEST_F(PostcardScreenTest, AMedalThatCannotBeHadGivesWayToASign) {
    // Spoiled before the start, so that the medal's picture can't have been stored by the time the
    // popup asks for it.
    services().spoil("thumbnail", services::Fault::Status);
    startWithEvent();
    postcards::complete(*ev, 34);
    waitForScreen("g_event_win");
    waitUntil("the sign", [&] { return seesPicture("events/popups/no_picture"); });
}

TEST_F(PostcardScreenTest, WhenTimeRunsOutOnTheScreenOneMoreLevelMayBePlayed) {
    startWithEvent();
    postcards::skipTutorial();
    openScreen();
    // A moment of the fourteen days has already passed, and the text leaves out the started hour.
    EXPECT_TRUE(sees("13d 23h"));
    setDate(date().AddDays(14));
    wait(1.1f);
    EXPECT_FALSE(find<events::CommonUiTimer>());
    // The level may still be started after the end. The popup about the time comes when the player
    // leaves that level.
    pressButton("button_play");
    waitForTurn();
    back();
    waitForScreen("g_event_time_over");
}

TEST_F(PostcardScreenTest, OpenedOfflineItSaysSoAndOpensOnceTheNetworkIsBack) {
    // With the resources failing, the packages can't become ready. That is why the test doesn't
    // use startWithEvent(), which would wait for them.
    services().spoil("/resources", services::Fault::Status);
    startPastFirstLevel();
    waitForText("Owl Post");
    setOnline(false);
    postcards::tapBanner(*this);
    waitForScreen("no_internet_popup");
    back();
    waitForScreen("main_screen");
    expectUsableMenu();

    services().heal();
    setOnline(true);
    postcards::tapBanner(*this);
    waitForScreen("g_event_tutorial", 60);
}

TEST_F(PostcardScreenTest, NoPopupThatFailsToOpenTakesTheControlsWithIt) {
    // Without its list of controllers the scene can open no popup. The errors this logs are
    // allowed, so that they don't fail the test.
    setInAsset("events/scene.json", "vcsPhone", engine::Value::array({}));
    allowError("PopupVc");
    startWithEvent();
    openScreen();  // the tutorial
    wait(0.5f);
    tapPicture("kit/icons/info");
    leaveScreen();

    postcards::complete(*ev, 9);
    openScreen();  // the rewards
    // The reward popup can't open, so the screen has to move on to the second card without it.
    waitUntil("the next postcard", [&] { return inFront() == 1; });
    swipe(0.3f);
    EXPECT_EQ(inFront(), 0);
    leaveScreen();

    setDate(date().AddDays(14));  // the last popup
    waitUntil("the event's end", [&] { return ev->MetaData().IsFinished(); });
    wait(1);
    expectUsableMenu();
}

TEST_F(PostcardScreenTest, WithoutTheLoadingScreenAndTheAlertTheMenuStaysUsable) {
    setInAsset("windows/common.json", "phone", engine::Value::parse("{}"));
    allowError("No prefab");
    services().spoil("/resources", services::Fault::Status);
    startPastFirstLevel();
    // Online the tap needs the loading screen and offline the alert. Neither has a prefab here,
    // and the failing resources keep the event's screen from opening instead.
    for (const bool online : {true, false}) {
        setOnline(online);
        postcards::tapBanner(*this);
        expectUsableMenu();
    }
}

TEST_F(PostcardScreenTest, AnEventThatIsGoneTakesItsScreenWithIt) {
    startWithEvent();
    postcards::tapBanner(*this);
    waitForScreen("g_event_tutorial");
    // Fourteen days of play and two days of waiting for the last popup are over by the
    // seventeenth, so the event goes while its tutorial is open.
    setDate(date().AddDays(17));
    waitForScreen("main_screen");
    waitUntil("its windows' end", [&] { return !find<PostcardEventScreenVc>() && !sees("Next"); });
    expectUsableMenu();
}

}  // namespace
