#pragma once

#include <deque>
#include <exception>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <thread>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

/// What a task's holders share with whoever ends it.
class TaskState {
public:
    virtual ~TaskState();
    bool isDone() const;
    /// Until it is done; then throws what ended it, if an error did.
    void wait();
    /// The first end counts; later ones answer false. `store` puts the result in its place.
    bool end(std::exception_ptr error, const std::function<void()>& store = nullptr);
    void giveUp();

private:
    bool _done = false;
    int _waitingWorkers = 0;
    std::exception_ptr _error;
    bool _heard = false;  // an error that nobody waited for is logged
};

/// Work that ends once, on whatever thread, with a result or an error. Copies are the same task.
template <class T = void>
class Task {
    using Stored = std::conditional_t<std::is_void_v<T>, std::monostate, T>;

public:
    Task() = default;
    explicit operator bool() const { return _state != nullptr; }
    bool isDone() const { return _state->isDone(); }
    /// Blocks the calling thread until the end. The main thread meanwhile does what the work needs of it.
    void wait() const { _state->wait(); }
    /// The result, waited for; throws what ended the work if that was an error.
    T get() const {
        _state->wait();
        if constexpr (!std::is_void_v<T>) return *_state->result;
    }

private:
    template <class U>
    friend class Completion;
    struct State : TaskState {
        std::optional<Stored> result;
    };
    explicit Task(std::shared_ptr<State> state) : _state(std::move(state)) {}
    std::shared_ptr<State> _state;
};

/// The other end of a task: a signal that is given once. When the last copy goes without having given it, the task ends
/// with an error, so nobody waits for ever.
template <class T = void>
class Completion {
    using State = typename Task<T>::State;

public:
    Completion() : _giver(std::make_shared<Giver>()) {}
    Task<T> task() const { return Task<T>(_giver->state); }

    /// The result, or nothing for a task without one. False when the task has ended already.
    template <class... Result>
    bool complete(Result&&... result) const {
        State& state = *_giver->state;
        return state.end(nullptr, [&] { state.result.emplace(std::forward<Result>(result)...); });
    }
    bool fail(std::exception_ptr error) const { return _giver->state->end(std::move(error)); }
    /// Completes with what the work returns or throws.
    template <class Work>
    void completeWith(Work& work) const {
        try {
            if constexpr (std::is_void_v<T>) {
                work();
                complete();
            } else {
                complete(work());
            }
        } catch (...) {
            fail(std::current_exception());
        }
    }

private:
    struct Giver {
        ~Giver() { state->giveUp(); }
        std::shared_ptr<State> state = std::make_shared<State>();
    };
    std::shared_ptr<Giver> _giver;
};

/// Work on other threads, and what they ask of the main one. Work that can be called off takes a `std::stop_token`.
class Tasks {
public:
    Tasks();
    ~Tasks();

    /// On a thread of its own as far as others can tell: tasks may block and wait for each other.
    template <class Work>
    auto run(Work work) {
        using Result = std::invoke_result_t<Work&>;
        Completion<Result> completion;
        enqueue([completion, work = std::make_shared<Work>(std::move(work))] { completion.completeWith(*work); });
        return completion.task();
    }
    /// On the main thread: at the start of the next frame, or earlier while that thread waits for a task. Called on the
    /// main thread it is done at once.
    template <class Work>
    auto runOnMain(Work work) {
        using Result = std::invoke_result_t<Work&>;
        Completion<Result> completion;
        if (isMainThread())
            completion.completeWith(work);
        else
            post([completion, work = std::make_shared<Work>(std::move(work))] { completion.completeWith(*work); },
                 true);
        return completion.task();
    }
    /// Until everything that was started has ended.
    void finish();
    /// Ends the threads, once they have done what was started. New work begins others.
    void endThreads();

    bool isMainThread() const { return std::this_thread::get_id() == _main; }
    /// For `Application::post`. `awaited`: somebody may be waiting for it.
    void post(std::function<void()> action, bool awaited = false);
    /// Step 1 of the frame.
    void runPosted();

private:
    friend class TaskState;
    struct Posted {
        std::function<void()> action;
        bool awaited;
    };

    void enqueue(std::function<void()> work);
    void work();
    /// Nothing goes on by itself: every worker is free or waits for a task.
    bool isIdle() const { return _queue.empty() && _busy == _blocked; }
    void waitOnMain(std::unique_lock<std::mutex>& lock, const std::function<bool()>& done);
    static void runUnlocked(std::unique_lock<std::mutex>& lock, std::function<void()> action);

    const std::thread::id _main = std::this_thread::get_id();
    std::deque<Posted> _posted;
    std::deque<std::function<void()>> _queue;
    std::vector<std::thread> _workers;
    std::size_t _busy = 0;     // workers that have work
    std::size_t _blocked = 0;  // those of them that wait for a task
    bool _ending = false;
};

}  // namespace engine
