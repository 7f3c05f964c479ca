/*
 * Computes a layout in which the cell size decides everything else. The calculator first subtracts
 * fixed heights and minimum spaces from the screen, derives the cell from what is left, and shares
 * out any remainder as flexible space. Build then calls the steps from top to bottom, each one
 * taking its band at the height where the previous one stopped. The grid has to be placed before
 * hand and buttons, which on tablets take their horizontal extent from it.
 */
#include "screens/board/layout/LayoutCalculatorBase.h"

namespace quillora::board {

namespace {

using Config = GsUi2GameScreenLayoutConfig;

class GsUi2GameScreenLayoutCalculator : public GameScreenLayoutCalculatorBase {
public:
    using GameScreenLayoutCalculatorBase::GameScreenLayoutCalculatorBase;

    /// Beside all fixed heights and the least of every space.
    float GetFreeSpace() const {
        // These terms mirror the bands and spaces that Build takes, with the padding counted above
        // and below the grid. A band added there needs its height here too, or the lower bands
        // slide off the bottom.
        return _setup.LayoutHeight - Config::NavigationPanelHeight - Config::ScorePanelHeight -
               Config::ButtonPanelHeight - Config::Space1MinHeight - Config::Space2MinHeight - Config::Space3MinHeight -
               Config::Space4MinHeight - Config::Space5MinHeight - 2 * Config::GridPadding -
               Config::GetBannerHeight(_setup.IsTablet);
    }

    float GetCellSize() const {
        const auto [columns, rows] = _setup.GridSize;
        // On a phone the hand counts as one more row: 560 free with 13 rows gives 560 / 14 = 40.
        // If the width allows only 36, the cell is 36. A tablet takes a fixed share of the full
        // height for the grid instead.
        const float byHeight = _setup.IsTablet ? _setup.LayoutHeight * Config::TabletGridHeightFactor / rows
                                               : GetFreeSpace() / (rows + 1);  // and the hand
        return std::min(byHeight, (_width - 2 * Config::GridPadding) / columns);
    }

    float GetFlexibleHeightPerUnit() const {
        // In that example 560 - 36 * 14 = 56 is left to share out; when height limits a phone's
        // cell, nothing is. The lower bound matters on tablets, whose cell is not derived from the
        // free space and may need more than that.
        return std::max(0.f, (GetFreeSpace() - GetCellSize() * (_setup.GridSize.y + 1)) / Config::FlexibleUnits);
    }

    void ApplyScorePanel() {
        constexpr float Score = Config::PlayerScoreWidth;
        const LayoutRect row = Layout.ScorePanelRect = TakeBand(Config::ScorePanelHeight);
        const LayoutRect vs = Layout.VsTextRect = PartOf(row, _centerX - Config::VsTextWidth / 2, Config::VsTextWidth);
        Layout.UserScoreRect = PartOf(row, vs.x - Config::ScorePanelSpace3Width - Score, Score);
        Layout.OpponentScoreRect = PartOf(row, vs.Right() + Config::ScorePanelSpace3Width, Score);
        // Measured on the user's side and used for both names, since the scores lie at equal
        // distances from the centre.
        const float nameWidth = Layout.UserScoreRect.x - Config::ScorePanelSpace2Width - Config::ScorePanelSpace1Width;
        Layout.UserNameRect = PartOf(row, Config::ScorePanelSpace1Width, nameWidth);
        Layout.OpponentNameRect =
            PartOf(row, Layout.OpponentScoreRect.Right() + Config::ScorePanelSpace2Width, nameWidth);
    }

    void ApplyGrid() {
        const float cell = GetCellSize(), width = cell * _setup.GridSize.x;
        ApplySpace(Config::GridPadding);
        SetGrid(PartOf(TakeBand(cell * _setup.GridSize.y), _centerX - width / 2, width), cell);
        ApplySpace(Config::GridPadding);
    }

    /// Each tile in the middle of an equal share of the row.
    void ApplyUserHand() {
        constexpr float Padding = Config::LetterHandHorizontalPadding;
        const float cell = GetCellSize();
        Layout.UserHandRect = TakeBand(cell);
        Layout.TutorialUserHandHighlightRect = Layout.UserHandRect.Inset(-Config::TutorialUserHandHighlightPadding);
        // Only the tiles are narrowed to the grid on a tablet; UserHandRect itself keeps the full
        // width.
        const LayoutRect row = Container(Layout.UserHandRect).Inset({.left = Padding, .right = Padding});
        // With shares of 50 and cells of 40, the tiles start 5 and 55 from the left end of the
        // row.
        const float share = row.width / _setup.LetterHandSize;
        for (int i = 0; i < _setup.LetterHandSize; ++i)
            Layout.UserHandLetterRects.push_back(PartOf(row, row.x + share * i + (share - cell) / 2, cell));
    }

    /// With four equal gaps.
    void ApplyActionButtonsPanel() {
        const LayoutRect row = Container(TakeBand(Config::ButtonPanelHeight));
        // A row of 370 with buttons of 310 in total leaves gaps of 15, one at each end and two
        // between the buttons.
        const float gap =
            (row.width - Config::SwapButtonWidth - Config::SubmitButtonWidth - Config::HintButtonWidth) / 4;
        Layout.SwapButtonRect = PartOf(row, row.x + gap, Config::SwapButtonWidth);
        Layout.SubmitButtonRect = PartOf(row, Layout.SwapButtonRect.Right() + gap, Config::SubmitButtonWidth);
        Layout.HintButtonRect = PartOf(row, Layout.SubmitButtonRect.Right() + gap, Config::HintButtonWidth);
    }

    void ApplyBanner() {
        Layout.BannerRect = Layout.BannerContainerRect = TakeBand(Config::GetBannerHeight(_setup.IsTablet));
    }

    void ApplySwapPopupContainer() {
        // Covers the whole layout and takes no band, so it doesn't move the steps around it.
        Layout.SwapPopupContainerRect = {0, _setup.LayoutHeight, _width, _setup.LayoutHeight};
    }

private:
    /// On tablets, hand and buttons stay below the grid.
    LayoutRect Container(LayoutRect band) const {
        // Reads GridRect, which is all zero until ApplyGrid has run.
        return _setup.IsTablet ? PartOf(band, Layout.GridRect.x, Layout.GridRect.width) : band;
    }
};

}  // namespace

GameScreenLayoutData GsUi2GameScreenLayoutBuildStrategy::Build() const {
    GsUi2GameScreenLayoutCalculator calculator(_setup);
    // Depends on the setup alone, so it is the same before and after the bands are placed.
    const float unit = calculator.GetFlexibleHeightPerUnit();
    calculator.ApplyNavigationPanel();
    calculator.ApplySpace(Config::Space1FlexibleHeight * unit + Config::Space1MinHeight);
    calculator.ApplyScorePanel();
    calculator.ApplySpace(Config::Space2FlexibleHeight * unit + Config::Space2MinHeight);
    calculator.ApplyGrid();
    calculator.ApplySpace(Config::Space3FlexibleHeight * unit + Config::Space3MinHeight);
    calculator.ApplyUserHand();
    calculator.ApplySpace(Config::Space4FlexibleHeight * unit + Config::Space4MinHeight);
    calculator.ApplyActionButtonsPanel();
    calculator.ApplySpace(Config::Space5FlexibleHeight * unit + Config::Space5MinHeight);
    calculator.ApplyBanner();
    calculator.ApplySwapPopupContainer();
    // The layout is a member of a local object, which a plain return would copy along with its
    // vectors.
    return std::move(calculator.Layout);
}

}  // namespace quillora::board
