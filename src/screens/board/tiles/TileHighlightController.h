#pragma once

#include "screens/board/BoardDependencies.h"

namespace quillora::board {

class LetterSlot;

/// Lights up the cell in which the dragged tile would land.
class TileHighlightController : public engine::Component {
public:
    /// The remote switch; without it no cell is ever lit.
    static bool IsConfigured(platform::IConfigController& config);

    /// After the hand.
    void Initialize(BoardDependencies& dependencies);

private:
    void Highlight(LetterSlot* slot);

    engine::Ref<LetterSlot> _currentSlot;

    REFLECT(TileHighlightController, (engine::Component))
};

}  // namespace quillora::board
