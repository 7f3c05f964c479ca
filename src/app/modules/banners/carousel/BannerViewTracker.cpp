/*
 * Measures how much of a banner's slot lies inside the viewport and tells the banner the result.
 */
#include "app/modules/banners/carousel/BannerViewTracker.h"

namespace quillora::app::BannerViewTracker {

void UpdateBannerView(const engine::ScrollView& view, BannerOrder banners, float threshold) {
    const engine::Rect window = view.viewport().rectangle();
    const engine::RectTransform& row = *view.content();
    const float room = view.viewport().width();
    for (const auto& banner : banners) {
        if (!banner || !banner->object().active()) continue;
        const engine::RectTransform& slot = banner->rect();
        const float left = row.localPosition().x + slot.localPosition().x + slot.rectangle().x - window.x;
        const float needed = threshold * slot.width();
        // A slot 300 wide with a threshold of 0.5 needs more than 150 inside, whichever edge cuts
        // it; a row that fits the viewport skips this test.
        banner->SetInView(room >= row.width() || (left + slot.width() > needed && room - left > needed));
    }
}

}  // namespace quillora::app::BannerViewTracker
