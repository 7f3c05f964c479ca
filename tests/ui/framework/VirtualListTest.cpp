#include "ui/framework/lists/VirtualList.h"

#include "Player.h"

using namespace quillora::ui;

namespace {

/// Every tenth entry is a heading, which is lower and has a template of its own.
class VirtualListTest : public PlayerTest, public engine::Tracked, public IVirtualListSource {
protected:
    static constexpr float Heading = 20, Row = 40, Spacing = 4, Padding = 8;

    VirtualListTest() { list.SetSource(this); }

    int GetNumberOfCells() const override { return count; }
    float GetCellViewSize(int index) const override { return index % 10 == 0 ? Heading : Row; }
    VirtualListCell& GetCellView(VirtualList& from, int index) override {
        ++asked;
        return from.GetCellView(engine::app().assets().get<engine::Template>(index % 10 == 0 ? "gallery/list_heading"
                                                                                             : "gallery/list_row"));
    }

    std::size_t views() const { return list.ScrollView().content()->object().childCount(); }
    /// From the viewport's top.
    float topOf(int index) const {
        return list.rect().worldRectangle().yMax() - list.GetCellViewAtDataIndex(index)->rect().worldRectangle().yMax();
    }

    VirtualList& list = open<VirtualList>("gallery/list");
    int count = 10'000, asked = 0;
};

TEST_F(VirtualListTest, ItKeepsAFewViewsHoweverFarItIsScrolled) {
    list.Reload();
    EXPECT_EQ(topOf(1), Padding + Heading + Spacing);
    EXPECT_EQ(list.GetCellViewAtDataIndex(20), nullptr);

    drag(list, engine::Vec2(Spot(list)) + engine::Vec2{0, 190});
    EXPECT_EQ(list.GetCellViewAtDataIndex(0), nullptr);
    for (float position = 0; position < list.ScrollSize(); position += 333) list.SetScrollPosition(position);
    list.SetScrollPosition(list.ScrollSize());
    EXPECT_NEAR(topOf(count - 1), list.rect().height() - Padding - Row, 0.1f);
    EXPECT_LE(views(), 13u);
    for (const auto& view : list.ActiveCellViews())
        EXPECT_EQ(view->object().name(), view->DataIndex() % 10 == 0 ? "Heading" : "Row");

    asked = 0;
    step(0.5f);
    EXPECT_EQ(asked, 0);
}

TEST_F(VirtualListTest, AJumpArrivesAlsoWhenTheEntriesChangeOnTheWay) {
    list.Reload();
    int arrivals = 0;
    list.JumpToDataIndex({.DataIndex = 501, .ListOffset = 0.5f, .CellOffset = 0.5f, .Seconds = 0.2f},
                         [&] { ++arrivals; });
    step(0.1f);
    count = 600;
    list.Reload(1);
    step(0.2f);
    EXPECT_EQ(arrivals, 1);
    EXPECT_NEAR(topOf(501), (list.rect().height() - Row) / 2, 0.1f);
}

TEST_F(VirtualListTest, ViewsAreToldBeforeTheyGoAndAShortListStaysAtItsStart) {
    count = 3;
    list.Reload(1);
    EXPECT_EQ(topOf(0), Padding);

    std::vector<int> gone;
    list.CellViewWillRecycle.subscribe([&](VirtualListCell& view) { gone.push_back(view.DataIndex()); });
    count = 0;
    list.Reload();
    EXPECT_EQ(gone, (std::vector{2, 1, 0}));
    EXPECT_TRUE(list.ActiveCellViews().empty());
    list.ClearAll();
    EXPECT_EQ(views(), 0u);
}

}  // namespace
