#pragma once

#include <algorithm>

namespace quillora::app {

/// Where the row stands when a banner is the last whole one at the right of the screen.
struct BannerRowGeometry {
    float ViewWidth, BannerWidth, LeftPadding, RightPadding, Spacing;
    int BannersOnScreen;
    int Banners;
    int OpenSlots;  ///< fewer than the banners while one of them waits for its appearance

    /// What is seen to the right of that banner.
    float GetBannerRightOffset(int index) const {
        if (index + 1 == OpenSlots) return RightPadding;
        return (ViewWidth - BannerWidth * BannersOnScreen - Spacing * (BannersOnScreen - 1)) / 2;
    }
    /// From the row's left edge to the screen's right edge.
    float GetBannerRightCornerPosition(int index) const {
        return LeftPadding + BannerWidth * (index + 1) + Spacing * index + GetBannerRightOffset(index);
    }
    /// For the scroll view.
    float GetBannerNormalizedPosition(int index) const {
        const float hidden = GetBannerRightCornerPosition(OpenSlots - 1) - ViewWidth;
        if (hidden <= 0) return 0;
        return std::clamp((GetBannerRightCornerPosition(index) - ViewWidth) / hidden, 0.f, 1.f);
    }
    /// Of the row's middle, from the screen's middle.
    float CalculateBannerContainerPositionToShowBannerOnRightCorner(int index) const {
        const float whole = GetBannerRightCornerPosition(Banners - 1);
        if (whole < ViewWidth) return 0;
        return std::min((ViewWidth + whole) / 2 - GetBannerRightCornerPosition(index), (whole - ViewWidth) / 2);
    }
};

}  // namespace quillora::app
