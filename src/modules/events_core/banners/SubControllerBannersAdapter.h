#pragma once

#include "modules/events_core/SubControllerEventsProcessor.h"

namespace quillora::events {

/// The banners of all event types as those of one. A type that is hidden for now shows none.
class SubControllerBannersAdapter : public engine::Tracked, public IEventTypeProviderBanner {
public:
    explicit SubControllerBannersAdapter(SubControllerEventsProcessor& types) : _types(types) {}
    void Initialize();

    std::vector<BannerRequestMeta> GetVisibleBanners() override;

private:
    SubControllerEventsProcessor& _types;
};

}  // namespace quillora::events
