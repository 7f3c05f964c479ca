#pragma once

#include "game/model/grid/GridData.h"

namespace quillora::game {

/// What is right, and all else a mistake: for the points, for the cell that is filled then, and for the computer's
/// moves.
inline bool IsRightLetter(char16_t letter, const CellData& cell) {
    return letter == cell.CorrectLetter;
}

}  // namespace quillora::game
