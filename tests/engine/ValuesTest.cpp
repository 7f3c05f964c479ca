/*
 * Tests the plain value helpers, which need no Application: filling patterns, formatting numbers,
 * random numbers and reading JSON. Most checks compare exact texts or numbers, so a change in
 * rounding or in the random sequence shows at once.
 */
#include <gtest/gtest.h>

#include "engine/base/Pattern.h"
#include "engine/base/Random.h"
#include "engine/base/Value.h"

namespace {

using namespace engine;

TEST(Pattern, FillsTextsThatAreKnownAtRunTimeOnly) {
    EXPECT_EQ(fillPattern("{0}:{1:00}", 12, 5), "12:05");
    EXPECT_EQ(fillPattern("{0:0000}_{1:00}-01", 2024, 11), "2024_11-01");
    EXPECT_EQ(fillPattern("{1} of {0}, {{{1}}}", "all", true), "True of all, {True}");
    // The nearest double to 1.005 lies just below it, so rounding that value exactly would give
    // 1.00. The result goes by the decimal digits as written, and a half is rounded up.
    EXPECT_EQ(fillPattern("{0:0.00} KB", 1.005), "1.01 KB");
    EXPECT_EQ(fillPattern("#{0:X2}{1:X2}", 10, 255u), "#0AFF");
    EXPECT_EQ(fillPattern("{0}", 0.1f), "0.1");
    // A translator's slip is shown, not fatal.
    for (const char* bad : {"{2}", "{", "{}", "{a}", "{0", "}", "{-1}", "{0,5}", "{99999999999999999999}"})
        EXPECT_EQ(fillPattern(bad, 1), bad);
}

TEST(Pattern, NumbersFollowTheMarksOfTheLanguage) {
    const NumberMarks german{".", ","};
    EXPECT_EQ(formatNumber(std::int64_t(1234567), "N0"), "1,234,567");
    EXPECT_EQ(formatNumber(std::int64_t(-123456), "N0", german), "-123.456");
    EXPECT_EQ(formatNumber(-1234.5, "N2", german), "-1.234,50");
    EXPECT_EQ(formatNumber(2.5, "F0"), "3");
    // What rounds to zero loses its minus.
    EXPECT_EQ(formatNumber(-0.001, "0.00"), "0.00");
    EXPECT_EQ(formatNumber(std::int64_t(-7), "000"), "-007");
    EXPECT_EQ(formatNumber(std::string("text"), "N0"), "text");
}

TEST(Random, IsTheSameOnEveryMachineAndFair) {
    Random random(1234567);
    // Fixed results for a fixed seed: other numbers here mean that every sequence has changed.
    EXPECT_EQ(random.next(), 6457827717110365317u);
    EXPECT_EQ(random.next(), 3203168211198807973u);
    int counts[3] = {};
    // Each starts at the opposite end of the range, so that the first pitch replaces it.
    float low = 2, high = 1;
    for (int i = 0; i < 30000; ++i) {
        // Both ends can be drawn, so -1, 0 and 1 become the places 0 to 2, each expected in a
        // third of 30000 draws.
        ++counts[random.between(-1, 1) + 1];
        const float pitch = random.between(1.f, 2.f);
        low = std::min(low, pitch);
        high = std::max(high, pitch);
    }
    for (const int count : counts) EXPECT_NEAR(count, 10000, 400);
    EXPECT_NEAR(low, 1, 0.001);
    EXPECT_NEAR(high, 2, 0.001);
    EXPECT_EQ(random.below(0), 0u);
    EXPECT_EQ(random.between(5, 5), 5);
}

TEST(Json, ForgivesCommentsAndLastCommasAndNothingElse) {
    EXPECT_EQ(Value::parse("[0, -0.5, 1E+2, 20e-1, /* four */ \"\\t\", ] // end").text(), R"([0,-0.5,100,2,"\t"])");
    // Every piece is put into brackets, so the lone comma is tried as "[,]".
    for (const char* bad : {"NaN", "nan", "Inf", "-Infinity", "01", "-01", ".2", "-.2", "2.", "2.e3", "1e", "+1", "-",
                            "0x1", "\"a\tb\"", "\"\x01\"", ","})
        EXPECT_THROW(Value::parse(fmt::format("[{}]", bad)), ValueError) << bad;
}

}  // namespace
