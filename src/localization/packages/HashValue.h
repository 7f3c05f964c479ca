#pragma once

#include <cstdint>
#include <string_view>

namespace quillora::packages {

/// A number that stands for a text: it finds resources in packages and gives other things a lasting number.
struct HashValue {
    static std::uint32_t Hash(std::string_view text);
    static void Mix(std::uint32_t& a, std::uint32_t& b, std::uint32_t& c);
};

}  // namespace quillora::packages
