/*
 * Converts between UTF-8 and UTF-16 through ICU strings.
 */
#include "core/extensions/Unicode.h"

#include <unicode/unistr.h>

namespace quillora::extensions {

std::string ToUtf8(std::u16string_view text) {
    std::string utf8;
    // Borrows the characters without copying; false says that no terminating zero is promised, as
    // a view has none.
    return icu::UnicodeString(false, text.data(), static_cast<int>(text.size())).toUTF8String(utf8);
}

std::u16string ToUtf16(std::string_view text) {
    const auto utf16 = icu::UnicodeString::fromUTF8(text);
    return {utf16.getBuffer(), static_cast<std::size_t>(utf16.length())};
}

}  // namespace quillora::extensions
