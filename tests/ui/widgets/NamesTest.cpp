/*
 * Checks how player names are cleaned, shaped and given a reading direction. Each test holds an
 * Application of its own for as long as it works with names.
 */
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/object/Object.h"
#include "engine/text/Label.h"
#include "ui/widgets/players/PlayerNames.h"

using namespace quillora::widgets;

TEST(NamesTest, AnArabicNameLeavesTheFullStopToItsSentence) {
    const engine::Application app;
    // The letters come joined and in the order they are drawn, last letter first, while the full
    // stop stays at the end of the sentence.
    EXPECT_EQ(ShapedWithNames("With \u0645\u0646\u0649."), "With \uFEF0\uFEE8\uFEE3.");
}

TEST(NamesTest, ANameIsOneLineOfWhatCanBeSeen) {
    const engine::Application app;
    // The run of tab, control character, no-break space and space shrinks to one space, and blanks
    // at both ends go.
    EXPECT_EQ(ShownName("\n a\t\x02\u00A0 b\n\n"), "a b");
    EXPECT_EQ(ShownName("\u200B \u202E"), "Anonymous");
}

TEST(NamesTest, ANameIsCutAtTheEndOfItsScript) {
    const engine::Application app;
    auto& label = engine::Object::create("Name").add<engine::Label>();
    const auto isRightToLeft = [&](const char* name) { return ShowName(label, name), label.rightToLeft(); };
    // The first letter decides the direction; quotes, brackets and digits before it are passed
    // over.
    for (const char* name : {"\u0645\u0646\u0649", "\"\u0645\u0646\u0649\" Mona", "(1) \u0645\u0646\u0649"})
        EXPECT_TRUE(isRightToLeft(name)) << name;
    // The same label was right-to-left until now, so ShowName must also switch it back. Digits
    // alone count as left-to-right.
    for (const char* name : {"Mona", "12", "(Mona) \u0645\u0646\u0649"}) EXPECT_FALSE(isRightToLeft(name)) << name;
}
