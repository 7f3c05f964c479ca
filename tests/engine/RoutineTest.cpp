/*
 * Runs coroutines on an Application stepped by hand and checks in which frame they resume, in what
 * order, and that whatever they hold is freed however they end. note() stamps each event with the
 * frame number, so one comparison covers both order and time. Routines are started on the
 * application or on a Host component, with whose end or switching off they have to stop.
 */
#include "engine/motion/Routine.h"

#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/base/AtEnd.h"
#include "engine/base/WhileAlive.h"
#include "engine/motion/Answer.h"
#include "engine/motion/Tween.h"
#include "engine/motion/Tweens.h"
#include "engine/object/Object.h"

namespace {

using namespace engine;
using Events = std::vector<std::string>;

class RoutineTest : public testing::Test {
protected:
    class Host : public Component {
    public:
        // Does nothing until a test sets it, so a Host made later in a test can be updated as
        // well.
        std::function<void()> _updated = [] {};

    protected:
        void onUpdate() override { _updated(); }
    };

    RoutineTest() {
        _host->_updated = [this] { note("update"); };
    }
    void note(const std::string& what) { events.push_back(fmt::format("{} {}", what, _app.clock().frame())); }

    Application _app;
    Ref<Host> _host = &Object::create("Host").add<Host>();
    Events events;
};

// Frames are a second long; each wait begins between frames 0 and 1, or at the given moment of frame 1.
TEST_F(RoutineTest, WaitsEndInTheirFrame) {
    // Counts the questions: the first comes when the wait begins, then one a frame, so the third
    // falls in frame 2.
    int asked = 0;
    const struct {
        const char* name;
        std::function<Wait()> wait;
        int endsIn;
    } cases[] = {
        {"next frame", nextFrame, 1},
        {"no frames", [] { return frames(0); }, 0},
        {"3 frames", [] { return frames(3); }, 3},
        {"end of frame", endOfFrame, 1},
        {"no time is one frame", [] { return seconds(0); }, 1},
        {"2 s of game time at half speed", [] { return seconds(2); }, 4},
        {"2 s of real time", [] { return realSeconds(2); }, 2},
        {"2 s of tween time, four times as fast", [] { return tweenSeconds(2); }, 1},
        {"a condition that holds", [] { return until([] { return true; }); }, 0},
        {"a condition that holds when asked the third time", [&] { return until([&] { return ++asked == 3; }); }, 2},
    };
    for (const auto& test : cases) {
        // Steps of 1 s give 0.5 s of game time, so 2 s take 4 frames. Tween time runs at 0.5 * 4 =
        // 2 s a frame and needs just one.
        _app.clock().setTimeScale(0.5f);
        _app.tweens().setTimeScale(4);
        const auto begin = _app.clock().frame();
        std::int64_t ended = -1;
        _app.routines().start([&]() -> Routine {
            co_await test.wait();
            ended = static_cast<std::int64_t>(_app.clock().frame() - begin);
        });
        // Five steps outlast the longest wait of 4, so no routine is left that refers to the
        // locals of this round.
        for (int i = 0; i < 5; ++i) _app.step(1);
        EXPECT_EQ(ended, test.endsIn) << test.name;
    }
}

TEST_F(RoutineTest, TheFrameHasItsOrder) {
    const auto after = [this](std::string name, std::function<Wait()> wait) {
        _host->start([this, name = std::move(name), wait = std::move(wait)]() -> Routine {
            co_await wait();
            note(name);
            co_await wait();
            note(name);
        });
    };
    after("next", nextFrame);
    after("end", endOfFrame);
    tween(0.f, 1.f, [](float) {
    }).onCompleted([&] {
          // Started during the tweens of frame 1, this still gets the end of that same frame. A
          // wait for the end of frame that begins at the end of frame lasts until the next one.
          note("tween"), after("delayed from tween", endOfFrame);
      }).playUnowned();
    _app.step();
    _app.step();
    EXPECT_EQ(events, (Events{"update 1", "next 1", "tween 1", "end 1", "delayed from tween 1",  //
                              "update 2", "next 2", "end 2", "delayed from tween 2"}));
}

// Counts its living copies in an int of the test, which shows whether closures, parameters and
// locals of a routine were destroyed.
struct Held {
    explicit Held(int& count) : count(&++count) {}
    Held(const Held& other) : count(other.count) { ++*count; }
    ~Held() { --*count; }
    int* count;
};

TEST_F(RoutineTest, RoutinesEndWithTheirHostAndLeaveNothing) {
    int held = 0;
    const std::pair<const char*, std::function<void(RoutineHandle&)>> ways[] = {
        {"stopped", [](RoutineHandle& handle) { handle.stop(), handle.stop(); }},
        {"host stopped", [&](RoutineHandle&) { _host->stopRoutines(); }},
        {"switched off", [&](RoutineHandle&) { _host->object().setActive(false), _host->object().setActive(true); }},
        {"destroyed", [&](RoutineHandle&) { _host->object().destroy(); }},
    };
    for (const bool fromInside : {false, true})
        for (const auto& [name, act] : ways) {
            SCOPED_TRACE(name);
            // The last way destroys the host, so the next pass needs a new one.
            if (!_host) _host = &Object::create("Host").add<Host>();
            bool wentOn = false;
            RoutineHandle handle;
            // A copy lives in the parameter and another in the local, both in the coroutine's
            // frame, so held returns to 0 only when that frame is freed.
            const auto inner = [&](Held local) -> Routine {
                const Held more = local;
                co_await nextFrame();
                // Ends the routine from its own inner routine while that is running. A coroutine
                // can be destroyed only while suspended, so it first has to reach the next wait,
                // and must not pass it.
                if (fromInside) act(handle);
                co_await nextFrame();
                wentOn = true;
            };
            handle = _host->start([&, captured = Held(held)]() -> Routine {
                const Held local = captured;
                co_await inner(local);
                wentOn = true;
            });
            _app.step();
            EXPECT_EQ(handle.isRunning(), !fromInside);
            if (!fromInside) act(handle);
            EXPECT_FALSE(handle.isRunning());
            EXPECT_EQ(held, 0);
            _app.stepFor(0.1f);
            EXPECT_FALSE(wentOn);
        }
    _host = &Object::create("Host").add<Host>();
    _host->object().setActive(false);
    EXPECT_FALSE(_host->start([]() -> Routine { co_await nextFrame(); }).isRunning())
        << "nothing runs on what is switched off";
}

TEST_F(RoutineTest, RoutinesWaitForOthersAndGetTheirErrors) {
    // The routines made here read this from the lambda's closure, which therefore has to live
    // until the last step.
    const auto step = [this](std::string name, int count) -> Routine {
        for (int i = 0; i < count; ++i) co_await nextFrame();
        note(name);
        if (name == "fails") throw std::runtime_error("expected");
    };
    Animation motion;
    RoutineHandle handle = _app.routines().start([&]() -> Routine {
        co_await step("at once", 0);
        co_await step("later", 1);
        const RoutineHandle beside = _app.routines().start(step("beside", 2));
        // Far longer than the test runs, so it can end only by being stopped.
        const RoutineHandle stopped = _app.routines().start(step("never", 1000));
        co_await step("meanwhile", 1);
        co_await beside;
        note("both");
        try {
            // The error thrown in the inner routine comes out of this co_await, where the outer
            // one can catch it and go on.
            co_await step("fails", 1);
        } catch (const std::exception& error) {
            note(error.what());
        }
        motion.play(tween(0.f, 1.f, [](float) {}).over(2));
        co_await motion;
        note("moved");
        // The handle is const, so a copy is stopped; both stand for the same routine.
        RoutineHandle(stopped).stop();
        // Waiting for a stopped routine goes on at once, as the next event still belongs to frame
        // 7.
        co_await stopped;
        // Nothing catches this error, so it ends the outer routine.
        co_await step("fails", 0);
        note("not reached");
    });
    // Keeps the updates of the host out of the events compared below.
    _host->_updated = [] {};
    for (int i = 0; i < 10; ++i) _app.step(1);
    EXPECT_FALSE(handle.isRunning());
    EXPECT_EQ(events, (Events{"at once 0", "later 1", "meanwhile 2", "beside 3", "both 3", "fails 4", "expected 4",
                              "moved 7", "fails 7"}));
}

// A flow takes something, asks, and waits for an answer that comes, comes late, or never.
TEST_F(RoutineTest, WhatAFlowHasTakenIsFreeHoweverItEnds) {
    const struct {
        const char* name;
        std::function<void(RoutineHandle&, std::function<void(int)>&)> end;
        int answer;
    } cases[] = {
        {"answered, twice", [](auto&, auto& answer) { answer(7), answer(8); }, 7},
        {"stopped, then answered", [](auto& flow, auto& answer) { flow.stop(), answer(7); }, 0},
        {"failed", [](auto&, auto& answer) { answer(-1); }, 0},
        {"its host destroyed, then answered", [this](auto&, auto& answer) { _host->object().destroy(), answer(7); }, 0},
    };
    for (const auto& test : cases) {
        int held = 0, answered = 0;
        std::function<void(int)> answer;
        RoutineHandle flow = _host->start([&]() -> Routine {
            ++held;
            // Gives back what was taken when the coroutine's frame goes, be it by return, by an
            // error or by being stopped.
            const AtEnd hold([&] { --held; });
            const Answer<int> number;
            // The callback leaves the routine and may be called after its end, or twice; only the
            // first answer in time counts.
            answer = number.callback();
            co_await number.wait();
            if (*number < 0) throw std::runtime_error("as the test wants");
            answered = *number;
        });
        // start() runs the routine up to its first wait, so it holds already without a step.
        EXPECT_EQ(held, 1) << test.name;
        test.end(flow, answer);
        _app.step(1);
        _app.step(1);
        EXPECT_EQ(held, 0) << test.name;
        EXPECT_EQ(answered, test.answer) << test.name;
    }
}

TEST_F(RoutineTest, ACallbackThatOutlivesItsOwnerDoesNothing) {
    int calls = 0;
    const std::function<void()> late = whileAlive(_host.get(), [&] { ++calls; });
    late();
    _host->object().destroy();
    // No frame has passed since the destruction, so the guard must notice it at once.
    late();
    EXPECT_EQ(calls, 1);
}

}  // namespace
