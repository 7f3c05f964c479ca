#pragma once

#include "game/model/level/GridPosition.h"

namespace quillora::board {

class BoardDependencies;

/// Marks a letter cell as a place for a letter of the hand, the way one style does it.
class ICellHintAnimator {
public:
    virtual ~ICellHintAnimator() = default;
    /// Each time it is chosen for its cell.
    virtual void Initialize(BoardDependencies& dependencies, game::GridPosition position) = 0;
    /// A silent mark comes without its burst.
    virtual void AppearAsHint(bool silent) = 0;
    virtual void HideHintVisual() = 0;
    /// Removes the mark at once, if there is one, and gives everything back to the pools.
    virtual void Clear() = 0;
    /// Before another one is chosen: clears, and stops listening.
    virtual void Dispose() = 0;
};

}  // namespace quillora::board
