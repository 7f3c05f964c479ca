#pragma once

#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <string>

#include "engine/platform/Tasks.h"

namespace quillora::storage {

/// Lets the operations on one record run one after another, in the order in which they were asked for; those on
/// different records don't wait for each other. However many wait, a record takes one thread at most.
class ProcessingFiles {
public:
    /// On a worker. The work must not throw, and must not wait for another operation on its record.
    void Enqueue(const std::string& fullPath, std::function<void()> work);

    /// Waits for the result. When nothing is before it, the work is done on the calling thread.
    template <class Work>
    auto Run(const std::string& fullPath, Work work) {
        const engine::Completion<std::invoke_result_t<Work&>> result;
        RunOrEnqueue(fullPath, [result, &work] { result.completeWith(work); });
        return result.task().get();
    }

private:
    struct Queues {
        std::mutex Mutex;
        /// A record is listed while an operation on it runs.
        std::map<std::string, std::deque<std::function<void()>>> WaitingByFile;

        /// True when the record was idle: it is the caller's now, and the work stays with the caller.
        bool TakeOrWait(const std::string& fullPath, std::function<void()>& work);
        /// None when nothing waits; the record is idle again then.
        std::function<void()> Next(const std::string& fullPath);
    };

    void RunOrEnqueue(const std::string& fullPath, std::function<void()> work);
    void Drain(const std::string& fullPath, std::function<void()> first);

    const std::shared_ptr<Queues> _queues = std::make_shared<Queues>();  // shared with the workers
};

}  // namespace quillora::storage
