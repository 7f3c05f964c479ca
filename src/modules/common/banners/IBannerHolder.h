#pragma once

// How live events put their banners on a screen whose layout they don't know.

#include <cstdint>
#include <functional>

#include "engine/base/Event.h"
#include "engine/object/RectTransform.h"

namespace quillora::modules {

/// The place of one banner.
class IBannerHolder {
public:
    virtual ~IBannerHolder() = default;

    /// The banner's view goes below this, and fills it.
    virtual engine::RectTransform& ContentParent() const = 0;
    /// The banner is in front of the player.
    virtual bool IsFocus() const = 0;
    virtual engine::Event<bool>& OnFocusChanged() = 0;

    virtual void DoAnimationShow(bool isFirstShow, std::function<void()> onDone) = 0;
    virtual void DoAnimationHide(std::function<void()> onDone) = 0;
    /// With the view in it.
    virtual void DoDestroy() = 0;
};

/// Makes a new place. The start date is in Unix seconds.
using GetBannerHolderDelegate =
    std::function<IBannerHolder&(std::uint32_t eventType, std::uint32_t eventId, std::uint32_t startDate)>;

/// A component that makes, shows, hides and destroys the banners of the running events.
class IEventBannersHost {
public:
    virtual ~IEventBannersHost() = default;

    virtual void Initialize(GetBannerHolderDelegate bannerHolderProvider) = 0;
    // The screen comes and goes.
    virtual void OnShow() = 0;
    virtual void OnHide() = 0;
    // The banners may answer the player, or no longer.
    virtual void OnSubscribe() = 0;
    virtual void OnUnsubscribe() = 0;
};

}  // namespace quillora::modules
