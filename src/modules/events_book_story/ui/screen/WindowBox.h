#pragma once

#include "engine/object/RectTransform.h"

namespace quillora::book {

/// Where a rectangle is in its window, in the window's own units: also where that is turned round for languages from
/// right to left.
inline engine::Rect BoxIn(const engine::RectTransform& window, const engine::RectTransform& rect) {
    engine::Vec2 min{1e30f, 1e30f}, max = -min;
    for (const engine::Vec3& corner : rect.worldCorners()) {
        const engine::Vec2 point = window.localPoint(corner.xy());
        min = {std::min(min.x, point.x), std::min(min.y, point.y)};
        max = {std::max(max.x, point.x), std::max(max.y, point.y)};
    }
    return {min.x, min.y, max.x - min.x, max.y - min.y};
}

}  // namespace quillora::book
