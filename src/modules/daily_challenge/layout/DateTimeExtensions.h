#pragma once

#include "core/extensions/Dates.h"
#include "core/time/DateTime.h"

namespace quillora::daily {

using extensions::FromUnixTimestamp;
using extensions::ToUnixTimestamp;

/// Midnight of the first day of the date's month.
inline core::DateTime GetMonthDate(core::DateTime date) {
    return core::DateTime(date.Year(), date.Month(), 1);
}
/// The key under which the date's month is stored.
inline std::uint32_t GetMonthUnixDate(core::DateTime date) {
    return ToUnixTimestamp(GetMonthDate(date));
}
inline bool IsSameMonth(core::DateTime a, core::DateTime b) {
    return GetMonthDate(a) == GetMonthDate(b);
}

}  // namespace quillora::daily
