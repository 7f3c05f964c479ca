/*
 * Gives the device's offset from UTC and turns Unix seconds into local dates.
 */
#include "modules/tournaments/data/Times.h"

#include <algorithm>

#include "core/time/VTime.h"

namespace quillora::tournaments::Times {

using core::DateTime;
using core::TimeSpan;

TimeSpan GetTimeZoneOffset() {
    const DateTime now = core::VTime::UtcNow();
    // One reading serves both sides, so the difference is the offset alone.
    return now.ToLocalTime() - now;
}

int GetTimeZoneHours() {
    constexpr int Furthest = 12;
    // The cast drops the fraction: 5.5 hours give 5, and 13 are clamped to 12.
    return std::clamp(static_cast<int>(GetTimeZoneOffset().TotalHours()), -Furthest, Furthest);
}

DateTime ConvertFromUnixTimestamp(std::int64_t seconds) {
    // The spare day leaves room for the shift to local time.
    constexpr std::int64_t DayBeforeTheEnd =
        (DateTime::MaxTicks - DateTime::UnixEpochTicks) / TimeSpan::TicksPerSecond - 86400;
    seconds = std::clamp<std::int64_t>(seconds, 0, DayBeforeTheEnd);
    return DateTime(DateTime::UnixEpochTicks + seconds * TimeSpan::TicksPerSecond, core::DateTimeKind::Utc)
        .ToLocalTime();
}

}  // namespace quillora::tournaments::Times
