#pragma once

#include <cstdint>
#include <string>

#include "core/time/DateTime.h"

namespace quillora::extensions {

using core::DateTime;

/// The clock reading as one number whose digits read yyyyMMddHHmmss.
std::int64_t ToSecondsPrecision(DateTime time);
/// Logs and gives the default when the digits make no date.
DateTime FromSecondsPrecision(std::int64_t id, DateTime defaultTime);

/// 100-nanosecond steps since 1601, UTC, as decimal text. An unspecified kind counts as UTC here, as local time in the
/// second form.
std::string ToFileTimeUtcString(DateTime time);
std::string ToFileTimeString(DateTime time);
/// The default for an empty text or a number that is no date; a text that is no number counts as 0.
DateTime GetDateTimeFromFileUtc(const std::string& dateTimeString, DateTime defaultValue = {});
DateTime FromFileTimeString(const std::string& dateTimeString, DateTime defaultValue = {});

/// Whole seconds since 1970 of the clock reading, whatever its kind.
std::uint32_t ToUnixTimestamp(DateTime time);
DateTime FromUnixTimestamp(std::uint32_t seconds);

}  // namespace quillora::extensions
