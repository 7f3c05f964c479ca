#pragma once

#include <algorithm>

#include "engine/object/RectTransform.h"
#include "engine/ui/ScrollView.h"

namespace quillora::ui {

/// The vertical position that brings a part of the content as near to the window's middle as can be.
inline float ScrollPositionOf(const engine::ScrollView& view, const engine::RectTransform& part) {
    const engine::Rect window = view.viewport().worldRectangle();
    const float hidden = view.content()->worldRectangle().height - window.height;
    if (hidden <= 0) return 1;
    const float distance = window.center().y - part.worldRectangle().center().y;
    return std::clamp(view.verticalNormalizedPosition() - distance / hidden, 0.f, 1.f);
}

}  // namespace quillora::ui
