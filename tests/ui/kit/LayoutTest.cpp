/*
 * Checks sizes, positions and sorting orders that kit components work out from the screen, the
 * keyboard or their elements. The fixture writes two small templates before the tests open them;
 * the other objects are made in code. Layout settles over frames, so the tests step before
 * reading, except where a result must be there at once.
 */
#include "../framework/Windows.h"
#include "engine/draw/Image.h"
#include "ui/kit/StringSerializedEnum.h"
#include "ui/kit/layout/LayoutTriggers.h"
#include "ui/kit/layout/Rectangles.h"
#include "ui/kit/layout/RootWidthRules.h"
#include "ui/kit/layout/UISorting.h"

namespace quillora::kit {
namespace {

using engine::Rect;
using engine::Vec2;

// Bases are constructed in the order listed, so WrittenAssets is ready when Settings() is
// evaluated and PlayerTest starts. Swapping the two would break that.
class KitLayoutTest : protected ui::WrittenAssets, public PlayerTest {
protected:
    KitLayoutTest() : PlayerTest(Settings()) {
        Write("rules", R"({ "children": [
            { "name": "Adaptive", "rect": { "size": [360, 10] }, "ContentAdaptiveWidth": {} },
            { "name": "Expanding", "ExpandContentWidth": {} },
            { "name": "Limited", "ContentMaxWidth": {} },
            { "name": "Gap", "LayoutElement": {}, "LayoutElementHeightDependOnRootWidth": { "layoutElement": "." } },
            { "name": "List", "ScrollView": {}, "VirtualList": {},
              "RecyclerPaddingDependOnRootWidth": { "recycler": ".", "maxPadding": [24, 24, 0, 0] } } ] })");
        Write("form", R"({ "rect": { "at": "bottom", "size": [200, 100], "position": [0, 50] },
            "ContentMoverByKeyboard": { "contentRect": ".", "showDummyKeyboard": true } })");
    }
    engine::Object& openObject(const char* name) { return open<engine::RectTransform>(name).object(); }
};

TEST_F(KitLayoutTest, WidthsFollowTheScreen) {
    const struct {
        int screen;
        float adaptive, expanding, limited, gap, padding;
    } cases[] = {{400, 360, 368, 375, 24, 24}, {360, 328, 328, 360, 16, 0}, {300, 288, 268, 300, 16, 0}};
    for (const auto& each : cases) {
        engine::app().device().use({"any", {each.screen, 800}});
        // The new screen size takes effect before the template is opened, and the second step lets
        // the rules apply to it.
        step();
        const engine::Object& rules = openObject("rules");
        step();
        EXPECT_EQ(rules.find("Adaptive")->rect().width(), each.adaptive);
        EXPECT_EQ(rules.find("Expanding")->rect().width(), each.expanding);
        EXPECT_EQ(rules.find("Limited")->rect().width(), each.limited);
        EXPECT_EQ(rules.find("Gap")->get<engine::LayoutElement>()->preferredHeight(), each.gap);
        EXPECT_EQ(rules.find("List")->get<ui::VirtualList>()->Padding().left, each.padding);
    }
}

TEST_F(KitLayoutTest, AManualGroupPlacesBothAxesWhenToldAndOnlyThen) {
    auto& column = make<VerticalLayoutGroupWithManualUpdate>("Column", {300, 300}, {200, 200});
    auto& row = make<engine::LayoutElement>("Row", {0, 0}, {10, 10}, &column.object());
    row.setPreferredWidth(80);
    row.setPreferredHeight(40);
    step();
    // A frame has passed, yet the row keeps the size it was made with; the preferred 80 by 40
    // arrives only with UpdateLayout().
    EXPECT_EQ(row.rect().size(), (Vec2{10, 10}));
    column.UpdateLayout();
    EXPECT_EQ(row.rect().size(), (Vec2{80, 40}));
    row.setPreferredHeight(60);
    step();
    // The new preferred height of 60 waits for another UpdateLayout().
    EXPECT_EQ(row.rect().height(), 40);
}

TEST_F(KitLayoutTest, ContentRisesAboveTheKeyboard) {
    const engine::Object& form = openObject("form");
    step(0.5f);
    EXPECT_NEAR(form.rect().worldRectangle().y, 600, 0.01f);
}

TEST_F(KitLayoutTest, RectanglesThatOnlyTouchHaveNothingInCommon) {
    const auto& a = make<engine::Image>("A", {50, 50}, {100, 100}).rect();
    auto& b = make<engine::Image>("B", {150, 50}, {100, 100}).rect();
    // A covers x from 0 to 100 and B from 100 to 200. The shared edge has no area, so the result
    // is empty.
    EXPECT_FALSE(GetWorldIntersectionRect(&a, &b));
    b.setPosition({130, 80});
    // B now spans 80 to 180 across and 30 to 130 up, so the overlap with A starts at (80, 30) and
    // measures 20 by 70.
    EXPECT_EQ(GetWorldIntersectionRect(&a, &b), (Rect{80, 30, 20, 70}));
    // Here B's corner is counted from A's centre at (50, 50): 80 - 50 = 30 and 30 - 50 = -20.
    EXPECT_EQ(GetRectIn(b, a), (Rect{30, -20, 100, 100}));
    // Contains is strict, so a rectangle doesn't contain itself, while IsFullyVisible accepts
    // edges that coincide.
    EXPECT_FALSE(Contains(a.rectangle(), a.rectangle()));
    EXPECT_TRUE(ScrollUtils::IsFullyVisible(a, a));
}

TEST_F(KitLayoutTest, ACanvasTakesTheOrderOfItsElement) {
    auto& canvas = make<engine::Canvas>("Tile", {}, {});
    auto& sorting = canvas.object().add<UISortingComponent>();
    StringSerializedEnum<UISortingElement> stored;
    stored.SetValueString("GameFieldLettersInactive");
    sorting.SetSortingElement(stored);
    EXPECT_EQ(canvas.sortingOrder(), 1003);
    sorting.SetDynamicOffset(5);
    // The offset was set before the element changes, so 1105 has that 5 in it.
    sorting.SetSortingElement(UISortingElement::GameFieldLettersActive);
    EXPECT_EQ(canvas.sortingOrder(), 1105);
    stored.SetValueString("endgameshine");
    // A name that matches no element can be stored without complaint; the exception comes when
    // Value() is asked for.
    EXPECT_THROW(stored.Value(), std::invalid_argument);
}

}  // namespace
}  // namespace quillora::kit
