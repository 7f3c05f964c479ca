#include "Windows.h"
#include "engine/app/Clock.h"
#include "engine/platform/Device.h"
#include "ui/framework/transitions/ModalWindowTransition.h"
#include "ui/framework/transitions/WindowSwipeTransition.h"

namespace quillora::ui {

namespace {

using engine::Object;
using engine::Vec2;
using Type = NimboTransitionType;
using Direction = NimboTransitionDirection;
using Swipe = VSwipeAnimationType;

class TransitionsTest : public WindowsTest {
protected:
    Object& Window(const char* name) {
        Object& window = Object::create(name, &screen);
        window.rect().fillParent();
        return window;
    }
    Object& Card() { return open<ModalWindowBehaviour>("card").object(); }
    /// Also while the game is paused, and it reports once.
    void Play(IWindowTransition& transition, Object& from, Object& to) {
        engine::app().clock().setTimeScale(0);
        int completed = 0;
        transition.Transition(from, to, [&] { ++completed; });
        step(0.15f);
        EXPECT_EQ(completed, 0);
        halfWay = {from.rect().anchoredPosition(), to.rect().anchoredPosition()};
        step(0.2f);
        EXPECT_EQ(completed, 1);
    }
    std::pair<Vec2, Vec2> halfWay;
};

TEST_F(TransitionsTest, WindowsSlideFromAndToTheirEdge) {
    Object &a = Window("A"), &b = Window("B");
    const struct {
        std::shared_ptr<IWindowTransition> transition;
        bool comes;
        Vec2 side;  // of the screen, where the moving window is half-way
    } cases[] = {
        {std::make_shared<NimboTransition>(Type::Forward, Direction::FromRightToLeft), true, {1, 0}},
        {std::make_shared<NimboTransition>(Type::Forward, Direction::DownToUp), true, {0, -1}},
        {std::make_shared<NimboTransition>(Type::Back, Direction::FromLeftToRight), false, {1, 0}},
        {std::make_shared<NimboTransition>(Type::Back, Direction::UpToDown), false, {0, -1}},
        {std::make_shared<WindowSwipeTransitionForward>(Swipe::Down, 0.3f), true, {0, -1}},
        {std::make_shared<WindowSwipeTransitionForward>(Swipe::FromLeftToRight, 0.3f), true, {-1, 0}},
        {std::make_shared<WindowSwipeTransitionBack>(Swipe::Down, 0.3f), false, {0, 1}},
        {std::make_shared<WindowSwipeTransitionBack>(Swipe::DownUp, 0.3f), false, {0, -1}},
    };
    for (const auto& c : cases) {
        Play(*c.transition, a, b);
        const auto [old, fresh] = halfWay;
        const Vec2 moving = c.comes ? fresh : old;
        EXPECT_EQ(c.comes ? old : fresh, Vec2());
        EXPECT_GT(moving.x * c.side.x + moving.y * c.side.y, 0);
        EXPECT_EQ(moving.x * c.side.y + moving.y * c.side.x, 0);
        EXPECT_EQ(a.rect().anchoredPosition(), Vec2());
        EXPECT_EQ(b.rect().anchoredPosition(), Vec2());
        if (!c.comes) {
            EXPECT_GT(a.siblingIndex(), b.siblingIndex());
        }
    }
}

TEST_F(TransitionsTest, ACardStepsBackBeneathAnotherAndReturns) {
    Write("card", R"({ "name": "Card", "rect": { "stretch": "all" },
        "ModalWindowBehaviour": { "contentRect": "Content", "background": "Background",
            "modalContentBlackoutCanvasGroup": "Content/Dark", "modalFullBlackoutCanvasGroup": "Dark" },
        "children": [ { "name": "Background", "Image": { "color": "#00000080" } },
                      { "name": "Content", "rect": { "size": [300, 400] }, "children": [ { "name": "Dark", "CanvasGroup": { "alpha": 0 } } ] },
                      { "name": "Dark", "CanvasGroup": { "alpha": 0 } } ] })");
    ModalWindowTransition come(Type::Forward, ModalOpenType::New), go(Type::Back, ModalOpenType::New);
    for (const char* device : {"phone", "tablet"}) {
        engine::app().device().use(engine::DeviceProfile::named(device));
        core::ScreenUtils::SetDeviceTypeDetector(std::make_shared<core::DeviceTypeDetectorCommon>());
        Object &window = Window("Full"), &first = Card(), &second = Card();
        Object& card = *first.find("Content");
        const auto alpha = [&](const char* dark) { return first.find(dark)->get<engine::CanvasGroup>()->alpha(); };

        Play(come, window, first);
        step(0.2f);
        EXPECT_EQ(first.find("Background")->active(), std::string_view(device) == "tablet");
        EXPECT_NEAR(first.find("Background")->get<engine::Image>()->alpha(), 0.5f, 0.01f);

        Play(come, first, second);
        step(0.2f);
        EXPECT_FLOAT_EQ(card.rect().scale().x, 0.95f);
        EXPECT_NEAR(card.rect().anchoredPosition().y, 12 / 0.95f + 400 * 0.05f / 2, 0.01f);
        EXPECT_EQ(alpha("Dark"), 1);

        Play(go, second, first);
        step(0.2f);
        EXPECT_EQ(card.rect().scale().x, 1);
        EXPECT_EQ(card.rect().anchoredPosition(), Vec2());
        EXPECT_EQ(alpha("Dark"), 0);
    }
}

}  // namespace

}  // namespace quillora::ui
