#pragma once

#include "engine/object/RectTransform.h"

namespace quillora::board {

class ILetterSlotProvider;
class LetterSlot;

/// Decides where a dragged tile would land.
class ILetterPlacementStrategy {
public:
    virtual ~ILetterPlacementStrategy() = default;
    /// In every frame of a drag.
    virtual void OnDrag() = 0;
    /// None: the tile would fly home.
    virtual LetterSlot* GetSlot() const = 0;
};

/// In the free cell under its centre.
class DraggableLetterDefaultPlacement : public ILetterPlacementStrategy {
public:
    DraggableLetterDefaultPlacement(engine::RectTransform& letterTransform, ILetterSlotProvider& slotProvider)
        : _letterTransform(letterTransform), _slotProvider(slotProvider) {}

    void OnDrag() override {}
    LetterSlot* GetSlot() const override;

protected:
    engine::RectTransform& _letterTransform;
    ILetterSlotProvider& _slotProvider;
};

/// In the last free cell that its centre was over, as long as it covers a quarter of that cell.
class DraggableLetterTileHighlightPlacement : public DraggableLetterDefaultPlacement {
public:
    using DraggableLetterDefaultPlacement::DraggableLetterDefaultPlacement;

    void OnDrag() override;
    LetterSlot* GetSlot() const override;

private:
    engine::Ref<LetterSlot> _letterSlot;
};

}  // namespace quillora::board
