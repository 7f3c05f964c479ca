
/*
 * Checks the geometry of single parts of the daily challenge's screens: the progress ring, a
 * calendar row, the shaded ellipse, the conversion of corners and the sliding object. Each test
 * makes one part alone, gives it values, passes time with step() where layout or movement needs
 * it, and reads positions, sizes or vertices back. Item and Row are the least that a row needs:
 * something to show and an entry to show it from.
 */
#include "engine/base/Registration.h"
#include "engine/draw/Image.h"
#include "localization/Languages.h"
#include "modules/common/progress/ProgressRing.h"
#include "modules/daily_challenge/calendar/list/DailyChallengeScrollRow.h"
#include "modules/daily_challenge/layout/DailyChallengeUiUtils.h"
#include "modules/daily_challenge/layout/Decorations.h"

using namespace quillora;
using namespace quillora::daily;
using engine::Vec2;

namespace {

class DailyLayoutTest : public PlayerTest {};

TEST_F(DailyLayoutTest, OnlyAFullValueClosesTheRing) {
    auto& ring = open<modules::ProgressRing>("common/progress_ring");
    const engine::Object &start = *ring.object().find("Start/Dot"), &end = *ring.object().find("End/Dot");
    for (const auto& [progress, fill] : {std::pair{0.25f, 0.25f}, {1.f, 1.f}, {-1.f, 0.f}, {0.99f, 0.975f}}) {
        ring.SetProgress(progress);
        EXPECT_FLOAT_EQ(ring.Fill(), fill);
        EXPECT_EQ(end.activeInHierarchy(), fill > 0);
    }
    // The loop's last value, 0.99, is still set, so the order there matters. It was held at 0.975,
    // and the space between the two dots, edge to edge, has to exceed half a dot for the ring to
    // look open.
    const float betweenEnds = Vec2(Spot(start)).x - Vec2(Spot(end)).x - end.rect().width();
    EXPECT_GT(betweenEnds, end.rect().width() / 2);
}

struct Item : DailyChallengeAbstractScrollRowElement {
    // The cast asks for const char* exactly; a std::string in the entry would throw.
    void SetData(const std::any& item) override { object().setName(std::any_cast<const char*>(item)); }
    REFLECT(Item, (DailyChallengeAbstractScrollRowElement))
};
const engine::Registered<Item> itemType;

struct Row : DailyChallengeAbstractRowData {
    explicit Row(std::vector<std::any> items) { Data = std::move(items); }
    float GetCellSize() const override { return 40; }
    int GetPrefabId() const override { return 0; }
};

TEST_F(DailyLayoutTest, ARowUsesItsItemsAgainAndShowsNoneForAnotherEntry) {
    MadeAssets assets({{"size.json", R"({ "type": "SerializedFloat", "phoneValue": 40 })"},
                       {"gaps.json", R"({ "type": "SerializedLayoutGroupSettings", "phoneValue": { "spacing": 8 } })"},
                       {"item.json", R"({ "LayoutElement": {}, "Item": { "LayoutElement": "." } })"},
                       {"row.json", R"({ "LayoutElement": {}, "HorizontalLayoutGroup": {}, "DailyChallengeScrollRow": {
                            "cellViewPrefab": "item", "cellParent": ".", "layoutGroup": ".", "layoutElement": ".",
                            "itemSize": "size", "layoutGroupSettings": "gaps" } })"}});
    auto& row = assets.get<engine::Template>("row")->instantiate<DailyChallengeScrollRow>(&screen);
    const auto show = [&](std::shared_ptr<ICellData> entry) {
        row.SetData(entry);
        step();
        std::string names;
        for (const Item* item : row.object().allInChildren<Item>())
            if (item->object().active()) names += item->object().name();
        return names;
    };
    EXPECT_EQ(show(std::make_shared<Row>(std::vector<std::any>{"a", "b", "c"})), "abc");
    EXPECT_EQ(row.object().child(1).rect().position().x - row.object().child(0).rect().position().x, 48);
    EXPECT_EQ(show(std::make_shared<Row>(std::vector<std::any>{"d"})), "d");
    EXPECT_EQ(show(nullptr), "");
    // The three items made for the first entry are still there: "d" used one of them again, and
    // the empty entry only switched them off.
    EXPECT_EQ(row.object().childCount(), 3u);
}

TEST_F(DailyLayoutTest, TheEllipseIsShadedUpwardsAndCutFlat) {
    auto& image = make<engine::Image>("Ellipse", {500, 500}, {200, 100});
    auto& ellipse = image.object().add<DailyChallengeCircleMeshEffect>();
    ellipse.BottomColor = engine::Color::black();
    ellipse.VerticalMaximum = 0.75f;
    const engine::Mesh& mesh = image.mesh();
    ASSERT_EQ(mesh.vertices.size(), 72u);
    EXPECT_EQ(mesh.indices.size(), 35u * 6);
    const engine::Vertex top = mesh.vertices[36], bottom = mesh.vertices[37];
    // A quarter of the height is cut off: -50 + 0.75 * 100 = 25. The cut edge already has the full
    // upper colour.
    EXPECT_FLOAT_EQ(top.position.y, 25);
    EXPECT_FLOAT_EQ(bottom.position.y, -50);
    EXPECT_EQ(top.color.r, 255);
    EXPECT_EQ(bottom.color.r, 0);

    // A count of 70 is not taken up, and the image shows its plain four corners.
    ellipse.PointsCount = 70;
    ellipse.SetVerticesDirty();
    EXPECT_EQ(image.mesh().vertices.size(), 4u);
}

TEST_F(DailyLayoutTest, CornersBecomeAPlaceAboutTheMiddleAlsoWhenMirrored) {
    const auto& canvas = make<engine::Image>("Canvas", {}, {1000, 2000}).rect();
    Vec2 position, size;
    // The first corner lies right of the second. Their middle is (0.75, 0.375), which is (0.25,
    // -0.125) from the centre, times 1000 and 2000; the size takes the distances, 0.5 and 0.25,
    // without a sign.
    DailyChallengeUiUtils::SetRectByCorners({Vec2{1, 0.25f}, Vec2{0.5f, 0.5f}}, position, size, canvas);
    EXPECT_EQ(position, (Vec2{250, -250}));
    EXPECT_EQ(size, (Vec2{500, 500}));
}

TEST_F(DailyLayoutTest, WhatSlidesInStaysWhereItWasSwitchedOff) {
    auto& moving = make<DailyChallengeMovingObject>("Moving", {540, 1170}, {10, 10});
    step(0.2f);
    EXPECT_FLOAT_EQ(moving.rect().anchoredPosition().y, 300);
    step(0.4f);
    moving.setEnabled(false);
    // After 0.2 s it still waits at 300; after 0.6 s it is on its way to 0. Switched on again, it
    // neither goes on nor starts over.
    const float paused = moving.rect().anchoredPosition().y;
    moving.setEnabled(true);
    step(2);
    EXPECT_GT(paused, 0);
    EXPECT_LT(paused, 300);
    EXPECT_EQ(moving.rect().anchoredPosition().y, paused);
}

}  // namespace
