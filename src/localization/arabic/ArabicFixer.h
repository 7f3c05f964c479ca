#pragma once

#include <string>
#include <string_view>

namespace quillora::localization {

/// Prepares texts in Arabic letters for labels: joins the letters and, unless the label is in right-to-left mode, puts
/// each line in visual order. `showTashkeel` keeps the marks for short vowels, `useHinduNumbers` shows Arabic-Indic
/// digits.
struct ArabicFixer {
    static std::string Fix(std::string_view text) { return Fix(text, false, true); }
    static std::string Fix(std::string_view text, bool showTashkeel, bool useHinduNumbers, bool reverse = true);
    /// With `preserveTags` the label's tags stay around their parts, and digits and marks are as they would be without
    /// the first two.
    static std::string Fix(std::string_view text, bool showTashkeel, bool useHinduNumbers, bool reverse,
                           bool preserveTags);
    /// Without `rtl`, the text runs from left to right and only its Arabic parts are prepared.
    static std::string Fix(std::string_view text, bool rtl);
};

/// The same for texts with places for values, such as "{0}", which stay as they are.
struct ArabicSupport {
    static std::string Fix(std::string_view text) { return Fix(text, false, true); }
    static std::string Fix(std::string_view text, bool showTashkeel, bool useHinduNumbers) {
        return Fix(text, showTashkeel, false, useHinduNumbers);
    }
    /// `combineTashkeel` makes one mark of two on the same letter.
    static std::string Fix(std::string_view text, bool showTashkeel, bool combineTashkeel, bool useHinduNumbers);
    static std::string Fix(std::string_view text, bool rtl);
    /// For a text without such places.
    static std::string FixCleanText(std::string_view text, bool showTashkeel, bool useHinduNumbers) {
        return ArabicFixer::Fix(text, showTashkeel, useHinduNumbers);
    }
};

}  // namespace quillora::localization
