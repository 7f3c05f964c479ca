/*
 * Stacks the parts of the game screen from top to bottom as bands taken from the height that is
 * still left, so the order of the calls is the order on the screen. The grid comes before the
 * hand, because its cells set the size of the tiles. A phone whose cells come out too small to
 * read gets a second try, with the scores in place of the logo and tighter gaps, and the larger
 * cells win. Rects hold their top edge in `y`, which grows upwards.
 */
#include "screens/board/layout/LayoutCalculatorBase.h"

namespace quillora::board {

namespace {

using Config = DefaultGameScreenLayoutConfig;

class DefaultGameScreenLayoutCalculator : public GameScreenLayoutCalculatorBase {
public:
    using GameScreenLayoutCalculatorBase::GameScreenLayoutCalculatorBase;

    /// For the grid, the hand and the spaces around the scores.
    float GetFreeSpace() const {
        return _setup.LayoutHeight - Config::NavigationPanelHeight - Config::ScorePanelHeight - Config::Space3Height -
               Config::ButtonPanelHeight - Config::Space4Height - BannerContainerHeight();
    }

    // On a phone the tighter of height and width decides: 390 by 800 with 7 by 7 cells gives
    // min(528, 358) = 358. A tablet takes a fixed share of the height without the banner and
    // ignores `freeSpace`.
    float GetGridHeight(float freeSpace) const {
        if (!_setup.IsTablet) return std::min(freeSpace, (_width - 2 * Config::GridHorizontalMargin) / GridAspect());
        const bool isSmall = _setup.GridSize == engine::Vec2i{7, 7};
        return (isSmall ? Config::TabletHeight7x7Factor : Config::TabletHeightFactor) *
               (_setup.LayoutHeight - BannerContainerHeight());
    }

    float CellSize() const { return Layout.CellRects.at(0).width; }

    /// Where the grid and the hand, one cell high, share what the rest of a low phone leaves.
    float GetGridHeightOnLowPhone() const {
        constexpr float Gaps = 4 * Config::LowPhoneGap, Insets = 2 * Config::GridInset;
        const float room = _setup.LayoutHeight - Config::NavigationPanelHeight - Config::ButtonPanelHeight -
                           BannerContainerHeight() - Gaps - Insets;
        // The hand counts as one more row. At 390 by 480 with 7 by 7 cells, eight rows share 304
        // units, so a cell is min(38, 50.9) = 38 and the grid is 38 * 7 + 2 = 268 high.
        const float cell = std::min(room / (_setup.GridSize.y + 1),
                                    (_width - 2 * Config::GridHorizontalMargin - Insets) / _setup.GridSize.x);
        return cell * _setup.GridSize.y + Insets;
    }

    void ApplyScorePanel(float space) { ApplyScorePanel(space, TakeBand(Config::ScorePanelHeight)); }
    /// Around hand and buttons, from the grid down.
    float GetGapOnLowPhone() const {
        // Needs the grid to be placed, for the cell size and the height left below it. Where the
        // width limits the cells, the height that they don't use goes into these four gaps.
        return (_currentBuildHeight - CellSize() - Config::ButtonPanelHeight - BannerContainerHeight()) / 4;
    }

    /// Between the two buttons.
    void ApplyScorePanelInPlaceOfLogo() {
        // Read before the logo's rect is cleared. No band is taken for the scores here, which
        // leaves their height to the grid.
        const float middle = Layout.GameLogoRect.Center().y;
        Layout.GameLogoRect = {};
        ApplyScorePanel(0, {0, middle + Config::ScorePanelHeight / 2, _width, Config::ScorePanelHeight});
    }

    // Works outwards from the middle text. The names take what is left up to the screen edges, and
    // begin 65.5 - 57 = 8.5 units outside their scores.
    void ApplyScorePanel(float space, LayoutRect row) {
        Layout.ScorePanelRect = row;
        const LayoutRect vs = Layout.VsTextRect = PartOf(row, _centerX - Config::VsTextWidth / 2, Config::VsTextWidth);
        const LayoutRect user = Layout.UserScoreRect =
            PartOf(row, vs.x - space - Config::UserScoreWidth, Config::UserScoreWidth);
        const LayoutRect opponent = Layout.OpponentScoreRect =
            PartOf(row, vs.Right() + space, Config::OpponentScoreWidth);
        const float opponentNameX = opponent.x + Config::OpponentNameOffset;
        Layout.UserNameRect = PartOf(row, 0, user.Right() - Config::UserNameOffset);
        Layout.OpponentNameRect = PartOf(row, opponentNameX, _width - opponentNameX);
        Layout.UserAvatar = AvatarAt({user.x - Config::AvatarDistance, row.Center().y});
        Layout.OpponentAvatar = AvatarAt({opponent.Right() + Config::AvatarDistance, row.Center().y});
    }

    /// As large as the band allows, in its middle.
    void ApplyGrid(float gridHeight) {
        const LayoutRect band = TakeBand(gridHeight);
        // A tablet's grid height is chosen without regard to the width, so the width is checked
        // here.
        const float height = std::min(band.height, band.width / GridAspect()), width = height * GridAspect();
        const LayoutRect grid =
            LayoutRect{_centerX - width / 2, band.Center().y + height / 2, width, height}.Inset(Config::GridInset);
        SetGrid(grid, std::min(grid.width / _setup.GridSize.x, grid.height / _setup.GridSize.y));

        // Capped at the margin of 16, so beside a grid that the height made narrow the mask is
        // wider than the grid.
        const float side = std::min((_width - grid.width) / 2, Config::GridHorizontalMargin);
        Layout.LayoutZoomMaskOffset = {
            .left = side, .right = side, .top = _setup.LayoutHeight - grid.y, .bottom = grid.Bottom()};
    }

    void ApplyUserHand(float height) {
        const LayoutRect row = Layout.UserHandRect = Layout.TutorialUserHandHighlightRect = TakeBand(height);
        const int count = _setup.LetterHandSize;
        const float cell = CellSize(), gap = LettersGap(), left = _centerX - (count * (cell + gap) - gap) / 2;
        for (int i = 0; i < count; ++i)
            Layout.UserHandLetterRects.push_back({left + (cell + gap) * i, row.Center().y + cell / 2, cell, cell});
        Layout.ButtonsLineRect = {0, row.Bottom(), _width, Config::ButtonsLineHeight};
    }

    void ApplyBottomButtonsPanel() {
        const LayoutRect row = TakeBand(Config::ButtonPanelHeight);
        // At a width of 390 the gap is min(45, 24) = 24 and the submit button keeps its 180. At
        // 320 the gap is 10 and the room 168, so the button shrinks to 168 and 6 units stay free
        // at both edges.
        const float gap =
            std::min((_width - Config::SwapButtonWidth - Config::SubmitButtonWidth - Config::HintButtonWidth) / 2,
                     _setup.IsTablet ? Config::MinButtonsSpaceWidthTablet : Config::MinButtonsSpaceWidthPhone);
        const float room =
            _width - Config::SwapButtonWidth - Config::HintButtonWidth - 2 * (gap + Config::ButtonsEdgeMargin);
        const float submitWidth = std::min(Config::SubmitButtonWidth, room);
        const LayoutRect submit = Layout.SubmitButtonRect = PartOf(row, _centerX - submitWidth / 2, submitWidth);
        Layout.SwapButtonRect = PartOf(row, submit.x - gap - Config::SwapButtonWidth, Config::SwapButtonWidth);
        Layout.HintButtonRect = PartOf(row, submit.Right() + gap, Config::HintButtonWidth);
    }

    void ApplyBanner() {
        Layout.BannerContainerRect = TakeBand(BannerContainerHeight());
        Layout.BannerRect = Layout.BannerContainerRect.Inset({.top = Config::GetSpace5Height(_setup.IsTablet)});
    }

    // Needs the scores and the banner to be placed. Both ends are moved down by 3.5, so it reaches
    // that far into the banner's container.
    void ApplySwapPopupContainer() {
        const float top = Layout.ScorePanelRect.Bottom() - Config::SwapPopupContainerTopOffset;
        const float bottom = Layout.BannerContainerRect.y - Config::SwapPopupContainerBottomOffset;
        Layout.SwapPopupContainerRect = {0, top, _width, top - bottom};
    }

private:
    float GridAspect() const { return static_cast<float>(_setup.GridSize.x) / _setup.GridSize.y; }
    float BannerContainerHeight() const {
        return Config::GetBannerHeight(_setup.IsTablet) + Config::GetSpace5Height(_setup.IsTablet);
    }

    static LayoutRect AvatarAt(engine::Vec2 center) {
        constexpr float Size = Config::AvatarsHeight;
        return {center.x - Size / 2, center.y + Size / 2, Size, Size};
    }

    /// Six tiles spread over a phone's width, in whole units.
    float LettersGap() const {
        const int count = _setup.LetterHandSize;
        // Fewer tiles keep the fixed gap, which also keeps the division below away from zero. Six
        // tiles of 50.86 on a width of 390 get (390 - 305.2 - 30) / 5, rounded to 11.
        if (_setup.IsTablet || count < 6) return Config::LettersSpace;
        return std::nearbyint((_width - CellSize() * count - 2 * Config::EdgeOffsetFrom6Letters) / (count - 1));
    }
};

}  // namespace

GameScreenLayoutData DefaultGameScreenLayoutBuildStrategy::Build() const {
    const auto cellSize = [](const GameScreenLayoutData& layout) { return layout.CellRects.at(0).width; };
    const GameScreenLayoutData ordinary = BuildOrdinary();
    // At 390 by 480 with 7 by 7 cells, the ordinary cell is 29.4 and the low one 38, so the low
    // layout is taken. With 11 by 11 on a tall phone of that width both give 32.4, and the
    // ordinary one stays.
    if (_setup.IsTablet || cellSize(ordinary) >= Config::ReadableCellSize) return ordinary;
    const GameScreenLayoutData low = BuildForLowPhone();
    return cellSize(low) > cellSize(ordinary) ? low : ordinary;  // else it is the width that is short
}

GameScreenLayoutData DefaultGameScreenLayoutBuildStrategy::BuildForLowPhone() const {
    DefaultGameScreenLayoutCalculator calculator(_setup);
    calculator.ApplyNavigationPanel();
    calculator.ApplyScorePanelInPlaceOfLogo();
    calculator.ApplyGrid(calculator.GetGridHeightOnLowPhone());
    const float gap = calculator.GetGapOnLowPhone();
    calculator.ApplyUserHand(calculator.CellSize() + 2 * gap);
    calculator.ApplySpace(gap);
    calculator.ApplyBottomButtonsPanel();
    calculator.ApplySpace(gap);
    calculator.ApplyBanner();
    calculator.ApplySwapPopupContainer();
    // `Layout` is a member, so a plain return would copy it.
    return std::move(calculator.Layout);
}

GameScreenLayoutData DefaultGameScreenLayoutBuildStrategy::BuildOrdinary() const {
    for (int rebuilds = 0;; ++rebuilds) {
        // Made anew for each try, as the bands of the last one are already taken.
        DefaultGameScreenLayoutCalculator calculator(_setup);
        // Each retry reserves 20 more for the hand, which a phone takes from the grid. At 390 by
        // 600 with 7 by 7 cells, the first try has a hand of 50 where cells of 46.6 ask for 66.6.
        // The second has 70 for cells of 43.7, which is enough.
        const float handMinHeight = Config::LetterHandMinHeight + rebuilds * Config::UserHandMinMargin;
        const float freeSpace = calculator.GetFreeSpace();
        const float gridHeight =
            calculator.GetGridHeight(freeSpace - Config::Space1MinHeight - Config::Space2MinHeight - handMinHeight);
        // One share goes above the scores, one below them and six to the hand. A tablet's grid may
        // exceed the free space, and the floor of 0 keeps the shares from turning negative.
        const float unit = std::max(0.f, (freeSpace - gridHeight) / Config::FlexibleUnits);

        calculator.ApplyNavigationPanel();
        calculator.ApplySpace(Config::Space1FlexibleHeight * unit);
        calculator.ApplyScorePanel(GetScorePanelSpace());
        calculator.ApplySpace(Config::Space2FlexibleHeight * unit);
        calculator.ApplyGrid(gridHeight);

        const float handHeight = std::max(Config::LetterHandFlexibleHeight * unit, handMinHeight);
        // Counts 0 to 3 may retry, so the fifth try is accepted even if the hand is still too low.
        if (handHeight < calculator.CellSize() + Config::UserHandMinMargin && rebuilds <= Config::RebuildLimit)
            continue;

        calculator.ApplyUserHand(handHeight);
        calculator.ApplySpace(Config::Space3Height);
        calculator.ApplyBottomButtonsPanel();
        calculator.ApplySpace(Config::Space4Height);
        calculator.ApplyBanner();
        calculator.ApplySwapPopupContainer();
        return std::move(calculator.Layout);
    }
}

float DefaultGameScreenLayoutBuildStrategy::GetScorePanelSpace() const {
    // The parts need 305 units. A width of 390 would give 42.5 and is capped at 20, while 320
    // gives 7.5.
    constexpr float Needed = Config::UserScorePanelWidth + Config::VsTextWidth + Config::OpponentScorePanelWidth;
    return std::min((_setup.LayoutWidth - Needed) / 2, Config::PreferredScorePanelSpace);
}

float MultiplayerGameScreenLayoutBuildStrategy::GetScorePanelSpace() const {
    return Config::MultiplayerScorePanelSpace;
}

}  // namespace quillora::board
