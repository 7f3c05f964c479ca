/*
 * Sends a banner report when the banner first has focus in a session. The owner sets state and
 * type beforehand, passes on focus changes and calls `ResetSessionFlag` for each new session.
 */
#pragma once

#include "modules/events_core/analytics/EventsCoreAnalytics.h"

namespace quillora::events {

/// Reports that an event's banner was seen, once in a session.
class CommonEventBannerAnalytics {
public:
    using GetAdditional = std::function<EventsCoreAnalytics::Parameters()>;

    CommonEventBannerAnalytics(AnalyticsEventMeta meta, std::function<std::uint32_t()> getSegment,
                               GetAdditional getAdditional = nullptr)
        : _meta(std::move(meta)), _getSegment(std::move(getSegment)), _getAdditional(std::move(getAdditional)) {}
    virtual ~CommonEventBannerAnalytics() = default;

    void SetBannerState(const AnalyticsName& state) { _state = state.Text; }
    void SetBannerType(std::string bannerType) { _bannerType = std::move(bannerType); }
    const std::string& State() const { return _state; }
    const std::string& BannerType() const { return _bannerType; }

    void OnFocusChanged(bool isFocus) {
        _isFocus = isFocus;
        // The flag is read and set in one step, and only on gaining focus: focus, blur, focus
        // sends one report.
        if (isFocus && !std::exchange(_isSendBannerFocusOnCurrentSession, true)) SendBannerShow();
    }
    /// A new session has begun.
    void ResetSessionFlag() {
        _isSendBannerFocusOnCurrentSession = false;
        // Replays the remembered focus, so a banner that is in view when the session changes is
        // reported at once; otherwise the report waits for focus.
        OnFocusChanged(_isFocus);
    }

protected:
    virtual void SendBannerShow() {
        // The segment is asked for at sending time, so `_getSegment` must be set; `_getAdditional`
        // may be empty.
        EventsCoreAnalytics::ShowBanner(_state, _meta, _getSegment(), _bannerType,
                                        _getAdditional ? _getAdditional() : EventsCoreAnalytics::Parameters());
    }

private:
    const AnalyticsEventMeta _meta;
    const std::function<std::uint32_t()> _getSegment;
    const GetAdditional _getAdditional;
    std::string _state, _bannerType;
    bool _isFocus = false, _isSendBannerFocusOnCurrentSession = false;
};

}  // namespace quillora::events
