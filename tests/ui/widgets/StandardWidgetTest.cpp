/*
 * Checks the standard widget from its parts to the whole: the choice between promo and progress,
 * the slicing of a count into steps, the timer's text, and then the widget in the host window.
 * `show` builds the widget from `content`, and `content` shares its data with `promo`, so a test
 * changes either of them before calling it. Button presses end up in `clicked` as widget
 * identities.
 */
#include "Widgets.h"
#include "core/time/VTime.h"
#include "ui/widgets/WidgetSelectionHelper.h"
#include "ui/widgets/standard/NimboBaseWidgetController.h"
#include "ui/widgets/standard/NimboPromoWidgetContent.h"

namespace quillora::widgets {

namespace {

TEST(WidgetSelection, FollowsTheModeAndTheListsOfGameModes) {
    using enum WidgetProviderMode;
    using enum WidgetSelectionHelper::WidgetType;
    // No list admits every game mode, an empty one admits none. In the setups below the first list
    // is for progress and the second for promo.
    const NimboWidgetSetup::GameModes all, none = std::vector<int>{}, two = std::vector{2};
    const struct {
        NimboWidgetSetup setup;
        int gameMode;
        bool hasProgress;
        WidgetSelectionHelper::WidgetType expected;
    } cases[] = {
        {{0, all, two, ForcePromo}, 2, true, Promo},          {{0, all, two, ForcePromo}, 0, true, None},
        {{0, none, all, ForceProgress}, 2, true, None},       {{0, all, two, CheckGameMode}, 2, false, Progress},
        {{0, none, two, CheckGameMode}, 2, false, Promo},     {{0, none, two, CheckGameMode}, 0, false, None},
        {{0, all, all, CheckEventProgress}, 0, false, Promo}, {{0, two, all, CheckEventProgress}, 0, true, None},
    };
    // A forced mode still obeys its list. CheckGameMode tries progress before promo.
    // CheckEventProgress goes by `hasProgress` alone: in the last row progress is chosen, its list
    // lacks mode 0, and promo doesn't step in although its list would allow it.
    for (const auto& one : cases)
        EXPECT_EQ(WidgetSelectionHelper::GetWidgetType(&one.setup, one.gameMode, one.hasProgress), one.expected)
            << &one - cases;
    EXPECT_EQ(WidgetSelectionHelper::GetWidgetType(nullptr, 0, true), None);
}

TEST(FragmentsSlicer, SpreadsItsStepsEvenlyAndEndsAtTheEnd) {
    // A distance of 3 gives three steps, not five, so no value repeats.
    EXPECT_EQ(FragmentsSlicer::GetFragments(10, 13, 5), (std::vector{11, 12, 13}));
    // Steps of 11 leave a remainder, which the last one takes up: 188 to 200.
    EXPECT_EQ(FragmentsSlicer::GetFragments(100, 200, 9), (std::vector{111, 122, 133, 144, 155, 166, 177, 188, 200}));
    // A 32-bit float can't hold this number, so the end has to be exact by other means.
    EXPECT_EQ(FragmentsSlicer::GetFragments(0, 100'000'001, 1), std::vector{100'000'001});
    EXPECT_TRUE(FragmentsSlicer::GetFragments(5, 5, 3).empty());
}

class StandardWidgetTest : public WidgetsTest {
protected:
    AbstractWidgetController& show(double secondsLeft) {
        // The caption is a function, not a fixed text, which lets the button follow a change of
        // language while it is shown.
        const NimboWidgetButtonData button([this] { return texts->GetValueByKey("common_continue"); },
                                           [this](auto& data) { clicked.push_back(data.Id); });
        auto& widget = templateOf<AbstractWidgetController>("widgets/standard/widget").instantiate(host->GetView());
        widget.Initialize(std::make_shared<NimboBaseWidgetData>(
            Id, content, NimboWidgetTimerData{core::VTime::Now().AddSeconds(secondsLeft)}, button,
            NimboWidgetAnalyticsData()));
        widget.Subscribe();
        // A widget that refuses its data says so here and is left unshown.
        if (widget.GetWidgetStateOnShow()) widget.Show();
        step();
        return widget;
    }

    static constexpr NimboWidgetId Id{1, 103, 7};
    std::shared_ptr<NimboPromoWidgetContentData> promo = std::make_shared<NimboPromoWidgetContentData>(Id, 0.f, false);
    // Must stay below `promo`: members are made in the order of declaration, and this one copies
    // the pointer.
    NimboWidgetContentDataPair content{templateOf<NimboAbstractWidgetContent>("widgets/standard/promo"), promo};
    std::vector<NimboWidgetId> clicked;
};

TEST_F(StandardWidgetTest, TimesShowTheirTwoLargestUnitsAndTellWhenNothingChanged) {
    TimerFormatter formatter("um_timer_d", "um_timer_h", "um_timer_m", "um_timer_s");
    formatter.Reset();
    // One formatter serves all rows, so their order matters. 191'000 s are 2 days, 5 hours and
    // some minutes; 190'900 s differ only in the minutes, so Format reports no change. Zero still
    // has a text, a negative time has none.
    const std::pair<double, const char*> cases[] = {
        {191'000, "2d 05h"}, {190'900, "same"}, {3620, "1h 00m"}, {60, "1m 00s"},
        {3547, "59m 07s"},   {0, "0m 00s"},     {-1, ""}};
    for (const auto& [seconds, expected] : cases) {
        std::string text;
        EXPECT_EQ(formatter.Format(core::TimeSpan::FromSeconds(seconds), text) ? "same" : text, expected);
    }
}

TEST_F(StandardWidgetTest, CountsDownFollowsTheLanguageAndOutlivesItsCountdown) {
    // The half second keeps the checks away from the moment when the seconds change.
    auto& widget = show(5.5);
    EXPECT_TRUE(label("0m 05s"));
    step(2.1f);
    EXPECT_TRUE(label("0m 03s"));

    texts->SetLanguage("de");
    // No step in between: the timer rewrites its text as soon as the language changes.
    EXPECT_TRUE(label("0" + texts->GetValueByKey("um_timer_m") + " 03" + texts->GetValueByKey("um_timer_s")));
    step(4);
    // The time is up, so the timer goes, but the widget and its button stay.
    EXPECT_FALSE(widget.getInChildren<NimboWidgetTimer>()->object().active());
    tapText(texts->GetValueByKey("common_continue"));
    EXPECT_EQ(clicked, std::vector{Id});
}

TEST_F(StandardWidgetTest, GrowsWhenItsTextsNeedMoreLines) {
    promo->Title = "A title that has room on one line";
    promo->Text = "Short";
    auto& widget = show(100);
    EXPECT_EQ(widget.rect().height(), 36 + 66);
    // Narrows the room for the widget, so the title that fitted on one line has to wrap.
    host->rect().fillParent({.right = 150});
    step(0.1f);
    EXPECT_GT(widget.rect().height(), 36 + 66 + 12);
}

TEST_F(StandardWidgetTest, HidesForItsOwnIdentityOnlyAndUnloadsAtItsEnd) {
    int unloads = 0;
    promo->OnUnload = [&] { ++unloads; };
    auto& widget = show(100);
    // Differs from `Id` in the middle number alone, which is enough to be ignored.
    widget.OnWidgetTerminationRequest({1, 101, 7});
    EXPECT_TRUE(widget.object().active());
    widget.OnWidgetTerminationRequest(Id);
    EXPECT_FALSE(widget.object().active());
    widget.Show();
    widget.object().destroy();
    step(2);
    // Hiding, showing again and destroying add up to a single unload.
    EXPECT_EQ(unloads, 1);
}

TEST_F(StandardWidgetTest, HidesWhenItsContentRefusesTheData) {
    // Plain base data instead of the promo data that the template expects.
    content.Data = std::make_shared<NimboBaseWidgetContentData>(Id, 66.f);
    EXPECT_FALSE(show(100).object().active());
}

}  // namespace

}  // namespace quillora::widgets
