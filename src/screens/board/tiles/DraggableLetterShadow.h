#pragma once

#include "engine/draw/Image.h"
#include "engine/motion/Motion.h"

namespace quillora::board {

class DraggableLetter;

/// The shadow under a tile: it grows while the tile is lifted, and is gone while the tile lies in a cell.
class DraggableLetterShadow : public engine::Component {
protected:
    void onCreated() override;
    void onLateUpdate() override;

private:
    void UpdateVisual(bool isInSlot, bool animated);
    void UpdateHeight(bool isLifted);

    /// While it is lifted; the shadow grows away from its pivot.
    float _liftedScale = 1;
    engine::Ref<DraggableLetter> _draggableLetter;
    engine::Animation _tween{this}, _heightTween{this};

    REFLECT(DraggableLetterShadow, (engine::Component), _liftedScale)
};

/// Keeps a shadow's edges in proportion to its tile, whose size is that of a cell and so differs from level to level.
class DraggableLetterShadowSizeAdjuster : public engine::Component {
protected:
    void onCreated() override;

private:
    void OnParentSizeUpdated();

    // Of each edge from the tile's, rightwards and upwards, on a tile of the reference size.
    float _referenceWidth = 46, _referenceHeight = 46;
    float _referenceLeftOffset = -9, _referenceRightOffset = -9, _referenceTopOffset = 1, _referenceBottomOffset = -19;
    engine::Ref<DraggableLetter> _draggableLetter;

    REFLECT(DraggableLetterShadowSizeAdjuster, (engine::Component), _referenceWidth, _referenceHeight,
            _referenceLeftOffset, _referenceRightOffset, _referenceTopOffset, _referenceBottomOffset)
};

}  // namespace quillora::board
