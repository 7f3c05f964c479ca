/*
 * Lists the banners that the processor's events want shown now, and raises show and hide events
 * when one changes between such lists. Showing and listing build their data through the same
 * helper, so both describe an event alike.
 */
#include "modules/events_postcard/services/SubControllerBanner.h"

#include "modules/events_postcard/Constants.h"
#include "modules/events_postcard/services/SubControllerProcessor.h"

namespace quillora::postcard {

namespace {

events::BannerRequestMeta BannerOf(const PostcardEvent& ev) {
    return {Constants::EventTypeId, ev.EventId(), ev.Banner(), ev.StartDate()};
}

}  // namespace

std::vector<events::BannerRequestMeta> SubControllerBanner::GetVisibleBanners() {
    std::vector<events::BannerRequestMeta> banners;
    for (const PostcardEvent* ev : _processor.Events())
        if (ev->IsCanShowBanner() && !ev->MetaData().HasFlag(PostcardEventFlags::BannerDisappearShown))
            banners.push_back(BannerOf(*ev));
    return banners;
}

void SubControllerBanner::RequestShowBanner(const PostcardEvent& ev) const {
    BannerRequestShow.raise(BannerOf(ev));
}

// Needs just the id, so it works without the event object.
void SubControllerBanner::RequestHideBanner(std::uint32_t eventId) const {
    BannerRequestHide.raise(Constants::EventTypeId, eventId);
}

}  // namespace quillora::postcard
