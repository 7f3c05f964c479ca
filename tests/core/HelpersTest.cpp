/*
 * Pins down the exact results of small helpers: dates, collections, enums, colours, geometry,
 * JSON, setting texts, compression and fallback reports. Most tests call pure functions with fixed
 * input. Two need an Application first, because local time comes from its clock and random choice
 * from its seed. Many checks concern what happens at the edges, where some helpers return a
 * fallback and others throw.
 */
#include <gtest/gtest.h>

#include "core/app/FallbackData.h"
#include "core/data/DataProvider.h"
#include "core/extensions/Collections.h"
#include "core/extensions/Colors.h"
#include "core/extensions/Dates.h"
#include "core/extensions/Enums.h"
#include "core/extensions/GZip.h"
#include "core/extensions/Geometry.h"
#include "core/extensions/Json.h"
#include "core/time/VTime.h"
#include "engine/app/Application.h"

namespace quillora {

using namespace extensions;
using core::DateTime;
using core::DateTimeKind;

// AB shares its bits with A and B, which lets the flag test tell an overlapping member from an
// exact one.
enum class Letters { None = 0, A = 1, B = 2, C = 4, AB = 3 };
ENUM_NAMES(Letters, None, A, B, C, AB)

TEST(DateTest, NumbersAndDatesTurnIntoEachOther) {
    const DateTime time = DateTime(2024, 3, 5, 7, 8, 9).AddSeconds(0.75);
    // The digits of year, month, day, hour, minute and second form one decimal number; the 0.75
    // seconds are dropped.
    EXPECT_EQ(ToSecondsPrecision(time), 20240305070809);
    EXPECT_EQ(FromSecondsPrecision(20240305070809, {}), DateTime(2024, 3, 5, 7, 8, 9));
    // A number that isn't a real date, such as 30 February, gives the fallback passed as the
    // second argument.
    for (const std::int64_t wrong : {20240230120000ll, 0ll, -5ll}) EXPECT_EQ(FromSecondsPrecision(wrong, time), time);
    for (const std::uint32_t seconds : {0u, 1u, 1735200000u, 4294967295u})
        EXPECT_EQ(ToUnixTimestamp(FromUnixTimestamp(seconds)), seconds);
    // A day that the target month lacks becomes its last day, here 29 February in a leap year.
    EXPECT_EQ(DateTime(2024, 1, 31).AddMonths(1), DateTime(2024, 2, 29));
    EXPECT_EQ(DateTime(2026, 12, 26).DayOfWeek(), 6);

    const DateTime utc = time.As(DateTimeKind::Utc);
    EXPECT_EQ(GetDateTimeFromFileUtc(ToFileTimeUtcString(utc)), utc);
    // File times count from 1601. Unreadable text gives that date unless a fallback is passed, and
    // a date before it can't be written.
    EXPECT_EQ(GetDateTimeFromFileUtc("abc"), DateTime(1601, 1, 1));
    EXPECT_EQ(GetDateTimeFromFileUtc("-5", time), time);
    EXPECT_THROW(ToFileTimeUtcString(DateTime(1500, 1, 1)), std::out_of_range);
}

TEST(DateTest, DatesAreWrittenAndReadByPattern) {
    const DateTime time(2025, 12, 31, 7, 8, 9, DateTimeKind::Utc);
    for (const auto& [pattern, text] : {std::pair("yyyy-MM-dd", "2025-12-31"),
                                        {"dd.MM", "31.12"},
                                        {"MM/dd/yyyy HH:mm:ss", "12/31/2025 07:08:09"},
                                        {"yyyy-MM-ddTHH:mm:ss.fffffffK", "2025-12-31T07:08:09.0000000Z"}})
        EXPECT_EQ(time.Format(pattern), text);
    EXPECT_EQ(DateTime::ParseExact("12/31/2025 07:08:09", "MM/dd/yyyy HH:mm:ss"), time);
    // Parts missing from the pattern start at their lowest value, so the day becomes 1.
    EXPECT_EQ(DateTime::ParseExact("2024-02", "yyyy-MM"), DateTime(2024, 2, 1));
    // The text must fit the pattern exactly: one digit too few, month 13, a trailing blank, a
    // letter, year 0 and empty text all give no date.
    for (const char* wrong : {"2024-1", "2024-13", "2024-01 ", "20x4-01", "0000-01", ""})
        EXPECT_FALSE(DateTime::ParseExact(wrong, "yyyy-MM")) << wrong;
}

TEST(DateTest, LocalTimeFollowsTheZoneOfTheClock) {
    engine::Application app;
    app.clock().setUtcMicroseconds(1'000'000);
    // One second after the start of 1970, moved back by 5,400 seconds or 1:30 hours, is 22:30:01
    // on the day before.
    app.clock().setZoneOffsetSeconds(-5400);
    EXPECT_EQ(core::VTime::UtcNow(), DateTime(1970, 1, 1, 0, 0, 1));
    EXPECT_EQ(core::VTime::Now(), DateTime(1969, 12, 31, 22, 30, 1));
    EXPECT_EQ(core::VTime::Now().Format("HH:mmK"), "22:30-01:30");
    EXPECT_EQ(core::VTime::Now().ToUniversalTime(), core::VTime::UtcNow());
}

TEST(CollectionTest, TheFirstOfEqualElementsWins) {
    const std::vector<std::pair<int, char>> list = {{3, 'a'}, {7, 'b'}, {7, 'c'}, {2, 'd'}, {2, 'e'}};
    const auto key = [](const auto& element) { return element.first; };
    EXPECT_EQ(MaxElement(list, key).second, 'b');
    EXPECT_EQ(MinElement(list, key).second, 'd');
    EXPECT_EQ(DistinctBy(list, key).size(), 3u);
    EXPECT_THROW(MaxElement(std::vector<int>(), [](int i) { return i; }), std::invalid_argument);
    std::vector<int> numbers = {1, 2, 3, 4, 5};
    // Five numbers in groups of two give {1, 2}, {3, 4} and {5}; the last group may be shorter.
    EXPECT_EQ(SplitList(numbers, 2).back(), std::vector<int>{5});
    // Index 5 is past the end, so the default comes back and the list stays whole. That is why the
    // next line still removes the 5.
    EXPECT_EQ(GetValueAndRemove(numbers, 5, -1), -1);
    EXPECT_EQ(GetLastAndRemove(numbers), 5);
    EXPECT_TRUE(AddOnce(numbers, 0));
    std::vector<const int*> places;
    // Null is never added, even to an empty list.
    EXPECT_FALSE(AddOnce<const int*>(places, nullptr));
    EXPECT_TRUE(AddOnce<const int*>(places, &numbers[0]));
}

TEST(CollectionTest, ChanceFollowsTheApplicationsSeed) {
    const auto draws = [](std::uint64_t seed) {
        // Each call makes its own Application, so the random sequence starts again from the seed.
        engine::Application app({.seed = seed});
        const std::vector<int> numbers = {1, 2, 3, 4, 5};
        EXPECT_EQ(Random(numbers, [](int i) { return i == 3; }), 3);
        std::vector<int> drawn(20);
        for (int& number : drawn) number = Random(numbers);
        return drawn;
    };
    EXPECT_EQ(draws(1), draws(1));
    EXPECT_NE(draws(1), draws(2));
}

TEST(EnumTest, FlagsAndNames) {
    std::vector<Letters> passed;
    DoForAllFlags(static_cast<Letters>(5), [&](Letters member) { passed.push_back(member); });
    // One common bit is enough: 5 shares bit 1 with A and AB and bit 4 with C, but none with B or
    // None. The order follows the values, not the declaration, so AB comes before C.
    EXPECT_EQ(passed, (std::vector{Letters::A, Letters::AB, Letters::C}));
    // 5 and 6 have only bit 4 in common, and that suffices.
    EXPECT_TRUE(HasFlag(5, 6));
    EXPECT_FALSE(HasFlag(5, 0));
    // Only the lowest 8 bits count: 0xF0 has four set.
    EXPECT_EQ(CountBits(0xF0F0, 8), 4);
    Letters found{};
    EXPECT_TRUE(TryParseToEnum("ab", found));
    EXPECT_EQ(found, Letters::AB);
    // Unlike TryParseToEnum, this one distinguishes upper and lower case.
    EXPECT_THROW(ParseToEnum<Letters>("ab"), std::invalid_argument);
}

TEST(ColorTest, HexadecimalText) {
    EXPECT_EQ(ToStringHexRGB({1, 0.5f, 0, 1}), "#FF8000");
    // Channels aren't clamped here: 1.5 * 255 is about 382, which takes three digits as 17E.
    // ToStringColorize does clamp, turning 1.2 into FF and -0.1 into 00.
    EXPECT_EQ(ToStringHexRGB({1.5f, 0, 0, 1}), "#17E0000");
    EXPECT_EQ(ToStringHexRGBA({1, 1, 1, 0.5f}), "#FFFFFF80");
    EXPECT_EQ(ToStringColorize("Hi", engine::Color{1.2f, -0.1f, 0.5f, 1}), "<color=#FF0080FF>Hi</color>");
    EXPECT_EQ(ToStringSized("x", 12.5f), "<size=12.5>x</size>");
    EXPECT_EQ(ToStringSized("x", 40), "<size=40>x</size>");
}

TEST(GeometryTest, ABoxStopsShortOfTheNext) {
    // Centre and half size: the wall begins at x = 2 and the box ends at x = 1, which leaves a gap
    // of 1. A move of 1.5 is cut to a little less than the gap; a move of 0.5 doesn't reach the
    // wall and gives zero.
    const Bounds wall{{2.5f, 0}, {0.5f, 0.5f}}, box{{0.5f, 0}, {0.5f, 0.5f}};
    EXPECT_TRUE(EqualsXY(AllowableDistanceXY(wall, box, {1.5f, 0}, {1, 0}), {0.9915f, 0}));
    EXPECT_EQ(AllowableDistanceXY(wall, box, {0.5f, 0}, {1, 0}), Vec3());
    EXPECT_TRUE(IntersectsXY(wall, box, {1, 0}));
    EXPECT_FALSE(EqualsXY(Vec2{0, 0}, Vec2{0.00001f, 0}));
}

struct Inner {
    std::vector<int> _numbers;
    std::optional<std::string> word;
    // In JSON the leading underscore is dropped, so _numbers is written as "numbers".
    REFLECT(Inner, (), _numbers, word)
public:
    friend bool operator==(const Inner&, const Inner&) = default;
};

TEST(JsonTest, RecordsComeBackAndStrangersAreIgnored) {
    const Inner record{{1, 2}, "a \"quoted\"\nline"};
    EXPECT_EQ(ToCorvaneJson(record), R"({"numbers":[1,2],"word":"a \"quoted\"\nline"})");
    EXPECT_EQ(CopyByCorvaneJson(record), record);
    EXPECT_EQ(ParseJsonCorvane<Inner>(R"({"other":{},"word":null})"), Inner());
    // Keys match in any case. Where two match the same member, the later, exactly written one
    // gives the value here.
    EXPECT_EQ(ParseJsonCorvane<Inner>(R"({"NUMBERS":[3],"Word":"no","word":"yes"})"), (Inner{{3}, "yes"}));
    EXPECT_EQ(ParseJsonCorvane<int>(""), 0);
    EXPECT_THROW(ParseJsonCorvane<Inner>(R"({"numbers":5})"), engine::ValueError);
}

TEST(JsonTest, LargeNumbersAndKeysThatAreNumbersComeBack) {
    // Both values lie beyond the signed 64-bit range, and a double couldn't hold them exactly, so
    // they must not pass through either type.
    const std::map<int, std::uint64_t> large{{-1, UINT64_MAX}, {2, (1ull << 63) + 1}};
    EXPECT_EQ(ToCorvaneJson(large), R"({"-1":18446744073709551615,"2":9223372036854775809})");
    EXPECT_EQ(CopyByCorvaneJson(large), large);
    EXPECT_THROW(engine::Value::parse("9223372036854775808").asInteger(), engine::ValueError);
    // This is 2^64, one more than fits; it is refused instead of wrapping round to 0.
    EXPECT_THROW(ParseJsonCorvane<std::uint64_t>("18446744073709551616"), engine::ValueError);
}

TEST(JsonTest, SimpleValuesAreConvertedWhereNothingIsLost) {
    EXPECT_EQ(ParseJsonCorvane<Inner>(R"({"numbers":[5.0,"5",true,-2e1],"word":7})"), (Inner{{5, 5, 1, -20}, "7"}));
    // Enum members are read from a name, a number or a number written as text.
    EXPECT_EQ(ParseJsonCorvane<std::vector<Letters>>(R"(["B",4,"1"])"),
              (std::vector{Letters::B, Letters::C, Letters::A}));
    EXPECT_EQ(ParseJsonCorvane<std::vector<bool>>(R"(["False",2])"), (std::vector{false, true}));
    // A fraction, a value outside 0 to 255, text that isn't a number and an array are refused
    // rather than rounded or cut.
    for (const char* wrong : {"5.5", "256", "-1", "1e300", R"("five")", R"("nan")", R"("")", "[1]"})
        EXPECT_THROW(ParseJsonCorvane<std::uint8_t>(wrong), engine::ValueError) << wrong;
    EXPECT_THROW(ParseJsonCorvane<Letters>(R"("D")"), engine::ValueError);
}

TEST(SettingTextTest, SimpleValuesArePlainText) {
    const json::CorvaneJsonProvider json;
    using data_management::FromText, data_management::ToText;
    EXPECT_EQ(ToText(true, json), "True");
    EXPECT_TRUE(FromText<bool>("tRUE", json));
    EXPECT_EQ(ToText(2.5f, json), "2.5");
    // The text doesn't record the type, so an int can be read back as a 64-bit number.
    EXPECT_EQ(FromText<std::int64_t>(ToText(-7, json), json), -7);
    EXPECT_EQ(FromText<Letters>(ToText(Letters::C, json), json), Letters::C);
    EXPECT_THROW(FromText<int>("7x", json), std::invalid_argument);
}

TEST(GZipTest, RoundTripAndDamage) {
    const utils::ByteArray bytes(100'000, std::byte{42});
    auto packed = utils::GZipUtils::Compress(bytes);
    EXPECT_EQ(utils::GZipUtils::DecompressFile(packed), bytes);
    // The second argument limits the unpacked size, and going over it throws instead of returning
    // a part.
    EXPECT_THROW(utils::GZipUtils::DecompressFile(packed, 50'000), std::runtime_error);
    auto two = *packed;
    // Two packed streams in a row unpack to their joined content, and zero bytes after the last
    // one are ignored.
    two.insert(two.end(), packed->begin(), packed->end());
    two.resize(two.size() + 3);  // as on a tape
    EXPECT_EQ(utils::GZipUtils::DecompressFile(two)->size(), 200'000u);
    // This cuts the packed data itself, so it has to come after the checks that need it whole.
    packed->resize(packed->size() / 2);
    EXPECT_THROW(utils::GZipUtils::DecompressFile(packed), std::runtime_error);
    EXPECT_EQ(utils::GZipUtils::DecompressFile(utils::ByteArray()), std::nullopt);
}

TEST(FallbackTest, OneLineForReports) {
    // The whole text is compared, including the blank that follows only the first colon.
    EXPECT_EQ(core::NetworkFallbackData().ToString(), R"({"Code": 10002})");
    EXPECT_EQ(core::ServerFallbackData("u", 503, "busy").ToString(),
              R"({"Code": 10005,"Message":"busy","ServerCode":503,"Url":"u"})");
}

}  // namespace quillora
