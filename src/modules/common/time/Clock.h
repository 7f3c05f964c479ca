#pragma once

#include "core/time/VTime.h"

namespace quillora::modules {

/// What timers, countdowns and conditions take the time from. It is asked again in each frame, so it may be set at any
/// moment, and outlives those that it was handed to.
class IClock {
public:
    virtual ~IClock() = default;
    virtual core::DateTime Now() const = 0;
};

/// As the player reads it.
class DeviceClock : public IClock {
public:
    static const DeviceClock& Instance() {
        static const DeviceClock clock;
        return clock;
    }
    core::DateTime Now() const override { return core::VTime::Now(); }
};

}  // namespace quillora::modules
