// How dates are written and read.
#include "core/time/DateTime.h"

namespace quillora::core {

namespace {

/// The parts that a pattern can name, in the order of the numbers below.
constexpr std::string_view Names[] = {"yyyy", "MM", "dd", "HH", "mm", "ss", "fffffff"};

/// Calls `number` with each part's place in `Names`, and `text` with every other character.
template <class Number, class Text>
void walk(std::string_view pattern, Number number, Text text) {
    while (!pattern.empty()) {
        // Names match by case, so `MM` is the month and `mm` the minute. In `yyyy-MM` the walk
        // reports part 0, the character '-', then part 1.
        const auto name =
            std::find_if(std::begin(Names), std::end(Names), [&](auto n) { return pattern.starts_with(n); });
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

std::string DateTime::Format(std::string_view pattern) const {
    const std::int64_t parts[] = {
        Year(), Month(), Day(), Hour(), Minute(), Second(), _ticks % TimeSpan::TicksPerSecond};
    const auto zone = [this]() -> std::string {
        if (_kind == DateTimeKind::Unspecified) return "";
        if (_kind == DateTimeKind::Utc) return "Z";
        // The local reading minus the same moment in UTC is the zone's offset: 14:00 against 12:00
        // gives +02:00. The sign is written apart, hence the absolute values.
        const TimeSpan offset = *this - ToUniversalTime();
        return fmt::format("{}{:02}:{:02}", offset.ticks < 0 ? '-' : '+', std::abs(offset.Hours()),
                           std::abs(offset.Minutes()));
    };
    std::string result;
    // Each number is padded with zeros to the length of its name: month 3 becomes 03, and 5 ticks
    // become 0000005.
    walk(
        pattern, [&](std::size_t part) { result += fmt::format("{:0{}}", parts[part], Names[part].size()); },
        [&](char c) { result += c == 'K' ? zone() : std::string(1, c); });
    return result;
}

std::optional<DateTime> DateTime::ParseExact(std::string_view text, std::string_view pattern) {
    // Parts that the pattern leaves out keep these values: the first of January of year 1, at
    // midnight.
    int parts[] = {1, 1, 1, 0, 0, 0, 0};
    bool good = true;
    walk(
        pattern,
        [&](std::size_t part) {
            const std::string digits(text.substr(0, Names[part].size()));
            // Near the end of the text the piece may be too short, which the length check catches.
            // Signs and spaces fail as well.
            good = good && digits.size() == Names[part].size() &&
                   digits.find_first_not_of("0123456789") == std::string::npos;
            // The walk can't be stopped, so after a failure the remaining steps do nothing.
            if (!good) return;
            // At most seven digits arrive here, which an int can hold.
            parts[part] = std::stoi(digits);
            text.remove_prefix(digits.size());
        },
        [&](char c) {
            good = good && text.starts_with(c);
            if (good) text.remove_prefix(1);
        });
    // Text left over after the pattern is a failure too.
    if (!good || !text.empty()) return std::nullopt;
    try {
        // The constructor refuses dates such as 30 February by throwing, which becomes an empty
        // result here.
        return DateTime(parts[0], parts[1], parts[2], parts[3], parts[4], parts[5]) + TimeSpan{parts[6]};
    } catch (const std::out_of_range&) {
        return std::nullopt;
    }
}

}  // namespace quillora::core
