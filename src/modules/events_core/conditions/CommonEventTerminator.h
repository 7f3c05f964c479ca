#pragma once

#include "modules/events_core/toolkit/EventTimer.h"

namespace quillora::events {

/// Ends an event for good, some time after its finish date.
class CommonEventTerminator {
public:
    /// In seconds.
    explicit CommonEventTerminator(std::uint32_t terminateAfter,
                                   const modules::IClock& clock = modules::DeviceClock::Instance())
        : _terminateAfter(terminateAfter), _clock(clock) {}

    /// Called when the moment comes while the terminator waits for it, or is forced.
    void Initialize(std::function<void()> onTerminated) { _onTerminated = std::move(onTerminated); }
    /// Unix seconds on its clock; 0 leaves it idle. True when the moment is past already.
    bool Launch(std::uint32_t finishDate);
    /// Whether the moment is past, as it is for one that was never launched.
    bool ForceCheck();
    void Stop() { _timer.Stop(); }
    /// As if the moment had come.
    void ForceTerminate() {
        Stop();
        OnElapsed();
    }
    bool IsTerminated() const { return _isTerminated; }

private:
    void OnElapsed();

    const std::uint32_t _terminateAfter;
    const modules::IClock& _clock;
    std::function<void()> _onTerminated;
    core::DateTime _finishDateTime;
    EventTimer _timer;
    bool _isTerminated = false;
};

}  // namespace quillora::events
