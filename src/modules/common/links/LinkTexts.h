#pragma once

#include <charconv>
#include <optional>
#include <string>
#include <string_view>

namespace quillora::modules {

/// None unless the whole text is such a number.
inline std::optional<std::uint32_t> ParseUnsigned(std::string_view text) {
    std::uint32_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

/// What stands before the first separator, and what follows it; that is none without a separator.
inline std::pair<std::string_view, std::optional<std::string_view>> SplitAt(std::string_view text, char separator) {
    const auto at = text.find(separator);
    if (at == text.npos) return {text, std::nullopt};
    return {text.substr(0, at), text.substr(at + 1)};
}

}  // namespace quillora::modules
