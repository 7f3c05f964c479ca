#pragma once

#include <concepts>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

/// What stands between the digits of a number.
struct NumberMarks {
    std::string group = ",", decimal = ".";
};

/// A value that a pattern can show.
using PatternValue = std::variant<std::int64_t, std::uint64_t, float, double, std::string>;

template <class T>
PatternValue patternValue(const T& value) {
    if constexpr (std::same_as<T, bool>)
        return std::string(value ? "True" : "False");
    else if constexpr (std::signed_integral<T>)
        return static_cast<std::int64_t>(value);
    else if constexpr (std::unsigned_integral<T>)
        return static_cast<std::uint64_t>(value);
    else if constexpr (std::floating_point<T>)
        return value;
    else
        return std::string(value);
}

/// "00" and "0.00" (so many digits at least, so many decimals), "N0" (with group marks), "F2", "D3" and "X2". Halves
/// are rounded away from zero. Anything else gives the shortest text that reads back as the value.
std::string formatNumber(const PatternValue& value, std::string_view format, const NumberMarks& marks = {});

std::string fillPattern(std::string_view pattern, std::span<const PatternValue> values);
/// Fills a text that is only known at run time, such as a translated "{0}:{1:00}". A doubled brace stands for one. What
/// can't be filled stays as it is.
template <class... Values>
std::string fillPattern(std::string_view pattern, const Values&... values) {
    const PatternValue list[] = {patternValue(values)..., PatternValue()};
    return fillPattern(pattern, std::span(list, sizeof...(values)));
}

}  // namespace engine
