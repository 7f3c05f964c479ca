// The popups, alerts and banners that the event types share, in the real menu.

#include <fstream>

#include "app/events/ProbeEvents.h"
#include "core/extensions/Dates.h"
#include "engine/base/Registration.h"
#include "localization/Languages.h"
#include "modules/events_core/api/SubControllerPublicApi.h"
#include "modules/events_core/banners/CommonEventBanner.h"
#include "modules/events_core/toolkit/CommonEventScreenOpenerBase.h"
#include "modules/events_core/toolkit/EventResourcesWait.h"
#include "modules/events_core/ui/components/CommonEventsThemedStatesButton.h"
#include "player/EventPopups.h"
#include "ui/framework/controls/buttons/NimboAnimatedButton.h"
#include "ui/framework/templates/UiSceneSettings.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace {

using namespace quillora;
using namespace event_popups;
using Strings = std::vector<std::string>;
using enum EventsAlertPopupType;

// Popup callbacks write into `notes` in the order they fire, and happened() hands the list over
// and empties it. A check therefore covers just what came since the check before, and comparing
// whole lists catches a callback that fires twice, in the wrong order or not at all.
class EventUiTest : public GameTest {
protected:
    // Must run before anything that uses `menu`: the screen id is read from the running game
    // instead of being written into the tests. A test that quits has to call it again before it
    // can open popups.
    void begin() {
        event_popups::startInMenu(*this);
        menu = screen();
    }
    // `what` is copied into the closure, so the callback may fire long after this call has
    // returned. The fixture is captured by pointer and has to outlive the popup.
    std::function<void()> note(std::string what) {
        return [this, what] { notes.push_back(what); };
    }
    // Works on a copy and returns it, so it can be wrapped around the other helpers, as in
    // withoutMotion(noting(timeUp())). It fits any settings type that has an OnClosed member.
    template <class Settings>
    Settings noting(Settings settings) {
        settings.OnClosed = note("closed");
        return settings;
    }
    template <class Settings>
    Settings withoutMotion(Settings settings) {
        settings.IsAnimated = false;
        return settings;
    }
    /// Since the last time.
    Strings happened() { return std::exchange(notes, {}); }
    // The extra half second puts the next tap, swipe or Back key some time after the first sight
    // of the page, not in the very frame in which its text is found.
    void waitForPage(const char* key) { waitForText(text(key)), wait(0.5f); }

    std::string menu;
    Strings notes;
};

// Each row opens a popup, leaves it one way and expects exactly two notes: the action of that way
// out, then "closed". Analytics must name the same action. The popups run one after another in a
// single game, so anything left over from one row would spoil the next.
TEST_F(EventUiTest, EveryWayOutOfAPopupIsReportedAndClosesItOnce) {
    begin();
    const auto openPromo = [&](bool hasCross) {
        auto settings = noting(promo(hasCross));
        settings.OnPlayPressed = note("play"), settings.OnOkPressed = note("ok");
        settings.OnClosePressed = note("close");
        return door().OpenCommonPromo(settings);
    };
    const auto openGradient = [&] {
        auto settings = noting(promoWithGradient());
        settings.OnPlayPressed = note("play"), settings.OnClosePressed = note("close");
        return door().OpenCommonPromoWithGradient(settings);
    };
    const auto openFinish = [&] {
        auto settings = noting(timeUp());
        settings.OnButtonPressed = note("ok");
        return door().OpenCommonFinish(settings);
    };
    // Binding hasCross leaves callables without arguments, which is what the std::function<bool()>
    // column of the table takes.
    const auto twoButtons = std::bind_front(openPromo, false), withCross = std::bind_front(openPromo, true);
    // The key is captured by value because the returned closure runs later, when the popup is
    // open. The text is looked up and tapped at that moment, not while the table is being built.
    const auto press = [&](const char* key) { return [=, this] { tapText(text(key)); }; };
    const auto cross = [&] { tapPicture("kit/icons/close"); };
    const auto backKey = [&] { back(); };
    // The Back key counts as a way of its own: on both promo popups it reports "close", even where
    // no cross is shown, while on the finish popup it reports "ok", the same as its button.
    const std::tuple<std::function<bool()>, std::function<void()>, std::string> cases[] = {
        {twoButtons, press("events_promo_play"), "play"},
        {twoButtons, press("events_promo_later"), "ok"},
        {twoButtons, backKey, "close"},
        {withCross, cross, "close"},
        {openGradient, press("events_promo_play"), "play"},
        {openGradient, cross, "close"},
        {openGradient, backKey, "close"},
        {openFinish, press("common_ok"), "ok"},
        {openFinish, backKey, "ok"}};
    for (const auto& [open, leave, action] : cases) {
        ASSERT_TRUE(open());
        // The id to wait for comes from the latest lo_screen report, so the table needs no column
        // for it. This also ties the two together: the wait ends only if the reported type is the
        // id of a screen that really appears.
        waitForScreen(reported("lo_screen", "type").back());
        leave();
        waitForScreen(menu);
        EXPECT_EQ(happened(), (Strings{action, "closed"}));
        EXPECT_EQ(reported("lo_screen_action", "action").back(), action);
    }
}

// The notes trace the walk: "0" for the opening, "1" for the continue button, "0" for the Back
// key, "1" for the swipe and "closed" for the last button. The first Back key, pressed on page 0,
// leaves no note and doesn't close the tutorial. Analytics get the two button presses, but neither
// the swipe nor the Back key.
TEST_F(EventUiTest, PagesTurnByButtonSwipeAndBackKeyAndOnlyTheLastOneCloses) {
    begin();
    auto settings = noting(tutorial());
    settings.OnPageChanged = [&](int page) { notes.push_back(std::to_string(page)); };
    door().OpenCommonTutorial(settings);
    waitForScreen("g_event_tutorial");
    back();
    tapText(text("common_continue"));
    waitForPage("events_tutorial_gifts");
    // The label sits on the background, so equal colours would make it unreadable. The check comes
    // after a tap on purpose, as a press is what could change the colours.
    const auto* button = findText(text("common_ok"))->getInParents<ui::NimboAnimatedButton>();
    EXPECT_NE(button->Background->color(), button->Text->color()) << "after a press";
    back();
    waitForPage("events_tutorial_play");
    // The drag starts at the middle of the page's text and goes 200 units to the left, which turns
    // to the following page, from 0 to 1.
    const engine::Vec2 middle = Spot(findText(text("events_tutorial_play")));
    drag(middle, middle - engine::Vec2(200, 0));
    go("common_ok", menu);
    EXPECT_EQ(happened(), (Strings{"0", "1", "0", "1", "closed"}));
    EXPECT_EQ(reported("lo_screen_action", "action"), (Strings{"continue", "ok"}));
    EXPECT_EQ(reported("lo_screen", "placement"), Strings{"ge_screen"});
}

TEST_F(EventUiTest, AMedalThatCantBeFetchedLeavesASignAndIsThereTheNextTime) {
    setServices(Services::Up);
    setOnline(false);
    for (const char* picture : {"events/popups/no_picture", "medals/quill/thumbnail"}) {
        begin();
        wait(1);
        door().OpenCommonReward(reward());
        waitUntil(picture, [&] { return seesPicture(picture); });
        EXPECT_EQ(findPicture(picture)->rect().rotation().z, 0);
        tapText(text("common_continue"));
        waitForText("+12");
        go("common_ok", menu);
        quit();
        // The network returns only after quit(), so the first run stays offline to its end and the
        // second is online from its start.
        setOnline(true);
    }
}

// The settings of the first popup are the only ones here that note their closing. The refused
// openings carry none, so the single "closed" at the end shows that the first popup kept its own
// settings and that closing the promo above it didn't count as closing it.
TEST_F(EventUiTest, APopupBeneathAnotherIsNotClosedAndKeepsItsOwnSettings) {
    begin();
    door().OpenCommonFinish(withoutMotion(noting(timeUp())));
    // Checked with no wait in between: without animation the window is subscribed as soon as the
    // opening call returns, whereas the animated promo further down isn't yet.
    EXPECT_TRUE(door().GetWindowsManager()->GetTop()->IsSubscribed()) << "without its animation";
    EXPECT_FALSE(door().OpenCommonFinish(withoutMotion(timeUp())));
    door().OpenCommonPromo(promo());
    EXPECT_FALSE(door().GetWindowsManager()->GetTop()->IsSubscribed()) << "with its animation";
    waitForScreen("g_promo_popup");
    // A finish popup that is open but covered still blocks a second one, just as it does when it
    // is on top.
    EXPECT_FALSE(door().OpenCommonFinish(timeUp()));
    back();
    waitForScreen("g_event_time_over");
    EXPECT_EQ(happened(), Strings{});
    // Closing from code runs OnClosed too, like closing by the player. The call returns true when
    // there is a popup to close and false on the repeat below.
    EXPECT_TRUE(door().CloseCommonFinish());
    waitForScreen(menu);
    EXPECT_EQ(happened(), Strings{"closed"});
    EXPECT_FALSE(door().CloseCommonFinish());
}

// Three situations, each played with and without animation: a popup whose button opens a full
// window, a popup covered by a full window from elsewhere, and a popup that opens the next one as
// it closes. In each of them "closed" must be noted exactly once.
TEST_F(EventUiTest, WindowsThatOpenFromOrOverAPopupLeaveItsClosingIntact) {
    begin();
    for (const bool animated : {true, false}) {
        auto settings = noting(promo());
        settings.IsAnimated = animated;
        // The loading screen opens from inside the button's own callback, while the promo is still
        // up. One Back key then has to lead straight to the menu, which shows that the promo
        // didn't stay behind the loading screen.
        settings.OnPlayPressed = [] { door().ShowLoadingScreen(nullptr, popups().Meta); };
        door().OpenCommonPromo(settings);
        go("events_promo_play", "loading_screen");
        back();
        waitForScreen(menu);
        EXPECT_EQ(happened(), Strings{"closed"});

        door().OpenCommonPromo(settings);
        waitForScreen("g_promo_popup");
        door().ShowLoadingScreen(nullptr, popups().Meta);  // as a link from outside does
        waitForScreen("loading_screen");
        // Here the Back key removes just the loading screen. The promo underneath must still
        // answer its button, so the next line leaves by the "later" button and not by another Back
        // key.
        back();
        go("events_promo_later", menu);
        EXPECT_EQ(happened(), Strings{"closed"});

        auto first = timeUp(), second = noting(timeUp());
        first.IsAnimated = second.IsAnimated = animated;
        // Only `second` notes its closing; `first` uses its OnClosed to open `second`. The lambda
        // refers to `second` by reference, so both must live until the chain has ended, which they
        // do within the loop body.
        first.OnClosed = [&] { door().OpenCommonFinish(second); };
        door().OpenCommonFinish(first);
        tapText(text("common_ok"));
        // Both windows are finish popups with the same button, so waiting for a screen id or a
        // text couldn't tell them apart. After a second the hourglass must still be there: the end
        // of the first closing mustn't take the second popup with it.
        wait(1);
        EXPECT_TRUE(seesPicture("events/popups/hourglass"));
        go("common_ok", menu);
        EXPECT_EQ(happened(), Strings{"closed"});
    }
}

// The content is a timer template, which lacks what the popups look for in it. The error that this
// logs is expected, hence allowError. The popup must open all the same, answer its button and
// report its closing, so that the player isn't stuck.
TEST_F(EventUiTest, APopupWithBrokenContentStillLetsThePlayerOutAndGoesOn) {
    allowError("has no");
    begin();
    const auto broken = []<class Settings>(Settings settings) {
        const engine::Ref<engine::Template> wrong = load<engine::Component>("events/timer").asset();
        // The tutorial takes a list of pages and gets the wrong template appended; the other
        // settings have a single content prefab, which is replaced. Since the lambda is a
        // template, the branch that doesn't fit the settings type is discarded and needn't
        // compile.
        if constexpr (requires { settings.PagesPrefabs; })
            settings.PagesPrefabs.emplace_back(wrong);
        else
            settings.PopupContentPrefab = decltype(settings.PopupContentPrefab)(wrong);
        return settings;
    };
    const std::pair<std::function<bool()>, const char*> cases[] = {
        {[&] { return door().OpenCommonTutorial(noting(broken(tutorial()))); }, "common_ok"},
        {[&] { return door().OpenCommonReward(noting(broken(reward()))); }, "common_ok"},
        {[&] { return door().OpenCommonFinish(noting(broken(timeUp()))); }, "common_ok"},
        {[&] { return door().OpenCommonPromo(noting(broken(promo()))); }, "events_promo_later"},
        {[&] { return door().OpenCommonPromoWithGradient(noting(broken(promoWithGradient()))); }, "events_promo_play"}};
    for (const auto& [open, button] : cases) {
        EXPECT_TRUE(open());
        go(button, menu);
        EXPECT_EQ(happened(), Strings{"closed"});
    }
}

// The shared list of popup windows is emptied and an event, 7, brings a finish popup of its own.
// With event 8 current none of the five popups may open; with event 7 current the finish popup
// must. Each call is also expected to log its error, which allowError lets through.
TEST_F(EventUiTest, APopupWithoutATemplateSaysSoUnlessTheCurrentEventBringsOne) {
    allowError("No prefab of type");
    // This comes before begin(), so the game starts with the shortened list instead of losing the
    // windows while it runs.
    setInAsset("events/scene.json", "vcsPhone", engine::Value::array({}));
    begin();
    MadeAssets package{{{"windows.json", R"({ "type": "UiSceneSettings",
        "phone": { "ViewControllers": ["own_finish"] } })"},
                        {"own_finish.json", R"({ "use": "events/popups/finish" })"}}};
    door().AddSceneSettingsEvent(900, 7, package.get<ui::UiSceneSettingsBase>("windows"));
    door().SetCurrent(900, 8);
    go("tab_me", "me");
    tapText(text("awards_subtitle"));
    wait(1);
    EXPECT_FALSE(door().OpenCommonTutorial(withoutMotion(noting(tutorial()))));
    EXPECT_FALSE(door().OpenCommonReward(withoutMotion(noting(reward()))));
    EXPECT_FALSE(door().OpenCommonPromo(withoutMotion(noting(promo()))));
    EXPECT_FALSE(door().OpenCommonPromoWithGradient(withoutMotion(noting(promoWithGradient()))));
    EXPECT_FALSE(door().OpenCommonFinish(withoutMotion(noting(timeUp()))));
    // All five refused openings asked for no animation. That wish belongs to the popups that never
    // came and mustn't stay behind for windows opened later, such as the one the Back key now
    // leaves.
    EXPECT_TRUE(door().IsAnimatedOpen());
    back();
    waitForScreen("me");

    door().SetCurrent(900, 7);
    EXPECT_TRUE(door().OpenCommonFinish(noting(timeUp())));
    go("common_ok", "me");
    // Every refused opening above also had a noting OnClosed. The single entry shows that none of
    // them reported a closing for a window that never existed.
    EXPECT_EQ(happened(), Strings{"closed"});
}

// The order 8, 7, 8 checks the switch in both directions. The gift card belongs to the template of
// event 7, so it must appear in the second pass and be gone again in the third, which fails if the
// template of an earlier opening is reused.
TEST_F(EventUiTest, EachOpeningTakesTheTemplateOfTheEventThatIsCurrent) {
    begin();
    MadeAssets package{{{"windows.json", R"({ "type": "UiSceneSettings", "phone": { "ViewControllers": ["own"] } })"},
                        {"own.json", R"({ "use": "events/popups/finish",
                            "set": { "Content/Card.children": [ { "use": "events/popups/content_gift" } ] } })"}}};
    door().AddSceneSettingsEvent(900, 7, package.get<ui::UiSceneSettingsBase>("windows"));
    for (const std::uint32_t eventId : {8, 7, 8}) {
        door().SetCurrent(900, eventId);
        door().OpenCommonFinish(timeUp());
        waitForScreen("g_event_time_over");
        EXPECT_EQ(seesPicture("events/popups/gift"), eventId == 7);
        go("common_ok", menu);
    }
}

// The loading screen is a full window laid over the alert. Once it is gone the alert must still be
// on screen with its callback attached, and its button must call that callback exactly once.
TEST_F(EventUiTest, AnAlertThatAFullWindowHasCoveredStillAnswers) {
    begin();
    popups().ShowAlert({NoInternet, note("ok")}, "banner");
    waitForScreen("no_internet_popup");
    door().ShowLoadingScreen(nullptr, popups().Meta);
    waitForScreen("loading_screen");
    back();
    go("common_ok", menu);
    EXPECT_EQ(happened(), Strings{"ok"});
}

TEST_F(EventUiTest, AlertsAnswerTheirButtonsAndTheBackKey) {
    begin();
    // The columns are the alert, its screen id, the name it reports to analytics, the text key of
    // the button to press and the expected action. A null key stands for the Back key, which
    // answers "ok", as the main button does.
    const std::tuple<EventsAlertPopupType, const char*, const char*, const char*, const char*> cases[] = {
        {NoInternet, "no_internet_popup", "g_event_no_connection", "common_ok", "ok"},
        {NoDiskSpace, "storage_full_popup", "g_event_full_storage", nullptr, "ok"},
        {SomethingWrong, "smth_wrong_popup", "g_event_smth_wrong", nullptr, "ok"},
        {SomethingWrong, "smth_wrong_popup", "g_event_smth_wrong", "um_smth_wrong_popup_button", "contact_us"}};
    for (const auto& [type, screenId, name, button, action] : cases) {
        EXPECT_TRUE(popups().ShowAlert({type, note("ok"), note("contact_us")}, "banner"));
        waitForScreen(screenId);
        // While one alert is open another is refused. The refused one has no callbacks, so the
        // note checked below must come from the first.
        EXPECT_FALSE(popups().ShowAlert({NoInternet}, "banner"));
        EXPECT_EQ(sees(text("um_smth_wrong_popup_button")), type == SomethingWrong);
        button ? tapText(text(button)) : back();
        // Called for every row, so that it also proves that no support sheet came up after "ok".
        // Only the "contact_us" answer may bring one.
        EXPECT_EQ(answerSheet(), action == std::string("contact_us")) << "the support desk";
        waitForScreen(menu);
        EXPECT_EQ(happened(), Strings{action});
        EXPECT_EQ(reported("lo_screen", "type").back(), name);
        EXPECT_EQ(reported("lo_screen_action", "action").back(), action);
    }
}

/// An event whose packages are as the test says, and its opener. Its screen is the promo popup.
struct Waiter : ICommonEventInstance, CommonEventScreenOpenerBase {
    // The opener wants the event it opens, and here both are the same object. The reference is
    // valid at this point because ICommonEventInstance stands first in the list of bases and is
    // already constructed.
    Waiter() : CommonEventScreenOpenerBase(static_cast<ICommonEventInstance&>(*this)) {}
    // The action runs when the event can be shown, which may be long after this call, and it
    // captures `this`; the Waiter has to live until then. It returns false when hasScreen is off,
    // which plays an event that is ready but has nothing to open.
    bool Open() {
        return TryOpen(popups().OpenerActions([this](auto&) { return hasScreen && door().OpenCommonPromo(promo()); }),
                       "banner");
    }

    std::uint32_t EventId() const override { return 7; }
    // No test sets isReady, so this and IsCanShowFullUi() answer false throughout. Where a wait
    // has to succeed, the test raises CanShowFullUi itself.
    bool IsLevelsValid() const override { return isReady; }
    bool IsCanShowBanner() const override { return true; }
    bool IsCanShowFullUi() const override { return isReady; }
    void Initialize() override {}
    void UpdateConfig(const MasterConfigEvent&) override {}

    std::string_view ReasonToRefuse() const override { return isAllowed ? "" : "not yet"; }
    bool IsHasValidationError() const override { return isInvalid; }
    bool IsHasCrossValidationError() const override { return false; }
    DownloadInfo GetDownloadInfo() const override { return info; }
    void ResetFailsAndRestartDownload() override { ++restarts; }
    // The subscription goes into the caller's collection, so the caller decides how long it lasts.
    // The last callback is ignored, as these tests play failures through DownloadFailed alone.
    void SubscribeToFails(engine::Subscriptions& waiting, std::function<void(PackageCallbackReason)> downloadFail,
                          std::function<void()>) override {
        waiting.add(DownloadFailed.subscribe(downloadFail));
    }

    DownloadInfo info;
    bool isAllowed = true, isReady = false, isInvalid = false, hasScreen = true;
    int restarts = 0;
    engine::Event<PackageCallbackReason> DownloadFailed;
};

TEST_F(EventUiTest, AnEventThatIsntReadyShowsWhy) {
    begin();
    // The rows also fix which reason wins. A validation error gives the general alert; no space
    // beats offline; offline beats another error. Downloads that have all finished with an offline
    // error are restarted once if the network is back, and the loading screen shows. With the
    // network still away the alert comes and nothing is restarted.
    const struct {
        decltype(Waiter::info) info;  // offline, no space, another error, all finished
        bool isInvalid, isOnline;
        const char* screen;
        int restarts = 0;
    } cases[] = {{{}, true, true, "smth_wrong_popup"},
                 {{true, false, false, true}, false, true, "loading_screen", 1},
                 {{false, false, true, true}, false, false, "no_internet_popup"},
                 {{}, false, true, "loading_screen"},
                 {{true, true, false, false}, false, true, "storage_full_popup"},
                 {{true, false, true, false}, false, true, "no_internet_popup"},
                 {{false, false, true, false}, false, true, "smth_wrong_popup"}};
    for (const auto& each : cases) {
        Waiter ev;
        ev.info = each.info, ev.isInvalid = each.isInvalid, ev.isAllowed = false;
        setOnline(each.isOnline);
        // The first try falls on a refusal and must show nothing. The second returns true even if
        // all that appears is an alert, so true doesn't mean that the event's own screen is open.
        EXPECT_FALSE(ev.Open());
        ev.isAllowed = true;
        EXPECT_TRUE(ev.Open());
        waitForScreen(each.screen);
        EXPECT_EQ(ev.restarts, each.restarts);
        back();
        waitForScreen(menu);
        // After the player has left, nobody may listen to this event any more. `ev` dies at the
        // end of the pass, and a handler left on it would show that the wait outlived its screen.
        EXPECT_FALSE(ev.CanShowFullUi.hasHandlers() || ev.DownloadFailed.hasHandlers());
    }
}

TEST_F(EventUiTest, NoWaitOnTheLoadingScreenIsEndless) {
    begin();
    Waiter ev;
    // `end` runs only when the loading screen is up, so the signal meets a wait in progress. One
    // Waiter serves all four waits, so each must leave it fit for the next.
    const auto waitAnd = [&](const std::function<void()>& end, const std::string& screenId) {
        EXPECT_TRUE(ev.Open());
        waitForScreen("loading_screen");
        end();
        waitForScreen(screenId);
    };
    waitAnd([&] { ev.DownloadFailed.raise(PackageCallbackReason::NoSpace); }, "storage_full_popup");
    back();
    waitForScreen(menu);
    // The event ends first and only then reports that it is ready. The late signal must open
    // nothing, so the player lands in the menu.
    waitAnd([&] { ev.OnTerminated(), ev.CanShowFullUi.raise(); }, menu);
    // The signal comes but the screen refuses to open. The loading screen has to go anyway, or the
    // player would be left in front of it.
    ev.hasScreen = false;
    waitAnd([&] { ev.CanShowFullUi.raise(); }, menu);
    ev.hasScreen = true;
    waitAnd([&] { ev.CanShowFullUi.raise(); }, "g_promo_popup");
}

TEST_F(EventUiTest, WhoeverWaitsForASilentHostSoonHearsWhatIsWrong) {
    constexpr float Patience = 16;
    begin();
    Waiter ev;
    EventResourcesWait tapped;
    engine::Event<PackageCallbackReason> loaded;
    // Both ways of waiting get a host that says nothing: the Waiter raises no event, and the
    // second way has an empty start function, so `loaded` stays silent too. Only a time limit
    // inside the wait can end it, and it must do so within Patience seconds.
    const std::function<void()> ways[] = {
        [&] { ev.Open(); }, [&] { tapped.Open({popups(), "banner", false, [] {}, [] { return false; }}, loaded); }};
    for (const auto& open : ways)
        for (const auto& [isOnline, alert] : {std::pair(true, "smth_wrong_popup"), {false, "no_internet_popup"}}) {
            open();
            waitForScreen("loading_screen");
            // The network changes only after the loading screen has come up, so both rows begin
            // alike. What counts is its state when the patience runs out: online gives the general
            // alert, offline the one about the connection.
            setOnline(isOnline);
            waitForScreen(alert, Patience);
            setOnline(true);
            go("common_ok", menu);
        }
}

TEST_F(EventUiTest, ResourcesThatComeAtOnceStillLeaveTheLoadingScreenItsSecond) {
    begin();
    using enum PackageCallbackReason;
    EventResourcesWait tapped;
    engine::Event<PackageCallbackReason> loaded;
    const auto open = [&](PackageCallbackReason reason) {
        // The start function raises `loaded` itself, so the answer is there at once. The last
        // function returns false, so even Success opens no screen and ends in the general alert.
        // `reason` is copied because it is a parameter that is gone when open() returns.
        tapped.Open({popups(), "banner", false, [&, reason] { loaded.raise(reason); }, [] { return false; }}, loaded);
    };
    for (const auto& [reason, screenId] : {std::pair(NoSpace, "storage_full_popup"), {Success, "smth_wrong_popup"}}) {
        open(reason);
        // The answer has long arrived by now, yet the loading screen must still be up. It stays
        // for about a second so that it doesn't merely flash by.
        wait(0.8f);
        EXPECT_EQ(screen(), "loading_screen");
        waitForScreen(screenId);
        go("common_ok", menu);
    }
    open(Error);
    wait(0.5f);
    // The player leaves after half a second, while the alert for the error is still held back. Two
    // seconds after the opening the menu must still be on top, so the pending alert has been
    // dropped.
    back();
    wait(1.5f);
    EXPECT_EQ(screen(), menu) << "the player has given up";
}

struct ProbeBanner : CommonEventBanner {
    // Static, so that a test can read them after the banners themselves are gone. They add up over
    // all banners of a test and are emptied in SetUp().
    static inline std::vector<std::uint32_t> shown, clicks;

    ProbeBanner() : CommonEventBanner(900, {"um_timer_d", "um_timer_h", "um_timer_m", "um_timer_s"}) {}
    // Notes the event, starts the countdown to a fixed moment and leaves the rest to the base
    // class, which receives onDone. The tests move the clock near that moment to see the countdown
    // end.
    void Show(std::function<void()> onDone) override {
        shown.push_back(EventId());
        ShowCountdown(extensions::ToUnixTimestamp(core::DateTime(2026, 3, 4, 17, 30)));
        CommonEventBanner::Show(std::move(onDone));
    }
    CommonEventBannerAnalytics* BannerAnalytics() const override { return &analytics; }
    void OnClick() override { clicks.push_back(EventId()); }

    // Mutable because BannerAnalytics() is const but has to hand out a pointer through which the
    // object can be changed.
    mutable CommonEventBannerAnalytics analytics{popups().Meta, [] { return 0u; }};

    REFLECT(ProbeBanner, (CommonEventBanner))
};
const engine::Registered<ProbeBanner> probeBanner;

class EventBannerTest : public EventUiTest {
protected:
    // The assets and the empty lists have to be in place before begin() starts the game. The
    // themes come after it, because they are added to the EventsController of the running game.
    // They belong to event 7 of type 900, so event 8 has none from here.
    void SetUp() override {
        setInAsset("events/context.json", "eventTypes", engine::Value::array({"events/probe"}));
        std::ofstream(dataFolder().parent_path() / "assets/events/probe.json") << R"({ "type": "ProbeFactory" })";
        ProbeBanner::shown = ProbeBanner::clicks = {};
        begin();
        EventsController::Instance()->Themes().AddThemesProvider(
            900, 7, package.get<CommonEventThemesProviderSimpleScriptableStrings>("themes").get());
    }
    static IEventTypeProviderBanner& type() {
        return static_cast<IEventTypeController&>(*probe::Type::instance).ProviderBanner();
    }
    BannerRequestMeta banner(std::uint32_t eventId, std::uint32_t startDate) {
        return {900, eventId, package.get<engine::Template>("banner"), startDate};
    }
    // `meanwhile` runs while another screen is up. Coming back makes the menu look at the offered
    // banners afresh, without any show or hide request from the type.
    void leaveAndReturn(const std::function<void()>& meanwhile) {
        go("tab_me", "me");
        meanwhile();
        door().OpenStartScreen();
        waitForScreen(menu);
    }

    // The banner's background and text use the colour "paper", its stamp the sprite "stamp" and
    // the state "stamped". The day theme, which is the default, has all three; the night theme
    // lacks "stamped". Being disabled changes only the alpha, to 0.5.
    MadeAssets package{
        {{"banner.json", R"({ "name": "Banner", "Image": {}, "ProbeBanner": { "button": ".", "timer": "Timer" },
            "CommonEventsThemedStatesButton": {
              "normalStateData": { "StateElements": [ { "Graphic": ".", "Key": "paper" } ] },
              "statesData": [
                { "State": "Disabled", "Alpha": 0.5, "StateElements": [ { "Graphic": ".", "Key": "paper" } ] } ] },
            "CommonEventsThemedColorList": { "elements": [ { "Graphic": "Text", "Key": "paper" } ] },
            "CommonEventsThemedSpriteList": { "elements": [ { "Image": "Stamp", "Key": "stamp" } ] },
            "CommonEventsThemedStateList": { "elements": [ { "Object": "Stamp", "Key": "stamped" } ] },
            "children": [
              { "name": "Stamp", "active": false, "rect": { "size": [40, 40] }, "Image": {} },
              { "name": "Text", "Label": { "font": "fonts/bold" },
                "CommonEventsLocalizedTmpText": { "key": "events_promo_title" } },
              { "use": "events/timer", "rect": { "at": "top" } } ] })"},
         {"day.json", R"({ "type": "ThemeStringKeysSetting", "colors": [ { "Key": "paper", "Value": "#ff0000" } ],
            "sprites": [ { "Key": "stamp", "Value": "events/popups/gift" } ],
            "states": [ { "Key": "stamped", "Value": true } ] })"},
         {"night.json", R"({ "type": "ThemeStringKeysSetting", "colors": [ { "Key": "paper", "Value": "#0000ff" } ],
            "sprites": [ { "Key": "stamp", "Value": "events/popups/rosette" } ] })"},
         {"themes.json", R"({ "type": "CommonEventThemesProviderSimpleScriptableStrings",
            "themes": [ { "IsDefault": true, "Theme": "day" }, { "Key": "Night", "Theme": "night" } ] })"}}};
};

TEST_F(EventBannerTest, ABannerTakesItsEventsLooksCountsDownAnswersAndGoes) {
    // The banner is offered in both ways: in the list that the type gives when asked, and as a
    // request that the type raises itself.
    const auto show = [&] {
        probe::Type::instance->banners = {banner(7, 1)};
        type().BannerRequestShow.raise(banner(7, 1));
        wait(2);
    };

    // The same event is requested twice, yet there must be one banner and one report to analytics.
    show(), show();
    ASSERT_EQ(sight::active<ProbeBanner>().size(), 1u);
    tapText(text("events_promo_title"));
    EXPECT_EQ(ProbeBanner::clicks, std::vector{7u});
    EXPECT_EQ(Journal::Events("lo_show_banner").size(), 1u);
    EXPECT_EQ(findText(text("events_promo_title"))->color(), engine::Color(1, 0, 0));
    find<CommonEventsThemedStatesButton>()->setInteractable(false);
    EXPECT_EQ(find<ProbeBanner>()->get<engine::Image>()->color(), engine::Color(1, 0, 0, 0.5f));
    EXPECT_TRUE(seesPicture("events/popups/gift"));
    // The banner is already on screen and must follow the new theme: red turns to blue while the
    // 0.5 alpha of the disabled button stays. The stamp changes its picture and remains visible,
    // although the night theme says nothing about its state.
    ui::ThemeManager::SetThemeStatic(1);
    EXPECT_EQ(find<ProbeBanner>()->get<engine::Image>()->color(), engine::Color(0, 0, 1, 0.5f));
    EXPECT_TRUE(seesPicture("events/popups/rosette")) << "a state that the theme lacks stays as it is";

    EXPECT_TRUE(sees("2d 05h"));
    // Three seconds before the end the countdown is seen at one second; two and a half seconds
    // later it has passed zero and the timer has to be gone.
    setDate(core::DateTime(2026, 3, 4, 17, 29, 57));
    waitForText("0m 01s");
    wait(2.5f);
    EXPECT_FALSE(find<CommonUiTimer>());

    type().BannerRequestHide.raise(900, 7);
    waitUntil("the banner to go", [&] { return !find<ProbeBanner>(); });

    show();
    // No hide request is raised here. The type just stops offering the event, and returning to the
    // menu must be enough to remove the banner.
    leaveAndReturn([] { probe::Type::instance->banners.clear(); });
    EXPECT_FALSE(find<ProbeBanner>()) << "its event has ended while the menu was away";
}

TEST_F(EventBannerTest, TheEarlierEventIsShownFirstAndAHiddenTypeShowsNone) {
    // The flag says whether the type is enabled, in spite of the method's name: false hides its
    // banners and true brings them back.
    const auto allow = [](bool isEnabled) {
        EventsController::Instance()->PublicApi().Events.SetSubsTemporarilyDisabledState({900}, isEnabled);
    };
    probe::Type::instance->banners = {banner(7, 200), banner(8, 100)};
    allow(false);
    type().BannerRequestShow.raise(banner(7, 200));
    EXPECT_FALSE(find<ProbeBanner>());
    leaveAndReturn([] {});
    EXPECT_FALSE(find<ProbeBanner>());

    leaveAndReturn([&] { allow(true); });
    // Event 7 stands first in the list but starts at 200, event 8 at 100, so 8 is shown first.
    // `shown` has been collecting since SetUp(), so two entries also prove that nothing was shown
    // while the type was hidden.
    EXPECT_EQ(ProbeBanner::shown, (std::vector{8u, 7u}));
}

}  // namespace
