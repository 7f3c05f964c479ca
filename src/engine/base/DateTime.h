#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// A calendar date and clock time from year 1 to 9999, in steps of 100 nanoseconds. Its kind says whose clock reads so;
/// comparing and calculating look at the reading alone.
class DateTime {
public:
    enum class Kind : std::uint8_t { Unspecified, Utc, Local };
    static constexpr std::int64_t TicksPerSecond = 10'000'000;
    static constexpr std::int64_t TicksPerDay = 86'400 * TicksPerSecond;

    DateTime() = default;  ///< the first moment of year 1
    /// Steps since the first moment of year 1; throws outside the range.
    explicit DateTime(std::int64_t ticks, Kind kind = Kind::Unspecified);
    /// None when the calendar has no such moment.
    static std::optional<DateTime> of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
                                      Kind kind = Kind::Unspecified);
    static DateTime unixEpoch(Kind kind = Kind::Unspecified);

    // By the application's clock.
    static DateTime now();  ///< local
    static DateTime utcNow();
    DateTime toUtc() const;    ///< unless it is UTC already, the reading counts as local
    DateTime toLocal() const;  ///< unless it is local already, the reading counts as UTC

    std::int64_t ticks() const { return _ticks; }
    Kind kind() const { return _kind; }
    int year() const;
    int month() const;
    int day() const;
    int hour() const { return static_cast<int>(_ticks / (3600 * TicksPerSecond) % 24); }
    int minute() const { return static_cast<int>(_ticks / (60 * TicksPerSecond) % 60); }
    int second() const { return static_cast<int>(_ticks / TicksPerSecond % 60); }
    int dayOfWeek() const { return static_cast<int>((_ticks / TicksPerDay + 1) % 7); }  ///< 0 is Sunday
    DateTime date() const { return DateTime(_ticks - _ticks % TicksPerDay, _kind); }
    static int daysInMonth(int year, int month);

    DateTime addTicks(std::int64_t ticks) const { return DateTime(_ticks + ticks, _kind); }
    DateTime addSeconds(double seconds) const;
    DateTime addDays(int days) const { return addTicks(days * TicksPerDay); }
    /// On the same day of the month, or its last one.
    DateTime addMonths(int months) const;

    /// `yyyy`, `MM`, `dd`, `HH`, `mm`, `ss` and `fffffff` stand for their numbers and `K` for the zone; the rest is text.
    std::string format(std::string_view pattern) const;
    /// Reads exactly what `format` writes, without `K`; the missing parts are those of 0001-01-01 00:00:00.
    static std::optional<DateTime> parse(std::string_view text, std::string_view pattern);

    friend auto operator<=>(DateTime a, DateTime b) { return a._ticks <=> b._ticks; }
    friend bool operator==(DateTime a, DateTime b) { return a._ticks == b._ticks; }

private:
    std::int64_t _ticks = 0;
    Kind _kind = Kind::Unspecified;
};

/// The day on which weeks begin where the language is spoken, such as "en_US"; 0 is Sunday.
int firstDayOfWeek(const std::string& locale);

}  // namespace engine
