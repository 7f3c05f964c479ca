#pragma once

#include <span>

#include "engine/object/RectTransform.h"

namespace quillora::board {
class GridCellView;
}

namespace quillora::session {

struct GameFieldUtils {
    /// The box around the cells, in the coordinates of `parent`.
    static engine::Rect GetHighlightZone(std::span<board::GridCellView* const> cells,
                                         const engine::RectTransform& parent);
    /// The same for any rectangles; all zero for none.
    static engine::Rect GetLocalRect(const engine::RectTransform& parent,
                                     std::span<const engine::RectTransform* const> rects);
};

}  // namespace quillora::session
