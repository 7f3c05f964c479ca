#include "core/extensions/Emoji.h"

#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include <algorithm>

namespace quillora::extensions {

namespace {

constexpr UChar32 Joiner = 0x200D, AsPicture = 0xFE0F, KeyAround = 0x20E3, FirstTag = 0xE0020, LastTag = 0xE007F;

/// What changes the look of the character before it.
bool IsVariation(UChar32 code) {
    return code == AsPicture || code == KeyAround || (code >= FirstTag && code <= LastTag);
}

/// A heart, for one, is an emoji only when it is asked to be a picture.
bool IsEmoji(UChar32 code, UChar32 next) {
    return u_hasBinaryProperty(code, UCHAR_EMOJI_PRESENTATION) ||
           (next == AsPicture && u_hasBinaryProperty(code, UCHAR_EXTENDED_PICTOGRAPHIC));
}

}  // namespace

std::string WithoutEmoji(std::string_view text) {
    // All of them are encoded in three bytes or more.
    if (std::ranges::none_of(text, [](unsigned char byte) { return byte > 0xE1; })) return std::string(text);
    const auto all = icu::UnicodeString::fromUTF8(text);
    icu::UnicodeString kept;
    bool isAfterEmoji = false;
    for (int at = 0, next = 0; at < all.length(); at = next) {
        next = all.moveIndex32(at, 1);
        const UChar32 code = all.char32At(at);
        if (IsVariation(code)) continue;
        if (IsEmoji(code, next < all.length() ? all.char32At(next) : 0) || (isAfterEmoji && code == Joiner)) {
            isAfterEmoji = true;
            continue;
        }
        if (isAfterEmoji && code == ' ' && (kept.isEmpty() || kept.endsWith(u" "))) continue;
        isAfterEmoji = false;
        kept.append(code);
    }
    if (isAfterEmoji && kept.endsWith(u" ")) kept.truncate(kept.length() - 1);
    std::string utf8;
    return kept.toUTF8String(utf8);
}

}  // namespace quillora::extensions
