#pragma once

#include "engine/base/Event.h"
#include "modules/common/time/Clock.h"

namespace quillora::modules {

/// A service's clock. Its answers set it; in between it runs on with the device's. Times are Unix seconds, `Now` gives
/// them as a reading of UTC.
class TimeStampController : public IClock {
public:
    /// The device's own time until the service has told its own.
    std::int64_t ServerTimeStamp() const { return ApplyServerTimeStamp(DeviceTimeStamp()); }
    core::DateTime Now() const override;
    /// What the service's clock showed when the device's showed this.
    std::int64_t ApplyServerTimeStamp(std::int64_t deviceTime) const { return deviceTime - _aheadOfServer; }
    static std::int64_t DeviceTimeStamp();

    /// Told since the last reset.
    bool HasServerTimeStamp() const { return _hasServerTimeStamp; }
    /// A number that is no date is passed over.
    void UpdateTimeStamp(std::int64_t serverTime);
    /// The device's clock may have been set: the time last told goes on, but has to be asked for again.
    void ResetTimeStamp() { _hasServerTimeStamp = false; }

    engine::Event<> OnTimestamp;

private:
    std::int64_t _aheadOfServer = 0;
    bool _hasServerTimeStamp = false;
};

}  // namespace quillora::modules
