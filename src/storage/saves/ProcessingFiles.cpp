/*
 * Keeps a record listed in the map for as long as someone has its turn; `Next` either hands the
 * turn on to waiting work or ends it by removing the entry.
 */
#include "storage/saves/ProcessingFiles.h"

#include "engine/app/Application.h"

namespace quillora::storage {

bool ProcessingFiles::Queues::TakeOrWait(const std::string& fullPath, std::function<void()>& work) {
    std::lock_guard lock(Mutex);
    const auto [queue, wasIdle] = WaitingByFile.try_emplace(fullPath);
    if (!wasIdle) queue->second.push_back(std::move(work));
    return wasIdle;
}

std::function<void()> ProcessingFiles::Queues::Next(const std::string& fullPath) {
    std::lock_guard lock(Mutex);
    auto& waiting = WaitingByFile.at(fullPath);
    if (waiting.empty()) {
        // Under the same lock as the look at the queue, so no work can slip in between and be left
        // waiting.
        WaitingByFile.erase(fullPath);
        return nullptr;
    }
    auto work = std::move(waiting.front());
    waiting.pop_front();
    return work;
}

void ProcessingFiles::Enqueue(const std::string& fullPath, std::function<void()> work) {
    if (_queues->TakeOrWait(fullPath, work)) Drain(fullPath, std::move(work));
}

engine::AtEnd ProcessingFiles::WaitForTurn(const std::string& fullPath) {
    while (true) {
        const engine::Completion<> idle;
        std::function<void()> tell = [idle] { idle.complete(); };
        if (_queues->TakeOrWait(fullPath, tell)) break;
        // Nothing is held meanwhile: a handler that runs on the waiting thread may write the same record.
        idle.task().wait();
    }
    // Work that came in meanwhile goes to a worker, so the caller's thread isn't held up by it.
    return engine::AtEnd([this, fullPath] {
        if (auto next = _queues->Next(fullPath)) Drain(fullPath, std::move(next));
    });
}

void ProcessingFiles::Drain(const std::string& fullPath, std::function<void()> first) {
    // Holds the queues, not this object, which may be gone before the last work.
    engine::app().tasks().run([queues = _queues, fullPath, work = std::move(first)]() mutable {
        for (; work; work = queues->Next(fullPath)) work();
    });
}

}  // namespace quillora::storage
