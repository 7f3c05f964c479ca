#pragma once

#include "engine/base/Event.h"
#include "engine/object/RectTransform.h"
#include "game/model/level/GridPosition.h"

namespace quillora::board {

class DraggableLetter;
class GridCellView;

/// Where a tile can be dropped. It stands on the object of each letter cell, beside the cell's view.
class LetterSlot : public engine::Component {
public:
    GridCellView& CellView() const;
    game::GridPosition GridPosition() const;
    engine::RectTransform& RectTransform() const { return rect(); }
    bool IsScreenPointInside(engine::Vec2 screenPoint) const { return rect().containsWorldPoint(screenPoint); }

    /// A tile that is let go over it stays.
    bool IsAvailable() const;
    bool IsEnabled = true;

    /// The tile that lies here, if any.
    DraggableLetter* CurrentLetter() const { return _currentLetter.get(); }
    void SetCurrentLetter(engine::Ref<DraggableLetter> letter) {
        _currentLetter = std::move(letter);
        OnDraggableLetterChanged.raise();
    }

    engine::Event<> OnDraggableLetterChanged;  ///< of every write, also of the same tile

private:
    engine::Ref<DraggableLetter> _currentLetter;

    REFLECT(LetterSlot, (engine::Component))
};

}  // namespace quillora::board
