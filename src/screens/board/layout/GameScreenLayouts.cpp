/*
 * Puts the rectangles of a computed layout onto the screen's elements. The static component only
 * assigns them; the dynamic one assigns them first, then scales scoreboard, frame and buttons,
 * moves the grid under its mask and takes border bands from a pool. Scaling relies on the
 * positions just set, and the buttons read the scale that the scoreboard was given a step earlier.
 * A debug component covers the grid with a panel.
 */
#include "screens/board/layout/GameScreenLayouts.h"

#include "core/screen/ScreenUtils.h"
#include "screens/board/pools/GameViewPools.h"
#include "screens/board/tiles/DynamicOffsetController.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"

namespace quillora::board {

void GameScreenStaticLayout::Rebuild(const GameScreenLayoutData& layoutData) {
    SetRect(_scorePanel, layoutData.ScorePanelRect);
    SetRect(_gameLogo, layoutData.GameLogoRect);
    // A logo without a place has width 0 and is switched off; a later layout that has room for it
    // switches it on again.
    if (_gameLogo) _gameLogo->object().setActive(layoutData.GameLogoRect.width > 0);
    SetRect(_vsText, layoutData.VsTextRect);
    SetRect(_userAvatar, layoutData.UserAvatar);
    SetRect(_opponentAvatar, layoutData.OpponentAvatar);
    SetRect(_gridContent, layoutData.GridRect);
    SetRect(_buttonsLine, layoutData.ButtonsLineRect);
    SetRect(_bannerContainer, layoutData.BannerContainerRect);
    SetRect(_banner, layoutData.BannerRect);
}

void GameScreenDynamicLayout::Rebuild(const GameScreenLayoutData& layoutData) {
    constexpr float ShineReach = 15;
    SetRect(_backButton, layoutData.BackButtonRect);
    SetRect(_settingsButton, layoutData.SettingsButtonRect);
    SetRect(_playerScorePanel, layoutData.UserScoreRect);
    SetRect(_playerName, layoutData.UserNameRect);
    SetRect(_opponentScorePanel, layoutData.OpponentScoreRect);
    SetRect(_opponentName, layoutData.OpponentNameRect);
    SetRect(_swapButton, layoutData.SwapButtonRect);
    SetRect(_submitButton, layoutData.SubmitButtonRect);
    SetRect(_hintButton, layoutData.HintButtonRect);
    SetRect(_userHandIsEmptyLabel, layoutData.UserHandRect);
    SetRect(_emojiContainer, layoutData.GridRect);
    // The negative inset enlarges: a grid 360 wide gets a shine 390 wide.
    SetRect(_shineAnimationObject, layoutData.GridRect.Inset(-ShineReach));
    ScaleTrimmings(layoutData);
    ScaleButtons(layoutData);
    PlaceGridInMask(layoutData);
    if (_gridInnerBordersPool) RebuildInnerBorders(layoutData);
    if (_userLetterHandBehaviour) _userLetterHandBehaviour->SetRects(layoutData.UserHandLetterRects);
    if (_dynamicOffsetController)
        _dynamicOffsetController->SetOffsetChangeZone(layoutData.BackButtonRect, layoutData.UserHandLetterRects.at(0));
}

/// The scoreboard fits narrow phones, and neither it nor the frame is lost beside a tablet's cells.
void GameScreenDynamicLayout::ScaleTrimmings(const GameScreenLayoutData& layoutData) {
    constexpr float DesignedWidth = 390, ScoresWidth = 345, LargestScale = 1.6f, FrameReach = 16;
    const engine::Vec2 size = layoutData.LayoutRect.Size();
    // A width of 390 gives scale 1 and 312 gives 0.8, while 780 would give 2 and is held at 1.6,
    // where the frame reaches 25.6 beyond the grid.
    const float scale = std::min(size.x / DesignedWidth, LargestScale), reach = FrameReach * scale;
    SetRect(_scoreboard, {0, size.y, size.x, size.y});
    // Scaling now keeps the middle of the score panel in place. SetRect has to come first, because
    // it resets pivot and position.
    SetPivotToCenterOfRect(*_scoreboard, layoutData.ScorePanelRect);
    const bool isBesideButtons = layoutData.GameLogoRect.width == 0;
    // Without a logo, the gap between the back and settings buttons also limits the scale: a gap
    // of 276 allows at most 276 / 345 = 0.8.
    const float room = layoutData.SettingsButtonRect.x - layoutData.BackButtonRect.Right();
    _scoreboard->setScale(isBesideButtons ? std::min(scale, room / ScoresWidth) : scale);
    _gridFrame->rect().fillParent({-reach, -reach, -reach, -reach});
    _gridFrame->setPixelsPerUnitMultiplier(1 / scale);
}

/// On a tablet they grow with the scoreboard: each by itself, or the row as a whole where they would touch.
void GameScreenDynamicLayout::ScaleButtons(const GameScreenLayoutData& layoutData) {
    const float scale = core::ScreenUtils::IsTablet() ? _scoreboard->scale().x : 1;
    const LayoutRect submit = layoutData.SubmitButtonRect, swap = layoutData.SwapButtonRect;
    // Growing about their own centres, the two buttons use up (scale - 1) * (submit + swap) / 2 of
    // the gap, so this is true once less than half of it would remain. At scale 1.6 with both 100
    // wide they use 60, and a gap below 120 counts as touching. The shared pivot then widens the
    // gaps along with the buttons.
    const bool wouldTouch = submit.x - swap.Right() < (scale - 1) * (submit.width + swap.width);
    const auto grow = [&](engine::RectTransform& button, LayoutRect rect) {
        SetPivotToCenterOfRect(button, wouldTouch ? submit : rect);
        button.setScale(scale);
    };
    grow(*_swapButton, swap);
    grow(*_submitButton, submit);
    grow(*_hintButton, layoutData.HintButtonRect);
}

void GameScreenDynamicLayout::PlaceGridInMask(const GameScreenLayoutData& layoutData) {
    const engine::Insets mask = layoutData.LayoutZoomMaskOffset;
    const LayoutRect grid = layoutData.GridRect;
    _gridMaskTransform->fillParent(mask);
    _gridContent->object().setParent(&_gridMaskTransform->object(), false);
    // The content's parent is now the mask, so the mask's left and bottom margins come off: a grid
    // at x 20 under a mask inset by 5 goes to 15.
    SetRect(_gridContent, {grid.x - mask.left, grid.y - mask.bottom, grid.width, grid.height});
    if (_gridMaskBorder) _gridMaskBorder->object().setAsLastSibling();
}

/// One band for each row and each column.
void GameScreenDynamicLayout::RebuildInnerBorders(const GameScreenLayoutData& layoutData) {
    // The old bands go back to the pool before new ones are taken, so repeated rebuilds reuse
    // them; a grid of 5 by 5 holds 10.
    for (const auto& border : std::exchange(_innerBorders, {})) _gridInnerBordersPool->Release(*border);
    const auto add = [this](LayoutRect band) {
        SetRect(_innerBorders.emplace_back(&_gridInnerBordersPool->Get()), band);
    };
    const engine::Vec2 grid = layoutData.GridRect.Size(), cell = layoutData.CellRects.at(0).Size();
    for (int row = 0; row < layoutData.GridSize.y; ++row) add({0, grid.y - cell.y * row, grid.x, cell.y});
    for (int column = 0; column < layoutData.GridSize.x; ++column) add({cell.x * column, grid.y, cell.x, grid.y});
}

void GameScreenDebugLayout::Rebuild(const GameScreenLayoutData& layoutData) {
    const LayoutRect corner = layoutData.CellRects.at(0);
    SetRect(_zeroCell, corner);
    SetRect(_panel, layoutData.GridRect);
    // The content leaves the height of one cell free at the top of the panel, where the corner
    // cell lies.
    SetRect(_panelContent, layoutData.GridRect.Inset({.top = corner.height}));
}

}  // namespace quillora::board
