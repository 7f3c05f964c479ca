/*
 * Plays presses, moves and releases on elements made in code and checks which of them answers the
 * gesture. Distances and pauses are chosen to fall clearly on one side of a threshold, whether of
 * angle, of time or of the start of a drag.
 */
#include "Player.h"
#include "engine/assets/Assets.h"
#include "engine/draw/Image.h"
#include "ui/framework/controls/SwipeEventTrigger.h"
#include "ui/kit/gestures/DragComponents.h"

namespace quillora::kit {
namespace {

using engine::Vec2;
using quillora::ui::SwipeEventTrigger;
using GesturesTest = PlayerTest;

TEST_F(GesturesTest, OnlyAQuickSwipeInTheExpectedDirectionCounts) {
    auto& trigger = make<engine::Image>("Toast", {500, 500}, {800, 800}).object().add<SwipeEventTrigger>();
    int swipes = 0;
    trigger.SwipeEvent.subscribe([&] { ++swipes; });
    const struct {
        Vec2 way;
        float rest;
        int swipes;
    } cases[] = {{{0, 200}, 0, 1}, {{200, 200}, 0, 1}, {{0, 200}, 0.6f, 0}, {{0, -200}, 0, 0}, {{220, 200}, 0, 0}};
    for (const auto& each : cases) {
        press(trigger);
        moveBy(each.way);
        step(each.rest);
        release();
        // The count goes back to 0 here, so each case is judged by itself.
        EXPECT_EQ(std::exchange(swipes, 0), each.swipes) << each.way.x << ", " << each.way.y;
    }
}

TEST_F(GesturesTest, ARowWithinAPageTakesSidewaysDragsAndHandsOnTheOthers) {
    auto& page = make<engine::ScrollView>("Page", {500, 500}, {400, 400});
    // The sheet is 2000 high in a page of 400, and the cards are 2000 wide in a row of 400, so
    // both have room to move.
    engine::Object& sheet = make<engine::Image>("Sheet", {500, 500}, {400, 2000}, &page.object()).object();
    auto& row = make<engine::ScrollView>("Row", {500, 500}, {400, 400}, &sheet);
    engine::Object& cards = make<engine::Image>("Cards", {500, 500}, {2000, 400}, &row.object()).object();
    page.setContent(&sheet.rect());
    page.setHorizontal(false);
    row.setContent(&cards.rect());
    row.setVertical(false);
    row.object().add<DragEventRepeaterForScrollRect>();

    drag(Vec2{500, 500}, Vec2{340, 500});
    EXPECT_LT(cards.rect().anchoredPosition().x, -50);
    EXPECT_EQ(sheet.rect().anchoredPosition().y, 0);
    // The finger is on the row again, but the row doesn't scroll vertically, so the sheet can move
    // only if the repeater passes the drag to the page.
    drag(Vec2{500, 500}, Vec2{500, 660});
    EXPECT_GT(sheet.rect().anchoredPosition().y, 50);
}

TEST_F(GesturesTest, ADraggableElementKeepsItsPlaceUnderTheFinger) {
    auto& element = make<engine::Image>("Card", {500, 500}, {400, 400}).object().add<DraggableElement>();
    press(Vec2{400, 400});
    moveBy({0, 100});
    // Measured after a first move has begun the drag, so whatever the start of a drag does to the
    // position stays out of the comparison.
    const engine::Vec3 before = element.rect().position();
    moveBy({120, -40});
    EXPECT_EQ(element.rect().position() - before, engine::Vec3(120, -40));
}

}  // namespace
}  // namespace quillora::kit
