#pragma once

#include <charconv>
#include <cstdint>

#include "storage/files/HashUtils.h"

namespace quillora::multiplayer {

/// The ids of rooms and sessions, which are texts to one server and 16 bytes to the other.
struct UUID {
    static constexpr std::size_t Size = 16;

    /// In the order of the text's digits, with or without hyphens and brackets. A text that is no id gives zeros, which
    /// name nothing.
    static Bytes FromString(std::string_view text) {
        std::string digits(text);
        std::erase_if(digits, [](char c) { return std::string_view("-{}()").find(c) != std::string_view::npos; });
        Bytes bytes(Size);
        if (digits.size() != 2 * Size) return bytes;
        for (std::size_t i = 0; i < Size; ++i) {
            const char* at = digits.data() + 2 * i;
            std::uint8_t value = 0;
            if (std::from_chars(at, at + 2, value, 16).ptr != at + 2) return Bytes(Size);
            bytes[i] = std::byte{value};
        }
        return bytes;
    }
    /// "00112233-4455-6677-8899-aabbccddeeff"
    static std::string FromBytes(std::span<const std::byte> bytes) {
        std::string text = data_management::HashUtils::HashToString(bytes, true, false);
        for (const std::size_t place : {20, 16, 12, 8})
            if (place <= text.size()) text.insert(place, 1, '-');
        return text;
    }
};

}  // namespace quillora::multiplayer
