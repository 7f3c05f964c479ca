/*
 * Checks that what is logged, and what escapes from callbacks, reaches subscribers on the main
 * thread with a usable stack trace. The fixture owns an Application and collects the delivered
 * entries, and tests step the application where delivery waits for a frame. The tests provoke
 * trouble on purpose: a full disk, throwing handlers, and a real crash in a child process.
 */
#include "engine/base/Log.h"

#include <gtest/gtest.h>

#include <csignal>
#include <regex>

#include "FullDisk.h"
#include "engine/app/Application.h"
#include "engine/platform/Device.h"
#include "engine/platform/Tasks.h"

namespace {

using namespace engine;

// Both methods stay out of line so that each has a frame of its own in the stack, where the trace
// test looks them up by name.
struct Thrower {
    [[gnu::noinline]] void fail() { throw std::runtime_error("broken"); }
    template <class T>
    [[gnu::noinline]] void failAs(const std::function<void(T)>&) {
        fail();
    }
};

struct LogTest : testing::Test {
    LogTest() {
        _subscription = Log::onEntry().subscribe([this](const LogEntry& entry) {
            EXPECT_TRUE(application.isMainThread());
            entries.push_back(entry);
        });
    }
    // The handler writes into entries, so it has to end before the members go.
    ~LogTest() override { _subscription.end(); }

    Application application;
    std::vector<LogEntry> entries;

private:
    Subscription _subscription;
};

// How crash reports read a line.
const std::regex frame(R"(([^\s]+)\.([^\s\.]+)\s?\(.*\) .*[/|\\](.+):(\d+))");

TEST_F(LogTest, AFullDiskStopsNobodyWhoLogs) {
    testing::internal::CaptureStderr();  // into a file
    {
        const FullDisk disk;
        EXPECT_NO_THROW(Log::warning("no room"));
    }
    testing::internal::GetCapturedStderr();
    EXPECT_EQ(entries.size(), 1u);
}

TEST_F(LogTest, AnExceptionIsLoggedWithTheStackOfThePlaceThatThrew) {
    application.post([] {
        try {
            Thrower().failAs<std::vector<int>>({});
        } catch (const std::exception&) {
            // A second exception, thrown and caught in between, mustn't replace the stack kept for
            // the first, which is then rethrown.
            try {
                throw std::logic_error("another one meanwhile");
            } catch (...) {
            }
            throw;
        }
    });
    application.step();
    ASSERT_EQ(entries.size(), 1u);
    EXPECT_EQ(entries[0].message, "runtime_error: broken");

    std::istringstream lines(entries[0].stackTrace);
    std::vector<std::string> methods;
    for (std::string line; std::getline(lines, line);) {
        std::smatch match;
        ASSERT_TRUE(std::regex_search(line, match, frame)) << line;
        EXPECT_GT(std::stoi(match[4]), 0);
        methods.push_back(match[1].str() + "." + match[2].str() + " " + match[3].str());
    }
    ASSERT_GT(methods.size(), 2u);
    EXPECT_EQ(methods[0], "Thrower.fail LogTest.cpp");
    EXPECT_EQ(methods[1], "Thrower.failAs LogTest.cpp");
}

TEST_F(LogTest, EntriesOfOtherThreadsAndOfHandlersArriveInTheNextFrame) {
    // One entry leads to three: "from far" makes this handler log "heard", and "heard" makes it
    // throw, which is logged in turn.
    const Subscription answering = Log::onEntry().subscribe([](const LogEntry& entry) {
        if (entry.message == "from far") Log::error("heard");
        if (entry.message == "heard") throw std::runtime_error("a bad handler");
    });
    application.tasks().run([] { Log::warning("from far"); }).wait();
    // The task has logged by now, as wait() has returned, but delivery takes a step of the
    // application.
    EXPECT_TRUE(entries.empty());
    for (int i = 0; i < 4; ++i) application.step();
    Subscription(answering).end();
    ASSERT_EQ(entries.size(), 3u);
    EXPECT_EQ(entries[1].message, "heard");
    const std::string place = entries[1].stackTrace.substr(0, entries[1].stackTrace.find('\n'));
    EXPECT_NE(place.find("tests/engine/LogTest.cpp"), std::string::npos) << place;
    EXPECT_EQ(entries[2].message, "runtime_error: a bad handler");
}

TEST_F(LogTest, AnErrorEndsOnlyTheHandlerThatThrows) {
    int heard = 0;
    // Subscribes a thrower first and a counter second, so the count shows that a later handler
    // still runs. Four events give four counts and four entries.
    const auto listen = [&](auto& event) {
        event.subscribe([](auto&&...) { Thrower().fail(); });
        event.subscribe([&](auto&&...) { ++heard; });
    };
    listen(application.onFocusChanged);
    listen(application.onPauseChanged);
    listen(application.device().onScreenChanged);
    listen(application.scenes().onLoaded);
    application.scenes().add("broken", "no/such/template");
    application.scenes().add("empty", "");

    // This one is thrown to the caller and not logged, so it adds nothing to the four entries.
    EXPECT_THROW(application.scenes().loadLater(0), std::runtime_error);
    application.scenes().loadLater(1);
    application.step();
    application.device().use(DeviceProfile::named("tablet"));
    application.setFocused(false);
    application.setPaused(true);
    EXPECT_EQ(heard, 4);
    EXPECT_EQ(entries.size(), 4u);
}

#ifndef __SANITIZE_ADDRESS__
// The trace has to appear on the child's stderr, and the child must still die of the signal
// itself.
TEST_F(LogTest, ACrashTellsItsStack) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(std::raise(SIGSEGV), testing::KilledBySignal(SIGSEGV), "Crash.*LogTest.cpp:[0-9]+");
}
#endif

}  // namespace
