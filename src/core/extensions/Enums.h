#pragma once

#include <algorithm>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Reflect.h"

namespace quillora::extensions {

/// True when the two have any bit in common, also when `flag` has more.
template <class E>
constexpr bool HasFlag(E e, E flag) {
    return (static_cast<std::int64_t>(e) & static_cast<std::int64_t>(flag)) != 0;
}

/// Every named member, aliases included, in ascending order of the values as unsigned numbers.
template <class E>
std::vector<E> GetEnumValues() {
    std::vector<E> values;
    for (const auto& member : enumMembers(static_cast<E*>(nullptr))) values.push_back(member.value);
    std::stable_sort(values.begin(), values.end(),
                     [](E a, E b) { return static_cast<std::uint64_t>(a) < static_cast<std::uint64_t>(b); });
    return values;
}

/// Calls the action for each member that shares a bit with `e`.
template <class E, class Action>
void DoForAllFlags(E e, Action action) {
    for (const E member : GetEnumValues<E>())
        if (HasFlag(e, member)) action(member);
}

/// The number of ones among the lowest bits.
template <class Integer>
constexpr std::uint8_t CountBits(Integer value, std::uint8_t significantBits) {
    std::uint8_t count = 0;
    for (int i = 0; i < std::min<int>(significantBits, sizeof(Integer) * 8); ++i)
        count += static_cast<std::uint64_t>(value) >> i & 1;
    return count;
}

/// Letter case counts; throws when no member has the name.
template <class E>
E ParseToEnum(std::string_view name) {
    if (const auto value = engine::enumValue<E>(name)) return *value;
    throw std::invalid_argument(std::string(name) + " is no " + engine::typeOf<E>().shortName());
}
/// Letter case is ignored.
template <class E>
bool TryParseToEnum(std::string_view name, E& enumValue) {
    const auto same = [](char a, char b) {
        return std::tolower(static_cast<unsigned char>(a)) == std::tolower(static_cast<unsigned char>(b));
    };
    for (const auto& member : enumMembers(static_cast<E*>(nullptr)))
        if (std::equal(member.name.begin(), member.name.end(), name.begin(), name.end(), same)) {
            enumValue = member.value;
            return true;
        }
    enumValue = E();
    return false;
}

}  // namespace quillora::extensions
