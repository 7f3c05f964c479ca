/*
 * Tests how far a list's end should move so that it doesn't cut an item awkwardly. Two items lie
 * in a scaled content, and one function is asked for the distance while more and more of the
 * window is covered.
 */
#include "ui/framework/lists/ListEnd.h"

#include "Player.h"
#include "engine/object/RectTransform.h"

namespace quillora::ui {
namespace {

using engine::RectTransform;

class ListEndTest : public PlayerTest {
protected:
    /// Below each other, 10 apart.
    RectTransform& item(float top, float height) {
        RectTransform& item = engine::Object::create("Item", &content).rect();
        item.setAnchors({0.5f, 1}, {0.5f, 1});
        item.setPivot({0.5f, 1});
        item.setSize({100, height});
        item.setAnchoredPosition({0, -top});
        return item;
    }

    // The view must be declared before the content, which is created as its child.
    engine::ScrollView& view = make<engine::ScrollView>("View", {200, 200}, {100, 200});
    engine::Object& content = engine::Object::create("Content", &view.object());
};

TEST_F(ListEndTest, AnItemOfWhichLittleIsSeenBeginsBelowTheEdge) {
    content.rect().setSize({100, 400});
    // At this scale the window of 200 shows 100 units of content, so its edge lies at 100 minus
    // the covered part. With 20 covered it is at 80 and shows 10 of the second item, which begins
    // at 70. The edge should be 10 above that, at 60, hence a distance of 20.
    content.rect().setScale(2);
    view.setContent(&content.rect());
    const std::vector<RectTransform*> items{&item(20, 40), &item(70, 40)};
    const auto distance = [&](float covered) { return DistanceToEndAtAnItem(view, items, covered, 10); };
    EXPECT_EQ(distance(0), 0) << "of the second more than half is seen";
    EXPECT_EQ(distance(20), 20) << "10 of it are seen";
    EXPECT_EQ(distance(35), 5) << "only the gap";
    EXPECT_EQ(distance(45), -5) << "all of the first but its edge";
    EXPECT_EQ(distance(55), 0) << "more than half of it";
    EXPECT_EQ(distance(70), 20);
    EXPECT_EQ(distance(95), 0) << "all lies below the window";
}

}  // namespace
}  // namespace quillora::ui
