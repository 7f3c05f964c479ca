/*
 * Describes a slot for one live event's banner, used from two sides. The carousel reads its order,
 * flag and show priority, while the event's module gets a parent for its content and starts the
 * animations. Priorities are worked out at each query from the event's type, and Init must come
 * before the animation calls.
 */
#pragma once

#include <optional>

#include "app/features/EventType.h"
#include "app/modules/banners/carousel/BannerAdapter.h"
#include "app/modules/banners/carousel/BannerAnimation.h"
#include "modules/common/banners/IBannerHolder.h"

namespace quillora::app {

/// The getters, where they are set, go before the plain priorities.
struct EventBannersData : BannerData {
    std::function<std::uint32_t(EventType)> OrderPriorityGetter;
    // Also gets the flags of the banners in the carousel, because an event's importance may depend
    // on its neighbours.
    std::function<std::uint32_t(BannerTypeFlag, EventType)> ShowPriorityGetter;

    std::uint32_t GetOrderPriority(EventType type) const {
        return OrderPriorityGetter ? OrderPriorityGetter(type) : OrderPriority;
    }
    std::uint32_t GetShowPriority(BannerTypeFlag flags, EventType type) const {
        return ShowPriorityGetter ? ShowPriorityGetter(flags, type) : ShowPriority;
    }
};

/// The slot of one event's banner.
class EventBannerHolder : public BannerContainer, public BannerEvents, public modules::IBannerHolder {
public:
    /// It is closed and unseen until it is shown.
    void Init(EventBannersData data, EventType eventType, std::uint32_t eventId, core::DateTime start,
              BannerAnimationScroll& queue);

    std::uint32_t OrderPriority() const override { return _data.GetOrderPriority(_eventType); }
    core::DateTime StartEventDateTime() const override { return _startEventDateTime; }
    app::BannerTypeFlag BannerTypeFlag() const override;
    // Tells events of the same type apart where the show logic remembers banners.
    std::uint32_t SubId() const override { return _eventId; }
    std::uint32_t GetShowPriority(app::BannerTypeFlag bannerFlags) const override {
        return _data.GetShowPriority(bannerFlags, _eventType);
    }

    engine::RectTransform& ContentParent() const override { return BannerRectTransform(); }
    bool IsFocus() const override { return InView(); }
    engine::Event<bool>& OnFocusChanged() override { return InViewStatusChanged; }
    /// Ignored while it is coming already.
    void DoAnimationShow(bool isFirstShow, std::function<void()> onDone) override;
    void DoAnimationHide(std::function<void()> onDone) override { _bannerAnimation->Hide(true, std::move(onDone)); }
    // Destruction leads to onDestroyed, which raises BannerHidden, so nothing is reported here.
    void DoDestroy() override { object().destroy(); }

protected:
    void onDestroyed() override;

private:
    engine::Ref<engine::CanvasGroup> _canvasGroup;

    EventBannersData _data;
    EventType _eventType{};
    std::uint32_t _eventId = 0;
    core::DateTime _startEventDateTime;
    // Made in Init from this holder, its canvas group and the queue; empty before that.
    std::optional<BannerAnimation> _bannerAnimation;
    // True from BannerShowing until BannerShown or BannerHidden.
    bool _isBannerShowing = false;

    REFLECT(EventBannerHolder, (BannerContainer), _canvasGroup)
};

}  // namespace quillora::app
