/*
 * Joins an event's banner to its binding, countdown and analytics, and leaves the holder and its
 * animations to the base class.
 */
#include "modules/events_core/banners/CommonEventBanner.h"

#include "core/extensions/Dates.h"
#include "modules/events_core/ui/components/EventBinding.h"

namespace quillora::events {

void CommonEventBanner::Configure(modules::IBannerHolder& bannerHolder, std::uint32_t eventId) {
    rect().fillParent();
    BindToEvent(object(), _eventType, eventId);
    _timer->Initialize(_eventType, eventId, _timerKeys);
    // Last, because the base class reports the focus at once, through the virtual
    // `OnFocusChanged`.
    EventBannerBase::Configure(bannerHolder, eventId);
}

void CommonEventBanner::OnFocusChanged(bool isFocus) {
    CommonEventBannerAnalytics* analytics = BannerAnalytics();
    if (!analytics) return;
    // State and type go in before the focus is reported, so the report can use them.
    analytics->SetBannerState(ShowState());
    analytics->SetBannerType(BannerType());
    analytics->OnFocusChanged(isFocus);
}

void CommonEventBanner::Hide(std::function<void()> onDone) {
    _timer->StopTimer(false);
    EventBannerBase::Hide([self = engine::Ref(this), onDone = std::move(onDone)] {
        // The banner may be gone when the animation ends, but whoever waits for `onDone` is told
        // all the same.
        if (self) self->HideCountdown();
        if (onDone) onDone();
    });
}

void CommonEventBanner::ShowCountdown(std::uint32_t finishDate, const modules::IClock& clock) {
    _timer->StartTimer({.Finish = extensions::FromUnixTimestamp(finishDate), .Clock = &clock});
}

void CommonEventBanner::HideCountdown() {
    if (_timer) _timer->StopTimer(true);
}

}  // namespace quillora::events
