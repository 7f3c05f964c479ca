/*
 * Tests scrolling through simulated fingers, a wheel and direct calls. The fixture builds a view
 * with a content tied to its upper left corner, and the tests compare the content's anchored
 * position with the normalized one while frames pass. Both change with time after a release, so
 * how many steps are made between two checks matters.
 */
#include "engine/ui/ScrollView.h"

#include "Player.h"
#include "engine/draw/Image.h"

namespace {

using namespace engine;

class ScrollViewTest : public PlayerTest {
protected:
    ScrollView& scrollView(Vec2 size, Vec2 content, Object* parent = nullptr) {
        auto& view = make<Image>("View", {500, 500}, size, parent).object().add<ScrollView>();
        Object& inner = Object::create("Content", &view.object());
        // With anchors and pivot in the upper left corner, the content rests at (0, 0). Scrolling
        // down makes y grow, and scrolling to the right takes x below zero.
        inner.rect().setAnchors({0, 1}, {0, 1});
        inner.rect().setPivot({0, 1});
        inner.rect().setAnchoredPosition({});
        inner.rect().setSize(content);
        view.setContent(&inner.rect());
        return view;
    }
};

TEST_F(ScrollViewTest, PositionsRunFromTheLowerLeftAndMayLeaveTheirRange) {
    auto& view = scrollView({300, 400}, {600, 1000});
    std::vector<Vec2> told;
    view.onValueChanged.subscribe([&](Vec2 position) { told.push_back(position); });
    step();
    EXPECT_EQ(view.normalizedPosition(), Vec2(0, 1));
    view.setNormalizedPosition({1, 0.5f});
    // The content is 300 wider and 600 higher than the view. So x = 1 moves it by -300, and y =
    // 0.5 by (1 - 0.5) * 600 = 300, since y = 1 is the top.
    EXPECT_EQ(view.content()->anchoredPosition(), Vec2(-300, 300));
    step();
    step();
    // Two frames passed after the change, but it is told once: a frame in which nothing moved
    // tells nothing.
    EXPECT_EQ(told, (std::vector<Vec2>{{0, 1}, {1, 0.5f}}));

    // As an overshooting tween sets it: shown in that frame, then springing back.
    view.setVerticalNormalizedPosition(1.1f);
    step();
    EXPECT_FLOAT_EQ(view.verticalNormalizedPosition(), 1.1f);
    step();
    EXPECT_LT(view.verticalNormalizedPosition(), 1.1f);
    step(1);
    EXPECT_EQ(view.verticalNormalizedPosition(), 1);

    // A content that fits has nothing to scroll.
    view.content()->setSize({100, 100});
    step(1);
    EXPECT_EQ(view.normalizedPosition(), Vec2(0, 0));
    EXPECT_NEAR(view.content()->anchoredPosition().length(), 0, 0.001f);
}

TEST_F(ScrollViewTest, TheContentFollowsTheFingerAndGlidesOn) {
    auto& view = scrollView({300, 400}, {300, 2000});
    // Only y may follow now, although the finger moves by 50 to the side as well.
    view.setHorizontal(false);
    press(view);
    moveBy({50, 60}, 0, 1);
    moveBy({50, 60}, 0, 1);
    // Two moves of 60 give 60, because the first one only begins the drag.
    EXPECT_EQ(view.content()->anchoredPosition(), Vec2(0, 60));
    for (int i = 0; i < 10; ++i) moveBy({0, 20}, 0, 1);
    release();
    const float released = view.content()->anchoredPosition().y;
    step(0.5f);
    EXPECT_GT(view.content()->anchoredPosition().y, released + 100);

    // A touch stops it.
    press(view);
    const float stopped = view.content()->anchoredPosition().y;
    release();
    step(0.5f);
    EXPECT_EQ(view.content()->anchoredPosition().y, stopped);

    // Beyond the end it follows ever less, and comes back.
    view.setVerticalNormalizedPosition(0);
    press(Vec2{500, 400});
    moveBy({0, 30}, 0, 1);
    moveBy({0, 200}, 0, 1);
    // At normalized 0 the content stands at 2000 - 400 = 1600. The move of 200 may take it only 40
    // to 120 further.
    const float beyond = view.content()->anchoredPosition().y - 1600;
    EXPECT_GT(beyond, 40);
    EXPECT_LT(beyond, 120);
    release();
    step(1);
    EXPECT_EQ(view.verticalNormalizedPosition(), 0);

    app().input().wheel({500, 500}, {0, 1});
    step();
    EXPECT_LT(view.content()->anchoredPosition().y, 1600);
}

/// Hands sideways drags to the view around it.
class InnerScrollView : public ScrollView {
public:
    ScrollView* outer = nullptr;
    void onBeginDrag(const PointerEvent& event) override {
        // The direction is chosen once, from the whole way since the press, and kept until the
        // drag ends. So begin, moves and end of one drag go to the same view even if the finger
        // turns. Equal distances count as a drag of this view. outer has to be set before a
        // sideways drag.
        const Vec2 way = event.position - event.pressPosition;
        sideways = std::fabs(way.x) > std::fabs(way.y);
        sideways ? outer->onBeginDrag(event) : ScrollView::onBeginDrag(event);
    }
    void onDrag(const PointerEvent& event) override { sideways ? outer->onDrag(event) : ScrollView::onDrag(event); }
    void onEndDrag(const PointerEvent& event) override {
        sideways ? outer->onEndDrag(event) : ScrollView::onEndDrag(event);
    }
    bool sideways = false;
};

TEST_F(ScrollViewTest, AnInnerViewHandsDragsToTheOuterOne) {
    auto& outer = scrollView({300, 400}, {900, 400});
    outer.setVertical(false);
    auto& page = make<Image>("Page", {500, 500}, {300, 400}, &outer.content()->object());
    auto& inner = page.object().add<InnerScrollView>();
    auto& list = make<Image>("List", {500, 300}, {300, 800}, &page.object());
    inner.setContent(&list.rect());
    inner.setHorizontal(false);
    inner.outer = &outer;
    const Vec2 start = list.rect().anchoredPosition();

    press(inner);
    // 30 to the side against 10 up makes this drag the outer view's; of the next move it takes the
    // -70 and, being horizontal only, drops the 50.
    moveBy({-30, 10}, 0, 1);
    moveBy({-70, 50}, 0, 1);
    EXPECT_EQ(outer.content()->anchoredPosition(), Vec2(-70, 0));
    EXPECT_EQ(list.rect().anchoredPosition(), start);
    release();
    // Puts the outer view back, so that the second half can expect it at (0, 0).
    outer.setHorizontalNormalizedPosition(0);

    press(inner);
    moveBy({10, 30}, 0, 1);
    moveBy({10, 50}, 0, 1);
    EXPECT_EQ(outer.content()->anchoredPosition(), Vec2(0, 0));
    EXPECT_EQ(list.rect().anchoredPosition(), start + Vec2(0, 50));
}

TEST_F(ScrollViewTest, ASecondFingerTakesOverWithoutAJump) {
    auto& view = scrollView({300, 400}, {300, 3000});
    press(Vec2{450, 400}, 0);
    moveBy({0, 40}, 0, 1);
    // The first finger has brought the content to 100; its 40 before only began the drag.
    moveBy({0, 100}, 0);
    press(Vec2{550, 350}, 1);
    moveBy({0, 40}, 1, 1);
    // The second finger leads since its own drag began, so this move of the first has no effect
    // and the content stays at 100.
    moveBy({0, 10}, 0);
    EXPECT_NEAR(view.content()->anchoredPosition().y, 100, 0.01f);
    release(0);
    // Letting go of the first finger doesn't end the second one's drag: 100 + 50 = 150.
    moveBy({0, 50}, 1);
    EXPECT_NEAR(view.content()->anchoredPosition().y, 150, 0.01f);
}

}  // namespace
