#pragma once

#include "ui/framework/controls/settings/DeviceSpecificValues.h"

namespace quillora::app {

struct BannerScrollSettings {
    int PaddingHorizontal = 0;  ///< the least, on each side of the row
    float Spacing = 0;
    /// A screen holds as many banners as its width allows, up to the maximum; otherwise `ReferencedBannersCount`.
    bool DynamicReferencedBannersCount = false;
    int ReferencedBannersCount = 0, MaxReferencedBannersCount = 0;
    float BannerPreferredWidthHorizontal = 0, BannerHeight = 0;
    float BannerContainerOffset = 0;  ///< between a slot and its content, at the left and at the right

    REFLECT(BannerScrollSettings, (), PaddingHorizontal, Spacing, DynamicReferencedBannersCount, ReferencedBannersCount,
            MaxReferencedBannersCount, BannerPreferredWidthHorizontal, BannerHeight, BannerContainerOffset)
};

class DeviceSpecificBannerScrollSettings : public ui::DeviceSpecificValue<BannerScrollSettings> {
    REFLECT(DeviceSpecificBannerScrollSettings, (engine::Settings), _phoneValue, _tabletPortraitValue,
            _tabletLandscapeValue)
};

/// Says how large a banner is and how many a screen holds, and pads the row so that those stand in the middle.
class BannerSizeController : public engine::Component {
public:
    void Initialize() { OnOrientationChanged(); }
    void OnOrientationChanged();

    /// Never more than half of the screen's width.
    engine::Vec2 GetBannerSize() const { return _cachedSize; }
    int GetTargetScreenBannerCount() const;
    float GetBannerOffset() const { return _settings.BannerContainerOffset; }

private:
    float WidthBetweenPaddings() const { return _sizeArea->width() - 2.f * _settings.PaddingHorizontal; }
    float GetDynamicPadding() const;

    engine::Ref<DeviceSpecificBannerScrollSettings> _bannerContainerSizeSettings;
    engine::Ref<engine::HorizontalLayoutGroup> _bannerContainer;
    engine::Ref<engine::RectTransform> _sizeArea;  ///< has its width before any layout has run

    BannerScrollSettings _settings;
    engine::Vec2 _cachedSize;

    REFLECT(BannerSizeController, (engine::Component), _bannerContainerSizeSettings, _bannerContainer, _sizeArea)
};

}  // namespace quillora::app
