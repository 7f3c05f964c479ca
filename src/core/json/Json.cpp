/*
 * Converts loosely typed JSON values into the strict types that records hold, and finds members by
 * name. Whole numbers, signed or not, run through one template, which reads the digits as text and
 * takes a double only for forms such as 5.0.
 */
#include "core/json/Json.h"

#include <strings.h>

#include <charconv>

namespace quillora::json::detail {

using engine::Value;

namespace {

/// None unless the whole text is such a number.
template <class Number>
std::optional<Number> Parse(const std::string& text) {
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // from_chars stops at the first character it can't use, so "5x" would pass as 5 without the
    // check of the end.
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

/// By way of its digits, as a double doesn't hold all those of a large one.
template <class Integer>
Integer ToWhole(const Value& value, Integer min, Integer max) {
    auto whole = Parse<Integer>(ToString(value));
    // Left over are forms such as fractions, exponents and bools: the text "1e3" becomes the
    // double 1000, is printed as "1000" and parsed again. An integral value that didn't fit the
    // type skips this and is out of range.
    if (!whole && !value.isIntegral()) {
        const double number = ToNumber(value);
        if (number != std::trunc(number)) throw engine::ValueError(value.line(), "expected a whole number");
        whole = Parse<Integer>(fmt::format("{:.0f}", number));
    }
    if (!whole || *whole < min || *whole > max) throw engine::ValueError(value.line(), "the number is out of range");
    return *whole;
}

}  // namespace

const Value* FindMember(const Value& object, std::string_view name) {
    if (const Value* exact = object.find(name)) return exact;
    if (!object.isObject()) return nullptr;
    const auto found = std::ranges::find_if(object.members(), [name](const Value::Member& member) {
        // The lengths must be equal first, as strncasecmp alone would let "id" match "identity".
        return member.name.size() == name.size() && strncasecmp(member.name.data(), name.data(), name.size()) == 0;
    });
    return found == object.members().end() ? nullptr : &found->value;
}

bool ToBool(const Value& value) {
    if (value.isNumber()) return value.asNumber() != 0;
    if (value.isString() && strcasecmp(value.asString().c_str(), "true") == 0) return true;
    if (value.isString() && strcasecmp(value.asString().c_str(), "false") == 0) return false;
    return value.asBool();
}

std::string ToString(const Value& value) {
    return value.isNumber() || value.kind() == Value::Kind::Bool ? value.text() : value.asString();
}

double ToNumber(const Value& value) {
    if (value.kind() == Value::Kind::Bool) return value.asBool();
    const auto number = value.isString() ? Parse<double>(value.asString()) : std::nullopt;
    // from_chars also takes "inf" and "nan"; these go on to asNumber like any other text that is
    // no number.
    return number && std::isfinite(*number) ? *number : value.asNumber();
}

std::int64_t ToSigned(const Value& value, std::int64_t min, std::int64_t max) {
    return ToWhole(value, min, max);
}

std::uint64_t ToUnsigned(const Value& value, std::uint64_t max) {
    return ToWhole<std::uint64_t>(value, 0, max);
}

}  // namespace quillora::json::detail
