/*
 * Turns numbers into text by a short format code and fills the numbered placeholders of a pattern
 * with them. fillPattern() finds a placeholder and hands its value and format to formatNumber(),
 * which gets the digits from general() or withDecimals(). arrange() then adds leading zeros, group
 * marks and the decimal mark. A format that isn't understood is no error: the value appears in its
 * general form.
 */
#include "engine/base/Pattern.h"

#include <charconv>

namespace engine {

namespace {

// Accepts zeros only and answers with an empty view for anything else. Empty text comes back empty
// too, so a caller that allows it has to compare sizes.
std::string_view digitsOnly(std::string_view text) {
    return text.find_first_not_of('0') == std::string_view::npos ? text : std::string_view();
}

std::string general(const PatternValue& value) {
    return std::visit([](const auto& v) { return fmt::format("{}", v); }, value);
}

std::string withDecimals(const PatternValue& value, int decimals) {
    return std::visit(
        [&](const auto& v) -> std::string {
            using T = std::decay_t<decltype(v)>;
            if constexpr (std::same_as<T, std::string>) {
                return v;
            } else if constexpr (std::integral<T>) {
                // Whole numbers get their zeros as text; going through a floating-point type could
                // lose digits of large values.
                return fmt::format("{}{}", v, decimals > 0 ? "." + std::string(decimals, '0') : "");
            } else {
                // The next number outwards: 0.145 is stored as a little less, and a half must not go to the even side.
                std::string text =
                    fmt::format("{:.{}f}", std::nextafter(v, v < 0 ? T(-INFINITY) : T(INFINITY)), decimals);
                // A small negative number can round to zero: -0.001 with two decimals gives
                // "-0.00", which loses its sign here.
                if (text.starts_with('-') && text.find_first_not_of("-0.") == std::string::npos) text.erase(0, 1);
                return text;
            }
        },
        value);
}

// sign is the index of the first digit, point the end of the whole digits. Group marks go in from
// the right, which keeps the positions further left valid: "-1234.50" has sign 1 and point 5, gets
// a mark at 2 and ends as "-1,234.50".
std::string arrange(std::string number, std::size_t digits, bool grouped, const NumberMarks& marks) {
    const std::size_t sign = number.starts_with('-');
    std::size_t point = std::min(number.find('.'), number.size());
    if (point < number.size()) number.replace(point, 1, marks.decimal);
    if (point - sign < digits) {
        number.insert(sign, digits - (point - sign), '0');
        point = sign + digits;
    }
    while (grouped && point > sign + 3) number.insert(point -= 3, marks.group);
    return number;
}

}  // namespace

std::string formatNumber(const PatternValue& value, std::string_view format, const NumberMarks& marks) {
    if (format.empty() || std::holds_alternative<std::string>(value)) return arrange(general(value), 0, false, marks);
    if (format[0] == '0') {
        const auto point = std::min(format.find('.'), format.size());
        // Without a point in the format, point + 1 lies past the end, where substr() would throw.
        const auto decimals = format.substr(std::min(point + 1, format.size()));
        if (digitsOnly(format.substr(0, point)).empty() || digitsOnly(decimals).size() != decimals.size())
            return arrange(general(value), 0, false, marks);
        return arrange(withDecimals(value, static_cast<int>(decimals.size())), point, false, marks);
    }
    // from_chars() leaves count alone when no digits follow, so this is the default: "N" means two
    // decimals, "D" no padding.
    unsigned count = format.size() == 1 && format[0] != 'D' && format[0] != 'X' ? 2 : 0;
    std::from_chars(format.data() + 1, format.data() + format.size(), count);
    count = std::min(count, 99u);
    switch (format[0]) {
        case 'N':
            return arrange(withDecimals(value, static_cast<int>(count)), 1, true, marks);
        case 'F':
            return arrange(withDecimals(value, static_cast<int>(count)), 1, false, marks);
        case 'D':
            return arrange(withDecimals(value, 0), count, false, marks);
        case 'X':
            // A negative number keeps a minus sign instead of showing its bits. Floating-point
            // values match neither line and fall through to the general form.
            if (const auto* whole = std::get_if<std::int64_t>(&value)) return fmt::format("{:0{}X}", *whole, count);
            if (const auto* whole = std::get_if<std::uint64_t>(&value)) return fmt::format("{:0{}X}", *whole, count);
            [[fallthrough]];
        default:
            return arrange(general(value), 0, false, marks);
    }
}

std::string fillPattern(std::string_view pattern, std::span<const PatternValue> values) {
    std::string result;
    while (!pattern.empty()) {
        // Comes before the placeholder test, so that "{{0}" gives "{0}" rather than a value.
        if (pattern.starts_with("{{") || pattern.starts_with("}}")) {
            result += pattern[0];
            pattern.remove_prefix(2);
            continue;
        }
        const auto end = pattern[0] == '{' ? pattern.find('}') : std::string_view::npos;
        // An index equal to the size means that none was read; the test below then stops before it
        // looks at *last.
        std::size_t index = values.size();
        const char* last = pattern.data();
        if (end != std::string_view::npos) last = std::from_chars(last + 1, pattern.data() + end, index).ptr;
        if (index < values.size() && (*last == ':' || *last == '}')) {
            // For "{1:00}" and the values 3 and 7, index is 1 and this is ":00"; without its colon
            // it turns 7 into "07".
            const std::string_view format(last, pattern.data() + end - last);
            result += formatNumber(values[index], format.substr(std::min<std::size_t>(1, format.size())));
            pattern.remove_prefix(end + 1);
        } else {
            // Moves on by one character only, so a placeholder further on is still found: "{a {0}"
            // gets its {0} filled.
            result += pattern[0];
            pattern.remove_prefix(1);
        }
    }
    return result;
}

}  // namespace engine
