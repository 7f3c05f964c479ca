#pragma once

#include <atomic>
#include <cstdint>

#include "core/time/DateTime.h"

namespace services {

/// The services' universal time: the machine's, until it is set. Any thread may use it.
class Clock {
public:
    quillora::core::DateTime now() const;
    std::int64_t unixSeconds() const;
    /// It goes on from there.
    void set(quillora::core::DateTime utc);

private:
    std::atomic<std::int64_t> _ticksAhead = 0;
};

}  // namespace services
