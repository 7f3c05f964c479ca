#pragma once

#include "modules/events_core/types/Providers.h"

namespace quillora::postcard {

class PostcardController;
class PostcardEvent;

/// Tells the main menu which banners to show.
class SubControllerBanner : public events::IEventTypeProviderBanner {
public:
    explicit SubControllerBanner(PostcardController& controller) : _controller(controller) {}

    std::vector<events::BannerRequestMeta> GetVisibleBanners() override;
    void RequestShowBanner(const PostcardEvent& ev) const;
    void RequestHideBanner(std::uint32_t eventId) const;

private:
    PostcardController& _controller;
};

}  // namespace quillora::postcard
