#include "Player.h"
#include "engine/text/Label.h"
#include "engine/ui/LayoutGroup.h"

namespace {

using namespace engine;

/// Needs a fixed area, as a text does: the narrower, the higher.
class Text : public Component, public LayoutSource {
public:
    float area = 0;
    LayoutSize layoutSize(Axis axis) override {
        return axis == Axis::Horizontal ? LayoutSize{0, area / 10, -1} : LayoutSize{0, area / rect().width(), -1};
    }
};

class SizeWitness : public Component {
public:
    std::vector<float> widths;

protected:
    void onRectChanged() override { widths.push_back(rect().width()); }
};

class LayoutTest : public PlayerTest {
protected:
    template <class Group>
    Group& group(Vec2 size, Object* parent = nullptr) {
        Group& made = make<Group>("Group", {500, 500}, size, parent);
        return made;
    }
    LayoutElement& element(LayoutGroup& group, LayoutSize width, LayoutSize height) {
        auto& made = make<LayoutElement>("Element", {}, {10, 10}, &group.object());
        made.setMinWidth(width.min);
        made.setPreferredWidth(width.preferred);
        made.setFlexibleWidth(width.flexible);
        made.setMinHeight(height.min);
        made.setPreferredHeight(height.preferred);
        made.setFlexibleHeight(height.flexible);
        return made;
    }
    /// Left, top, width and height of each child, as seen from the group's upper left corner.
    static std::string places(const Component& group) {
        std::string all;
        const Rect outer = group.rect().worldRectangle();
        for (std::size_t i = 0; i < group.object().childCount(); ++i) {
            const Rect r = group.object().child(i).rect().worldRectangle();
            all += fmt::format("{:g},{:g} {:g}x{:g}; ", r.x - outer.x, outer.yMax() - r.yMax(), r.width, r.height);
        }
        return all;
    }
};

TEST_F(LayoutTest, ARowSharesItsRoom) {
    auto& row = group<HorizontalLayoutGroup>({200, 50});
    row.setPadding({10, 10, 5, 5});
    row.setSpacing(10);
    element(row, {20, 40, -1}, {-1, 30, -1});
    auto& second = element(row, {20, 80, -1}, {-1, -1, 1});
    step();
    EXPECT_EQ(places(row), "10,5 40x30; 60,5 80x40; ");
    row.setChildAlignment(Alignment::LowerRight);
    step();
    EXPECT_EQ(places(row), "60,15 40x30; 110,5 80x40; ");
    second.setFlexibleWidth(1);
    step();
    EXPECT_EQ(places(row), "10,15 40x30; 60,5 130x40; ");
    // Too narrow for what both like: they shrink alike, down to their least.
    row.rect().setWidth(110);
    step();
    EXPECT_EQ(places(row), "10,15 30x30; 50,5 50x40; ");
    row.setChildControlWidth(false);
    row.setChildForceExpandWidth(true);
    second.rect().setWidth(20);
    step();
    EXPECT_EQ(places(row), "25,15 30x30; 80,5 20x40; ");
    second.setIgnoreLayout(true);
    row.object().child(0).setActive(false);
    step();
    EXPECT_EQ(row.layoutSize(Axis::Horizontal).preferred, 20);
}

TEST_F(LayoutTest, HeightsFollowFinalWidthsThroughNestedGroups) {
    auto& column = group<VerticalLayoutGroup>({100, 10});
    column.object().add<ContentSizeFitter>().setVerticalFit(ContentSizeFitter::Fit::PreferredSize);
    auto& inner = group<VerticalLayoutGroup>({10, 10}, &column.object());
    inner.setPadding({10, 10, 0, 0});
    auto& text = make<Text>("Text", {}, {10, 10}, &inner.object());
    text.area = 4000;
    element(column, {-1, 100, -1}, {20, -1, -1});

    Layout::rebuildNow(column.object());
    EXPECT_EQ(text.rect().size(), Vec2(80, 50));
    EXPECT_EQ(column.rect().height(), 70);

    // A change deep inside reaches the outermost group.
    text.area = 8000;
    Layout::markForRebuild(text.object());
    step();
    EXPECT_EQ(column.rect().height(), 120);
}

TEST_F(LayoutTest, RoomFollowsATextThatChanges) {
    auto& column = group<VerticalLayoutGroup>({200, 10});
    column.object().add<ContentSizeFitter>().setVerticalFit(ContentSizeFitter::Fit::PreferredSize);
    auto& label = make<Label>("Label", {}, {10, 10}, &column.object());
    label.setText("one");
    step();
    const float line = column.rect().height();
    EXPECT_GT(line, 10);
    label.setText("one that needs more than a single line of the column");
    step();
    EXPECT_GE(column.rect().height(), 2 * line);
}

TEST_F(LayoutTest, AGridFillsFromItsStartCorner) {
    auto& grid = group<GridLayoutGroup>({100, 100});
    grid.setCellSize({20, 10});
    grid.setSpacing({5, 5});
    for (int i = 0; i < 3; ++i) Object::create("Cell", &grid.object());
    const struct {
        GridLayoutGroup::Constraint constraint;
        GridLayoutGroup::Corner corner;
        Axis axis;
        const char* places;
    } cases[] = {
        {GridLayoutGroup::Constraint::Flexible, GridLayoutGroup::Corner::UpperLeft, Axis::Horizontal,
         "0,0 20x10; 25,0 20x10; 50,0 20x10; "},
        {GridLayoutGroup::Constraint::FixedColumnCount, GridLayoutGroup::Corner::UpperRight, Axis::Horizontal,
         "25,0 20x10; 0,0 20x10; 25,15 20x10; "},
        {GridLayoutGroup::Constraint::FixedRowCount, GridLayoutGroup::Corner::LowerLeft, Axis::Vertical,
         "0,15 20x10; 0,0 20x10; 25,15 20x10; "},
    };
    for (const auto& c : cases) {
        grid.setConstraint(c.constraint);
        grid.setStartCorner(c.corner);
        grid.setStartAxis(c.axis);
        step();
        EXPECT_EQ(places(grid), c.places);
    }
    EXPECT_EQ(grid.layoutSize(Axis::Horizontal).preferred, 45);
    EXPECT_EQ(grid.layoutSize(Axis::Vertical).preferred, 25);
}

/// Lays out only when asked.
class ManualGroup : public HorizontalLayoutGroup {
public:
    void layOut(Axis axis) override {
        if (asked) HorizontalLayoutGroup::layOut(axis);
    }
    bool asked = false;
};

TEST_F(LayoutTest, AGroupMayPassOverItsLayout) {
    auto& row = group<ManualGroup>({200, 50});
    element(row, {40, -1, -1}, {50, -1, -1});
    step();
    EXPECT_EQ(places(row), "-405,520 10x10; ");
    row.asked = true;
    Layout::rebuildNow(row.object());
    EXPECT_EQ(places(row), "0,0 40x50; ");
}

TEST_F(LayoutTest, ComponentsHearOfEveryNewSizeOnce) {
    auto& row = group<HorizontalLayoutGroup>({200, 50});
    auto& slot = element(row, {40, -1, -1}, {50, -1, -1});
    auto& picture = make<SizeWitness>("Picture", {}, {10, 10}, &slot.object());
    picture.rect().fillParent();
    step();
    EXPECT_EQ(picture.widths, std::vector<float>{40});
    slot.setMinWidth(60);
    slot.setMinWidth(70);
    step();
    step();
    EXPECT_EQ(picture.widths, (std::vector<float>{40, 70}));
}

TEST_F(LayoutTest, CanvasesFollowTheScreen) {
    auto& scaler = screen.add<CanvasScaler>();
    // The screen is 1080 x 2340: the width decides.
    scaler.setReferenceResolution({360, 700});
    EXPECT_EQ(screen.rect().size(), Vec2(360, 780));
    Object& corner = Object::create("Corner", &screen);
    corner.rect().setAnchors({1, 1}, {1, 1});
    EXPECT_EQ(corner.rect().position(), Vec3(1080, 2340, 0));
    EXPECT_EQ(corner.rect().worldRectangle().width, 300);

    // A window's own canvas is an ordinary rectangle, until it stands alone.
    Object& window = Object::create("Window", &screen);
    window.add<Canvas>();
    window.rect().fillParent({30, 30, 0, 0});
    EXPECT_EQ(window.rect().width(), 300);
    window.setParent(nullptr, false);
    EXPECT_EQ(window.rect().size(), Vec2(1080, 2340));
    window.setParent(&screen, false);
    EXPECT_EQ(window.rect().width(), 300);
}

}  // namespace
