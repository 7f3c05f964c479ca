/*
 * Passes the requests of each type's banner provider on through its own two events, and joins
 * their lists of visible banners into one.
 */
#include "modules/events_core/banners/SubControllerBannersAdapter.h"

#include "modules/events_core/api/FanOut.h"

namespace quillora::events {

void SubControllerBannersAdapter::Initialize() {
    for (IEventTypeController* sub : _types.Subs()) {
        sub->ProviderBanner().BannerRequestShow.subscribe(this, [this](const BannerRequestMeta& banner) {
            // Asked at each request, not once at the start, as a type may be disabled or enabled
            // in between.
            if (!_types.IsTemporarilyDisabled(banner.EventType)) BannerRequestShow.raise(banner);
        });
        sub->ProviderBanner().BannerRequestHide.subscribe(this, [this](std::uint32_t eventType, std::uint32_t eventId) {
            // Not filtered, so a banner shown before its type was disabled can still be taken
            // away.
            BannerRequestHide.raise(eventType, eventId);
        });
    }
}

std::vector<BannerRequestMeta> SubControllerBannersAdapter::GetVisibleBanners() {
    return Gather(_types.OpenSubs(),
                  [](IEventTypeController* sub) { return sub->ProviderBanner().GetVisibleBanners(); });
}

}  // namespace quillora::events
