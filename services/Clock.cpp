/*
 * Keeps the time as a distance in ticks from the machine's clock, so that a time once set runs on
 * by itself; both readings add that one atomic number afresh.
 */
#include "services/Clock.h"

#include <chrono>

namespace services {

using quillora::core::DateTime;

namespace {

std::int64_t machineTicks() {
    using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, quillora::core::TimeSpan::TicksPerSecond>>;
    const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    // The system clock counts from 1970 and `DateTime` from earlier, hence the epoch's ticks.
    return DateTime::UnixEpochTicks + std::chrono::duration_cast<Ticks>(sinceEpoch).count();
}

}  // namespace

DateTime Clock::now() const {
    return DateTime(machineTicks() + _ticksAhead, quillora::core::DateTimeKind::Utc);
}

std::int64_t Clock::unixSeconds() const {
    return (now().Ticks() - DateTime::UnixEpochTicks) / quillora::core::TimeSpan::TicksPerSecond;
}

void Clock::set(DateTime utc) {
    _ticksAhead = utc.Ticks() - machineTicks();
}

}  // namespace services
