#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "ui/widgets/players/PlayerNames.h"

using namespace quillora::widgets;

TEST(NamesTest, AnArabicNameLeavesTheFullStopToItsSentence) {
    const engine::Application app;
    EXPECT_EQ(ShapedWithNames("With \u0645\u0646\u0649."), "With \uFEF0\uFEE8\uFEE3.");
}

TEST(NamesTest, ANameIsOneLineOfWhatCanBeSeen) {
    const engine::Application app;
    EXPECT_EQ(ShownName("\n a\t\x02\u00A0 b\n\n"), "a b");
    EXPECT_EQ(ShownName("\u200B \u202E"), "Anonymous");
}
