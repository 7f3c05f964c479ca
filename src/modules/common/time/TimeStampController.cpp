/*
 * Stores the service's time as its distance from the device's clock: told 1000 at a device time of
 * 1060, it keeps 60 and answers 1010 at 1070.
 */
#include "modules/common/time/TimeStampController.h"

namespace quillora::modules {

using core::DateTime;
using core::TimeSpan;

namespace {

constexpr std::int64_t LastSecond = (DateTime::MaxTicks - DateTime::UnixEpochTicks) / TimeSpan::TicksPerSecond;

}  // namespace

std::int64_t TimeStampController::DeviceTimeStamp() {
    return (core::VTime::UtcNow().Ticks() - DateTime::UnixEpochTicks) / TimeSpan::TicksPerSecond;
}

DateTime TimeStampController::Now() const {
    // A device clock set far off could otherwise lead outside what a DateTime holds.
    const std::int64_t seconds = std::clamp<std::int64_t>(ServerTimeStamp(), 0, LastSecond);
    return DateTime(DateTime::UnixEpochTicks + seconds * TimeSpan::TicksPerSecond, core::DateTimeKind::Utc);
}

void TimeStampController::UpdateTimeStamp(std::int64_t serverTime) {
    // A refused number leaves the offset and the flag untouched.
    if (serverTime <= 0 || serverTime > LastSecond) return;
    _aheadOfServer = DeviceTimeStamp() - serverTime;
    _hasServerTimeStamp = true;
    OnTimestamp.raise();
}

}  // namespace quillora::modules
