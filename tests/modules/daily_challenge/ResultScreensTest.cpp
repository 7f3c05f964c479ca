/*
 * Drives the win and lose screens with probe widgets whose animations end only when a test says
 * so. A test offers widgets, which fills the settings, then opens a screen with win() or lose(),
 * passes time with step() and reads back what is shown. Offers have to come before the opening.
 * The settings connect the screen to counters, to the list of requests for the calendar and to the
 * event that asks widgets to leave. Much of it is about order: widgets appear, animate one after
 * another, and only then does the button lead on to the calendar.
 */
#include "engine/draw/Camera.h"
#include "modules/daily_challenge/results/DailyChallengeLoseScreen.h"
#include "modules/daily_challenge/results/DailyChallengeWinScreen.h"
#include "ui/framework/popups/NimboPopup.h"
#include "ui/widgets/Widgets.h"
#include "ui/widgets/common/Texts.h"

namespace {

using namespace quillora;
using namespace quillora::daily;
using widgets::Translate;
using Names = std::vector<std::string>;

struct ProbeData : widgets::NimboAbstractWidgetControllerData {
    ProbeData(std::uint32_t id, std::string name)
        : NimboAbstractWidgetControllerData({id}, {}), Name(std::move(name)) {}
    std::string Name;
    // Read by Probe::Initialize, so a test sets them between offer() and the opening.
    bool IsAnimated = false, NeedsFocus = false;
};

/// A widget whose animation lasts until the test ends it.
struct Probe : widgets::AbstractWidgetController {
    engine::CanvasGroup& Group() const override { return *get<engine::CanvasGroup>(); }
    engine::RectTransform& ContentParent() const override { return object().child(0).rect(); }
    void Initialize(std::shared_ptr<widgets::NimboAbstractWidgetControllerData> given) override {
        data = std::dynamic_pointer_cast<ProbeData>(given);
        object().setName(data->Name);
        SetHasAnimation(data->IsAnimated);
        SetIsNeedFocusForAnimation(data->NeedsFocus);
    }
    // The count is 1 while subscribed and 0 after; another number would show a call left out or
    // made twice.
    void Subscribe() override { ++subscriptions; }
    void Unsubscribe() override { --subscriptions; }
    void Show() override { object().setActive(true), OnShow.raise(); }
    void Hide() override { object().setActive(false), OnHide.raise(); }
    void OnOrientationChanged() override {}
    void OnWidgetTerminationRequest(const widgets::NimboWidgetId& id) override {
        if (id == data->Id) Hide();
    }
    // Kept, not called: the screen waits until the test calls it. That it is set also tells the
    // tests that the widget's turn has begun.
    void LaunchAnimation(std::function<void()> onComplete) override { endAnimation = std::move(onComplete); }
    bool GetWidgetStateOnShow() const override { return true; }

    std::shared_ptr<ProbeData> data;
    std::function<void()> endAnimation;
    int subscriptions = 0;

    REFLECT(Probe, (widgets::AbstractWidgetController))
};

struct OldProbe : ui::AbstractWidgetController {
    engine::CanvasGroup& Group() const override { return *get<engine::CanvasGroup>(); }
    engine::RectTransform& ContentParent() const override { return object().child(0).rect(); }
    void Initialize(const std::any& name) override { object().setName(std::any_cast<const char*>(name)); }
    engine::Event<>& OnShow() override { return shown; }
    engine::Event<>& OnHide() override { return hidden; }
    void Subscribe() override {}
    void Unsubscribe() override {}
    void Show() override { object().setActive(true), shown.raise(); }
    void Hide() override { object().setActive(false), hidden.raise(); }

    engine::Event<> shown, hidden;

    REFLECT(OldProbe, (ui::AbstractWidgetController))
};

const engine::Registered<Probe> probeType;
const engine::Registered<OldProbe> oldProbeType;

// The type's name is both the template's name and the key of the component in it, so it has to be
// a registered type. The CanvasGroup and the child are what Group() and ContentParent() look up.
std::pair<std::string, std::string> templateWith(const std::string& type) {
    return {type, R"({ "name": "Probe", "children": [ { "name": "Body" } ],
        "CanvasGroup": {}, "LayoutElement": { "minHeight": 240 }, ")" +
                      type + R"(": {} })"};
}

class ResultScreensTest : public widgets::WidgetsTest {
protected:
    ResultScreensTest() : WidgetsTest("phone", {templateWith("Probe"), templateWith("OldProbe")}) {
        for (const char* catalog : {"daily/results/windows", "windows/common"})
            windows.AddUiSceneSettings(*asset<ui::UiSceneSettingsBase>(catalog));
        engine::Object::create("Camera").add<engine::Camera>();
        settings.Month = core::DateTime(2026, 3, 2);
        settings.OpenDailyChallengeCalendar = [this](const auto& corners) { stars.push_back(corners); };
        // The screen hands its handler in here, so that termination.raise({2}) asks the widget
        // with id 2 to leave.
        settings.InternalSubscribe = [this](const auto& handler) { termination.subscribe(handler); };
        settings.InternalUnsubscribe = [this](const auto& handler) { termination.unsubscribe(handler); };
        settings.WidgetAnimationComplete = [this] { ++animationsCompleted; };
    }
    ~ResultScreensTest() override { windows.Unload(); }  // while what their settings name is still there

    /// Its identity is its number among those offered, from 1.
    ProbeData& offer(std::string name, bool isAnimated = false, int priority = 0) {
        // Numbered before push_back, hence the + 1. The returned object is shared with the
        // settings, so what a test changes in it before the opening reaches the probe.
        const auto data = std::make_shared<ProbeData>(settings.Widgets.size() + 1, std::move(name));
        data->IsAnimated = isAnimated;
        settings.Widgets.push_back({priority, templateOf<widgets::AbstractWidgetController>("Probe"), data});
        return *data;
    }
    void win() {
        settings.Ui = {1, true, true, true, true};
        result = windows.Open<DailyChallengeWinScreen>(settings, false);
    }
    void lose(float progress) {
        settings.Ui = {.Progress = progress, .NeedFadeOnStart = true};
        result = windows.Open<DailyChallengeLoseScreen>(settings, false);
        step(0.1f);
    }
    void collect() { tapText(Translate("dc_winscreen_collect")); }

    engine::ScrollView& scroll() const { return *result->getInChildren<engine::ScrollView>(); }
    engine::Object& content() const { return scroll().content()->object(); }
    Probe& probe(const std::string& name) const { return *content().find(name)->get<Probe>(); }
    engine::Rect star() const { return content().find("Picture/Preview/Star")->rect().worldRectangle(); }
    /// What is switched on after the screen's own parts; a gap is "-".
    Names list() const {
        Names names;
        for (std::size_t i = content().find("Below")->siblingIndex() + 1; i < content().childCount(); ++i)
            if (const engine::Object& child = content().child(i); child.active())
                names.push_back(child.name() == "EmptySpace" ? "-" : child.name());
        return names;
    }

    DailyChallengeLoseScreenSettings settings;
    engine::Ref<DailyChallengeGameResultScreen> result;
    engine::Event<const widgets::NimboWidgetId&> termination;
    std::vector<std::array<engine::Vec2, 2>> stars;  ///< one for each request for the calendar
    int animationsCompleted = 0;
};

TEST_F(ResultScreensTest, WidgetsStandByPriorityAndLeaveWhenAskedTo) {
    const ProbeData& late = offer("Late", false, 3);
    offer("First", false, 0);
    settings.WidgetsLegacy = {{1, templateOf<ui::AbstractWidgetController>("OldProbe"), "Old"}};
    win();
    step(1.5f);
    EXPECT_EQ(list(), (Names{"First", "-", "Old", "-", "Late"}));
    // Third on the screen, yet 1: the count starts at 0 and leaves the old widget out.
    EXPECT_EQ(late.AnalyticsData.WidgetPosition, 1);
    EXPECT_EQ(probe("First").subscriptions, 1);
    termination.raise({2});
    EXPECT_EQ(list(), (Names{"Old", "-", "Late"}));

    // The next opening has its own, and centres the star when the last of them has left.
    windows.Back();
    settings.Widgets = {}, settings.WidgetsLegacy = {};
    offer("Only");
    win();
    step(1.5f);
    EXPECT_EQ(list(), (Names{"Only", "-"}));
    const float high = star().y;
    termination.raise({1});
    step();
    // A lower y is further down: the star has moved to the middle, and nothing is left to scroll.
    EXPECT_LT(star().y, high);
    EXPECT_FALSE(scroll().enabled());
}

TEST_F(ResultScreensTest, AnimationsTakeTurnsWhileTheButtonWaits) {
    offer("A", true);
    offer("B", true).NeedsFocus = true;
    offer("C");
    win();
    // The seconds add up: no widget is visible at 0.55, one at 0.7, two at 0.9 and three at 1.1.
    for (const auto& [seconds, begun] : {std::pair(0.55f, 0), {0.15f, 1}, {0.2f, 2}, {0.2f, 3}}) {
        step(seconds);
        const auto isSeen = [](const Probe* each) { return each->Group().alpha() > 0; };
        EXPECT_EQ(std::ranges::count_if(content().allInChildren<Probe>(), isSeen), begun);
    }
    step(1);
    // Both are ignored while A animates: they neither start B early nor are remembered, as stars
    // is still empty after the last animation.
    collect();
    key(engine::Key::Back);
    EXPECT_FALSE(probe("B").endAnimation);
    probe("A").endAnimation();
    step(0.5f);
    // B asks for focus, so it is scrolled to the middle of the view for its turn.
    EXPECT_NEAR(engine::Vec2(Spot(probe("B"))).y, engine::Vec2(Spot(scroll())).y, 1);
    EXPECT_EQ(animationsCompleted, 0);
    probe("B").endAnimation();
    step(1);
    EXPECT_EQ(animationsCompleted, 1);
    EXPECT_TRUE(stars.empty());
    step(0.5f);
    EXPECT_FLOAT_EQ(scroll().verticalNormalizedPosition(), 1) << "the result is hidden";

    // The star was scrolled away, and comes back for its flight.
    scroll().setVerticalNormalizedPosition(0);
    step();
    collect();
    key(engine::Key::Back);
    step(0.6f);
    EXPECT_TRUE(stars.empty());
    step(0.3f);
    ASSERT_EQ(stars.size(), 1u);
    // The corners are fractions of the screen; left and right that add up to 1 put the star in the
    // middle across.
    const auto [lowerLeft, upperRight] = stars[0];
    EXPECT_NEAR(lowerLeft.x + upperRight.x, 1, 0.01f);
    EXPECT_GT(lowerLeft.y, 0.5f);
    EXPECT_LT(upperRight.y, 1);
    EXPECT_EQ(probe("A").subscriptions, 0);
}

TEST_F(ResultScreensTest, AWidgetThatIsGoneBeforeItsTurnOrDuringItIsPassedOver) {
    // Ids run from 1, so 3 is Terminated. All five have animations, and DiesPlaying has the first
    // turn.
    for (const char* name : {"DiesPlaying", "DiesWaiting", "Terminated", "FailsPlaying", "Last"}) offer(name, true);
    win();
    step(2);
    probe("DiesWaiting").object().destroy();
    termination.raise({3});
    probe("DiesPlaying").object().destroy();
    step();
    EXPECT_FALSE(probe("Terminated").endAnimation);
    // Its turn has begun, but the callback is thrown away uncalled; the screen has to notice this
    // and pass on to Last.
    ASSERT_TRUE(std::exchange(probe("FailsPlaying").endAnimation, nullptr));
    step();
    probe("Last").endAnimation();
    step();
    // The button works only after the queue has ended, so the one request proves that no widget is
    // still awaited.
    collect();
    step(1);
    EXPECT_EQ(stars.size(), 1u);
}

TEST_F(ResultScreensTest, AScreenThatWasCoveredDuringAnAnimationComesBackUsable) {
    offer("A", true);
    win();
    step(0.7f);
    // Kept to prove that the same widget comes back, not a new one. Its animation is never ended
    // here, so the return itself has to free the button and leave the widget fully visible and in
    // its place.
    const engine::Ref before = &probe("A");
    windows.Open<ui::SingleWindow>();
    step(1);
    windows.Back();
    step(0.1f);
    ASSERT_EQ(&probe("A"), before.get());
    EXPECT_EQ(before->Group().alpha(), 1);
    EXPECT_EQ(before->ContentParent().anchoredPosition(), engine::Vec2());
    collect();
    step(1);
    EXPECT_EQ(stars.size(), 1u);
}

TEST_F(ResultScreensTest, AScreenComesBackAtItsTopUnlessThePlayerHasScrolled) {
    offer("A");
    offer("B", true).NeedsFocus = true;
    win();
    step(2);
    // 1 is the top, 0 the bottom. The place is checked before the screen is covered, and the one
    // found after its return is given back.
    const auto placeAfter = [&](float place) {
        EXPECT_NEAR(scroll().verticalNormalizedPosition(), place, 0.01f);
        windows.Open<ui::SingleWindow>();
        step(1);
        windows.Back();
        step(1);
        return scroll().verticalNormalizedPosition();
    };
    // The screen itself scrolled down to show B, so it returns to the top. A place set from
    // outside, even the same 0, counts as the player's and stays.
    EXPECT_NEAR(placeAfter(0), 1, 0.01f);
    for (const float place : {0.4f, 0.f}) {
        scroll().setVerticalNormalizedPosition(place);
        EXPECT_NEAR(placeAfter(place), place, 0.01f);
    }
}

TEST_F(ResultScreensTest, AnOpenResultFitsAnotherScreenAsOneThatOpensThere) {
    offer("A");
    win();
    step(1);
    const auto place = [this] { return engine::Vec2(Spot(probe("A"))).y; };
    const float onPhone = place();
    // The phone comes last, so that the place after the loop can be compared with onPhone.
    for (const char* device : {"narrow phone", "tablet", "small phone", "phone"}) {
        engine::app().device().use(engine::DeviceProfile::named(device));
        step(1);
        const float moved = place();
        windows.Back();
        win();
        step(1);
        EXPECT_NEAR(moved, place(), 1) << device;
        const engine::Rect widget = probe("A").rect().worldRectangle(), window = scroll().rect().worldRectangle();
        // Share of the widget above the window's lower edge: as good as hidden or more than half
        // seen is allowed, a strip such as 0.2 is not.
        const float seen = (widget.yMax() - window.yMin()) / widget.height;
        EXPECT_TRUE(seen < 0.01f || seen > 0.5f) << "cut on " << device;
    }
    EXPECT_NEAR(place(), onPhone, 1);

    windows.Back();
    lose(0);
    const auto glow = [this] {
        return result->object().find("Area/Stage/Scroll/Content/Picture/Preview/Day/Glow")->rect().scale().x;
    };
    const float onThisPhone = glow();
    engine::app().device().use(engine::DeviceProfile::named("tablet"));
    step(1);
    EXPECT_GT(glow(), onThisPhone);
}

TEST_F(ResultScreensTest, TheLoseScreenNamesTheProgressAndHidesForARestartOnlyWhenTheGameAgrees) {
    bool agrees = false;
    int restarts = 0;
    settings.OnCheckForRestart = [&] { return agrees; };
    settings.OnRestart = [&] { ++restarts; };
    // 0.379 gives 37, cut off and not rounded to 38; 1.2 is held at 100. The first round refuses
    // the restart, the second agrees.
    for (const auto& [progress, percent] : {std::pair(0.379f, 37), {1.2f, 100}}) {
        lose(progress);
        EXPECT_TRUE(label(engine::fillPattern(Translate("dc_losescreen_title"), percent)));
        tapText(Translate("dc_losescreen_restart"));
        EXPECT_EQ(result->IsShown(), !agrees);
        windows.Back();
        agrees = true;
    }
    // Two taps, two calls: the refused restart is passed on to OnRestart too.
    EXPECT_EQ(restarts, 2);
    EXPECT_TRUE(stars.empty());
}

}  // namespace
