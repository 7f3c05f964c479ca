/*
 * Checks how Arabic text is prepared for a display that neither joins letters nor orders them from
 * right to left. Letters become the Unicode presentation forms that suit their neighbours, and the
 * text may then be put in visual order. Placeholders and tags have to come through this unbroken.
 * The expected strings are written as escapes, because an editor may itself reorder or join Arabic
 * letters.
 */
#include <gtest/gtest.h>

#include "localization/arabic/ArabicFixer.h"
#include "localization/arabic/ArabicTaggedString.h"

namespace {

using namespace quillora::localization;

TEST(ArabicTest, LettersTakeTheShapesThatTheirNeighboursAskFor) {
    struct Case {
        const char *text, *shaped, *visual;
    };
    for (const auto& [text, shaped, visual] : {
             Case{"بيت", "\uFE91\uFEF4\uFE96", "\uFE96\uFEF4\uFE91"},
             Case{"دار", "\uFEA9\uFE8D\uFEAD", "\uFEAD\uFE8D\uFEA9"},   // these don't join what follows
             Case{"سلام", "\uFEB3\uFEFC\uFEE1", "\uFEE1\uFEFC\uFEB3"},  // Lam and Alef are one
             Case{"لا", "\uFEFB", "\uFEFB"},
             Case{"بَيت", "\uFE91\uFEF4\uFE96", "\uFE96\uFEF4\uFE91"},  // marks go
             Case{"پیچ", "\uFB58\uFBFF\uFB7B", "\uFB7B\uFBFF\uFB58"},  // Persian
             Case{"لغز 12 (OK)", "\uFEDF\uFED0\uFEB0 12 (OK)", "(OK) 12 \uFEB0\uFED0\uFEDF"},
             Case{"دار\nبيت", "\uFEA9\uFE8D\uFEAD\n\uFE91\uFEF4\uFE96", "\uFEAD\uFE8D\uFEA9\n\uFE96\uFEF4\uFE91"},
             Case{"", "", ""},
         }) {
        // With the last argument false the letters are shaped but stay in reading order; true
        // reverses them for display. Numbers and Latin words keep their own order, and each line
        // is turned by itself.
        EXPECT_EQ(ArabicFixer::Fix(text, false, false, false), shaped);
        EXPECT_EQ(ArabicFixer::Fix(text, false, false, true), visual);
    }
    // By default digits become Arabic ones, so 12 turns into U+0661 U+0662.
    EXPECT_EQ(ArabicFixer::Fix("لا 12"), "\u0661\u0662 \uFEFB");
    // The second argument keeps the vowel marks, here U+064E after its letter.
    EXPECT_EQ(ArabicFixer::Fix("بَيت", true, false, false), "\uFE91\u064E\uFEF4\uFE96");
    // Only the stretch between the Latin words is turned round.
    EXPECT_EQ(ArabicFixer::Fix("Puzzle دار 7 done", false), "Puzzle \u0667 \uFEAD\uFE8D\uFEA9 done");
}

// A placeholder moves as one piece, format included, so that values can still be filled in. A
// Shadda with a Fatha becomes the single sign U+FC60, which stays after its letter even when the
// letters are reversed.
TEST(ArabicTest, PlacesForValuesStay) {
    struct Case {
        const char *text, *visual;
    };
    for (const auto& [text, visual] : {
             Case{"دار {0}", "{0} \uFEAD\uFE8D\uFEA9"},
             Case{"{0} دار {1:00}", "{1:00} \uFEAD\uFE8D\uFEA9 {0}"},
             Case{"Level {0} of {1}", "Level {0} of {1}"},
             Case{"{0}{1}", "{0}{1}"},
             Case{"~ {0} ~~ {1}", "{1} ~~ {0} ~"},  // tildes are nothing special
             Case{"{} دار", "\uFEAD\uFE8D\uFEA9 {}"},
         })
        EXPECT_EQ(ArabicSupport::Fix(text), visual);
    // A Shadda and its vowel, whichever was typed first.
    for (const char* text : {"ب\u0651\u064Eيت", "ب\u064E\u0651يت"})
        EXPECT_EQ(ArabicSupport::Fix(text, true, true, false), "\uFE96\uFEF4\uFE91\uFC60");
}

TEST(ArabicTest, TagsStayAroundTheirParts) {
    ArabicTaggedString text("دار <b>بيت</b> 3 > 2 <i>لا");
    EXPECT_EQ(text.ConstructRtl(), "\uFEA9\uFE8D\uFEAD <b>\uFE91\uFEF4\uFE96</b> 3 > 2 <i>\uFEFB");
    // The parts swap places but each keeps its opening tag in front, and a lone > is mirrored to
    // <.
    EXPECT_EQ(text.ConstructLtr(), "<i>\uFEFB 2 < 3 <b>\uFE96\uFEF4\uFE91</b> \uFEAD\uFE8D\uFEA9");
    // Of nested tags only the innermost is kept.
    EXPECT_EQ(ArabicTaggedString("<b><i>لا</i></b>").ConstructLtr(), "<i>\uFEFB</i>");
    EXPECT_EQ(ArabicTaggedString("<b>لا</b><i>لا</i>", {"b"}).Parts().size(), 2u);

    // Of "abcdefgh" as it is shown.
    const ArabicTaggedString parts("ab<b>cde</b>f<i>gh</i>");
    // Positions count shown letters, not tags. A tag cut in two is closed again, and one cut at
    // its start is opened again.
    EXPECT_EQ(parts.Substring(1, 3, true), "b<b>cd</b>");
    EXPECT_EQ(parts.Substring(4, 3, true), "<b>e</b>f<i>g</i>");
    EXPECT_EQ(parts.Substring(4, 3, false), "efg");
}

}  // namespace
