#include "modules/events_stages/services/SubControllerBanner.h"

#include "modules/events_stages/StagesController.h"

namespace quillora::stages {

std::vector<events::BannerRequestMeta> SubControllerBanner::GetVisibleBanners() {
    std::vector<events::BannerRequestMeta> banners;
    for (StagesEvent* ev : _controller.Processor().Events())
        if (const auto view = GetBanner(*ev))
            banners.push_back({_controller.Type().Id, ev->EventId(), view, ev->Saved().StartTime});
    return banners;
}

engine::Ref<engine::Template> SubControllerBanner::GetBanner(StagesEvent& ev) const {
    return ev.IsCanShowBanner() ? ev.Packages().Banner() : nullptr;
}

void SubControllerBanner::RequestShowBanner(StagesEvent& ev) const {
    if (_shownBannersIds.contains(ev.EventId())) return;
    if (const auto view = GetBanner(ev))
        BannerRequestShow.raise({_controller.Type().Id, ev.EventId(), view, ev.Saved().StartTime});
}

void SubControllerBanner::RequestHideBanner(std::uint32_t eventId) const {
    BannerRequestHide.raise(_controller.Type().Id, eventId);
}

void SubControllerBanner::OnShowBanner(StagesEvent& ev) {
    _shownBannersIds.insert(ev.EventId());
    ev.OnBannerShown();
}

}  // namespace quillora::stages
