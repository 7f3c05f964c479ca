#include "engine/platform/Tasks.h"

#include <condition_variable>

#include "engine/base/Log.h"

namespace engine {

namespace {
// One lock and one signal for all tasks: there are few of them and each is held for moments only. Nothing that belongs
// to callers is run or destroyed under the lock, but for storing a result.
std::mutex mutex;
// Never destroyed: `exit`, which a lost display calls, would wait here for the workers, which wait for work.
std::condition_variable& changed = *new std::condition_variable;
Tasks* running = nullptr;
thread_local bool isWorker = false;
}  // namespace

TaskState::~TaskState() {
    if (!_error || _heard) return;
    guarded([&] { std::rethrow_exception(_error); });
}

bool TaskState::isDone() const {
    std::lock_guard lock(mutex);
    return _done;
}

void TaskState::wait() {
    std::unique_lock lock(mutex);
    _heard = true;
    if (!_done && running && running->isMainThread()) {
        running->waitOnMain(lock, [this] { return _done; });
    } else if (!_done) {
        if (isWorker) {
            ++_waitingWorkers;
            ++running->_blocked;
            changed.notify_all();
        }
        changed.wait(lock, [this] { return _done; });
    }
    if (_error) std::rethrow_exception(_error);
}

bool TaskState::end(std::exception_ptr error, const std::function<void()>& store) {
    std::lock_guard lock(mutex);
    if (_done) return false;
    if (store) store();
    _error = std::move(error);
    _done = true;
    if (_waitingWorkers > 0) running->_blocked -= std::exchange(_waitingWorkers, 0);
    changed.notify_all();
    return true;
}

void TaskState::giveUp() {
    if (!isDone() && end(std::make_exception_ptr(std::runtime_error("The work was given up")))) _heard = true;
}

Tasks::Tasks() {
    running = this;
}

Tasks::~Tasks() {
    finish();
    endThreads();
    running = nullptr;
}

void Tasks::endThreads() {
    {
        std::unique_lock lock(mutex);
        // Work that goes on may start more threads, and ask something of the main one.
        waitOnMain(lock, [this] { return _queue.empty() && _busy == 0; });
        _ending = true;
        changed.notify_all();
    }
    for (std::thread& worker : _workers) worker.join();
    _workers.clear();
    _ending = false;
}

void Tasks::enqueue(std::function<void()> work) {
    std::lock_guard lock(mutex);
    _queue.push_back(std::move(work));
    // No limit to their number: a task may sleep or wait, and whoever waits for the next one must not hang on it.
    if (_queue.size() > _workers.size() - _busy) _workers.emplace_back([this] { this->work(); });
    changed.notify_all();
}

void Tasks::work() {
    isWorker = true;
    std::unique_lock lock(mutex);
    while (true) {
        changed.wait(lock, [this] { return !_queue.empty() || _ending; });
        if (_queue.empty()) return;
        std::function<void()> work = std::move(_queue.front());
        _queue.pop_front();
        ++_busy;
        runUnlocked(lock, std::move(work));
        --_busy;
        changed.notify_all();
    }
}

void Tasks::runUnlocked(std::unique_lock<std::mutex>& lock, std::function<void()> action) {
    lock.unlock();
    guarded(action);
    action = nullptr;
    lock.lock();
}

void Tasks::post(std::function<void()> action, bool awaited) {
    std::lock_guard lock(mutex);
    _posted.push_back({std::move(action), awaited});
    changed.notify_all();
}

void Tasks::runPosted() {
    std::unique_lock lock(mutex);
    for (std::size_t left = _posted.size(); left > 0 && !_posted.empty(); --left) {
        std::function<void()> action = std::move(_posted.front().action);
        _posted.pop_front();
        runUnlocked(lock, std::move(action));
    }
}

void Tasks::waitOnMain(std::unique_lock<std::mutex>& lock, const std::function<bool()>& done) {
    while (!done()) {
        auto next = std::find_if(_posted.begin(), _posted.end(), [](const Posted& posted) { return posted.awaited; });
        // Other actions belong to the coming frames, unless nothing else can bring the end about.
        if (next == _posted.end() && isIdle()) next = _posted.begin();
        if (next == _posted.end()) {
            changed.wait(lock);
            continue;
        }
        std::function<void()> action = std::move(next->action);
        _posted.erase(next);
        runUnlocked(lock, std::move(action));
    }
}

void Tasks::finish() {
    std::unique_lock lock(mutex);
    waitOnMain(lock, [this] { return isIdle() && (_busy == 0 || _posted.empty()); });
}

}  // namespace engine
