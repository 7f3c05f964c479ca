#pragma once

#include "screens/board/styles/StyledSettings.h"
#include "screens/session/tutorial/AbstractTutorial.h"

namespace quillora::board {
class HintsEnlarger;
}

namespace quillora::session {

/// How the holes around cells, hand and hint button fit one style's drawings.
struct HintMoveHighlights {
    float HintButtonHighlightRadius = 0, HintButtonExtraRadius = 0;  ///< together the circle's diameter
    engine::Vec2 HintButtonOffset;                                   ///< to the left and up
    float HandHighlightCornerRadius = 0;
    engine::Insets HandHighlightMargin;  ///< that at the bottom enlarges
    engine::Vec2 HighlightCellOffset;    ///< to the left and up
    float HighlightPaddingRightNormal = 0, HighlightPaddingRightEdge = 0, HighlightPaddingBottomNormal = 0;
    float HighlightCornerRadius = 0;

    REFLECT(HintMoveHighlights, (), HintButtonHighlightRadius, HintButtonExtraRadius, HintButtonOffset,
            HandHighlightCornerRadius, HandHighlightMargin, HighlightCellOffset, HighlightPaddingRightNormal,
            HighlightPaddingRightEdge, HighlightPaddingBottomNormal, HighlightCornerRadius)
};

/// Explains the player's first hint, and waits until a tile lies in one of the hinted cells.
class HintMoveTutorial : public AbstractTutorial {
protected:
    void InitInternal() override;
    void ShowInternal() override;
    void HideInternal() override;

private:
    engine::Routine Explain();
    void AddHighlights(std::span<const game::GridPosition> hintedCells);
    TutorialShapeSetup CellHighlight(game::GridPosition cell) const;
    void RestoreBoard();

    engine::Ref<board::HintsEnlarger> _hintsEnlarger;
    board::StyledSerializableData<HintMoveHighlights> _highlights;
    std::vector<int> _shapes;
    engine::AtEnd _withoutBanner;

    REFLECT(HintMoveTutorial, (AbstractTutorial), _hintsEnlarger, _highlights)
};

}  // namespace quillora::session
