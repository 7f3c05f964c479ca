/*
 * Checks what leaves the program as a report, a metric or a saved file, and how links are set into
 * a text. Exceptions are turned into a message and a list of frames, and the fixture reads these
 * back from the journal. Handled failures are read back as events, reduced to reason and object.
 * The saving test is one long sequence in which each step relies on the files left by the steps
 * before it.
 */
#include "core/app/ApplicationUtils.h"
#include "engine/base/Log.h"
#include "platform/Services.h"
#include "platform/analytics/NimboMetrics.h"
#include "platform/app/NimboCrashlytics.h"
#include "platform/app/NimboTextWithLinks.h"
#include "platform/wrappers/WrapperContext.h"
#include "platform/wrappers/WrapperSaveHelper.h"

namespace {

class ReportsTest : public ServicesTest {
protected:
    static std::vector<engine::Value> Reports() {
        std::vector<engine::Value> reports;
        for (const auto& call : Journal::Calls("Crashlytics.LogGameboxException"))
            reports.push_back(call.items().at(0));
        return reports;
    }
    static std::vector<std::string> Failures() {
        std::vector<std::string> reasons;
        for (const auto& event : Journal::Events("game_handled_exception"))
            reasons.push_back(event.at("reason").asString() + " " + event.at("object").asString());
        return reasons;
    }
};

TEST_F(ReportsTest, ALoggedExceptionIsReportedWithItsFramesAndThenOnceMore) {
    // Two reporters are present, yet five exceptions must give two reports and not four.
    for (int i = 0; i < 2; ++i) engine::Object::create("Reporter").add<NimboCrashlytics>();
    // The same exception five times: the first is reported as it is, one repeat is marked "[spam]
    // ", and the others are dropped.
    for (int i = 0; i < 5; ++i) {
        try {
            throw std::runtime_error("a: b");
        } catch (const std::exception& error) {
            engine::Log::exception(error);
        }
    }
    // An error logged without an exception adds no report.
    engine::Log::error("no exception");
    const auto reports = Reports();
    ASSERT_EQ(reports.size(), 2u);
    EXPECT_TRUE(reports[0].at("message").asString().starts_with("runtime_error : a: b. "));
    EXPECT_TRUE(reports[1].at("message").asString().starts_with("[spam] runtime_error : a: b. "));
    const engine::Value& frame = reports[0].at("stackTrace").items().at(0);
    EXPECT_EQ(frame.at("file").asString(), "ReportsTest.cpp");
    EXPECT_EQ(frame.at("method").asString(), "TestBody");
    EXPECT_GT(frame.at("line").asInteger(), 0);
}

TEST_F(ReportsTest, FramesAreReadAsFarAsTheyAreKnown) {
    const auto frames = [](const std::string& stack) {
        NimboExceptionLoggerAndroid().LogException("no colon", stack);
        // Without a colon in the text, "Exception" stands in for the type. The stack is also added
        // to the message itself, so unreadable frames aren't lost.
        EXPECT_EQ(Reports().back().at("message").asString(), "Exception : no colon. " + stack);
        return Reports().back().at("stackTrace").text();
    };
    // The path is cut to its last part, so src/x/B.cpp:42 gives B.cpp and 42. Nothing below the
    // unreadable line is listed.
    EXPECT_EQ(frames("a::B.c () (at src/x/B.cpp:42)\nnothing\na::D.e (int) (at <filename unknown>:0)"),
              R"([{"class":"a::B","method":"c","file":"B.cpp","line":42}])");
    // With no place given, the class stands in for the file and the line is 0.
    EXPECT_EQ(frames("a.B.c (x)"), R"([{"class":"a.B","method":"c","file":"a.B","line":0}])");
    EXPECT_EQ(frames("nothing\na.B.c ()"), "[]");
    // A line number beyond 32 bits isn't swallowed: the exception reaches the caller.
    EXPECT_THROW(NimboExceptionLoggerAndroid().LogException("", "a.B.c () (at x/B.cpp:99999999999)"),
                 std::overflow_error);
}

TEST_F(ReportsTest, MetricsGoOutAsTheirTexts) {
    NimboMetrics metrics;
    metrics.Initialize();
    metrics.RegisterMetrics({});
    metrics.RegisterMetrics(
        {Metric::Create("n", 5, MetricType::SessionNs), Metric::Create("t", "ab", MetricType::Session),
         Metric::Create("b", true, MetricType::Lifetime), Metric::Create("f", 0.5, MetricType::Lifetime)});
    metrics.IncrementMetric("n", 1);
    const auto registered = Journal::Calls("MetricsPlugin.RegisterMetrics");
    EXPECT_EQ(registered.at(0).items()[0].asString(), "[]");
    // The type follows from the value: true is sent as 1 with type Int, 0.5 as Float. The lifetime
    // is written with a small first letter, so SessionNs becomes "sessionNs".
    EXPECT_EQ(
        registered.at(1).items()[0].asString(),
        R"([{"key": "n","value": 5,"ttl": "sessionNs","type": "Int"},{"key": "t","value": "ab","ttl": "session","type": "String"},)"
        R"({"key": "b","value": 1,"ttl": "lifetime","type": "Int"},{"key": "f","value": 0.5,"ttl": "lifetime","type": "Float"}])");
    // The amount is passed as text, though it was given as a number.
    EXPECT_EQ(Journal::Calls("MetricsPlugin.IncMetric").at(0).text(), R"(["n","1"])");
    EXPECT_THROW(metrics.RegisterMetrics({Metric::Create("n", 5, static_cast<MetricType>(7))}), std::out_of_range);
}

TEST_F(ReportsTest, SavedValuesSurviveALostCopy) {
    WrapperSaveHelper saves;
    const auto bytes = [](char c) { return WrapperSaveHelper::ByteArray{std::byte(c)}; };
    const auto folder = utils::ApplicationUtils::SaveDirectory() / "com.quillora.wrappers/key";
    WrapperSaveHelper::ByteArray read = bytes('x');
    // A key that was never saved reads as success with no bytes, and the old content of read is
    // cleared.
    EXPECT_TRUE(saves.TryToRead("key", read));
    EXPECT_TRUE(read.empty());
    saves.Delete("key");
    for (const char value : {'A', 'B', 'C'}) saves.Save("key", bytes(value));
    EXPECT_TRUE(saves.TryToRead("key", read));
    EXPECT_EQ(read, bytes('C'));
    // Empties the copy that holds 'C' and dates it an hour ahead, so it looks like the newest. The
    // reader has to notice that it is empty and fall back to 'B', the value saved before it.
    std::ofstream(folder / "0.bytes", std::ios::trunc).close();
    std::filesystem::last_write_time(folder / "0.bytes",
                                     std::filesystem::file_time_type::clock::now() + std::chrono::hours(1));
    EXPECT_TRUE(saves.TryToRead("key", read));
    EXPECT_EQ(read, bytes('B'));
    // The other file is still dated in the future, so going by the present time alone would make
    // this value look older.
    saves.Save("key", bytes('D'));  // newest, though the clock seems to have gone back
    EXPECT_TRUE(saves.TryToRead("key", read));
    EXPECT_EQ(read, bytes('D'));

    core::DateTime date;
    // The key holds the single byte 'D', which can't be read as a date.
    EXPECT_FALSE(saves.TryToRead("key", date));
    saves.Save("date", core::DateTime(2026, 12, 26, 1, 2, 3, core::DateTimeKind::Utc));
    EXPECT_TRUE(saves.TryToRead("date", date));
    EXPECT_EQ(date, core::DateTime(2026, 12, 26, 1, 2, 3));
    EXPECT_EQ(date.Kind(), core::DateTimeKind::Utc);
    // Saving no bytes removes the copies but leaves the folder. Reading then fails, unlike the
    // first read above, when nothing had been saved yet.
    saves.Save("key", WrapperSaveHelper::ByteArray());
    EXPECT_TRUE(std::filesystem::is_empty(folder));
    EXPECT_FALSE(saves.TryToRead("key", read));
    EXPECT_EQ(Failures(), (std::vector<std::string>{"write_exception key", "no_data 0.bytes"}));
}

TEST_F(ReportsTest, LinksAreWrappedWhereTheirWordsStand) {
    // Spaces around the words are ignored, and "(a+b)" is matched as plain text, not as a pattern.
    // "absent" changes nothing in the message, but its address stays in the list, so positions
    // still match the links as given.
    const NimboTextWithLinks text{"See Terms (a+b) here.",
                                  {{"terms", " Terms "}, {"more", "(a+b)"}, {"none", "absent"}}};
    EXPECT_EQ(text.Message(), "See <a>Terms</a> <a>(a+b)</a> here.");
    EXPECT_EQ(text.Urls(), (std::vector<std::string>{"terms", "more", "none"}));
}

}  // namespace
