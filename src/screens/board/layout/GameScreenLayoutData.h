#pragma once

#include <span>
#include <vector>

#include "game/model/level/GridPosition.h"
#include "screens/board/layout/LayoutRect.h"

namespace quillora::game {

/// Where everything on the game screen lies, worked out once for each game, which keeps it. What a layout has no place
/// for is all zero.
struct GameScreenLayoutData {
    engine::Vec2i GridSize;  ///< columns, rows
    board::LayoutRect LayoutRect;

    board::LayoutRect BackButtonRect, GameLogoRect, SettingsButtonRect;
    board::LayoutRect ScorePanelRect, UserScoreRect, UserNameRect, VsTextRect, UserAvatar, OpponentAvatar,
        OpponentScoreRect, OpponentNameRect;
    board::LayoutRect GridRect;
    std::vector<board::LayoutRect> CellRects;  ///< row by row
    std::vector<board::LayoutRect> UserHandLetterRects;
    board::LayoutRect UserHandRect, ButtonsLineRect, SwapButtonRect, SubmitButtonRect, HintButtonRect;
    board::LayoutRect BannerContainerRect, BannerRect, SwapPopupContainerRect, TutorialUserHandHighlightRect;
    engine::Insets LayoutZoomMaskOffset;  ///< of the mask around the grid, from the layout's edges

    /// Throws a std::out_of_range for a position beyond the cells.
    board::LayoutRect GetCellRectOnLayout(GridPosition position) const;
    /// The same, measured from the grid's bottom left corner.
    board::LayoutRect GetCellRectOnGrid(GridPosition position) const;
    /// Covers those cells on the layout.
    board::LayoutRect GetRectForGridPositions(std::span<const GridPosition> positions) const;
    /// Covers the tiles of the hand.
    board::LayoutRect GetLettersHandRect() const { return board::Bounds(UserHandLetterRects); }
};

}  // namespace quillora::game

namespace quillora::board {
using game::GameScreenLayoutData;
}  // namespace quillora::board
