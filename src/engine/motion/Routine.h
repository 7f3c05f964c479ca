#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/motion/Motion.h"
#include "engine/object/Component.h"

namespace engine {

class RoutineRun;

/// What a routine can wait for.
struct Wait {
    enum class Kind : std::uint8_t { Frames, EndOfFrame, GameTime, RealTime, TweenTime, Condition, Routine };

    Wait(Kind kind, double amount) : kind(kind), amount(amount) {}
    explicit Wait(std::function<bool()> condition) : kind(Kind::Condition), condition(std::move(condition)) {}

    Kind kind;
    double amount = 0;
    std::function<bool()> condition;
    Ref<RoutineRun> routine;
    std::uint64_t since = 0;  ///< the frame in which it began
};

/// Until the routines' turn in the next frame, or in one after it.
inline Wait nextFrame() {
    return {Wait::Kind::Frames, 1};
}
inline Wait frames(int count) {
    return {Wait::Kind::Frames, static_cast<double>(count)};
}
/// Until this frame has been drawn.
inline Wait endOfFrame() {
    return {Wait::Kind::EndOfFrame, 0};
}
/// Game time, which stands still while the game is paused.
inline Wait seconds(float count) {
    return {Wait::Kind::GameTime, count};
}
inline Wait realSeconds(float count) {
    return {Wait::Kind::RealTime, count};
}
/// Game time at the speed of the tweens.
inline Wait tweenSeconds(float count) {
    return {Wait::Kind::TweenTime, count};
}
/// Until the condition holds; it is asked at once and then every frame.
template <class F>
Wait until(F&& condition) {
    static_assert(std::is_lvalue_reference_v<F> || std::is_trivially_destructible_v<std::remove_cvref_t<F>>,
                  "Capture by reference: what a routine holds lives as long as its wait. See Routine.");
    return Wait(std::function<bool()>(std::forward<F>(condition)));
}

/// A function that goes on over many frames:
///
///     Routine GameStart::run() {
///         co_await seconds(0.2f);
///         for (auto& tile : _hand->Letters()) tile->Appear();
///         co_await until([this] { return _monitor->IsStable(); });
///         co_await showHints();                                      // another routine
///         _reveal.play(...);
///         co_await _reveal;                                          // until the motion has ended
///     }
///
/// Nothing of it runs before `Component::start` or another routine's `co_await`; then its first step runs at once. It
/// ends with its component, or when that object is switched off: the wait it is in never returns, and what it holds is
/// destroyed.
///
/// Two things to know:
///   - Its parameters are taken by value, as it outlives the call. A lambda with captures is handed over uncalled:
///     `start([this, word]() -> Routine { ... })`.
///   - g++ 12 destroys the captures of a lambda twice when the lambda is made inside a `co_await` expression. There,
///     capture `this` or by reference, or make the lambda in a line before. The build looks for it.
class [[nodiscard]] Routine {
public:
    struct promise_type;

    /// Calls the function and keeps it, with what it has captured, as long as its routine runs.
    template <class F>
    static Routine of(F function);

    Routine(Routine&& other) noexcept : _frame(std::exchange(other._frame, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(_frame, other._frame);
        return *this;
    }
    ~Routine() {
        if (_frame) _frame.destroy();
    }

private:
    friend class Routines;
    explicit Routine(std::coroutine_handle<promise_type> frame) : _frame(frame) {}

    std::coroutine_handle<promise_type> _frame;
};

/// A started routine. Everything is legal at any moment, also inside the routine and after its end.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(RoutineRun* run);

    bool isRunning() const { return static_cast<bool>(_run); }
    /// A routine that stops itself runs on to its next wait.
    void stop();

private:
    friend struct Routine::promise_type;
    Ref<RoutineRun> _run;
};

struct Routine::promise_type {
    struct Pause {
        RoutineRun* run;
        bool over;
        bool await_ready() const noexcept { return over; }
        void await_suspend(std::coroutine_handle<>) const noexcept {}
        void await_resume() const;
    };

    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() const noexcept { return {}; }
    std::suspend_always final_suspend() const noexcept { return {}; }
    void return_void() const {}
    void unhandled_exception() { error = std::current_exception(); }

    Pause await_transform(Wait wait);
    Pause await_transform(Routine routine);
    Pause await_transform(const RoutineHandle& routine);
    /// Of a variable only: a whole motion described inside `co_await` would fall into the compiler's trap.
    Pause await_transform(const Playing& motion);
    Pause await_transform(const Playing&& motion) = delete;

    RoutineRun* run = nullptr;
    std::exception_ptr error;
};

}  // namespace engine

/// Refuses routines that would hold a reference to something that is gone by their next step.
template <class First, class... Rest>
struct std::coroutine_traits<engine::Routine, First, Rest...> {
    static_assert((!std::is_reference_v<Rest> && ...), "A routine outlives its call: take parameters by value");
    using promise_type = engine::Routine::promise_type;
};

namespace engine {

template <class F>
Routine Routine::of(F function) {
    co_await function();
}

/// Everything that runs. Steps 4 and 9 of the frame.
class Routines {
public:
    Routines();
    ~Routines();

    /// Runs the first step now. Without a host the routine lives as long as the application.
    RoutineHandle start(Routine routine, Component* host = nullptr);
    template <class F>
        requires std::is_invocable_r_v<Routine, F&>
    RoutineHandle start(F routine) {
        return start(Routine::of(std::move(routine)));
    }

    // For the engine.
    void step();
    void endOfFrame();
    /// Ends everything that runs on the component.
    void stopAll(Component& host);

private:
    friend class RoutineHandle;
    friend struct Routine::promise_type;

    void run(RoutineRun& run);
    void end(RoutineRun& run);
    bool isOver(RoutineRun& run);
    Routine::promise_type::Pause wait(RoutineRun& run, Wait wait);

    std::vector<std::unique_ptr<RoutineRun>> _runs;  // none where one has ended since the last step
    bool _drawn = false;                             // the frame is in its last steps
};

template <class F>
    requires std::is_invocable_r_v<Routine, F&>
RoutineHandle Component::start(F routine) {
    return start(Routine::of(std::move(routine)));
}

}  // namespace engine
