#pragma once

#include "modules/events_core/time/EventsTimerBehaviour.h"

namespace quillora::events {

/// Ends an event for good, some time after its finish date.
class CommonEventTerminator {
public:
    /// In seconds.
    explicit CommonEventTerminator(std::uint32_t terminateAfter) : _terminateAfter(terminateAfter) {}
    CommonEventTerminator(const CommonEventTerminator&) = delete;
    ~CommonEventTerminator() { Stop(); }

    /// Called only when the moment comes while the terminator waits for it.
    void Initialize(std::function<void()> onTerminated) { _onTerminated = std::move(onTerminated); }
    /// Unix seconds on the device's clock; 0 leaves it idle. True when the moment is past already.
    bool Launch(std::uint32_t finishDate);
    /// Whether the moment is past, as it is for one that was never launched.
    bool ForceCheck();
    void Stop() { EventsTimerBehaviour::StopTimer(std::exchange(_timerData, nullptr)); }
    bool IsTerminated() const { return _isTerminated; }

private:
    const std::uint32_t _terminateAfter;
    std::function<void()> _onTerminated;
    core::DateTime _finishDateTime;
    EventsTimerBehaviour::Timer _timerData;
    bool _isTerminated = false;
};

}  // namespace quillora::events
