/*
 * Walks through the main menu as a player would: starting, continuing and restarting games,
 * changing tabs, and meeting the popups of other modules. Two small fakes take the place of the
 * multiplayer, live events and tournaments modules. They are bound into a context that
 * startWithModules() registers after the start and before the menu appears. Tests steer them
 * through public fields, raise their events or call the callbacks they have kept, and then check
 * what the menu asked of them.
 */
#include "app/MenuPlayer.h"
#include "app/modules/popups/PopupModules.h"
#include "engine/platform/Device.h"
#include "game_data/saves/SaveDataManager.h"
#include "player/Flaws.h"
#include "screens/menus/TabBarManager.h"
#include "ui/kit/popups/CommonPopups.h"

namespace quillora::menus {
namespace {

using Tab = ui::TabBarButtonType;

// Notes which windows the menu opens as words in Opened, which tests read and clear with
// std::exchange. The profile is reported as missing, and the request for it stays unanswered until
// a test calls Answer.
struct Friends : engine::Tracked, IMultiplayerMenu {
    bool IsTabWindow(const ui::IWindowController&) const override { return false; }
    bool IsFeatureAvailable() const override { return true; }
    bool IsMainMenuButtonDisplayed() const override { return Displayed; }
    void SetMainMenuButtonDisplayed(bool displayed) override { Displayed = displayed; }
    bool IsProfileInitialized() const override { return false; }
    void RequestProfile(std::function<void()> completed) override { Answer = std::move(completed); }
    bool HasActiveGamesOrFriends() const override { return HasFriends; }
    void OpenWindow(ui::IWindowsManager&, std::optional<MultiplayerWindowSettings>) override { Opened += "tab "; }
    void OpenAddFriendPopup(ui::IWindowsManager&) override { Opened += "popup "; }

    bool Displayed = false, HasFriends = false;
    std::function<void()> Answer;
    std::string Opened;
};

/// Serves as the live events, or as the tournaments.
struct Popups : engine::Tracked, app::ILiveEventsPopups, app::ITournamentsPopups {
    bool HasAchievements() const override { return false; }
    bool TryShowRewardedPopup(bool, std::function<void()>) override { return false; }
    bool TryShowPendingPopUp(std::function<void()> onClosed) override { return TryShowMainScreenPopUp(onClosed); }
    // Hands out the invitation once: the flag is cleared as it is read, so a false Invites
    // afterwards means that the menu has asked for it.
    bool TryShowInvitation(std::function<void()>) override { return std::exchange(Invites, false); }
    bool AwaitsResult() const override { return Awaits; }
    // Due is the number of popups still to show. A successful call uses one up and keeps the
    // callback, and the popup counts as open until the test calls Close.
    bool TryShowMainScreenPopUp(std::function<void()> onPopupClose) override {
        if (Due == 0) return false;
        --Due;
        Close = std::move(onPopupClose);
        return true;
    }
    engine::Event<>& RequestToShowPopup() override { return Requested; }

    int Due = 0;
    bool Invites = false, Awaits = false;
    std::function<void()> Close;
    engine::Event<> Requested;
};

class MainMenuTest : public MenuTest {
protected:
    // Runs before the base destructor quits the game, and _modules is destroyed in between.
    // Without this the running game would be left with a context that no longer exists.
    ~MainMenuTest() override {
        if (isRunning()) core::ProjectContext::UnregisterContext(_modules);
    }
    /// Starts with these modules.
    void startWithModules() {
        start();
        _modules.Bind<IMultiplayerMenu>(friends);
        _modules.Bind<app::ILiveEventsPopups>(popups);
        _modules.Bind<app::ITournamentsPopups>(tournaments);
        core::ProjectContext::RegisterContext(_modules);
        // The instance may not exist yet just after the start, hence the null check. The tutorial
        // flag below can be set only once the saves have loaded.
        waitUntil("the saves", [] {
            const auto saves = core::ProjectContext::GetInstance<game::SaveDataManager>();
            return saves && saves->IsInitialized();
        });
        service<game::SaveDataManager>().TutorialProgress.SetTutorialCompleted(true);
        waitForScreen("main_screen");
    }
    // Writes the play counts straight into the saves instead of playing. The trip to the settings
    // and back makes the menu show the new number.
    void finishGames(int count) {
        for (int i = 0; i < count; ++i)
            service<game::SaveDataManager>().ContentProgress.IncrementLevelPlayCount(1, game::GameMode::Default);
        openSettings();
        go("common_done", "main_screen");
    }

    std::shared_ptr<Friends> friends = std::make_shared<Friends>();
    std::shared_ptr<Popups> popups = std::make_shared<Popups>(), tournaments = std::make_shared<Popups>();

private:
    core::ContextBase _modules;
};

TEST_F(MainMenuTest, AsksBeforeANewGameTakesThePlaceOfASavedOne) {
    startInMenu();
    EXPECT_FALSE(sees(text("common_button_continue_game")));
    leaveAGameUnfinished();
    EXPECT_FALSE(sees(text("main_play")));

    go("common_button_restart_game", "are_you_sure_popup");
    back();
    waitForScreen("main_screen");
    wait(1);
    go("common_button_restart_game", "are_you_sure_popup");
    go("restart_popup_button_cancel", "main_screen");
    EXPECT_EQ(reported("g_screen_action", "screen", "action").back(), "are_you_sure_popup/no");
    wait(1);
    tapText(text("common_button_continue_game"));
    waitForTurn();
    // Continuing the saved game is not a new start, so the one event is from the game that was
    // left unfinished.
    EXPECT_EQ(Journal::Events("g_game_start").size(), 1u);

    back();
    waitForScreen("main_screen");
    go("common_button_restart_game", "are_you_sure_popup");
    tapText(text("common_button_restart_game"));
    waitForTurn();
    // The confirmed restart is what adds the second start.
    EXPECT_EQ(Journal::Events("g_game_start").size(), 2u);
}

TEST_F(MainMenuTest, TheBackKeySendsTheGameToTheBackground) {
    startInMenu();
    kit::CommonPopups::CloseWaitingIndicatorStatic();  // closing what isn't open takes nothing from the menu
    back();
    wait(0.1f);
    EXPECT_TRUE(engine::app().isPaused());
    comeBack();
    openSettings();
}

TEST_F(MainMenuTest, HasNoTabThatLeadsNowhereAndReturnsToItselfFromAnyDepth) {
    startInMenu();
    auto& tabs = service<TabBarManager>();
    EXPECT_EQ(tabs.CurrentTab(), Tab::Main);
    // The label of the home tab is shown only if there is another tab to change to.
    EXPECT_EQ(sees(text("tab_home")), tabs.GetTabs().size() > 1);

    int callbacks = 0;
    tabs.OnTabClicked(Tab::Main, [&] { ++callbacks; });
    // Main is the current tab already, so the click does nothing and the callback isn't called.
    EXPECT_EQ(callbacks, 0);
    openSettings();
    go("settings_about", "about");
    EXPECT_EQ(tabs.CurrentTab(), Tab::Empty);
    // Two windows deep, the same click has to close both and then call back once.
    tabs.OnTabClicked(Tab::Main, [&] { ++callbacks; });
    waitForScreen("main_screen");
    EXPECT_EQ(callbacks, 1);
    EXPECT_FALSE(sees(text("settings_title")));
    EXPECT_EQ(tabs.CurrentTab(), Tab::Main);
}

TEST_F(MainMenuTest, OffersAGameWithAFriendAfterTenMatchesAndWaitsForTheProfile) {
    startWithModules();
    tapText(text("multiplayer_friends"));
    EXPECT_EQ(std::exchange(friends->Opened, ""), "tab ");
    finishGames(9);
    // Level 1 has been played nine times, so the next is number 10. The tenth match is what brings
    // the button.
    EXPECT_TRUE(sees("Puzzle 10"));
    EXPECT_FALSE(sees(text("main_play_with_friend")));
    finishGames(1);

    const struct {
        bool hasFriends, isOnline;
        // What the menu should open, and the screen it should end on. The offline case comes last
        // because it leaves a message over the menu.
        std::string opened, screen;
    } cases[] = {
        {true, true, "tab ", "main_screen"}, {false, true, "popup ", "main_screen"}, {false, false, "", "no_internet"}};
    for (const auto& each : cases) {
        friends->HasFriends = each.hasFriends;
        setOnline(each.isOnline);
        wait(1);
        go("main_play_with_friend", "waiting_indicator");
        kit::CommonPopups::OpenWaitingIndicatorStatic();  // for a second caller
        // The back key must not close the indicator while the profile is awaited.
        back();
        EXPECT_EQ(screen(), "waiting_indicator");
        // A single answer clears the indicator although it was opened twice, as the second opening
        // has no closing call of its own here.
        friends->Answer();
        waitForScreen(each.screen);
        EXPECT_EQ(std::exchange(friends->Opened, ""), each.opened);
    }
}

TEST_F(MainMenuTest, IsMadeAnewWhenAPhoneBecomesATablet) {
    startInMenu();
    openSettings();
    for (const char* device : {"tablet", "small phone"}) {
        // The settings are open at the first change, and the player is still brought back to a
        // fresh main menu with no flaws in its layout.
        engine::app().device().use(engine::DeviceProfile::named(device));
        waitForScreen("main_screen");
        wait(1);
        EXPECT_EQ(sight::flaws(), std::vector<std::string>()) << device;
    }
}

TEST_F(MainMenuTest, OnANarrowPhoneThePageScrollsToItsLastButton) {
    setDevice("narrow phone");
    // Set before the start, so the button is there without ten matches. Together with the buttons
    // for the unfinished game it makes the page longer than the screen.
    friends->Displayed = true;
    startWithModules();
    leaveAGameUnfinished();
    wait(1);
    drag(engine::Vec2{320, 400}, engine::Vec2{320, 800});
    go("main_play_with_friend", "waiting_indicator");
}

TEST_F(MainMenuTest, AnInvitationWaitsForAllThatHasEndedButNotLongForAResult) {
    popups->Invites = tournaments->Awaits = true;
    startWithModules();
    wait(2);
    // Two seconds are not enough to give up on the tournament's result.
    EXPECT_TRUE(popups->Invites);
    tournaments->Due = 1;
    tournaments->Awaits = false;
    tournaments->Requested.raise();
    // With the result in, its popup is shown within the raise itself. The invitation still has to
    // wait until that popup is closed.
    EXPECT_EQ(tournaments->Due, 0);
    EXPECT_TRUE(popups->Invites);
    tournaments->Close();
    wait(0.1f);
    EXPECT_FALSE(popups->Invites);

    wait(9);
    popups->Invites = tournaments->Awaits = true;
    popups->Requested.raise();
    EXPECT_TRUE(popups->Invites);
    wait(9);
    // Awaits is still true, so it was the time limit that let the invitation through, within nine
    // seconds.
    EXPECT_FALSE(popups->Invites);
}

TEST_F(MainMenuTest, ShowsTheModulesPopupsOneAfterTheOtherButNotOverAnotherWindow) {
    popups->Due = tournaments->Due = 1;
    startWithModules();
    wait(0.1f);
    // Both modules have a popup due, but the live events go first and the tournaments wait for
    // Close.
    EXPECT_EQ(popups->Due, 0);
    EXPECT_EQ(tournaments->Due, 1);
    popups->Close();
    wait(0.1f);
    EXPECT_EQ(tournaments->Due, 0);

    tournaments->Due = 1;
    tournaments->Requested.raise();
    // A request raised while the menu is on screen is served at once, without waiting for a frame.
    EXPECT_EQ(tournaments->Due, 0);

    popups->Due = 2;
    popups->Requested.raise();
    EXPECT_EQ(popups->Due, 1);
    openSettings();
    popups->Requested.raise();
    // With the settings on top the request is not served and the popup remains due. Returning to
    // the menu brings it out.
    EXPECT_EQ(popups->Due, 1);
    go("common_done", "main_screen");
    wait(0.1f);
    EXPECT_EQ(popups->Due, 0);
}

TEST_F(MainMenuTest, ThePlayButtonSaysWhatTheRemoteConfigurationAsksFor) {
    // Set before the start, so the button has the numbered title from its first appearance.
    setConfig("playbutton_title_mode", engine::Value(2));
    startInMenu();
    EXPECT_FALSE(sees("Play"));
    EXPECT_TRUE(sees("Puzzle no. 1"));
}

}  // namespace
}  // namespace quillora::menus
