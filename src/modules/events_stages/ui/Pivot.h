#pragma once

#include "engine/object/RectTransform.h"

namespace quillora::stages {

/// Another point to turn and scale about; the rectangle's place on the screen stays.
inline void MovePivot(engine::RectTransform& rect, engine::Vec2 pivot) {
    const engine::Vec2 way = (pivot - rect.pivot()) * rect.size() * rect.scale().xy();
    const engine::Vec3 place = rect.localPosition();
    rect.setPivot(pivot);
    rect.setLocalPosition(place + engine::Vec3(way));
}

}  // namespace quillora::stages
