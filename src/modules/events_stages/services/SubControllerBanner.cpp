/*
 * Offers the events' banners in two ways: as a full list on demand, and as requests raised for a
 * single event. The set of shown ids is filled and emptied by the banner's view, and it holds back
 * only the show requests.
 */
#include "modules/events_stages/services/SubControllerBanner.h"

#include "modules/events_stages/services/SubControllerProcessor.h"

namespace quillora::stages {

std::vector<events::BannerRequestMeta> SubControllerBanner::GetVisibleBanners() {
    std::vector<events::BannerRequestMeta> banners;
    // Banners already on the screen are listed too; an event without one is skipped.
    for (StagesEvent* ev : _processor.Events())
        if (const auto view = ev->Banner())
            banners.push_back({_processor.EventTypeId(), ev->EventId(), view, ev->Saved().StartTime});
    return banners;
}

void SubControllerBanner::RequestShowBanner(StagesEvent& ev) const {
    if (_shownBannersIds.contains(ev.EventId())) return;
    if (const auto view = ev.Banner())
        BannerRequestShow.raise({_processor.EventTypeId(), ev.EventId(), view, ev.Saved().StartTime});
}

void SubControllerBanner::RequestHideBanner(std::uint32_t eventId) const {
    BannerRequestHide.raise(_processor.EventTypeId(), eventId);
}

void SubControllerBanner::OnShowBanner(StagesEvent& ev) {
    // Noted before the event is told, so a show request made in response is already ignored.
    _shownBannersIds.insert(ev.EventId());
    ev.OnBannerShown();
}

}  // namespace quillora::stages
