#pragma once

#include "core/extensions/Dates.h"
#include "modules/events_core/time/EventsTimerBehaviour.h"

namespace quillora::events {

/// A member that waits for one moment at a time. It stops when it is destroyed.
class EventTimer {
public:
    EventTimer() = default;
    EventTimer(const EventTimer&) = delete;
    ~EventTimer() { Stop(); }

    /// In place of the moment before. One that is past calls before this returns.
    void Start(core::DateTime moment, std::function<void()> onElapsed,
               const modules::IClock& clock = modules::DeviceClock::Instance()) {
        Stop();
        // A call at once may have started this timer anew, or destroyed it.
        if (const auto timer = EventsTimerBehaviour::Instance()->SetupTimer(moment, std::move(onElapsed), clock))
            _timer = timer;
    }
    void Start(std::uint32_t unixSeconds, std::function<void()> onElapsed,
               const modules::IClock& clock = modules::DeviceClock::Instance()) {
        Start(extensions::FromUnixTimestamp(unixSeconds), std::move(onElapsed), clock);
    }
    void Stop() { EventsTimerBehaviour::StopTimer(std::exchange(_timer, nullptr)); }
    bool IsRunning() const { return static_cast<bool>(_timer); }

private:
    EventsTimerBehaviour::Timer _timer;
};

}  // namespace quillora::events
