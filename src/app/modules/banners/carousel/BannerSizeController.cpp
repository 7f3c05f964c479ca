/*
 * Works out, from the device's settings and the width of the size area, how large a banner is, how
 * many a screen holds, and the padding that centres them in the row.
 */
#include "app/modules/banners/carousel/BannerSizeController.h"

namespace quillora::app {

void BannerSizeController::OnOrientationChanged() {
    _settings = _bannerContainerSizeSettings->Value();
    const float half = (WidthBetweenPaddings() - _settings.Spacing) / 2;
    // Cached before the padding is set, because the padding is worked out from it.
    _cachedSize = {std::min(_settings.BannerPreferredWidthHorizontal, half), _settings.BannerHeight};

    engine::Insets padding = _bannerContainer->padding();
    padding.left = padding.right = std::trunc(GetDynamicPadding());
    _bannerContainer->setPadding(padding);
    _bannerContainer->setSpacing(_settings.Spacing);
}

int BannerSizeController::GetTargetScreenBannerCount() const {
    if (!_settings.DynamicReferencedBannersCount) return _settings.ReferencedBannersCount;
    const float pitch = _settings.BannerPreferredWidthHorizontal + _settings.Spacing;
    // One spacing is added because n banners have only n - 1 gaps: a width of 1000, banners of 300
    // and a spacing of 20 give 1020 / 320, so 3.
    const int fitting = static_cast<int>((WidthBetweenPaddings() + _settings.Spacing) / pitch);
    return std::min(_settings.MaxReferencedBannersCount, fitting);
}

float BannerSizeController::GetDynamicPadding() const {
    const float count = GetTargetScreenBannerCount();
    const float spare = _sizeArea->width() - _cachedSize.x * count - _settings.Spacing * (count - 1);
    return std::max<float>(spare / 2, _settings.PaddingHorizontal);
}

}  // namespace quillora::app
