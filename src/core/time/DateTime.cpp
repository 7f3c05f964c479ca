/*
 * Converts between calendar dates, local time and a single count of ticks that starts with year 1.
 * The constructors check the range, so results built through them either fit the years 1 to 9999
 * or throw. Calendar arithmetic is left to `std::chrono`, whose days start at 1970 and are shifted
 * by a constant, while zone offsets come from the application's clock.
 */
#include "core/time/DateTime.h"

#include <chrono>
#include <stdexcept>

#include "engine/app/Application.h"

namespace quillora::core {

namespace {
constexpr std::int64_t DaysToUnixEpoch = DateTime::UnixEpochTicks / (86400 * TimeSpan::TicksPerSecond);

TimeSpan zoneOffset(std::int64_t utcTicks) {
    // Ten ticks make a microsecond, and the clock counts from the Unix epoch.
    const std::int64_t microseconds = (utcTicks - DateTime::UnixEpochTicks) / 10;
    return TimeSpan::FromSeconds(engine::app().clock().zoneOffsetSeconds(microseconds));
}
}  // namespace

DateTime::DateTime(std::int64_t ticks, DateTimeKind kind) : _ticks(ticks), _kind(kind) {
    if (ticks < 0 || ticks > MaxTicks) throw std::out_of_range("The date lies outside the years 1 to 9999");
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, DateTimeKind kind) : _kind(kind) {
    using namespace std::chrono;
    const year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
    if (year < 1 || year > 9999 || !date.ok() || hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 ||
        second > 59)
        throw std::out_of_range("Year, month, day, hour, minute and second make no date");
    const std::int64_t days = sys_days(date).time_since_epoch().count() + DaysToUnixEpoch;
    // `days` has 64 bits, which carries the whole product past the range of an int.
    _ticks = (days * 86400 + hour * 3600 + minute * 60 + second) * TimeSpan::TicksPerSecond;
}

DateTime::Parts DateTime::Split() const {
    using namespace std::chrono;
    // The division drops the time of day.
    const year_month_day date{sys_days(days(_ticks / TicksPerDay - DaysToUnixEpoch))};
    return {static_cast<int>(date.year()), static_cast<int>(static_cast<unsigned>(date.month())),
            static_cast<int>(static_cast<unsigned>(date.day()))};
}

int DateTime::DaysInMonth(int year, int month) {
    using namespace std::chrono;
    const year_month_day_last last{std::chrono::year(year), month_day_last(std::chrono::month(month))};
    return static_cast<int>(static_cast<unsigned>(last.day()));
}

DateTime DateTime::AddMonths(int months) const {
    const Parts parts = Split();
    // Counts months from zero, so that years carry over by themselves: 31 January 2024 plus one
    // month is 24289, which gives year 2024 and month 2.
    const int count = parts.year * 12 + parts.month - 1 + months;
    const int year = count / 12, month = count % 12 + 1;
    // January of year 1 is 12, so anything less lies before it.
    if (count < 12 || year > 9999) throw std::out_of_range("The date lies outside the years 1 to 9999");
    // The day is cut to the length of the month, here from 31 to 29. The time of day is added
    // afterwards and survives in full.
    return DateTime(year, month, std::min(parts.day, DaysInMonth(year, month)), 0, 0, 0, _kind) + TimeOfDay();
}

DateTime DateTime::ToUniversalTime() const {
    if (_kind == DateTimeKind::Utc) return *this;
    // The offset belongs to the moment in UTC, which a first guess finds but for the hour of a change.
    const TimeSpan guess = zoneOffset(_ticks);
    // Say the offset goes from 1 to 2 hours at 01:00 UTC. For 01:30 local the guess is 2, but the
    // second look, at 23:30 UTC the day before, finds 1 and gives 00:30 UTC.
    return DateTime(_ticks - zoneOffset(_ticks - guess.ticks).ticks, DateTimeKind::Utc);
}

DateTime DateTime::ToLocalTime() const {
    if (_kind == DateTimeKind::Local) return *this;
    // A date of unspecified kind is read as UTC here, whereas `ToUniversalTime` reads it as local.
    return DateTime(_ticks + zoneOffset(_ticks).ticks, DateTimeKind::Local);
}

}  // namespace quillora::core
