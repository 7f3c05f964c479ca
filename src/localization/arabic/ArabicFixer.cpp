/*
 * Turns UTF-8 text into joined Arabic shapes and back to UTF-8, handing each line to
 * ShapeArabicLine as UTF-16. The overloads differ in what they keep out of that step: tags go
 * through ArabicTaggedString, words in Latin letters are left out by FixMixed, and places such as
 * "{0}" are swapped for single characters and put back afterwards. Nothing is kept between calls.
 */
#include "localization/arabic/ArabicFixer.h"

#include <unicode/uchar.h>

#include "core/extensions/Unicode.h"
#include "localization/arabic/ArabicLine.h"
#include "localization/arabic/ArabicTaggedString.h"
#include "localization/languages/Codes.h"

namespace quillora::localization {

namespace {

// Lines are shaped one at a time so that reordering can't carry text across a break. A break at
// the end leaves an empty last line, so the number of lines stays the same.
std::u16string FixLines(std::u16string_view text, const ArabicLineOptions& options) {
    std::u16string fixed;
    for (std::size_t end = 0; end != std::u16string_view::npos;) {
        end = text.find(u'\n');
        fixed += ShapeArabicLine(text.substr(0, end), options);
        if (end == std::u16string_view::npos) break;
        fixed += u'\n';
        text.remove_prefix(end + 1);
    }
    return fixed;
}

/// Words whose letter in the middle is Latin stay; what is between them is fixed together.
template <class Fixer>
std::string FixMixed(std::string_view text) {
    std::string fixed, pending;
    const auto emitPending = [&] {
        if (pending.empty()) return;
        pending.pop_back();
        fixed += Fixer::Fix(std::exchange(pending, {})) + ' ';
    };
    for (const std::string& word : Split(text, " ")) {
        const std::u16string letters = extensions::ToUtf16(word);
        // Lower-casing first lets capitals count too. "(abc" has 4 units and is judged by the one
        // at index 2, 'b'; a number such as "123" has no case and joins the pending words.
        const bool isLatin = !letters.empty() && u_islower(u_tolower(letters[letters.size() / 2]));
        if (isLatin) emitPending();
        (isLatin ? fixed : pending) += word + ' ';
    }
    emitPending();
    fixed.pop_back();
    return fixed;
}

}  // namespace

std::string ArabicFixer::Fix(std::string_view text, bool showTashkeel, bool useHinduNumbers, bool reverse) {
    return extensions::ToUtf8(
        FixLines(extensions::ToUtf16(text),
                 {.showTashkeel = showTashkeel, .useHinduNumbers = useHinduNumbers, .reverse = reverse}));
}

std::string ArabicFixer::Fix(std::string_view text, bool showTashkeel, bool useHinduNumbers, bool reverse,
                             bool preserveTags) {
    if (!preserveTags) return Fix(text, showTashkeel, useHinduNumbers, reverse);
    ArabicTaggedString tagged(text);
    return reverse ? tagged.ConstructLtr() : tagged.ConstructRtl();
}

std::string ArabicFixer::Fix(std::string_view text, bool rtl) {
    return rtl ? Fix(text) : FixMixed<ArabicFixer>(text);
}
std::string ArabicSupport::Fix(std::string_view text, bool rtl) {
    return rtl ? Fix(text) : FixMixed<ArabicSupport>(text);
}

std::string ArabicSupport::Fix(std::string_view text, bool showTashkeel, bool combineTashkeel, bool useHinduNumbers) {
    std::u16string line = extensions::ToUtf16(text);
    // Characters of this range in the text itself go first, since the loop at the end takes each
    // one for an index into places.
    std::erase_if(line, [](char16_t code) { return code >= FirstPlace && code < EndOfPlaces; });
    std::vector<std::u16string> places;
    for (std::size_t open = 0; (open = line.find(u'{', open)) != std::u16string::npos; ++open) {
        const std::size_t close = line.find(u'}', open);
        if (close == std::u16string::npos || places.size() == EndOfPlaces - FirstPlace) break;
        if (close == open + 1) continue;
        places.push_back(line.substr(open, close + 1 - open));
        // The place shrinks to one character, which keeps its digits out of the shaping: the first
        // place becomes 0xE000, the next 0xE001.
        line.replace(open, places.back().size(), 1, static_cast<char16_t>(FirstPlace + places.size() - 1));
    }
    std::u16string fixed;
    for (const char16_t code : FixLines(line, {showTashkeel, useHinduNumbers, combineTashkeel, true}))
        if (code >= FirstPlace && code < EndOfPlaces)
            fixed += places[code - FirstPlace];
        else
            fixed += code;
    return extensions::ToUtf8(fixed);
}

}  // namespace quillora::localization
