#pragma once

#include "engine/base/Math.h"
#include "game/model/level/GridPosition.h"

namespace quillora::board {

class LetterSlot;

/// Finds the places of the grid into which tiles are dropped. Both answer none where there is no letter cell.
class ILetterSlotProvider {
public:
    virtual ~ILetterSlotProvider() = default;
    virtual LetterSlot* GetLetterSlot(game::GridPosition position) const = 0;
    /// In pixels from the lower left; only within the grid's frame.
    virtual LetterSlot* GetLetterSlot(engine::Vec2 screenPoint) const = 0;
};

}  // namespace quillora::board
