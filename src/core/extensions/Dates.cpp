/*
 * Converts dates to and from three plain forms: a number made of the clock's digits, file time
 * text and Unix seconds. File times are ticks moved by a fixed origin, so both writers share one
 * helper and the local reader builds on the UTC reader. The readers of digits and file times log a
 * failure and fall back to the caller's default, while the file time writers throw.
 */
#include "core/extensions/Dates.h"

#include <charconv>

#include "engine/base/Log.h"

namespace quillora::extensions {

using core::DateTimeKind;
using core::TimeSpan;

namespace {

constexpr std::int64_t FileTimeOrigin = 504'911'232'000'000'000;  // the year 1601 in ticks

// Expects a time already in UTC; the origin itself gives "0", and an earlier date throws rather
// than giving a negative number.
std::string fileTime(DateTime utc) {
    if (utc.Ticks() < FileTimeOrigin) throw std::out_of_range("The date lies before the year 1601");
    return std::to_string(utc.Ticks() - FileTimeOrigin);
}

}  // namespace

// Each step moves the number two digits left and adds the next part: 2026, 202603, 20260331 and so
// on. Fractions of a second are lost.
std::int64_t ToSecondsPrecision(DateTime time) {
    std::int64_t number = time.Year();
    for (const int part : {time.Month(), time.Day(), time.Hour(), time.Minute(), time.Second()})
        number = number * 100 + part;
    return number;
}

DateTime FromSecondsPrecision(std::int64_t id, DateTime defaultTime) {
    // Cuts out two digits: for 20260331235807 and a unit of 10,000, the division leaves 2026033123
    // and the remainder is hour 23.
    const auto part = [id](std::int64_t unit) { return static_cast<int>(id / unit % 100); };
    try {
        // The year is clamped while still 64 bits wide, so an oversized id can't wrap into a
        // believable year when narrowed to int.
        return DateTime(static_cast<int>(std::clamp<std::int64_t>(id / 10'000'000'000, 0, 10'000)), part(100'000'000),
                        part(1'000'000), part(10'000), part(100), part(1));
    } catch (const std::exception& error) {
        engine::Log::info(fmt::format("[GE] Can't create DateTime from {}: {}", id, error.what()));
        return defaultTime;
    }
}

std::string ToFileTimeUtcString(DateTime time) {
    return fileTime(time.Kind() == DateTimeKind::Local ? time.ToUniversalTime() : time);
}
std::string ToFileTimeString(DateTime time) {
    return fileTime(time.ToUniversalTime());
}

DateTime GetDateTimeFromFileUtc(const std::string& dateTimeString, DateTime defaultValue) {
    if (dateTimeString.empty()) return defaultValue;
    std::int64_t steps = 0;
    const char* end = dateTimeString.data() + dateTimeString.size();
    // The whole text must be a number. "12x" or a number too big for 64 bits counts as 0 and so
    // gives the start of 1601, not the default.
    if (const auto read = std::from_chars(dateTimeString.data(), end, steps); read.ec != std::errc() || read.ptr != end)
        steps = 0;
    try {
        // Checked before the origin is added, as the sum could overflow otherwise.
        if (steps < 0 || steps > DateTime::MaxTicks - FileTimeOrigin)
            throw std::out_of_range("The number is no file time");
        return DateTime(steps + FileTimeOrigin, DateTimeKind::Utc);
    } catch (const std::exception& error) {
        engine::Log::error(fmt::format("DateTime parsing error! Value: {} Error: {}", dateTimeString, error.what()));
        return defaultValue;
    }
}

DateTime FromFileTimeString(const std::string& dateTimeString, DateTime defaultValue) {
    // The kind serves as the failure signal: a parsed date is UTC, this one is not. So the
    // caller's default comes back as it was given, without a shift to local time.
    const DateTime missing = DateTime().As(DateTimeKind::Unspecified);
    const DateTime utc = GetDateTimeFromFileUtc(dateTimeString, missing);
    return utc.Kind() == DateTimeKind::Utc ? utc.ToLocalTime() : defaultValue;
}

// The result fits for readings from 1970 until early 2106, where 32 bits of seconds end.
std::uint32_t ToUnixTimestamp(DateTime time) {
    return static_cast<std::uint32_t>((time.Ticks() - DateTime::UnixEpochTicks) / TimeSpan::TicksPerSecond);
}
DateTime FromUnixTimestamp(std::uint32_t seconds) {
    return DateTime(DateTime::UnixEpochTicks + static_cast<std::int64_t>(seconds) * TimeSpan::TicksPerSecond);
}

}  // namespace quillora::extensions
