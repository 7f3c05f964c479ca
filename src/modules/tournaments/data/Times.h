#pragma once

#include "core/time/DateTime.h"

namespace quillora::tournaments::Times {

/// Of the device's zone ahead of UTC, at this moment.
core::TimeSpan GetTimeZoneOffset();
/// Whole hours of it, as the service takes them.
int GetTimeZoneHours();
/// Local; the nearest date there is, when the seconds are none.
core::DateTime ConvertFromUnixTimestamp(std::int64_t seconds);

}  // namespace quillora::tournaments::Times
