/*
 * Checks that sizes and places are right as soon as they are read, with no frame between a change
 * and the reading. rect() makes plain objects, which the tests nest, turn, mirror and move to
 * other parents.
 */
#include "engine/object/RectTransform.h"

#include "Player.h"

namespace {

using namespace engine;

class RectTransformTest : public PlayerTest {
protected:
    RectTransform& rect(Object& parent, Vec2 size) {
        RectTransform& made = Object::create("Rect", &parent).rect();
        made.setSize(size);
        return made;
    }
};

TEST_F(RectTransformTest, WhatIsReadFollowsAChangeAboveInTheSameCall) {
    RectTransform& outer = rect(screen, {400, 200});
    RectTransform& inner = rect(outer.object(), {});
    inner.fillParent({10, 20, 30, 40});
    RectTransform& corner = rect(inner.object(), {10, 10});
    corner.setAnchors({1, 1}, {1, 1});
    outer.setPosition({500, 500, 0});
    // Insets of 10 and 20 across leave 400 - 30 = 370, and 30 and 40 down leave 200 - 70 = 130.
    EXPECT_EQ(inner.size(), Vec2(370, 130));
    // The outer right edge is 500 + 200 = 700, less 20 gives 680; the top is 600, less 30 gives
    // 570.
    EXPECT_EQ(corner.position(), Vec3(680, 570, 0));

    outer.setWidth(600);
    EXPECT_EQ(inner.width(), 570);
    EXPECT_EQ(corner.position(), Vec3(780, 570, 0));
    outer.setScale({-1, 1, 0});
    // The corner stood 280 right of the centre at 500 and now stands 280 left of it.
    EXPECT_EQ(corner.position(), Vec3(220, 570, 0));
    EXPECT_EQ(corner.worldCorners()[0], Vec3(225, 565, 0));  // bottom left, which the mirror puts on the right
    outer.setPivot({0, 0});
    // The pivot, now bottom left, stays at 500: the corner lies 600 - 20 = 580 from it, mirrored
    // to -80, and 200 - 30 = 170 above it.
    EXPECT_EQ(corner.position(), Vec3(-80, 670, 0));

    inner.setOffsetMax({0, 0});
    EXPECT_EQ(inner.size(), Vec2(590, 160));
    EXPECT_EQ(inner.offsetMin(), Vec2(10, 40));
}

TEST_F(RectTransformTest, ANewParentLeavesTheObjectWhereItIsSeenOrWhereItStood) {
    RectTransform& turned = rect(screen, {100, 100});
    turned.setPosition({300, 400, 0});
    turned.setRotation(30);
    turned.setScale({-2, 2, 1});
    RectTransform& child = rect(screen, {50, 20});
    child.setPosition({600, 700, 0});
    child.setRotation(10);
    const auto before = child.worldCorners();

    child.object().setParent(&turned.object());
    const auto after = child.worldCorners();
    for (int i = 0; i < 4; ++i) EXPECT_LT((before[i] - after[i]).length(), 0.01f) << i;
    child.setPosition({600, 800, 0});
    EXPECT_LT((child.position() - Vec3(600, 800, 0)).length(), 0.01f);

    const Vec2 local = child.anchoredPosition();
    // With false the object keeps its local numbers and may be seen elsewhere.
    child.object().setParent(&screen, false);
    EXPECT_EQ(child.anchoredPosition(), local);
}

}  // namespace
