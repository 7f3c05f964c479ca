#pragma once

#include "modules/common/banners/IBannerHolder.h"

namespace quillora::events {

/// At the top of every event's banner on the main menu. Most derive from `CommonEventBanner`.
class EventBannerBase : public engine::Component {
public:
    /// For analytics; its template may set it.
    const std::string& BannerType() const { return _bannerType; }
    /// None once it is destroyed.
    modules::IBannerHolder* Holder() const { return _holder.get(); }
    std::uint32_t EventId() const { return _eventId; }
    bool IsSubscribed() const { return _isSubscribed; }

    /// Once, when it has been made. The holder is a component.
    virtual void Configure(modules::IBannerHolder& bannerHolder, std::uint32_t eventId) {
        _holder = &bannerHolder;
        _eventId = eventId;
        bannerHolder.OnFocusChanged().subscribe(this, &EventBannerBase::OnFocusChanged);
        OnFocusChanged(bannerHolder.IsFocus());
    }
    /// Also while it is shown, each time the menu returns or the event asks for it again.
    virtual void Show(std::function<void()> onDone) { _holder->DoAnimationShow(true, std::move(onDone)); }
    virtual void Hide(std::function<void()> onDone) { _holder->DoAnimationHide(std::move(onDone)); }

    /// It answers the player only in between.
    void Subscribe() {
        if (!std::exchange(_isSubscribed, true)) OnSubscribe();
    }
    void Unsubscribe() {
        if (std::exchange(_isSubscribed, false)) OnUnsubscribe();
    }

protected:
    virtual void OnFocusChanged(bool /*isFocus*/) {}
    virtual void OnSubscribe() = 0;
    virtual void OnUnsubscribe() = 0;

private:
    std::string _bannerType;
    engine::Ref<modules::IBannerHolder> _holder;
    std::uint32_t _eventId = 0;
    bool _isSubscribed = false;

    REFLECT(EventBannerBase, (engine::Component), _bannerType)
};

}  // namespace quillora::events
