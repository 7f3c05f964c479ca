#pragma once

#include <set>

#include "modules/events_core/types/Providers.h"

namespace quillora::stages {

class StagesEvent;
class SubControllerProcessor;

/// Tells the main menu which banners to show.
class SubControllerBanner : public events::IEventTypeProviderBanner {
public:
    explicit SubControllerBanner(const SubControllerProcessor& processor) : _processor(processor) {}

    std::vector<events::BannerRequestMeta> GetVisibleBanners() override;

    /// Unless it is on the screen, or there is none to show.
    void RequestShowBanner(StagesEvent& ev) const;
    void RequestHideBanner(std::uint32_t eventId) const;
    // Its view tells.
    void OnShowBanner(StagesEvent& ev);
    void OnHideBanner(std::uint32_t eventId) { _shownBannersIds.erase(eventId); }

private:
    const SubControllerProcessor& _processor;
    std::set<std::uint32_t> _shownBannersIds;
};

}  // namespace quillora::stages
