// What stands between the moves of a game and after its last: reactions, advertisements, the game-end window.

#include "FriendsServer.h"
#include "app/StandIns.h"
#include "app/modules/popups/PopupModules.h"
#include "engine/base/Registration.h"
#include "engine/platform/Files.h"
#include "game/flow/GameModules.h"
#include "game_data/profile/UserProfileManager.h"
#include "localization/Languages.h"
#include "platform/standin/Advertisement.h"
#include "screens/board/moves/GameInstanceAnimations.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/game_end/WinScreenController.h"
#include "screens/session/toasts/GameWindowToastController.h"
#include "shell/ads/DudurazarAdsManager.h"
#include "ui/framework/popups/NimboPopup.h"
#include "ui/framework/windows/WindowsManager.h"

namespace quillora::session {
namespace {

using Texts = std::vector<std::string>;

class CelebrationsTest : public HelpsTest {
protected:
    /// Of the journal's game messages of one type.
    static std::size_t Messages(std::string_view type) {
        // Finds the type anywhere in the text, so "MovesWithoutMistakes" counts messages of
        // "MovesWithoutMistakes3x" too.
        return std::ranges::count_if(Journal::Events("g_game_message"), [&](const engine::Value& event) {
            return event.text().find(type) != std::string::npos;
        });
    }
    // Placements in the order of the calls. Those of "game_start" are left out, so that tests
    // compare only what comes during and after a game.
    static Texts Interstitials() {
        Texts placements;
        for (const auto& call : Journal::Calls("AdsPlugin.ShowInterstitial"))
            if (const auto& placement = call.items()[0].asString(); placement != "game_start")
                placements.push_back(placement);
        return placements;
    }
    void PlayOneRightTile() {
        // A failed ASSERT leaves only this helper, before the submit; the test that called it goes
        // on.
        ASSERT_EQ(placeRightTiles(1), 1);
        submit();
    }
    /// Passes until only the own hand is left to place.
    void LoseGame() {
        while (waitForTurn() && game().OpenedCellsLeft() > game().Setup.LetterHandSize) submit();
        // The loop above ends when no more cells are open than a hand has letters, or when no turn
        // comes any more.
        playToEnd(1);
    }
    /// Another window opens over the result, and closes.
    void CoverTheResult() {
        auto& windows = service<ui::WindowsManager>();
        windows.Open<ui::NimboPopupController>({"common_ok", "common_ok", "cover", {"common_done", nullptr}}, false);
        waitForScreen("cover");
        wait(2);
        windows.Back();
        waitForScreen("win_screen");
        wait(2);
    }
    void WantAdvertisementsEvery(int seconds) {
        // The tests call this before startGame. With 0 seconds the next move that qualifies brings
        // an advertisement; with 30 the tests have to wait for it.
        setConfig("gsinter_min_solved", 0);
        setConfig("gsinter_delay", seconds);
    }
};

class StylesTest : public CelebrationsTest, public testing::WithParamInterface<int> {};
// The number is used directly as the reaction type, and less one as the style of the screen, which
// gives 0 to 2.
INSTANTIATE_TEST_SUITE_P(Styles, StylesTest, testing::Values(1, 2, 3));

TEST_P(StylesTest, ThreeRightMovesInARowAreCelebratedUnlessThePlayerSaysNo) {
    setConfig("reaction_type", GetParam());
    setConfig("reaction_reload_time", 1);
    startGame();
    for (int move = 0; move < 2; ++move) PlayOneRightTile(), waitForTurn();
    // The short name is counted before the third move and the exact one after it. Had two moves
    // already brought a message of this kind, before would be 1, and a single "3x" message could
    // never reach 2.
    const std::size_t before = Messages("MovesWithoutMistakes");
    PlayOneRightTile();
    waitUntil("a reaction", [&] { return Messages("MovesWithoutMistakes3x") == before + 1; });
    wait(0.4f);
    // Each comparison works both ways: the reaction of the chosen type must be seen, and those of
    // the other two types must not.
    EXPECT_TRUE(sees("FLAWLESS!") == (GetParam() == 3));
    EXPECT_TRUE(seesPicture("session/emoji/dart") == (GetParam() == 2));
    EXPECT_TRUE(seesPicture("widgets/emoji/tile") == (GetParam() == 1));
    waitForTurn();

    // Two more right moves make 3 + 2 = 5 in a row, which would be due for a "5x" message if
    // reactions were still on.
    service<game::UserProfileManager>().SetAnimatedReactions(false);
    for (int move = 0; move < 2; ++move) PlayOneRightTile(), waitForTurn();
    EXPECT_EQ(Messages("MovesWithoutMistakes5x"), 0u);
}

TEST_P(StylesTest, AnAdvertisementComesBetweenTwoMovesAndLeavesTheScreenWhole) {
    WantAdvertisementsEvery(30);
    setConfig("gsui2_style", GetParam() - 1);
    startGame();
    PlayOneRightTile();
    waitForTurn();
    EXPECT_EQ(Interstitials(), Texts()) << "too early";

    // From here on the delay has passed, so only the wrong tile can be what keeps the
    // advertisement away.
    wait(30);
    // With false, cellFor gives a cell where the tile is wrong.
    place(tile(0), *cellFor(tile(0), false));
    submit();
    waitForTurn();
    EXPECT_EQ(Interstitials(), Texts()) << "never after a mistake";

    PlayOneRightTile();
    waitUntil("the advertisement", [&] { return find<platform::standin::Advertisement>() != nullptr; });
    // While the advertisement is up, the opponent's label must be gone; once the turn is back, it
    // must be there again.
    EXPECT_EQ(Messages("ads_emotion"), 1u);
    EXPECT_FALSE(sees(text("common_opponent")));
    waitForTurn();
    EXPECT_TRUE(sees(text("common_opponent")));
    // This right move follows soon after the advertisement. The list still has one entry, because
    // the 30 seconds start again with each one shown.
    PlayOneRightTile();
    waitForTurn();
    EXPECT_EQ(Interstitials(), Texts{"gamescreen_progress"}) << "the seconds count anew";
}

TEST_F(CelebrationsTest, AWrongLetterThatCostsNothingKeepsNoAdvertisementAway) {
    auto balance = game::BalanceConfig::CreateDefault();
    balance.RulesConfig->ScoreForIncorrectLetter = 0;
    // The context is pointed at an asset called "balance", and the changed balance is written
    // under that name. Both have to happen before startGame, or the game runs with the default
    // one.
    setInAsset("contexts/balance_settings.json", "defaultBalance", "balance");
    engine::replaceFile(dataFolder().parent_path() / "assets/balance",
                        storage::GeneratedContainer<game::BalanceConfig>::SerializeContainer(balance));
    setConfig("g_move_game_modes", "0");
    setConfig("reaction_type", 1);
    setConfig("reaction_reload_time", 1);
    WantAdvertisementsEvery(0);
    startGame();

    const auto isCelebrated = [&](int wrongLetter) {
        // Asks the reaction controller directly, with two equal moves that differ between the
        // calls only in their cell score: -1 is a letter that cost something, 0 one that cost
        // nothing.
        game::MoveResult move{.CellScore = wrongLetter};
        move.Words.fill({{.Text = u"WE"}, 2});
        return session().Animations->ReactionController()->BeginReaction({move, move});
    };
    EXPECT_TRUE(isCelebrated(-1));
    EXPECT_FALSE(isCelebrated(0)) << "the advertisement comes instead";

    // The same wrong placement keeps the advertisement away in the test above, where the balance
    // isn't changed. Here it costs nothing, so the advertisement comes.
    place(tile(0), *cellFor(tile(0), false));
    submit();
    waitForTurn();
    EXPECT_EQ(Interstitials(), Texts{"gamescreen_progress"});
    EXPECT_PRED2(Has, last("g_move"), "tiles_placed_right=1");
}

TEST_F(CelebrationsTest, AnAdvertisementThatIsNotThereCostsNoTimeAndIsTriedAgain) {
    WantAdvertisementsEvery(0);
    startGame();
    // Goes offline only after the game has started, so the start itself isn't affected.
    setOnline(false);
    for (int move = 0; move < 2; ++move) PlayOneRightTile(), waitForTurn();
    // One entry for each of the two moves: the first failure doesn't stop the second attempt. No
    // emoji announces an advertisement that can't come.
    EXPECT_EQ(Interstitials(), Texts(2, "gamescreen_progress_is_ready_false"));
    EXPECT_EQ(Messages("ads_emotion"), 0u);
}

TEST_F(CelebrationsTest, AnAdvertisementThatIsRefusedAtTheLastMomentGivesTheScreenBack) {
    WantAdvertisementsEvery(0);
    startGame();
    PlayOneRightTile();
    // The emoji is reported before the advertisement opens. Cutting the connection between the two
    // hits the moment when the screen has already been cleared for it.
    waitUntil("the emoji", [&] { return Messages("ads_emotion") == 1; });
    setOnline(false);
    waitForTurn();
    EXPECT_TRUE(sees(text("common_opponent")));
    EXPECT_TRUE(service<shell::DudurazarAdsManager>().IsBannerShown());
}

TEST_F(CelebrationsTest, AWonGameLeadsToTheNextAndALostOneHome) {
    setConfig("playbutton_title_mode", 0);
    startGame();
    playToEnd();
    waitForScreen("win_screen");
    EXPECT_TRUE(sees(text("win_screen_title_won")) && seesPicture("session/game_end/trophy"));
    // Going back must not close the result, so the same window is expected a second later.
    back();
    wait(1);
    EXPECT_EQ(screen(), "win_screen");

    // The whole list is compared, so an advertisement between moves would fail the test as well.
    EXPECT_EQ(Interstitials(), Texts{"game_over"});

    tapText(text("common_button_next_game"));
    tapText(text("common_close"));  // the advertisement before a game
    waitForScreen("game_screen");
    LoseGame();
    waitForScreen("loose_screen");
    EXPECT_TRUE(sees(text("win_screen_title_lose_keep_going")));
    tapText(text("win_screen_button_main"));
    waitForScreen("main_screen");
}

/// What modules have done, in order.
Texts done;
/// The widget that fails, and at which call.
std::string broken;

/// With an animation of a second.
class Widget : public widgets::AbstractWidgetController {
public:
    engine::CanvasGroup& Group() const override { return *get<engine::CanvasGroup>(); }
    engine::RectTransform& ContentParent() const override { return rect(); }
    void Initialize(std::shared_ptr<widgets::NimboAbstractWidgetControllerData> data) override {
        // Subsystem and position, as in "115@1". The name must be set before the first MayFail,
        // which compares it with the broken call.
        _name = std::to_string(data->Id.SubsystemId) + "@" + std::to_string(data->AnalyticsData.WidgetPosition);
        MayFail("Initialize");
        SetHasAnimation(true);
        SetIsNeedFocusForAnimation(true);
    }
    void LaunchAnimation(std::function<void()> onComplete) override {
        MayFail("LaunchAnimation");
        // Noted after MayFail, so a widget that fails at its launch leaves no entry, while one
        // that fails during its animation does.
        done.push_back(_name);
        _animation = start(Play(onComplete));
    }
    void OnWidgetTerminationRequest(const widgets::NimboWidgetId& id) override {
        // Compares only the subsystem, at the start of the name. Neither 103 nor 115 is the
        // beginning of the other, so a request takes back one widget.
        if (_name.starts_with(std::to_string(id.SubsystemId))) Hide();
    }
    void Subscribe() override { MayFail("Subscribe"); }
    void Unsubscribe() override {}
    void Show() override { MayFail("Show"), object().setActive(true); }
    void Hide() override {
        // Stopping the routine means that onComplete is never called for a widget hidden halfway.
        // OnHide is then the only sign that the window can go on.
        _animation.stop();
        object().setActive(false);
        OnHide.raise();
    }
    void OnOrientationChanged() override {}
    bool GetWidgetStateOnShow() const override { return true; }

private:
    // Takes the callback by value: the coroutine keeps its own copy, which lives on after
    // LaunchAnimation has returned.
    engine::Routine Play(std::function<void()> onComplete) {
        co_await engine::seconds(1);
        MayFail("its animation");
        onComplete();
    }
    void MayFail(std::string_view call) const {
        // The broken call is written as name, space and call, such as "115@1 Show". An empty
        // string matches nothing, since the left side has at least the space.
        if (_name + " " + std::string(call) == broken) throw std::logic_error("The widget lacks a part");
    }

    std::string _name;
    engine::RoutineHandle _animation;
    REFLECT(Widget, (widgets::AbstractWidgetController))
};
// Registers the type, so that the template text in Modules can name it.
const engine::Registered<Widget> widget;

/// Live events with two widgets and an offer, and a tournament, for as long as it lives.
struct Modules : engine::Tracked, game::IGameLiveEvents, app::ILiveEventsPopups, app::ITournamentsPopups {
    Modules() {
        // Both are globals that outlive a test. A test that wants a broken widget must therefore
        // set it after this constructor has run.
        done.clear();
        broken.clear();
        context.Bind<IGameLiveEvents>(*this);
        context.Bind<app::ILiveEventsPopups>(*this);
        context.Bind<app::ITournamentsPopups>(*this);
        registerStandIns(context);
    }
    // The context holds references to this object, so it must be unregistered before the members
    // go.
    ~Modules() override { core::ProjectContext::UnregisterContext(context); }

    void OpenEventScreen(const std::string&, std::function<void(bool)>) override {}
    engine::Event<const widgets::NimboWidgetId&>& WidgetTerminationRequest() override { return terminations; }
    // Calls back at once and then returns false: there is no animation before the window.
    bool TryShowPreWinScreenAnimation(std::function<void()> callback) override { return callback(), false; }
    std::vector<widgets::NimboWidgetDataPair> GetWinScreenWidgetsList(game::GameMode) override {
        const auto of = [this](std::uint32_t type) {
            return widgets::NimboWidgetDataPair{
                engine::TemplateOf<widgets::AbstractWidgetController>(looks),
                std::make_shared<widgets::NimboAbstractWidgetControllerData>(widgets::NimboWidgetId{1, type, 1},
                                                                             widgets::NimboWidgetAnalyticsData())};
        };
        // 103 is handed over first and with default analytics data, yet the tests expect "115@1"
        // and "103@2". Order and positions are thus the work of the code under test.
        return {of(103), of(115)};
    }

    bool TryShowRewardedPopup(bool isWin, std::function<void()>) override {
        // Noted for won games too, although the popup opens only after a lost one. That is why
        // "offer" comes first in each expected list.
        done.push_back("offer");
        const auto windows = core::ProjectContext::GetInstance<ui::WindowsManager>();
        // Keeps its own copy of windows, because the button is pressed long after this function
        // has returned.
        const auto close = [windows] { windows->Back(); };
        return !isWin && windows->Open<ui::NimboPopupController>(
                             {"common_ok", "common_ok", "offer", {"common_done", close}}, true);
    }
    bool TryShowMainScreenPopUp(std::function<void()>) override { return false; }
    bool TryShowInvitation(std::function<void()>) override { return false; }
    bool AwaitsResult() const override { return false; }
    bool HasAchievements() const override { return hasMedal; }
    // Notes that it was asked and returns false, so nothing opens and the result stays in front.
    bool TryShowPendingPopUp(std::function<void()>) override { return done.push_back("popups"), false; }
    engine::Event<>& RequestToShowPopup() override { return requests; }

    // Must be declared before looks, which is resolved from it: members are initialized in the
    // order of their declaration. The height of 400 pushes the second widget out of view, so the
    // window has to scroll.
    MadeAssets assets{
        {{"widget.json", R"({ "name": "Widget", "Widget": {}, "LayoutElement": { "minHeight": 400 } })"}}};
    engine::Ref<engine::Template> looks = assets.get<engine::Template>("widget");
    engine::Event<const widgets::NimboWidgetId&> terminations;
    engine::Event<> requests;
    bool hasMedal = false;
    core::ContextBase context;

    REFLECT(Modules, (engine::Tracked, game::IGameLiveEvents, app::ILiveEventsPopups, app::ITournamentsPopups))
};

TEST_F(CelebrationsTest, ModulesTakeTurnsOnTheGameEndWindowWhichScrollsForThem) {
    startGame();
    // Made while the game runs and before its last move, so that the bindings exist when the
    // game-end window looks for widgets and offers.
    Modules modules;
    LoseGame();
    waitForScreen("offer");
    // A request for popups while the offer is still open must change nothing, not even after three
    // seconds.
    modules.requests.raise();
    wait(3);
    EXPECT_EQ(done, Texts{"offer"});

    tapText(text("common_done"));
    waitForScreen("loose_screen");
    wait(0.5f);
    // Half a second is less than the animation of one second, so the second widget must not have
    // begun.
    EXPECT_EQ(done, (Texts{"offer", "115@1"}));
    // The second widget lies below.
    waitUntil("the second widget", [&] { return done.size() == 3; });
    EXPECT_EQ(done.back(), "103@2");
    // The picture at the top has scrolled out of sight. It comes back when the window returns to
    // the result after the last widget.
    EXPECT_FALSE(seesPicture("session/rays"));
    waitUntil("the result again", [&] { return seesPicture("session/rays"); });
    wait(1);
    modules.hasMedal = true;
    // The same request as before now has an effect at once, as the turns of the widgets are over.
    modules.requests.raise();
    EXPECT_EQ(done.back(), "popups");

    // The window listens exactly once while it is open, and must let go when the player leaves;
    // the event belongs to the test and outlives the window.
    EXPECT_EQ(modules.terminations.handlerCount(), 1u);
    tapText(text("win_screen_button_main"));
    waitForScreen("main_screen");
    EXPECT_EQ(modules.terminations.handlerCount(), 0u);
}

TEST_F(CelebrationsTest, AWidgetThatIsTakenBackWhileItPlaysHoldsNobodyUpAndStaysAway) {
    startGame();
    skipToLastMove(5);
    Modules modules;
    modules.hasMedal = true;
    playToEnd();
    waitUntil("the first widget", [] { return std::ranges::count(done, "115@1") == 1; });
    // Comes during the first animation, whose onComplete is then never called. The list below
    // shows that the second widget and the popups still get their turn.
    modules.terminations.raise({1, 115, 1});
    wait(3);
    EXPECT_EQ(done, (Texts{"offer", "115@1", "103@2", "popups"}));

    auto& windows = service<ui::WindowsManager>();
    windows.Open<ui::NimboPopupController>({"common_ok", "common_ok", "cover", {"common_done", nullptr}}, false);
    waitForScreen("cover");
    // Covering the result removes its widgets, so those found after Back have been made again.
    // Only 103 may be among them.
    ASSERT_EQ(find<Widget>(), nullptr);
    windows.Back();
    waitForScreen("win_screen");
    EXPECT_EQ(sight::active<Widget>().size(), 1u);
}

TEST_F(CelebrationsTest, TheResultFitsAnotherScreenAndComesBackWhereThePlayerLeftIt) {
    startGame();
    skipToLastMove(5);
    Modules modules;
    playToEnd();
    waitUntil("the second widget", [] { return done.back() == "103@2"; });
    engine::ScrollView& scroll = *find<WinScreenView>()->getInChildren<engine::ScrollView>();
    // A position of 1 is the top; below 0.9 the window has scrolled down by itself to show the
    // second widget.
    EXPECT_LT(scroll.verticalNormalizedPosition(), 0.9f);
    CoverTheResult();
    EXPECT_NEAR(scroll.verticalNormalizedPosition(), 1, 0.01f) << "it was not the player who had scrolled";

    const engine::Vec2 middle = Spot(find<WinScreenView>());
    // Now the player scrolls. After the cover this place must be restored, while the window's own
    // scrolling above was dropped in favour of the top.
    drag(middle, middle + engine::Vec2(0, 100));
    wait(3);
    const float place = scroll.verticalNormalizedPosition();
    EXPECT_LT(place, 0.9f);
    // Away from both ends, so that a window which merely jumps to the top or the bottom can't pass
    // for one that remembers.
    EXPECT_GT(place, 0.1f);
    CoverTheResult();
    EXPECT_NEAR(scroll.verticalNormalizedPosition(), place, 0.01f);

    const float width = scroll.content()->worldRectangle().width;
    // "phone" comes last, so that the width can be compared with the one measured before the
    // changes.
    for (const char* device : {"narrow phone", "tablet", "phone"}) {
        engine::app().device().use(engine::DeviceProfile::named(device));
        wait(0.5f);
        const engine::Rect screen = scroll.rect().worldRectangle(), content = scroll.content()->worldRectangle();
        EXPECT_GT(content.xMin(), screen.xMin()) << device;
        EXPECT_LT(content.xMax(), screen.xMax()) << device;
    }
    EXPECT_NEAR(scroll.content()->worldRectangle().width, width, 1);
}

class BrokenWidgetTest : public CelebrationsTest, public testing::WithParamInterface<const char*> {};
// These are the exact words that Widget hands to MayFail, each naming one moment at which it can
// throw.
INSTANTIATE_TEST_SUITE_P(Calls, BrokenWidgetTest,
                         testing::Values("Initialize", "Show", "Subscribe", "LaunchAnimation", "its animation"));

TEST_P(BrokenWidgetTest, KeepsNobodyFromTheResult) {
    allowError("The widget lacks a part");
    startGame();
    skipToLastMove(5);
    Modules modules;
    modules.hasMedal = true;
    // Set after Modules, whose constructor clears it. Only the first widget breaks; the second has
    // to play as usual.
    broken = std::string("115@1 ") + GetParam();
    playToEnd();
    waitForScreen("win_screen");
    waitUntil("the popups", [] { return done.back() == "popups"; });
    // Only a failure during the animation comes after the entry in done; for the other four calls
    // there is nothing to erase.
    std::erase(done, "115@1");  // which may have begun
    EXPECT_EQ(done, (Texts{"offer", "103@2", "popups"}));
    CoverTheResult();
    EXPECT_NE(find<Widget>(), nullptr) << "the other one doesn't come back";
}

TEST_F(CelebrationsTest, AToastLeavesWhenTheConnectionIsBackAndOnlyItsClosingIsReported) {
    startPastFirstLevel();
    FriendsServer server;
    server.StartGame();
    waitForTurn();
    GameWindowToastController& toasts = *session().ToastController;
    // True if the toast was still there after 1.5 seconds, was gone after the deed, and no longer
    // listens to the server. Each round starts offline, whatever the last one did to the
    // connection.
    const auto staysUntil = [&](const std::function<void()>& deed) {
        setOnline(false);
        toasts.ShowToast(GameWindowToastType::NoInternet);
        wait(1.5f);
        const bool hasStayed = sees(text("game_screen_toast_no_internet_title"));
        deed();
        wait(1.5f);
        return hasStayed && !toasts.IsToastActive() && server.Succeeded.handlerCount() == 0;
    };
    const std::string closed = "screen=connection_problem action=ok reason=no_internet";

    EXPECT_TRUE(staysUntil([&] { setOnline(true); }));
    EXPECT_EQ(last("g_screen"), "screen=connection_problem placement=game_screen reason=no_internet");
    EXPECT_TRUE(staysUntil([&] { server.Succeeded.raise(); }));
    // The reply of the server also removed the toast, but that isn't reported as an action of the
    // player.
    EXPECT_NE(last("g_screen_action"), closed);
    EXPECT_TRUE(staysUntil([&] { tap(find<GameWindowToastView>()->object().find("Close")); }));
    EXPECT_EQ(last("g_screen_action"), closed);
}

TEST_F(CelebrationsTest, AToastLeavesByItsTimeOrASwipeAndOnlyGamesWithFriendsHaveAny) {
    startGame();
    GameWindowToastController& toasts = *session().ToastController;
    const std::string title = text("game_screen_toast_no_internet_title");
    // In an ordinary game the request is ignored. TestToast below shows the toast all the same,
    // which makes its time and its swipe testable here.
    toasts.ShowToast(GameWindowToastType::NoInternet);
    EXPECT_FALSE(toasts.IsToastActive());

    toasts.TestToast();
    // Still there after 5 seconds and gone after 6, so its time ends in between.
    wait(5);
    EXPECT_TRUE(sees(title));
    wait(1);
    EXPECT_FALSE(toasts.IsToastActive());

    toasts.TestToast();
    wait(0.5f);
    const engine::Vec2 card = Spot(findText(title));
    drag(card, card + engine::Vec2(0, 60));
    // Little more than a second has passed since the toast appeared, so it was the swipe and not
    // its time that removed it.
    wait(0.5f);
    EXPECT_FALSE(toasts.IsToastActive());
}

}  // namespace
}  // namespace quillora::session
