#pragma once

#include "app/modules/banners/carousel/BannerContainer.h"
#include "engine/ui/ScrollView.h"

namespace quillora::app::BannerViewTracker {

/// Tells each active banner whether more than the threshold's share of its width is within the view.
void UpdateBannerView(const engine::ScrollView& view, BannerOrder banners, float threshold);

}  // namespace quillora::app::BannerViewTracker
