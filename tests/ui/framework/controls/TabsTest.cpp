/*
 * Tests two kinds of segmented row and a tab bar on a narrow upright screen. The helpers build
 * setups, write the visible separators as digits and collect the segments in use, so results can
 * be compared as plain values. The controls differ in who moves the selection: SegmentedControlsV2
 * reports a click and waits for SelectControl, while the tab bar selects the tapped tab itself.
 * Building a control again with other contents is tested for both, as its parts are reused.
 */
#include "Controls.h"
#include "engine/platform/Device.h"
#include "ui/framework/controls/tabs/SegmentedControls.h"
#include "ui/framework/controls/tabs/SegmentedControlsV2.h"
#include "ui/framework/controls/tabs/TabBarController.h"

namespace quillora::ui {
namespace {

using Types = std::vector<TabBarButtonType>;

class TabsTest : public ControlsTest {
protected:
    TabsTest() : ControlsTest({.size = {360, 640}}) {}

    static SegmentedControlsSetupV2 Segments(int count, int selection = 0) {
        SegmentedControlsSetupV2 setup{.Selection = selection};
        for (int i = 0; i < count; ++i) setup.Segments.push_back({std::to_string(i)});
        return setup;
    }
    /// The separators that can be seen, such as "01".
    static std::string Separators(engine::Component& segments) {
        std::string seen;
        // A separator counts as unseen if its object is inactive or its alpha is 0. The indices
        // stay below ten here, so each takes one digit.
        const engine::Object& parent = *segments.object().find("Row/Separators");
        for (std::size_t i = 0; i < parent.childCount(); ++i)
            if (parent.child(i).active() && parent.child(i).get<engine::Image>()->alpha() > 0)
                seen += std::to_string(i);
        return seen;
    }
    static std::vector<engine::RectTransform*> Items(engine::Component& segments) {
        std::vector<engine::RectTransform*> items;
        // Segments left over from a longer row stay among the children switched off, so they are
        // passed over.
        for (auto* item : segments.object().allInChildren<SegmentedControlsV2Item>())
            if (item->object().active()) items.push_back(&item->rect());
        return items;
    }
};

// Separator i stands between segments i and i + 1, so selecting s hides s - 1 and s. With four
// segments, selecting 0 leaves "12" and selecting 2 leaves "0"; with two, the only separator is
// always hidden.
TEST_F(TabsTest, SegmentsHideTheSeparatorsBesideTheSelectedOne) {
    auto& segments = open<SegmentedControlsV2>("controls/segments");
    const struct {
        int count, from, to;
        std::string before, after;
    } cases[] = {
        {2, 0, 1, "", ""}, {3, 1, 0, "", "1"}, {4, 0, 2, "12", "0"}, {4, 1, 2, "2", "0"}, {4, 3, 0, "01", "12"}};
    for (const bool animated : {false, true})
        for (const auto& expected : cases) {
            segments.Init(Segments(expected.count, expected.from));
            segments.SelectControl(expected.from, false);
            EXPECT_EQ(Separators(segments), expected.before) << expected.count;
            segments.SelectControl(expected.to, animated);
            // Long enough for the animated run, so both ways of selecting have to end in the same
            // place.
            step(0.5f);
            EXPECT_EQ(Separators(segments), expected.after) << expected.count;
            const auto place = segments.object().find("Row/Selection")->rect().position();
            EXPECT_NEAR(place.x, Items(segments)[expected.to]->position().x, 0.01);
        }
}

TEST_F(TabsTest, SegmentsAreUsedAgain) {
    auto& segments = open<SegmentedControlsV2>("controls/segments");
    segments.Init(Segments(3));
    const auto three = Items(segments);
    segments.Init(Segments(5));
    const auto five = Items(segments);
    // Pointers are compared, so these must be the same objects and not merely equal ones.
    EXPECT_EQ(std::vector(five.begin(), five.begin() + 3), three);
    segments.Init(Segments(2));
    segments.Init(Segments(4));
    EXPECT_EQ(Items(segments), std::vector(five.begin(), five.begin() + 4));
    // The row has gone from five to two to four. The fourth segment must start three of its
    // present widths along, not where the row of five had put it.
    EXPECT_NEAR(Items(segments)[3]->anchoredPosition().x, Items(segments)[3]->width() * 3, 0.01);
}

TEST_F(TabsTest, SegmentsOnlyReportClicksAndRestAtFullSize) {
    auto& segments = open<SegmentedControlsV2>("controls/segments");
    std::vector<int> clicked;
    auto setup = Segments(3);
    setup.OnClick = [&](int index) { clicked.push_back(index); };
    segments.Init(setup);
    step();
    const auto items = Items(segments);
    const engine::RectTransform& title = items[2]->object().find("Other")->rect();
    press(items[2]->object());
    // The press is kept short so that the release comes while the title may still be shrinking.
    step(0.05f);
    EXPECT_LT(title.scale().x, 1);
    release();
    step(0.5f);
    EXPECT_EQ(title.scale().x, 1) << "also after a short tap that selects nothing";
    segments.Unsubscribe();
    tap(items[1]->object());
    EXPECT_EQ(clicked, std::vector<int>{2});
    // The click on segment 2 was reported, but nobody called SelectControl, so the first is still
    // selected.
    EXPECT_TRUE(items[0]->object().find("Selected")->active());

    // A missing text creates no badge object at all; the first real text does.
    segments.SetControlBadge(1, std::nullopt, true);
    EXPECT_EQ(items[1]->object().getInChildren<SegmentedControlsV2Badge>(), nullptr);
    segments.SetControlBadge(1, "3", true);
    EXPECT_TRUE(items[1]->object().getInChildren<SegmentedControlsV2Badge>()->object().active());
}

// Proves that the control keeps a click action alive while it runs, even if the action replaces
// itself. held moves into the action, so its lifetime is that of the action, and watched can tell
// when it ends.
TEST_F(TabsTest, AClickMayBuildTheSegmentsAnew) {
    auto& segments = open<SegmentedControlsV2>("controls/segments");
    auto held = std::make_shared<int>();
    const std::weak_ptr<int> watched = held;
    auto setup = Segments(3);
    setup.OnClick = [&segments, &watched, held = std::move(held)](int) {
        // Copied to the stack first: the captured reference lies inside the action and couldn't be
        // read if Init freed it.
        const std::weak_ptr<int> own = watched;
        segments.Init(Segments(2));
        EXPECT_FALSE(own.expired()) << "the action was freed while it ran";
    };
    // The setup is moved out, so the test keeps no copy of the action. A copy left here would keep
    // held alive and the check could never fail.
    segments.Init(std::exchange(setup, {}));
    step();
    tap(Items(segments)[1]->object());
    EXPECT_EQ(Items(segments).size(), 2u);
}

TEST_F(TabsTest, CountedSegmentsCanBeHidden) {
    auto& segments = open<SegmentedControls>("controls/counted_segments");
    segments.rect().setWidth(306);  // with margins of 3
    int clicked = -1;
    segments.Init({{{"b", 0}, {"a", 12}, {"c", 0}}, [&](int index) { clicked = index; }});
    // The margins take 3 on both sides of 306, which leaves 300, or 100 for each of the three
    // segments.
    EXPECT_NEAR(segments.object().find("Selection")->rect().width(), 100, 0.01);
    const auto items = segments.object().allInChildren<SegmentedControlsItem>();
    // A count of 0 hides the counter instead of showing "0".
    EXPECT_FALSE(items[0]->object().find("Counter")->active());
    EXPECT_EQ(items[1]->object().find("Counter/Text")->get<engine::Label>()->text(), "12");
    step();
    tap(items[1]);
    EXPECT_EQ(clicked, 1);
    segments.SelectControl(0, false);
    // Follows an immediate selection without a step between, so the animated one has to take over
    // cleanly and leave only segment 2 selected.
    segments.SelectControl(2, true);
    step(0.5f);
    EXPECT_NEAR(segments.object().find("Selection")->rect().position().x, items[2]->rect().position().x, 0.01);
    EXPECT_TRUE(items[2]->object().find("Selected")->active());
    EXPECT_FALSE(items[0]->object().find("Selected")->active());
    segments.SetControlsItemState(0, false);
    EXPECT_FALSE(items[0]->object().active());
}

TEST_F(TabsTest, BarReportsTabsAlsoThoseMadeLater) {
    auto& bar = open<TabBarController>("controls/tab_bar");
    std::string told;
    // Subscribes before there are any buttons, and the second SetButtons adds one more. Tabs made
    // after the subscription have to report as well.
    bar.Subscribe([&](TabBarButtonType type) { told += engine::enumName(type); }, [&] { told += "sound "; });
    bar.SetButtons(Types{TabBarButtonType::Main, TabBarButtonType::Me}, TabBarButtonType::Me);
    bar.SetButtons(Types{TabBarButtonType::Main, TabBarButtonType::DailyChallenge, TabBarButtonType::Me},
                   TabBarButtonType::Me);
    bar.Show();
    const auto buttons = bar.object().allInChildren<TabBarButton>();
    // The bar was filled twice, with two tabs and then three; the earlier buttons must not remain
    // beside the new ones.
    ASSERT_EQ(buttons.size(), 3u);
    for (int i = 0; i < 3; ++i) {
        // The width of 360 is shared by three tabs, so they start at 0, 120 and 240. The captions
        // must also agree on one font size.
        EXPECT_EQ(buttons[i]->rect().width(), 120);
        EXPECT_EQ(buttons[i]->rect().anchoredPosition().x, 120 * i);
        EXPECT_EQ(buttons[i]->Text->fontSize(), buttons[0]->Text->fontSize());
    }
    step();
    tap(buttons[2]);
    EXPECT_EQ(told, "Me") << "no sound for the selected tab";
    tap(buttons[0]);
    // Both callbacks write to one string, which shows the order too: the sound comes before the
    // report.
    EXPECT_EQ(told, "Mesound Main");
    EXPECT_TRUE(buttons[0]->State());
    EXPECT_FALSE(buttons[2]->State());
    bar.Unsubscribe();
    tap(buttons[1]);
    EXPECT_EQ(told, "Mesound Main");
}

TEST_F(TabsTest, BarOnATabletStandsInTheMiddle) {
    engine::app().device().use(engine::DeviceProfile::named("tablet"));
    step();
    auto& bar = open<TabBarController>("controls/tab_bar");
    bar.SetButtons(Types{TabBarButtonType::Main, TabBarButtonType::Me}, TabBarButtonType::Me);
    bar.Show();
    EXPECT_EQ(bar.rect().height(), 50);
    const auto buttons = bar.object().allInChildren<TabBarButton>();
    // Two tabs of 200 take up 400, and what remains of the bar is split evenly between its sides.
    const float left = (bar.rect().width() - 400) / 2;
    EXPECT_EQ(buttons[1]->rect().width(), 200);
    EXPECT_EQ(buttons[1]->rect().anchoredPosition().x, left + 200);
    buttons[0]->Text->setText("A caption that has no room beside its picture at all");
    // The caption changed after the last layout, so the bar is shown again to measure it anew.
    bar.Show();
    EXPECT_EQ(buttons[0]->object().find("Icon")->rect().offsetMin().x, 8);
    EXPECT_EQ(buttons[0]->Text->rect().offsetMin().x, 44);
    // The caption runs from 44 to 192, which leaves 8 at the right of the 200 wide tab, as much as
    // the icon has at the left.
    EXPECT_EQ(buttons[0]->Text->rect().width(), 148);
}

}  // namespace
}  // namespace quillora::ui
