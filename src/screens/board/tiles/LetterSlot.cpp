/*
 * Answers for a cell through the view on the same object, which must be there because CellView
 * dereferences it.
 */
#include "screens/board/tiles/LetterSlot.h"

#include "screens/board/grid/GridCellView.h"

namespace quillora::board {

GridCellView& LetterSlot::CellView() const {
    return *get<GridCellView>();
}

game::GridPosition LetterSlot::GridPosition() const {
    return CellView().GridPosition();
}

// A cell that holds a tile is taken for that same tile too, until its current letter is cleared.
bool LetterSlot::IsAvailable() const {
    return IsEnabled && CellView().CanPlaceLetter() && !_currentLetter;
}

}  // namespace quillora::board
