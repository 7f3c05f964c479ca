#pragma once

#include "core/screen/ScreenUtils.h"
#include "engine/object/RectTransform.h"
#include "engine/ui/Canvas.h"

namespace quillora::tournaments {

/// On a phone that has no room for the width and the gaps at its sides, the part becomes as wide as these allow, and a
/// proportional one as high.
inline void FitToPhone(engine::RectTransform& part, float width, float gaps, bool isProportional) {
    const auto* screen = part.object().getInParents<engine::CanvasScaler>();
    if (!screen || core::ScreenUtils::IsTablet() || screen->rect().width() >= width) return;
    const float fitting = screen->rect().width() - gaps;
    part.setWidth(fitting);
    if (isProportional) part.setHeight(fitting);
}

}  // namespace quillora::tournaments
