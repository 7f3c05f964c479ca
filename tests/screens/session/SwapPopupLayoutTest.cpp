/*
 * Checks where the swap popup puts its rows and how its two buttons make room for long labels. The
 * layout tests give BuildLayoutData labels whose width is plain arithmetic, then read back the
 * rectangles and the font sizes it set on the labels. The button test builds a small screen from
 * JSON and lets the resizer work on its rects.
 */
#include "MadeAssets.h"
#include "Player.h"
#include "screens/session/swaps/SwapButtonsResizer.h"
#include "screens/session/swaps/SwapPopupLayout.h"

using namespace quillora;
using board::LayoutRect;

namespace {

/// As wide as its font is large.
struct Text : session::ISwapPopupLayoutText {
    explicit Text(float widthAt17) : WidthAt17(widthAt17) {}
    float FontSize() const override { return Size; }
    void SetFontSize(float size) override { Size = size; }
    float MaxFontSize() const override { return 17; }
    engine::Vec2 GetPreferredValues(float fontSize) override { return {WidthAt17 * fontSize / 17, fontSize}; }
    // The largest size up to 17 at which the text fits: a text 260 wide at 17 gets about 8.5 in a
    // rect 130 wide. The extra 0.01 keeps a text that fits exactly from shrinking through
    // rounding.
    float CalculateFontSize(LayoutRect rect) override { return std::min(17.f, 17 * (rect.width + 0.01f) / WidthAt17); }

    float WidthAt17, Size = 17;
};

session::SwapPopupLayoutData Build(float width, int handSize, Text& swap, Text& pass) {
    board::GameScreenLayoutData screen;
    screen.LayoutRect = {0, 0, width, 800};
    screen.BannerRect = {0, 59, width, 59};
    screen.GridRect = {8, 700, width - 16, 400};
    return *session::SwapPopupLayout::BuildLayoutData(
        {game::GameWindowStyle::Sand, handSize, true, screen, 34, swap, pass});
}

}  // namespace

TEST(SwapPopupLayoutTest, StacksItsRowsOnTheBanner) {
    Text swap(40), pass(110);
    const auto data = Build(390, 6, swap, pass);
    // A rect is given by its left and top edges with y growing upwards, so its bottom is y minus
    // height: 337 - 278 = 59, the top of the banner. Six tiles of 44 with gaps of 16 take 344 of
    // the 390, which leaves 23 on either side.
    EXPECT_EQ(data.PanelRect, (LayoutRect{0, 337, 390, 278}));
    EXPECT_EQ(data.CloseButtonRect, (LayoutRect{351, 325, 30, 28}));
    EXPECT_EQ(data.SlotRects.at(0), (LayoutRect{23, 253, 44, 44}));
    EXPECT_EQ(data.LetterRects.at(5), (LayoutRect{323, 197, 44, 44}));
    EXPECT_EQ(data.SwapButtonRect, (LayoutRect{40, 124.5f, 126, 50}));
    EXPECT_EQ(data.SwapButtonIconRect, (LayoutRect{113.5f, 111.5f, 24, 24}));
    EXPECT_EQ(data.SwapAndPassButtonRect, (LayoutRect{182, 124.5f, 168, 50}));
    EXPECT_EQ(data.ScoreEdgeRect, (LayoutRect{0, 728, 390, 20}));
    EXPECT_EQ(data.FadeoutRect, (LayoutRect{0, 708, 390, 649}));
    EXPECT_EQ(data.BannerBackgroundRect, (LayoutRect{0, 59, 390, 93}));
}

TEST(SwapPopupLayoutTest, LongLabelsTakePaddingThenGapThenType) {
    // The Swap label stays 70 wide while the other grows from 140 to 260. Each later case uses up
    // one more reserve: padding from 24 to 16, then the gap from 16 to 8, and last the type size
    // of 17.
    const struct {
        float PassWidth, Padding, Gap;
        bool KeepsType;
    } cases[] = {{140, 24, 16, true}, {170, 16, 16, true}, {185, 16, 8, true}, {260, 16, 8, false}};
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.PassWidth);
        Text swap(70), pass(expected.PassWidth);
        const auto data = Build(390, 5, swap, pass);
        EXPECT_NEAR(data.SwapAndPassButtonTextRect.x - data.SwapAndPassButtonRect.x, expected.Padding, 0.01f);
        EXPECT_NEAR(data.SwapAndPassButtonRect.x - data.SwapButtonRect.Right(), expected.Gap, 0.01f);
        EXPECT_EQ(swap.Size == 17, expected.KeepsType);
        EXPECT_LE(data.SwapAndPassButtonRect.Right(), 390 - 16 + 0.01f);
    }
}

class SwapButtonsTest : public PlayerTest {};

TEST_F(SwapButtonsTest, OnlyTheButtonThatIsTooNarrowGivesUpPadding) {
    const auto button = [](const std::string& name, int padding, const std::string& text) {
        return fmt::format(R"({{ "name": "{}", "rect": {{ "size": [140, 50] }},
            "DefaultSwapLabelResizer": {{ "buttonRectTransform": ".", "label": "Text" }},
            "children": [ {{ "name": "Text", "rect": {{ "stretch": "all", "margin": [{}, 0] }},
                             "Label": {{ "text": "{}" }} }} ] }})",
                           name, padding, text);
    };
    MadeAssets assets{{{"buttons.json", R"({ "name": "Buttons", "rect": { "size": [300, 50] },
        "HorizontalLayoutGroup": { "spacing": 8, "childControlWidth": false, "childControlHeight": false },
        "SwapButtonsResizer": { "swapButtonWithAdsResizer": "Swap", "swapAndPassButtonResizer": "Pass",
                                "buttonsLayout": "." },
        "children": [)" + button("Swap", 10, "Swap") +
                                            "," + button("Pass", 30, "Swap all of these and pass") + "] }"}}};
    auto& buttons = assets.get<engine::Template>("buttons")->instantiate<session::SwapButtonsResizer>(&screen);
    buttons.ResizeButtons();
    const auto widthOf = [&](const char* label) { return buttons.object().find(label)->rect().width(); };
    // A margin of 10 is under 16 already and is left as it is, so this label keeps 120. The other
    // margin of 30 would leave 80, and cut to 16 on both sides it leaves 108.
    EXPECT_EQ(widthOf("Swap/Text"), 140 - 2 * 10);
    EXPECT_EQ(widthOf("Pass/Text"), 140 - 2 * 16);
}
