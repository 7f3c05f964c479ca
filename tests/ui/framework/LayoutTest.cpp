/*
 * Tests three layout components on small scenes written as JSON: one that centres an element
 * between two borders, one that follows the safe area and one that shows a camera's view in a
 * picture. Each test opens its scene, changes it or lets time pass with step, and compares the
 * resulting geometry or visibility.
 */
#include "Windows.h"
#include "ui/framework/layout/CenterRectTransform.h"
#include "ui/framework/layout/RawImageUtils.h"

namespace quillora::ui {

namespace {

class LayoutTest : public WindowsTest {};

TEST_F(LayoutTest, AnElementStaysHalfWayBetweenItsBorders) {
    Write("between", R"({ "name": "Between", "rect": { "size": [100, 400] }, "CanvasGroup": {}, "children": [
        { "name": "Top", "rect": { "stretch": "top", "height": 100 } }, { "name": "Bottom", "rect": { "stretch": "bottom", "height": 20, "position": [0, 10] } },
        { "name": "Middle", "rect": { "size": [10, 10] }, "CenterRectTransform": { "topBorder": "../Top", "bottomBorder": "../Bottom" } } ] })");
    auto& between = open<engine::CanvasGroup>("between").object();
    const auto& middle = between.find("Middle")->rect();
    // Heights count from the parent's lower edge: Bottom ends at 10 + 20 = 30 and Top begins at
    // 400 - 100 = 300. Their middle is 165, which is -35 from the parent's centre at 200.
    EXPECT_EQ(middle.anchoredPosition().y, (30 + 300) / 2 - 200);
    between.find("Top")->rect().setAnchoredPosition({0, -50});
    step();
    // Top has moved down by 50, so its border is at 250 and the middle at 140, or -60 from the
    // centre.
    EXPECT_EQ(middle.anchoredPosition().y, (30 + 250) / 2 - 200);
}

TEST_F(LayoutTest, ASafeAreaThatNobodyAppliesStillFollowsTheScreen) {
    Write("area", R"({ "name": "Area", "rect": { "stretch": "all" }, "SafeAreaContent": { "manualApply": true } })");
    const auto& area = open<SafeAreaBase>("area");
    step(0.1f);
    EXPECT_TRUE(area.IsApplied());
}

TEST_F(LayoutTest, APictureShowsWhatACameraSeesForAWhile) {
    Write(
        "picture",
        R"({ "name": "Picture", "rect": { "size": [80, 40] }, "RawImageUtils": { "rawImage": "Image", "targetCamera": "Camera", "targetCameraRoot": "Camera", "textureScaleFactor": 2 },
        "children": [ { "name": "Image", "active": false, "rect": { "stretch": "all" }, "RawImage": {} },
                      { "name": "Camera", "active": false, "Camera": {} } ] })");
    auto& picture = open<RawImageUtils>("picture");
    const engine::Object& image = *picture.object().find("Image");
    picture.RenderForSeconds(0.5f, true);
    EXPECT_TRUE(image.active());
    // The texture is the picture's size of 80 by 40 times the scale factor of 2.
    EXPECT_EQ(image.get<engine::RawImage>()->texture()->size(), (engine::Vec2i{160, 80}));
    // Just longer than the 0.5 seconds asked for, so the picture must be hidden again.
    step(0.6f);
    EXPECT_FALSE(image.active());

    picture.rect().setSize({80, 1});
    picture.StartRender();
    EXPECT_FALSE(image.active()) << "too small to be seen";
}

}  // namespace

}  // namespace quillora::ui
