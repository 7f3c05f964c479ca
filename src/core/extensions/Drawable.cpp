#include "core/extensions/Drawable.h"

#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include <algorithm>

#include "engine/text/FontAsset.h"

namespace quillora::extensions {

namespace {

bool CanDraw(const engine::FontAsset& font, UChar32 code) {
    const engine::FontFile* file = font.fileFor(code);
    return u_isUWhiteSpace(code) || (file && file->has(code));
}

}  // namespace

std::string Drawable(std::string_view text) {
    const engine::FontAsset* font = engine::FontAsset::standard();
    const auto isAscii = [](unsigned char byte) { return byte < 0x80; };
    if (!font || std::ranges::all_of(text, isAscii)) return std::string(text);
    const auto all = icu::UnicodeString::fromUTF8(text);
    icu::UnicodeString kept;
    bool isAfterGap = false;
    for (int at = 0; at < all.length(); at = all.moveIndex32(at, 1)) {
        const UChar32 code = all.char32At(at);
        // Never drawn; these change the look of what stands before them, or join it to the next.
        if (u_hasBinaryProperty(code, UCHAR_DEFAULT_IGNORABLE_CODE_POINT)) {
            if (!isAfterGap) kept.append(code);
            continue;
        }
        if (!CanDraw(*font, code)) {
            isAfterGap = true;
            continue;
        }
        if (isAfterGap && code == ' ' && (kept.isEmpty() || kept.endsWith(u" "))) continue;
        isAfterGap = false;
        kept.append(code);
    }
    if (isAfterGap && kept.endsWith(u" ")) kept.truncate(kept.length() - 1);
    std::string utf8;
    return kept.toUTF8String(utf8);
}

}  // namespace quillora::extensions
