#pragma once

#include <string>
#include <string_view>

namespace quillora::extensions {

// Letters have 16 bits inside the game; texts are UTF-8. What is neither becomes U+FFFD.
std::string ToUtf8(std::u16string_view text);
inline std::string ToUtf8(char16_t letter) {
    return ToUtf8(std::u16string_view(&letter, 1));
}
std::u16string ToUtf16(std::string_view text);

}  // namespace quillora::extensions
