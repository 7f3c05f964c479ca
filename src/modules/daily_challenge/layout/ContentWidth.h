#pragma once

#include "core/screen/ScreenUtils.h"
#include "engine/object/RectTransform.h"

namespace quillora::daily {

/// On a phone the rectangle stretches with its parent and `phone` is added to that; on a tablet it stands in the
/// middle.
inline void SetContentWidth(engine::RectTransform& rect, float phone, float tabletPortrait, float tabletLandscape) {
    if (!core::ScreenUtils::IsTablet()) return rect.setSizeDelta({phone, rect.sizeDelta().y});
    rect.setAnchors({0.5f, rect.anchorMin().y}, {0.5f, rect.anchorMax().y});
    rect.setWidth(core::ScreenUtils::IsLandscape() ? tabletLandscape : tabletPortrait);
}

/// From one column to the next, when the outer ones touch the padding.
inline float ColumnPitch(float width, float padding, float columnWidth, int columns) {
    return (width - 2 * padding - columnWidth) / static_cast<float>(columns - 1);
}

}  // namespace quillora::daily
