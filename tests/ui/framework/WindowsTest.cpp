#include "Windows.h"

#include "engine/app/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "ui/framework/transitions/NimboTransition.h"

namespace quillora::ui {

namespace {

using engine::ScreenOrientation;
using Lines = std::vector<std::string>;

const RegisteredWindows<'A', 'B', 'C', 'P', 'Q', 'O'> windows;
const engine::Registered<SingleWindow> single;

using A = TestWindow<'A'>;
using B = TestWindow<'B'>;
using C = TestWindow<'C'>;
using P = TestWindow<'P'>;
using Q = TestWindow<'Q'>;
using O = TestWindow<'O'>;

/// Three plain windows, one that ends when it closes, and two animated popups.
class NavigationTest : public WindowsTest {
protected:
    NavigationTest() {
        const std::string views = Template<TestView<'A'>>("a") + "," + Template<TestView<'B'>>("b") + "," +
                                  Template<TestView<'C'>>("c", "", R"(, "CanvasGroup": {})") + "," +
                                  Template<TestView<'O'>>("o", R"("isOneOff": true)") + "," +
                                  Template<TestView<'P'>>("p", "", Animated);
        Catalog("catalog", R"("phone": { "Windows": [)" + views + R"(], "ViewControllers": [)" +
                               Template<SingleWindow>("s", "", Animated) + "] }");
        Catalog("module",
                R"("phone": { "Windows": [)" + Template<TestView<'Q'>>("q", R"("isOneOff": true)", Animated) + "] }");
        manager.Initialize({&Read("catalog"), &Read("module")}, nullptr);
    }
};

TEST_F(NavigationTest, EachChangeTellsItsStepsInOrder) {
    manager.Open<A>();
    EXPECT_EQ(Told(), (Lines{"A init", "A after show", "A subscribe", "opened A"}));
    manager.Open<B>(5, false);
    EXPECT_EQ(Told(), (Lines{"B init", "B open 5", "A unsubscribe", "A after hide", "closed A", "B after show",
                             "B subscribe", "opened B"}));
    manager.Back();
    EXPECT_EQ(Told(), (Lines{"B unsubscribe", "B after hide", "closed B", "A after show", "A subscribe", "opened A"}));

    manager.Open<P>(true);
    EXPECT_EQ(Told(), (Lines{"P init", "A unsubscribe", "A after hide", "opened P"}));
    EXPECT_EQ(manager.Back(), nullptr) << "while the popup is still on its way";
    step(0.5f);
    EXPECT_EQ(Told(), (Lines{"P after show", "P subscribe"}));
    manager.Back();
    EXPECT_EQ(Told(), (Lines{"A after show", "P unsubscribe", "opened A"}));
    step(0.3f);
    EXPECT_EQ(Told(), (Lines{"P after hide", "closed P", "A subscribe"}));

    manager.Open<B>();
    manager.Open<C>();
    manager.Open<O>();
    Told();
    manager.Back(2);
    EXPECT_EQ(Told(), (Lines{"C after hide", "closed C", "O unsubscribe", "O after hide", "closed O", "O finalize",
                             "B after show", "B subscribe", "opened B"}));
    manager.BackToSelectWindow<A>();
    EXPECT_EQ(Told(), (Lines{"B unsubscribe", "B after hide", "closed B", "A after show", "A subscribe", "opened A"}));
    manager.Open<B>();
    Told();
    EXPECT_TRUE(manager.Close<A>());
    EXPECT_EQ(Told(), (Lines{"A after hide", "closed A"}));
    EXPECT_FALSE(manager.CloseTopmost(false));
    EXPECT_EQ(manager.GetTop(), nullptr);
    EXPECT_EQ(Told(), (Lines{"B unsubscribe", "B after hide", "closed B"}));
}

TEST_F(NavigationTest, AWindowInTheMiddleOfAnotherChangeIsNotLost) {
    manager.Open<A>();
    manager.Open<Q>(true);
    step(0.5f);
    manager.Back();
    step(0.1f);
    Q* again = manager.Open<Q>(true);  // while it still goes away
    step(1);
    EXPECT_EQ(manager.GetTop(), again);
    EXPECT_EQ(withInput, (std::multiset<std::string>{"Q"}));

    // Shown at once while it goes away, and closed again before it was gone.
    manager.Back();
    manager.Open<Q>(
        true, std::make_shared<NimboTransition>(NimboTransitionType::Forward, NimboTransitionDirection::DownToUp));
    manager.Open<C>();
    step(1);
    EXPECT_EQ(withInput, (std::multiset<std::string>{"C"}));
    manager.BackToSelectWindow<A>();
    manager.Open<Q>(true);
    step(1);

    // The module of a window that is on its way out ends: the one below must not wait for it.
    manager.Back();
    manager.RemoveSceneSettings(Read("module"));
    step(1);
    EXPECT_EQ(withInput, (std::multiset<std::string>{"A"}));
}

TEST_F(NavigationTest, APopupOpensAndClosesWhileTheGameIsPaused) {
    engine::app().clock().setTimeScale(0);
    manager.Open<A>();
    manager.Open<P>(true);
    step(0.5f);
    EXPECT_TRUE(withInput.contains("P"));
    manager.Back();
    step(0.3f);
    EXPECT_TRUE(withInput.contains("A"));
    EXPECT_FALSE(manager.GetController<P>()->GetView()->active());
}

TEST_F(NavigationTest, TheBackKeyGoesBackUnlessTheWindowSaysOtherwise) {
    screen.add<DefaultBackButtonListener>();
    manager.Initialize(nullptr);
    manager.Open<A>();
    manager.Open<B>();
    int asked = 0;
    manager.SetOnEscape([&] { ++asked; });
    key(engine::Key::Back);
    key(engine::Key::Back);
    EXPECT_EQ(asked, 2);
    manager.Open<C>();
    key(engine::Key::Back);
    EXPECT_EQ(asked, 2);
    EXPECT_EQ(manager.GetTop()->ScreenId(), "B");
}

TEST_F(NavigationTest, TheLastWindowStaysAndGoesOnAnswering) {
    screen.add<DefaultBackButtonListener>();
    manager.Initialize(nullptr);
    manager.Open<P>();
    key(engine::Key::Back);  // while it is still on its way
    step(0.5f);
    for (const auto& leave : std::initializer_list<std::function<void()>>{
             [&] { key(engine::Key::Back); }, [&] { manager.Back(); }, [&] { manager.Back(1); },
             [&] { manager.BackToSelectWindow<A>(); }, [&] { manager.Close<P>(); }}) {
        int asked = 0;
        manager.SetOnEscape([&] { ++asked; });
        leave();
        step(0.5f);
        EXPECT_EQ(withInput, (std::multiset<std::string>{"P"}));
        asked = 0;
        key(engine::Key::Back);
        EXPECT_EQ(asked, 1);
        manager.SetOnEscape(nullptr);
    }
}

TEST_F(NavigationTest, TheLastWindowStaysBeneathAPopupToo) {
    manager.Open<A>();
    manager.Open<P>(true);
    step(0.5f);
    manager.Close<A>();
    manager.Back();
    step(0.5f);
    EXPECT_EQ(withInput, (std::multiset<std::string>{"A"}));
}

TEST_F(NavigationTest, AWindowIsSeenOnlyWhenItIsOpenAndNoOtherCoversIt) {
    const auto isSeen = [](IWindowController* window) { return window->GetView()->active(); };
    A* first = manager.Open<A>();
    manager.Open<P>(true);
    step(0.5f);
    manager.Open<SingleWindow>();
    manager.Open<B>();  // in its place, while the popup still goes away
    step(0.5f);
    EXPECT_FALSE(isSeen(manager.GetController<SingleWindow>()));
    EXPECT_FALSE(isSeen(first)) << "it lies beneath a popup that a full window covers";
    manager.Back(2);
    step(0.5f);
    EXPECT_EQ(withInput, (std::multiset<std::string>{"P"}));
    EXPECT_TRUE(isSeen(first));
}

TEST_F(NavigationTest, AWindowThatRefusesItsValueLeavesWhatWasThere) {
    screen.add<DefaultBackButtonListener>();
    manager.Initialize(nullptr);
    manager.Open<A>();
    int asked = 0;
    manager.SetOnEscape([&] { ++asked; });
    manager.GetController<P>()->Opening = [] { throw std::runtime_error("no such puzzle"); };
    EXPECT_THROW(manager.Open<P>(5, true), std::runtime_error);
    EXPECT_FALSE(manager.GetController<P>()->GetView()->active());
    EXPECT_EQ(withInput, (std::multiset<std::string>{"A"}));
    key(engine::Key::Back);
    EXPECT_EQ(asked, 1);
}

TEST_F(NavigationTest, APopupThatFailsOrLeadsElsewhereLeavesAWindowThatAnswers) {
    const auto fail = [] { throw std::runtime_error("no picture"); };
    const auto leave = [&] { manager.Open<B>(); };
    struct Case {
        const char* hook;
        std::function<void()> deed;
        const char* leadsTo;
    };
    for (const Case& tried : {Case{"OnInit", fail, "A"}, Case{"ShowLogic", fail, "A"}, Case{"HideLogic", fail, "A"},
                              Case{"ShowLogic", leave, "B"}, Case{"AfterShow", leave, "B"}}) {
        manager.Initialize(nullptr);
        manager.Open<A>();
        SingleWindow::Deeds = {{tried.hook, tried.deed}};
        engine::guarded([&] { manager.Open<SingleWindow>(true); });
        step(1);
        if (manager.IsTopPopup()) manager.Back();
        step(1);
        EXPECT_EQ(withInput, std::multiset<std::string>{tried.leadsTo}) << tried.hook;
        const engine::Object& view = *manager.GetTop()->GetView();
        for (std::size_t above = view.siblingIndex() + 1; above < screen.childCount(); ++above)
            EXPECT_FALSE(screen.child(above).active()) << tried.hook;
    }
}

template <class Window, class... Values>
concept OpensWith = requires(IWindowsManager& manager, Values... values) { manager.Open<Window>(values...); };
static_assert(OpensWith<B, short, bool> && !OpensWith<B, int> && !OpensWith<B, std::string, bool>);

TEST_F(NavigationTest, AListenerOfAClosedPopupMayGoFurtherBack) {
    manager.Open<A>();
    manager.Open<B>();
    manager.Open<P>(true);
    step(0.5f);
    manager.WindowClosed().subscribe([&](IWindowController& window) {
        if (window.ScreenId() == "P") manager.Back();
    });
    manager.Back();
    step(0.5f);
    EXPECT_EQ(withInput, (std::multiset<std::string>{"A"}));
}

TEST_F(NavigationTest, APopupLeavesClosedWindowsClosed) {
    A* closed = manager.Open<A>();
    manager.Open<B>();
    manager.CloseTopmost(false);
    manager.Open<P>(true);
    step(0.5f);
    EXPECT_FALSE(closed->IsShown());
    manager.Back();
    step(0.5f);
    EXPECT_EQ(withInput, (std::multiset<std::string>{"A"}));
}

TEST_F(NavigationTest, APopupThatAFullWindowCoveredComesBackWithItsValue) {
    manager.Open<A>();
    const Q* popup = manager.Open<Q>(5, true);
    step(0.5f);
    manager.Open<B>();
    step(0.5f);
    manager.Back();
    step(0.5f);
    EXPECT_EQ(manager.GetTop(), popup);
    EXPECT_EQ(withInput, (std::multiset<std::string>{"Q"}));
    EXPECT_EQ(std::ranges::count(told, "Q init"), 1);
}

TEST_F(NavigationTest, ErrorsOfWindowsAndListenersStopNoChange) {
    manager.Open<A>();
    manager.GetController<B>()->Showing = [] { throw std::runtime_error("no picture"); };
    B* broken = manager.Open<B>();
    EXPECT_EQ(withInput, (std::multiset<std::string>{"B"}));
    EXPECT_TRUE(broken->GetView()->active());
    manager.GetController<P>()->View().Showing = [] { throw std::runtime_error("no picture"); };
    manager.Open<P>(true);
    step(0.5f);
    EXPECT_EQ(withInput, (std::multiset<std::string>{"P"}));

    manager.WindowClosed().subscribe([](IWindowController& window) {
        EXPECT_NE(window.GetView(), nullptr);
        throw std::runtime_error("no journal");
    });
    manager.Unload();
    EXPECT_EQ(screen.childCount(), 0u);
}

TEST_F(NavigationTest, AWindowThatEndsTheSceneOverItsValueOpensNothing) {
    manager.Open<A>();
    manager.GetController<B>()->Opening = [this] { manager.Unload(); };
    EXPECT_EQ(manager.Open<B>(5, false), nullptr);
    EXPECT_TRUE(withInput.empty());
    EXPECT_EQ(screen.childCount(), 0u);
}

bool IsSeen(const engine::Object& view) {
    const auto* group = view.get<engine::CanvasGroup>();
    return view.active() && (!group || group->alpha() > 0);
}

/// Whatever a player and the modules do at once, at any moment of an animation.
TEST_F(NavigationTest, RandomPlayLeavesOneWindowOnTopWithTheInput) {
    const auto slide = [](NimboTransitionType type) {
        return std::make_shared<NimboTransition>(type, NimboTransitionDirection::FromRightToLeft);
    };
    const auto forward = [&] { return slide(NimboTransitionType::Forward); };
    const auto back = [&] { return slide(NimboTransitionType::Back); };
    const std::pair<const char*, std::function<void()>> deeds[] = {
        {"open A", [&] { manager.Open<A>(); }},
        {"open B", [&] { manager.Open<B>(false, forward()); }},
        {"open C", [&] { manager.Open<C>(); }},
        {"open O", [&] { manager.Open<O>(); }},
        {"slide O", [&] { manager.Open<O>(false, forward()); }},
        {"popup P", [&] { manager.Open<P>(true); }},
        {"slide P", [&] { manager.Open<P>(true, forward()); }},
        {"popup Q", [&] { manager.Open<Q>(1, true); }},
        {"popup S", [&] { manager.Open<SingleWindow>(true); }},
        {"open S", [&] { manager.Open<SingleWindow>(); }},
        {"back", [&] { manager.Back(); }},
        {"slide back", [&] { manager.Back(back()); }},
        {"back 2",
         [&] {
             if (manager.GetTop()) manager.Back(2, back());
         }},
        {"back 3",
         [&] {
             if (manager.GetTop()) manager.Back(3);
         }},
        {"back to A", [&] { manager.BackToSelectWindow<A>(); }},
        {"slide to C", [&] { manager.BackToSelectWindow<C>(back()); }},
        {"close B", [&] { manager.Close<B>(); }},
        {"close P", [&] { manager.Close<P>(); }},
        {"close Q", [&] { manager.Close<Q>(false); }},
        {"close top", [&] { manager.CloseTopmost(); }},
        {"close all", [&] { manager.CloseAll(); }},
        {"turn", [&] { engine::app().device().turn(ScreenOrientation::LandscapeLeft); }},
        {"turn back", [&] { engine::app().device().turn(ScreenOrientation::Portrait); }},
        {"wait", [&] { step(0.5f); }},
    };
    for (std::uint64_t seed = 1; seed <= 10; ++seed) {
        engine::Random random(seed);
        std::string done = "seed " + std::to_string(seed) + ":";
        for (int i = 0; i < 500; ++i) {
            const auto& [name, deed] = deeds[random.below(std::size(deeds))];
            done += std::string(" ") + name + ",";
            deed();
            if (random.below(2)) step(0.02f * static_cast<float>(random.below(20)));
            if (i % 25 != 24) continue;

            step(1);
            if (!manager.GetTop()) {
                ASSERT_TRUE(withInput.empty()) << done;
                manager.Open<A>();
                step(1);
            }
            ASSERT_EQ(withInput, (std::multiset<std::string>{manager.GetTop()->ScreenId()})) << done;
            const engine::Object& view = *manager.GetTop()->GetView();
            ASSERT_TRUE(IsSeen(view)) << done;
            for (std::size_t above = view.siblingIndex() + 1; above < screen.childCount(); ++above)
                ASSERT_FALSE(IsSeen(screen.child(above))) << done;
            ASSERT_EQ(view.rect().anchoredPosition(), engine::Vec2()) << done;
            ASSERT_TRUE(view.get<engine::Raycaster>()->enabled()) << done;
            done.clear();
        }
        manager.Initialize(nullptr);
        step();
        ASSERT_EQ(screen.childCount(), 0u);
    }
}

}  // namespace

}  // namespace quillora::ui
