#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace quillora::net {

/// The headers that a caller gives a request, in their order. A value may be missing, which is refused when it is sent.
using Headers = std::vector<std::pair<std::string, std::optional<std::string>>>;

/// For debugging: a line for each header, or "null".
inline std::string HeadersText(const std::optional<Headers>& headers) {
    if (!headers) return "null";
    std::string text;
    for (const auto& [key, value] : *headers) text += "|" + key + " : " + value.value_or("") + "| \n";
    return text;
}

}  // namespace quillora::net
