/*
 * Declares a banner provider that can be asked for the current list or can push single changes
 * through its inherited events; it reads the events from a processor that it doesn't own.
 */
#pragma once

#include "modules/events_core/types/Providers.h"

namespace quillora::postcard {

class PostcardEvent;
class SubControllerProcessor;

/// Tells the main menu which banners to show.
class SubControllerBanner : public events::IEventTypeProviderBanner {
public:
    explicit SubControllerBanner(const SubControllerProcessor& processor) : _processor(processor) {}

    std::vector<events::BannerRequestMeta> GetVisibleBanners() override;
    void RequestShowBanner(const PostcardEvent& ev) const;
    void RequestHideBanner(std::uint32_t eventId) const;

private:
    // Must outlive this object.
    const SubControllerProcessor& _processor;
};

}  // namespace quillora::postcard
