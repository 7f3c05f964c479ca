/*
 * Gets names, and texts that mention them, ready for drawing. ShownName cleans a name first, and
 * both ShapedName and ShowName go on from its result. ShapedWithNames cuts a text into Arabic runs
 * and the rest, and puts only the runs through the ArabicFixer.
 */
#include "ui/widgets/players/PlayerNames.h"

#include <unicode/ubidi.h>

#include "core/extensions/Drawable.h"
#include "core/extensions/Unicode.h"
#include "localization/arabic/ArabicFixer.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::widgets {

namespace {

bool IsArabicLetter(char16_t letter) {
    return letter >= 0x600 && letter < 0x700;
}

}  // namespace

std::string ShownName(std::string_view name) {
    const std::string shown = extensions::DrawableLine(name);
    return shown.empty() ? "Anonymous" : shown;
}

std::string ShapedName(std::string_view name) {
    return ShapedWithNames(ShownName(name));
}

void ShowName(engine::Label& label, std::string_view name) {
    const std::string shown = ShownName(name);
    // By its first letter, which may stand behind a mark, a bracket or a number.
    const std::u16string letters = extensions::ToUtf16(shown);
    // Without any letter the result is neutral, and the name is treated as left to right.
    const bool isArabic = ubidi_getBaseDirection(letters.data(), static_cast<int>(letters.size())) == UBIDI_RTL;
    label.setRightToLeft(isArabic);
    ShowText(label, isArabic ? localization::ArabicFixer::Fix(shown, false, false, false) : ShapedWithNames(shown));
}

std::string ShapedWithNames(std::string_view text) {
    // The first test also keeps std::isalnum within the range it is defined for.
    const auto isBetweenWords = [](char16_t sign) { return sign < 0x80 && !std::isalnum(sign); };
    const std::u16string drawn = extensions::ToUtf16(extensions::Drawable(text));
    std::string shaped;
    for (auto rest = drawn.begin(); rest != drawn.end();) {
        const auto begin = std::find_if(rest, drawn.end(), IsArabicLetter);
        auto end = begin;  // behind its last letter: what follows belongs to the text around it
        // Two Arabic words with a space between them are one run; a "!" behind them is left to the
        // next pass. A run has at least one letter, so the loop always moves on.
        for (auto next = begin; next != drawn.end() && (IsArabicLetter(*next) || isBetweenWords(*next)); ++next)
            if (IsArabicLetter(*next)) end = next + 1;
        shaped += extensions::ToUtf8({rest, begin});
        if (begin != end) shaped += localization::ArabicFixer::Fix(extensions::ToUtf8({begin, end}), false);
        rest = end;
    }
    return shaped;
}

}  // namespace quillora::widgets
