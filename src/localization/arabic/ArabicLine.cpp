/*
 * Shapes one line in reading order, then puts it in visual order if asked to. Marks are dropped
 * and digits exchanged first, Join picks each letter's shape from its neighbours, ToVisualOrder
 * runs ICU's bidi algorithm, and CombineTashkeel merges marks last. Join has to come before the
 * reordering because it takes the next character for the next letter read. Merging has to wait
 * because merged marks are no longer combining characters, so they would break joins and not stay
 * behind their letter.
 */
#include "localization/arabic/ArabicLine.h"

#include <unicode/ubidi.h>
#include <unicode/uchar.h>
#include <unicode/unorm2.h>

#include <array>
#include <memory>
#include <optional>
#include <unordered_map>

namespace quillora::localization {

namespace {

enum Shape { Isolated, Final, Initial, Medial, ShapeCount };
using Shapes = std::array<char16_t, ShapeCount>;  // 0 for one that the letter doesn't have

/// By letter. Unicode has a character for each shape and says of which letter it is the shape.
const std::unordered_map<char16_t, Shapes>& ShapesOfLetters() {
    static const auto shapes = [] {
        std::unordered_map<char16_t, Shapes> all;
        UErrorCode status = U_ZERO_ERROR;
        const UNormalizer2* normalizer = unorm2_getNFKCInstance(&status);
        for (char16_t shape = 0xFB50; shape < 0xFEFD; ++shape) {
            static constexpr std::pair<int, Shape> kinds[] = {
                {U_DT_ISOLATED, Isolated}, {U_DT_FINAL, Final}, {U_DT_INITIAL, Initial}, {U_DT_MEDIAL, Medial}};
            char16_t letters[32];  // the longest has 18
            // A ligature of several letters, or a character with no decomposition, gives a result
            // other than 1 and is passed over.
            if (unorm2_getRawDecomposition(normalizer, shape, letters, std::size(letters), &status) != 1) continue;
            // A letter's new entry starts with four zeros. U+FE91, for instance, is the initial
            // shape of U+0628 and fills all[0x0628][Initial].
            for (const auto& [type, kind] : kinds)
                if (u_getIntPropertyValue(shape, UCHAR_DECOMPOSITION_TYPE) == type) all[letters[0]][kind] = shape;
        }
        return all;
    }();
    return shapes;
}

/// Lam and an Alef after it are written as one; the shape that joins the letter before them is the next character.
std::optional<char16_t> LamWithAlef(char16_t alef) {
    static constexpr std::pair<char16_t, char16_t> ligatures[] = {
        {u'\u0622', u'\uFEF5'}, {u'\u0623', u'\uFEF7'}, {u'\u0625', u'\uFEF9'}, {u'\u0627', u'\uFEFB'}};
    for (const auto& [letter, ligature] : ligatures)
        if (letter == alef) return ligature;
    return std::nullopt;
}

int JoiningType(char16_t letter) {
    return u_getIntPropertyValue(letter, UCHAR_JOINING_TYPE);
}
bool JoinsBefore(char16_t letter) {
    const int type = JoiningType(letter);
    return type == U_JT_DUAL_JOINING || type == U_JT_RIGHT_JOINING || type == U_JT_JOIN_CAUSING;
}
// An Alef is right-joining: it connects to the letter before it but not to the one after, which
// then starts anew.
bool JoinsAfter(char16_t letter) {
    const int type = JoiningType(letter);
    return type == U_JT_DUAL_JOINING || type == U_JT_JOIN_CAUSING;
}

std::u16string Join(std::u16string_view line) {
    constexpr char16_t Lam = u'\u0644';
    const auto skipMarks = [&](std::size_t at) {
        while (at < line.size() && JoiningType(line[at]) == U_JT_TRANSPARENT) ++at;
        return at;
    };
    std::u16string joined;
    bool joinsPrevious = false;  // the letter before reaches out to this one
    for (std::size_t at = 0; at < line.size(); ++at) {
        const char16_t letter = line[at];
        // Marks are copied without touching joinsPrevious, so letters join across them.
        if (JoiningType(letter) == U_JT_TRANSPARENT) {
            joined += letter;
            continue;
        }
        joinsPrevious = joinsPrevious && JoinsBefore(letter);
        const std::size_t next = skipMarks(at + 1);
        if (const auto ligature = next < line.size() && letter == Lam ? LamWithAlef(line[next]) : std::nullopt) {
            // U+FEFB becomes U+FEFC after a joining letter, as true adds 1. Marks between the two
            // letters go behind the ligature, and the Alef is skipped.
            joined += static_cast<char16_t>(*ligature + joinsPrevious);
            joined += line.substr(at + 1, next - at - 1);
            at = next;
            joinsPrevious = false;
            continue;
        }
        const bool joinsNext = next < line.size() && JoinsAfter(letter) && JoinsBefore(line[next]);
        // For U+0628 U+0627, the first letter has only a next one to join and turns Initial,
        // U+FE91; the second only reaches back and turns Final, U+FE8E.
        const Shape kind = joinsNext ? (joinsPrevious ? Medial : Initial) : (joinsPrevious ? Final : Isolated);
        const auto shapes = ShapesOfLetters().find(letter);
        const char16_t shape = shapes == ShapesOfLetters().end() ? 0 : shapes->second[kind];
        joined += shape ? shape : letter;
        joinsPrevious = joinsNext;
    }
    return joined;
}

/// Places for values go where Western digits would: with the words before them, whichever way these run.
UCharDirection DirectionOf(const void*, UChar32 code) {
    return code >= FirstPlace && code < EndOfPlaces ? U_EUROPEAN_NUMBER : U_BIDI_CLASS_DEFAULT;
}

std::u16string ToVisualOrder(const std::u16string& line) {
    const std::unique_ptr<UBiDi, decltype(&ubidi_close)> bidi(ubidi_open(), &ubidi_close);
    constexpr UBiDiLevel RightToLeft = 1;
    UErrorCode status = U_ZERO_ERROR;
    std::u16string visual(line.size(), 0);
    // The callback has to be set before ubidi_setPara, which works out the levels. The base
    // direction is fixed there, so a line that begins with Latin letters still runs from right to
    // left.
    ubidi_setClassCallback(bidi.get(), DirectionOf, nullptr, nullptr, nullptr, &status);
    ubidi_setPara(bidi.get(), line.data(), static_cast<int>(line.size()), RightToLeft, nullptr, &status);
    // What stands in brackets must still do so, and a mark still follows its letter.
    ubidi_writeReordered(bidi.get(), visual.data(), static_cast<int>(visual.size()),
                         UBIDI_DO_MIRRORING | UBIDI_KEEP_BASE_COMBINING, &status);
    // On a failure the line stays in reading order. visual has no room for a final zero, which ICU
    // reports as a warning, and that counts as success.
    return U_SUCCESS(status) ? visual : line;
}

bool IsTashkeel(char16_t code) {
    return (code >= u'\u064B' && code <= u'\u0652') || code == u'\u0670';
}

void CombineTashkeel(std::u16string& line) {
    constexpr char16_t Shadda = u'\u0651', FirstCombined = u'\uFC5E';
    constexpr std::u16string_view Vowels = u"\u064C\u064D\u064E\u064F\u0650\u0670";  // as the combined marks follow
    for (std::size_t at = 0; at + 1 < line.size(); ++at) {
        // The Shadda may stand on either side of the vowel. Fatha, U+064E, is at 2 in Vowels,
        // which gives 0xFC5E + 2 = U+FC60; a pair without a merged mark finds nothing and stays.
        const char16_t other = line[at] == Shadda ? line[at + 1] : line[at + 1] == Shadda ? line[at] : u'\0';
        if (const auto vowel = Vowels.find(other); vowel != std::u16string_view::npos)
            line.replace(at, 2, 1, static_cast<char16_t>(FirstCombined + vowel));
    }
}

}  // namespace

std::u16string ShapeArabicLine(std::u16string_view line, const ArabicLineOptions& options) {
    std::u16string text(line);
    if (!options.showTashkeel) std::erase_if(text, IsTashkeel);
    if (options.useHinduNumbers)
        for (char16_t& code : text)
            if (code >= u'0' && code <= u'9') code += u'\u0660' - u'0';
    text = Join(text);
    if (options.reverse) text = ToVisualOrder(text);
    if (options.combineTashkeel) CombineTashkeel(text);
    return text;
}

}  // namespace quillora::localization
