/*
 * Removes characters the standard font can't show and tidies the spaces left behind. Drawable does
 * the filtering and keeps line breaks; DrawableLine runs its result through a second pass that
 * joins everything into one line. Both walk by whole code points, since an emoji takes two UTF-16
 * units.
 */
#include "core/extensions/Drawable.h"

#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include <algorithm>

#include "engine/text/FontAsset.h"

namespace quillora::extensions {

namespace {

// White space passes even without a glyph, as nothing is drawn for it.
bool CanDraw(const engine::FontAsset& font, UChar32 code) {
    const engine::FontFile* file = font.fileFor(code);
    return u_isUWhiteSpace(code) || (file && file->has(code));
}

/// Never drawn; these change the look of what stands before them, or join it to the next.
bool IsMark(UChar32 code) {
    return u_hasBinaryProperty(code, UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
}

}  // namespace

std::string Drawable(std::string_view text) {
    const engine::FontAsset* font = engine::FontAsset::standard();
    const auto isPlain = [](unsigned char byte) { return (byte >= ' ' && byte < 0x7f) || byte == '\n'; };
    // Plain ASCII skips the conversion, and without a standard font the text comes back
    // unfiltered.
    if (!font || std::ranges::all_of(text, isPlain)) return std::string(text);
    const auto all = icu::UnicodeString::fromUTF8(text);
    icu::UnicodeString kept;
    bool isAfterGap = false;
    for (int at = 0; at < all.length(); at = all.moveIndex32(at, 1)) {
        const UChar32 code = all.char32At(at);
        if (IsMark(code)) {
            // A mark that follows a dropped character belonged to it, so it is dropped too.
            if (!isAfterGap) kept.append(code);
            continue;
        }
        if (!CanDraw(*font, code)) {
            isAfterGap = true;
            continue;
        }
        // For "a", space, emoji, space, "b" the first space is already kept, so the second is
        // skipped and "a b" results. The gap stays open here, which lets further spaces be skipped
        // as well.
        if (isAfterGap && code == ' ' && (kept.isEmpty() || kept.endsWith(u" "))) continue;
        isAfterGap = false;
        kept.append(code);
    }
    // A gap at the end leaves the space before it hanging: "hi" with a space and an emoji becomes
    // "hi".
    if (isAfterGap && kept.endsWith(u" ")) kept.truncate(kept.length() - 1);
    std::string utf8;
    return kept.toUTF8String(utf8);
}

std::string DrawableLine(std::string_view text) {
    const auto all = icu::UnicodeString::fromUTF8(Drawable(text));
    icu::UnicodeString line;
    bool isAfterSpace = false, isSeen = false;
    for (int at = 0; at < all.length(); at = all.moveIndex32(at, 1)) {
        const UChar32 code = all.char32At(at);
        if (u_isUWhiteSpace(code)) {
            isAfterSpace = true;
            continue;
        }
        // A space is written only once a later character arrives, so leading and trailing white
        // space vanish and a run shrinks to one.
        if (std::exchange(isAfterSpace, false) && !line.isEmpty()) line.append(u' ');
        line.append(code);
        isSeen |= !IsMark(code);
    }
    std::string utf8;
    return isSeen ? line.toUTF8String(utf8) : utf8;
}

}  // namespace quillora::extensions
