#pragma once

#include "core/time/DateTime.h"

namespace quillora::awards {

/// A day in the arithmetical Islamic calendar: months of 30 and 29 days in turn, and 11 leap days in 30 years. The
/// calendars that follow the moon's sighting may differ by a day or two.
struct HijriDate {
    int Year, Month, Day;

    /// For dates from its first day on.
    static HijriDate Of(core::DateTime date) {
        constexpr int FirstDay = 227013;  // 18 July 622, counted from the first day of year 1
        const int days = core::TimeSpan{date.Ticks()}.Days() - FirstDay;
        const int year = (30 * days + 10646) / 10631;
        const int dayOfYear = days - (354 * (year - 1) + (11 * year + 3) / 30);
        const int month = std::min(12, 2 * dayOfYear / 59 + 1);
        return {year, month, dayOfYear - (59 * (month - 1) + 1) / 2 + 1};
    }
};

}  // namespace quillora::awards
