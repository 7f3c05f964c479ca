/*
 * Tests work on other threads and its dealings with the main thread, which is the one the tests
 * run on. Work started with run() may ask the main thread for something, and a wait there has to
 * serve such requests or neither side would get on. Completions stand for events from outside, and
 * application.step() does what was posted for the next frame.
 */
#include "engine/platform/Tasks.h"

#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/base/Log.h"

namespace {

using namespace engine;

struct TasksTest : testing::Test {
    Application application;
    Tasks& tasks = application.tasks();
};

TEST_F(TasksTest, AWaitOnTheMainThreadDoesWhatTheAwaitedWorkNeedsAndNothingElse) {
    std::vector<std::string> order;
    application.post([&] { order.push_back("next frame"); });
    // A write waits for the one before it, and that one asks the main thread for the free space.
    const auto askMain = [&] {
        order.push_back("asked");
        return 5;
    };
    const Task<int> first = tasks.run([&] { return tasks.runOnMain(askMain).get() + 1; });
    const Task<int> second = tasks.run([&] { return first.get() + 1; });
    // Waiting for second serves askMain, on which first depends: 5 + 1 + 1 = 7. The posted action
    // isn't needed for that and stays for the next step.
    EXPECT_EQ(second.get(), 7);
    EXPECT_EQ(order, std::vector<std::string>{"asked"});
    application.step();
    EXPECT_EQ(order.size(), 2u);
}

TEST_F(TasksTest, AWaitThatOnlyAPostedActionCanEndRunsIt) {
    const Completion<std::string> signal;
    const Task<> work = tasks.run([&] {
        application.post([&] { signal.complete("given"); });
        signal.task().wait();
    });
    // No frame runs during this wait, so it has to run the posted action itself, as nothing else
    // would complete the signal.
    work.wait();
    EXPECT_EQ(signal.task().get(), "given");
    // A signal is given once; a second attempt is turned down and the first value stays.
    EXPECT_FALSE(signal.complete("again"));
}

TEST_F(TasksTest, SleepingWorkNeverHoldsUpOthers) {
    const Completion<> wake;
    std::vector<Task<>> sleepers;
    // Each sleeper holds a copy of wake, and all copies belong to the same signal.
    for (int i = 0; i < 40; ++i) sleepers.push_back(tasks.run([wake] { wake.task().wait(); }));
    EXPECT_EQ(tasks.run([] { return 1; }).get(), 1);
    wake.complete();
    for (const Task<>& sleeper : sleepers) sleeper.wait();
}

TEST_F(TasksTest, ErrorsAndAbandonedSignalsReachWhoeverWaits) {
    EXPECT_THROW(tasks.run([]() -> int { throw std::out_of_range("far"); }).get(), std::out_of_range);
    Task<> orphan;
    {
        // The Completion is gone at the end of this line without having been completed.
        orphan = Completion<>().task();
    }
    EXPECT_THROW(orphan.wait(), std::runtime_error);

    std::vector<std::string> logged;
    const auto subscription = Log::onEntry().subscribe([&](const LogEntry& entry) { logged.push_back(entry.message); });
    // The Task is dropped at once, so the log is the only place left for its error.
    tasks.run([] { throw std::runtime_error("nobody listens"); });
    tasks.finish();
    application.step();
    // The callback writes to a local list, so it must not outlive this test.
    Subscription(subscription).end();
    EXPECT_EQ(logged, std::vector<std::string>{"runtime_error: nobody listens"});
}

TEST_F(TasksTest, ThreadsEndOnlyAfterTheWorkThatTheirWorkStarts) {
    int done = 0;
    for (int round = 0; round < 20; ++round) {
        for (int i = 0; i < 4; ++i)
            tasks.run([&] {
                std::this_thread::sleep_for(std::chrono::microseconds(200));
                tasks.run([&] { tasks.runOnMain([&] { ++done; }).wait(); }).wait();
            });
        // Called while work is still starting more work that needs the main thread, so the
        // requests have to be served here too. done needs no lock, being changed on the main
        // thread only.
        tasks.endThreads();
        EXPECT_EQ(done, 4 * (round + 1));
    }
    EXPECT_EQ(tasks.run([] { return 1; }).get(), 1);
}

TEST(Application, FinishesWhatWasStartedBeforeItEnds) {
    // Lives outside the scope, because the work still counts while the Application is being
    // destroyed.
    int written = 0;
    {
        Application application;
        for (int i = 0; i < 5; ++i)
            application.tasks().run([&] {
                std::this_thread::sleep_for(std::chrono::milliseconds(2));
                application.tasks().runOnMain([&] { ++written; }).wait();
            });
    }
    EXPECT_EQ(written, 5);
}

}  // namespace
