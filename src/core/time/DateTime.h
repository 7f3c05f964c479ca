#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace quillora::core {

/// A length of time in steps of 100 nanoseconds.
struct TimeSpan {
    std::int64_t ticks = 0;

    static constexpr std::int64_t TicksPerSecond = 10'000'000;
    static constexpr TimeSpan FromSeconds(double seconds) {
        return {static_cast<std::int64_t>(seconds * TicksPerSecond)};
    }
    static constexpr TimeSpan FromMinutes(double minutes) { return FromSeconds(minutes * 60); }
    static constexpr TimeSpan FromHours(double hours) { return FromSeconds(hours * 3600); }
    static constexpr TimeSpan FromDays(double days) { return FromSeconds(days * 86400); }

    constexpr double TotalSeconds() const { return static_cast<double>(ticks) / TicksPerSecond; }
    constexpr double TotalMinutes() const { return TotalSeconds() / 60; }
    constexpr double TotalHours() const { return TotalSeconds() / 3600; }
    constexpr double TotalDays() const { return TotalSeconds() / 86400; }
    /// Whole days, and what is left below each larger unit.
    constexpr int Days() const { return static_cast<int>(ticks / (86400 * TicksPerSecond)); }
    constexpr int Hours() const { return static_cast<int>(ticks / (3600 * TicksPerSecond) % 24); }
    constexpr int Minutes() const { return static_cast<int>(ticks / (60 * TicksPerSecond) % 60); }
    constexpr int Seconds() const { return static_cast<int>(ticks / TicksPerSecond % 60); }

    friend constexpr TimeSpan operator+(TimeSpan a, TimeSpan b) { return {a.ticks + b.ticks}; }
    friend constexpr TimeSpan operator-(TimeSpan a, TimeSpan b) { return {a.ticks - b.ticks}; }
    friend constexpr TimeSpan operator-(TimeSpan a) { return {-a.ticks}; }
    friend constexpr auto operator<=>(TimeSpan, TimeSpan) = default;
};

enum class DateTimeKind : std::uint8_t { Unspecified, Utc, Local };

/// A calendar date and clock reading, from year 1 to 9999, in steps of 100 nanoseconds. Comparing and subtracting looks
/// at the readings only, not at the kind.
class DateTime {
public:
    static constexpr std::int64_t MaxTicks = 3'155'378'975'999'999'999;
    static constexpr std::int64_t UnixEpochTicks = 621'355'968'000'000'000;

    constexpr DateTime() = default;
    /// Throws std::out_of_range when there is no such moment.
    explicit DateTime(std::int64_t ticks, DateTimeKind kind = DateTimeKind::Unspecified);
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
             DateTimeKind kind = DateTimeKind::Unspecified);

    constexpr std::int64_t Ticks() const { return _ticks; }
    constexpr DateTimeKind Kind() const { return _kind; }
    int Year() const { return Split().year; }
    int Month() const { return Split().month; }
    int Day() const { return Split().day; }
    constexpr int Hour() const { return static_cast<int>(_ticks / (3600 * TimeSpan::TicksPerSecond) % 24); }
    constexpr int Minute() const { return static_cast<int>(_ticks / (60 * TimeSpan::TicksPerSecond) % 60); }
    constexpr int Second() const { return static_cast<int>(_ticks / TimeSpan::TicksPerSecond % 60); }
    /// 0 is Sunday.
    constexpr int DayOfWeek() const { return static_cast<int>((_ticks / TicksPerDay + 1) % 7); }
    constexpr TimeSpan TimeOfDay() const { return {_ticks % TicksPerDay}; }
    DateTime Date() const { return DateTime(_ticks - _ticks % TicksPerDay, _kind); }

    DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }
    DateTime AddMinutes(double minutes) const { return *this + TimeSpan::FromMinutes(minutes); }
    DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
    DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
    /// The day is cut to the month's length.
    DateTime AddMonths(int months) const;
    static int DaysInMonth(int year, int month);

    /// With the zone of the application's clock; an unspecified kind counts as the other one.
    DateTime ToUniversalTime() const;
    DateTime ToLocalTime() const;
    DateTime As(DateTimeKind kind) const { return DateTime(_ticks, kind); }

    /// `yyyy`, `MM`, `dd`, `HH`, `mm`, `ss` and `fffffff` stand for their numbers, `K` for the zone; the rest is text.
    std::string Format(std::string_view pattern) const;
    /// Reads exactly what `Format` writes, without `K`. What the pattern lacks is as in 0001-01-01 00:00:00.
    static std::optional<DateTime> ParseExact(std::string_view text, std::string_view pattern);

    friend DateTime operator+(DateTime time, TimeSpan span) { return DateTime(time._ticks + span.ticks, time._kind); }
    friend DateTime operator-(DateTime time, TimeSpan span) { return time + -span; }
    friend constexpr TimeSpan operator-(DateTime a, DateTime b) { return {a._ticks - b._ticks}; }
    friend constexpr bool operator==(DateTime a, DateTime b) { return a._ticks == b._ticks; }
    friend constexpr auto operator<=>(DateTime a, DateTime b) { return a._ticks <=> b._ticks; }

private:
    static constexpr std::int64_t TicksPerDay = 86400 * TimeSpan::TicksPerSecond;
    struct Parts {
        int year, month, day;
    };
    Parts Split() const;

    std::int64_t _ticks = 0;
    DateTimeKind _kind = DateTimeKind::Unspecified;
};

}  // namespace quillora::core
