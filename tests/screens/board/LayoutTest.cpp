/*
 * Checks both layout strategies by numbers alone, without a board or a running engine. Each test
 * gives a strategy the grid, the screen size and the hand, and compares the rectangles that it
 * builds with sums worked out by hand. The first tests fix single devices, from a tall phone to a
 * tablet; the last one builds many combinations and asks only that the bands keep their order and
 * don't overlap.
 */
#include <gtest/gtest.h>

#include "screens/board/layout/LayoutBuildStrategies.h"

namespace quillora::board {
namespace {

using Screen = GameScreenLayoutBuildStrategySetup;
constexpr float Rounding = 0.01f;

// Both strategies get a function of the same shape, so that the last test can go through them in
// one loop.
GameScreenLayoutData Classic(Screen setup) {
    return DefaultGameScreenLayoutBuildStrategy(setup).Build();
}
GameScreenLayoutData Second(Screen setup) {
    return GsUi2GameScreenLayoutBuildStrategy(setup).Build();
}

// The second value is the top edge, and heights count from the bottom of the screen: a banner with
// its top at 59 and 59 high ends at 0. The four checks are separate statements, so the macro can't
// be the body of a loop or condition without braces.
#define EXPECT_RECT(rect, left, top, wide, high) \
    EXPECT_NEAR((rect).x, left, Rounding);       \
    EXPECT_NEAR((rect).y, top, Rounding);        \
    EXPECT_NEAR((rect).width, wide, Rounding);   \
    EXPECT_NEAR((rect).height, high, Rounding)

TEST(LayoutTest, TheClassicGridSpansATallPhoneAndTheRestIsSharedOut) {
    // Free: 814 - 214 = 600. The grid takes 10 / 8 * 352 = 440, which leaves shares of 20.
    const auto layout = Classic({{8, 10}, 384, 814, 5});
    EXPECT_RECT(layout.UserScoreRect, 102.5f, 750, 57, 24);
    EXPECT_RECT(layout.OpponentNameRect, 290, 750, 94, 24);
    EXPECT_RECT(layout.UserAvatar, 66.5f, 752, 28, 28);
    EXPECT_RECT(layout.GridRect, 17, 705, 350, 438);
    // A column is 350 / 8 = 43.75 wide, and rows count downwards: 17 + 3 * 43.75 = 148.25 and 705
    // - 2 * 43.75 = 617.5.
    EXPECT_RECT(layout.GetCellRectOnLayout({3, 2}), 148.25f, 617.5f, 43.75f, 43.75f);
    // Five tiles of 43.75 and four gaps of 16 make 282.75, centred on 384.
    EXPECT_RECT(layout.GetLettersHandRect(), 50.625f, 227.875f, 282.75f, 43.75f);
    EXPECT_RECT(layout.SwapButtonRect, 18, 130, 60, 50);
    EXPECT_RECT(layout.BannerRect, 0, 59, 384, 59);
    EXPECT_RECT(layout.SwapPopupContainerRect, 0, 722.5f, 384, 662);
    // The last two follow from the grid: 814 - 705 = 109 above it and 705 - 438 = 267 below.
    EXPECT_EQ(layout.LayoutZoomMaskOffset, (engine::Insets{16, 16, 109, 267}));

    const game::GridPosition down[] = {{1, 1}, {1, 2}, {1, 3}};
    EXPECT_RECT(layout.GetRectForGridPositions(down), 60.75f, 661.25f, 43.75f, 131.25f);
    // Ten rows end at index 9.
    EXPECT_THROW(layout.GetCellRectOnLayout({0, 10}), std::out_of_range);
}

TEST(LayoutTest, OnAShortPhoneTheClassicGridGivesWayToTheHand) {
    const auto layout = Classic({{8, 10}, 384, 720, 6});
    EXPECT_EQ(layout.UserHandRect.height, 70);
    // This leaves 426, less than the 438 that the same width gives the grid on the tall phone
    // above.
    EXPECT_NEAR(layout.GridRect.height, 720 - 214 - 8 - 70 - 2, Rounding);
    const auto& tiles = layout.UserHandLetterRects;
    EXPECT_NEAR(tiles[1].x - tiles[0].Right(), 20, Rounding);  // 19.68, in whole units
}

TEST(LayoutTest, OnALowPhoneTitleScoresAndGapsGiveWayToTheClassicGrid) {
    const auto layout = Classic({{8, 10}, 320, 568, 5});
    // No width means that the title is left out, and the scores move up beside the back button.
    EXPECT_EQ(layout.GameLogoRect.width, 0);
    EXPECT_EQ(layout.ScorePanelRect.Center().y, layout.BackButtonRect.Center().y);
    // 568 - 44 - 50 - 64 - 16 - 2 = 392, for ten rows and the hand.
    EXPECT_NEAR(layout.CellRects[0].width, 392 / 11.f, 0.1f);
    EXPECT_NEAR(layout.BannerRect.Bottom(), 0, Rounding);
}

TEST(LayoutTest, TheSecondLayoutFillsTheHeightExactly) {
    // Free: 800 - 225 = 575; cells of 46 take 506 with the hand, which leaves shares of 8.625.
    const auto phone = Second({{8, 10}, 384, 800, 4});
    EXPECT_RECT(phone.UserNameRect, 8, 743.375f, 106.5f, 24);
    EXPECT_RECT(phone.GridRect, 8, 698.75f, 368, 460);
    EXPECT_RECT(phone.UserHandLetterRects[0], 40, 205.5f, 46, 46);
    EXPECT_RECT(phone.HintButtonRect, 300.5f, 134.25f, 50, 50);
    EXPECT_RECT(phone.BannerRect, 0, 59, 384, 59);

    const auto tablet = Second({{8, 10}, 900, 1400, 5, true});
    EXPECT_NEAR(tablet.GridRect.width, 8 * 77, Rounding);
    // Three buttons' worth of 250 is taken off and the rest split into four: (616 - 250) / 4 =
    // 91.5 from the edge of the grid. On the phone the same sum runs over the whole width, (384 -
    // 250) / 4 = 33.5, which is what the hint button leaves on its right.
    EXPECT_NEAR(tablet.SwapButtonRect.x - tablet.GridRect.x, (8 * 77 - 250) / 4.f, Rounding);
}

TEST(LayoutTest, NoBandCoversAnotherOnAnyDevice) {
    // The grids are left empty here and filled in by the loops, which make 96 layouts of these
    // four devices.
    const Screen devices[] = {{{}, 360, 640}, {{}, 411, 861}, {{}, 914, 1463, 0, true}, {{}, 1463, 914, 0, true}};
    for (Screen setup : devices)
        for (const engine::Vec2i grid : {engine::Vec2i{7, 7}, {7, 9}, {8, 10}, {11, 7}})
            for (const int hand : {4, 5, 6})
                for (const auto build : {Classic, Second}) {
                    setup.GridSize = grid;
                    setup.LetterHandSize = hand;
                    SCOPED_TRACE(fmt::format("{} wide, {}x{}, hand {}, classic {}", setup.LayoutWidth, grid.x, grid.y,
                                             hand, build == Classic));
                    const auto layout = build(setup);
                    // Listed from top to bottom, so that comparing each band with the one before
                    // it is enough to find any overlap.
                    std::vector bands{layout.BackButtonRect,       layout.ScorePanelRect,   layout.GridRect,
                                      layout.GetLettersHandRect(), layout.SubmitButtonRect, layout.BannerRect};
                    if (layout.GameLogoRect.width == 0) bands.erase(bands.begin() + 1);  // beside the back button
                    for (std::size_t i = 1; i < bands.size(); ++i) {
                        EXPECT_LE(bands[i].y, bands[i - 1].Bottom() + Rounding) << i;
                        EXPECT_GE(bands[i].x, 0) << i;
                    }
                }
}

}  // namespace
}  // namespace quillora::board
