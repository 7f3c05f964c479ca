#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/ui/Button.h"
#include "modules/events_core/analytics/CommonEventBannerAnalytics.h"
#include "modules/events_core/banners/EventBannerBase.h"
#include "modules/events_core/ui/components/CommonUiTimer.h"

namespace quillora::events {

/// What the banners of all event types do alike. It fills its holder, binds the texts and themed lists below it to its
/// event, reports that it was seen, hears the tap, and counts down to the event's end.
class CommonEventBanner : public EventBannerBase {
public:
    void Configure(modules::IBannerHolder& bannerHolder, std::uint32_t eventId) override;
    /// The countdown stands still while the banner goes.
    void Hide(std::function<void()> onDone) override;

protected:
    CommonEventBanner(std::uint32_t eventType, TimerKeys timerKeys)
        : _eventType(eventType), _timerKeys(std::move(timerKeys)) {}

    /// That of the event `EventId()`; none when the event is gone.
    virtual CommonEventBannerAnalytics* BannerAnalytics() const = 0;
    virtual EventShowState ShowState() const { return EventShowState::ready; }
    virtual void OnClick() = 0;

    /// To a date in Unix seconds.
    void ShowCountdown(std::uint32_t finishDate, const modules::IClock& clock = modules::DeviceClock::Instance());
    void HideCountdown();
    engine::Button& Button() const { return *_button; }
    CommonUiTimer& Timer() const { return *_timer; }

    void OnFocusChanged(bool isFocus) override;
    void OnSubscribe() override { _input = {_button->onClick.subscribe(this, &CommonEventBanner::OnClick)}; }
    void OnUnsubscribe() override { _input.end(); }

private:
    engine::Ref<engine::Button> _button;
    engine::Ref<CommonUiTimer> _timer;

    const std::uint32_t _eventType;
    const TimerKeys _timerKeys;
    engine::Subscriptions _input;

    REFLECT(CommonEventBanner, (EventBannerBase), _button, _timer)
};

}  // namespace quillora::events
