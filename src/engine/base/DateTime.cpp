/*
 * Counts time in ticks from the start of year 1 and leaves the calendar rules to std::chrono.
 * Computed tick counts pass through the constructor, which throws outside the range, so the
 * arithmetic needs no check of its own. The current time and the zone offsets come from the
 * application's clock, so these calls need the application. Formatting and parsing share one walk
 * over the pattern and therefore split it in the same way.
 */
#include "engine/base/DateTime.h"

#include <unicode/calendar.h>

#include "engine/app/Application.h"

namespace engine {

namespace {

using namespace std::chrono;

constexpr auto FirstDay = sys_days(year(1) / January / 1);
// The first tick past the range: a valid count is strictly below it.
constexpr std::int64_t EndTicks = (sys_days(year(10000) / January / 1) - FirstDay).count() * DateTime::TicksPerDay;
// 1970 lies after FirstDay, whose day count is therefore negative; the minus turns it into 719162
// days' worth of ticks.
constexpr std::int64_t EpochTicks = -FirstDay.time_since_epoch().count() * DateTime::TicksPerDay;

year_month_day calendarDay(std::int64_t ticks) { return FirstDay + days(ticks / DateTime::TicksPerDay); }

// The clock is asked in microseconds since 1970, and ten ticks make one.
std::int64_t zoneTicks(std::int64_t utcTicks) {
    return app().clock().zoneOffsetSeconds((utcTicks - EpochTicks) / 10) * DateTime::TicksPerSecond;
}

/// The parts that a pattern can name, in the order of `parts`.
constexpr std::string_view Names[] = {"yyyy", "MM", "dd", "HH", "mm", "ss", "fffffff"};

/// Calls `number` with each part's place in `Names` and `text` with every other character.
template <class Number, class Text>
void read(std::string_view pattern, Number number, Text text) {
    while (!pattern.empty()) {
        // Names match wherever they begin, even inside a word: "pass" gives the letters p and a,
        // then the seconds. A lone "yy" matches no name and goes to `text` letter by letter.
        const auto name = std::find_if(std::begin(Names), std::end(Names), [&](auto n) { return pattern.starts_with(n); });
        if (name == std::end(Names)) {
            text(pattern.front());
            pattern.remove_prefix(1);
        } else {
            number(name - std::begin(Names));
            pattern.remove_prefix(name->size());
        }
    }
}

}  // namespace

DateTime::DateTime(std::int64_t ticks, Kind kind) : _ticks(ticks), _kind(kind) {
    if (ticks < 0 || ticks >= EndTicks) throw std::out_of_range("The date is outside the years 1 to 9999");
}

std::optional<DateTime> DateTime::of(int y, int m, int d, int hour, int minute, int second, Kind kind) {
    const year_month_day date = std::chrono::year(y) / m / d;
    // std::chrono accepts years beyond this range, so the year is checked apart; ok() refuses days
    // that the month lacks, such as 29 February 2023.
    if (y < 1 || y > 9999 || m < 1 || d < 1 || !date.ok()) return std::nullopt;
    if (hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59) return std::nullopt;
    const std::int64_t seconds = (hour * 60 + minute) * 60 + second;
    return DateTime((sys_days(date) - FirstDay).count() * TicksPerDay + seconds * TicksPerSecond, kind);
}

DateTime DateTime::unixEpoch(Kind kind) { return DateTime(EpochTicks, kind); }
DateTime DateTime::utcNow() { return DateTime(EpochTicks + app().clock().utcMicroseconds() * 10, Kind::Utc); }
DateTime DateTime::now() { return utcNow().toLocal(); }

DateTime DateTime::toLocal() const {
    return _kind == Kind::Local ? *this : DateTime(_ticks + zoneTicks(_ticks), Kind::Local);
}

// Take a local 01:30 where the offset goes from +1 to +2 hours at 01:00 UTC. The first try uses +2
// and lands on 23:30 the day before; the offset there is +1, which gives 00:30 UTC.
DateTime DateTime::toUtc() const {
    if (_kind == Kind::Utc) return *this;
    // The offset is that of the moment itself, which is known well enough after the first try.
    return DateTime(_ticks - zoneTicks(_ticks - zoneTicks(_ticks)), Kind::Utc);
}

int DateTime::year() const { return static_cast<int>(calendarDay(_ticks).year()); }
int DateTime::month() const { return static_cast<int>(static_cast<unsigned>(calendarDay(_ticks).month())); }
int DateTime::day() const { return static_cast<int>(static_cast<unsigned>(calendarDay(_ticks).day())); }

int DateTime::daysInMonth(int y, int m) {
    return static_cast<int>(static_cast<unsigned>(year_month_day_last(std::chrono::year(y) / m / last).day()));
}

DateTime DateTime::addSeconds(double seconds) const { return addTicks(std::llround(seconds * TicksPerSecond)); }

DateTime DateTime::addMonths(int months) const {
    // Months count from zero so that the division carries into the year: 31 January 2024 plus one
    // month gives 24289, so year 2024 and remainder 1, February, where the day drops to 29.
    const int count = year() * 12 + month() - 1 + months;
    const auto moved = of(count / 12, count % 12 + 1, std::min(day(), daysInMonth(count / 12, count % 12 + 1)));
    if (!moved) throw std::out_of_range("The date is outside the years 1 to 9999");
    // `of` returned midnight without a kind, so the time of day and the kind are put back here.
    return DateTime(moved->_ticks + _ticks % TicksPerDay, _kind);
}

std::string DateTime::format(std::string_view pattern) const {
    const std::int64_t parts[] = {year(), month(), day(), hour(), minute(), second(), _ticks % TicksPerSecond};
    std::string result;
    read(
        pattern, [&](std::size_t part) { result += fmt::format("{:0{}}", parts[part], Names[part].size()); },
        [&](char c) {
            if (c != 'K') {
                result += c;
            } else if (_kind == Kind::Utc) {
                result += 'Z';
            } else if (_kind == Kind::Local) {
                // How far the reading is ahead of its own UTC moment. The sign is written apart so
                // that -210 minutes splits into 03 and 30, giving -03:30.
                const auto minutes = (_ticks - toUtc()._ticks) / (60 * TicksPerSecond);
                result += fmt::format("{}{:02}:{:02}", minutes < 0 ? '-' : '+', std::abs(minutes) / 60, std::abs(minutes) % 60);
            }
        });
    return result;
}

std::optional<DateTime> DateTime::parse(std::string_view text, std::string_view pattern) {
    int parts[] = {1, 1, 1, 0, 0, 0, 0};
    bool good = true;
    read(
        pattern,
        [&](std::size_t part) {
            const std::size_t length = Names[part].size();
            const std::string_view digits = text.substr(0, length);
            // After one mismatch `good` stays false and later calls leave the text alone. Only
            // digits may reach std::stoi, which would also accept signs and leading spaces.
            good = good && digits.size() == length && digits.find_first_not_of("0123456789") == std::string_view::npos;
            if (!good) return;
            parts[part] = std::stoi(std::string(digits));
            text.remove_prefix(length);
        },
        [&](char c) {
            good = good && text.starts_with(c);
            if (good) text.remove_prefix(1);
        });
    // Text left over after the pattern counts as a failure too.
    const auto moment = of(parts[0], parts[1], parts[2], parts[3], parts[4], parts[5]);
    return good && text.empty() && moment ? std::optional(moment->addTicks(parts[6])) : std::nullopt;
}

int firstDayOfWeek(const std::string& locale) {
    UErrorCode status = U_ZERO_ERROR;
    const std::unique_ptr<icu::Calendar> calendar(icu::Calendar::createInstance(icu::Locale(locale.c_str()), status));
    // ICU numbers Sunday as 1, so Monday's 2 becomes 1. A failure gives 0.
    const int first = calendar && U_SUCCESS(status) ? calendar->getFirstDayOfWeek(status) - UCAL_SUNDAY : 0;
    return U_SUCCESS(status) ? first : 0;
}

}  // namespace engine
