#pragma once

#include <string>

namespace quillora::localization {

/// Characters that no text has: each stands for a place where a value will be put.
constexpr char16_t FirstPlace = 0xE000, EndOfPlaces = 0xF900;

struct ArabicLineOptions {
    bool showTashkeel = false;     ///< the marks for short vowels
    bool useHinduNumbers = false;  ///< Arabic-Indic digits in place of 0 to 9
    bool combineTashkeel = false;  ///< a Shadda and the vowel on it become one mark, for fonts that would mix them up
    bool reverse = false;          ///< from reading order into the order in which characters stand from left to right
};

/// Replaces the letters of one line by the shapes that they take beside each other.
std::u16string ShapeArabicLine(std::u16string_view line, const ArabicLineOptions& options);

}  // namespace quillora::localization
