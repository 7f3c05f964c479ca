#pragma once

#include "engine/object/RectTransform.h"

namespace quillora::board {

/// Scales what was designed for a cell of one size to the cell that it is in.
class CellScaleToFitParent : public engine::Component {
public:
    static constexpr float DesignedCellSize = 42;

    void Apply() {
        if (!_parentRectTransform) return;
        const engine::Vec2 size = _parentRectTransform->size();
        rect().setScale({size.x / _originalSize.x, size.y / _originalSize.y, 1});
    }

private:
    engine::Ref<engine::RectTransform> _parentRectTransform;
    engine::Vec2 _originalSize{DesignedCellSize, DesignedCellSize};

    REFLECT(CellScaleToFitParent, (engine::Component), _parentRectTransform, _originalSize)
};

}  // namespace quillora::board
