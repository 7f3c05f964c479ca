#pragma once

#include "ui/widgets/common/UiUtils.h"

namespace quillora::daily {

/// Carries a place from one window to another, whatever scene each is in.
struct DailyChallengeUiUtils {
    /// The lower left and the upper right one, as shares of the screen.
    using Corners = widgets::UiUtils::Corners;

    /// Zeros without a camera. For a language from right to left they are counted from the right.
    static Corners GetRectCorners(const engine::RectTransform& rect, const engine::Camera* camera, bool isArabic) {
        return widgets::UiUtils::GetRectCorners(rect, camera, isArabic);
    }
    /// The place's middle, measured from that of `rootCanvas`, and its size.
    static void SetRectByCorners(const Corners& corners, engine::Vec2& anchoredPosition, engine::Vec2& sizeDelta,
                                 const engine::RectTransform& rootCanvas) {
        const engine::Vec2 screen = rootCanvas.size(), diagonal = screen * (corners[1] - corners[0]);
        anchoredPosition = screen * (corners[0] + corners[1]) / 2 - screen / 2;
        sizeDelta = {std::abs(diagonal.x), std::abs(diagonal.y)};
    }
};

}  // namespace quillora::daily
