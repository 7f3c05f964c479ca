/*
 * Tells whether a text shows nothing, with UTF-8 converted first so that both overloads follow one
 * rule.
 */
#include "shell/utils/Extensions.h"

#include "core/extensions/Unicode.h"

namespace quillora::shell {

bool IsNullOrBlank(std::u16string_view text) {
    constexpr std::u16string_view Blanks = u"\t\n\v\f\r \u0085\u00a0\u1680\u2028\u2029\u202f\u205f\u3000";
    // An empty text counts as blank, and so does one of zero characters, which stand for empty
    // letters.
    return std::ranges::all_of(
        text, [&](char16_t c) { return c == 0 || (c >= 0x2000 && c <= 0x200a) || Blanks.find(c) != Blanks.npos; });
}

bool IsNullOrBlank(std::string_view text) {
    return IsNullOrBlank(extensions::ToUtf16(text));
}

}  // namespace quillora::shell
