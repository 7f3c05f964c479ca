/*
 * Reads a typed local date, fills in noon when no time is given, and lets the C library turn it
 * into universal ticks.
 */
#include "core/extensions/DateOption.h"

#include <ctime>
#include <stdexcept>

namespace quillora::extensions {

using core::DateTime;

DateTime ParseDateOption(const std::string& text) {
    const bool hasTime = text.find(' ') != std::string::npos;
    const auto local = DateTime::ParseExact(hasTime ? text : text + " 12:00", "yyyy-MM-dd HH:mm");
    if (!local) throw std::invalid_argument("\"" + text + "\" is no date such as 2026-03-31 or 2026-03-31 23:58");
    // The C structure counts months from 0 and years from 1900, so March 2026 becomes 2 and 126.
    // The -1 leaves it to mktime to find out whether summer time holds.
    std::tm parts{.tm_min = local->Minute(),
                  .tm_hour = local->Hour(),
                  .tm_mday = local->Day(),
                  .tm_mon = local->Month() - 1,
                  .tm_year = local->Year() - 1900,
                  .tm_isdst = -1};
    return DateTime(DateTime::UnixEpochTicks + std::mktime(&parts) * core::TimeSpan::TicksPerSecond,
                    core::DateTimeKind::Utc);
}

}  // namespace quillora::extensions
