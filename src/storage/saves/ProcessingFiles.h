#pragma once

#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <string>

#include "engine/base/AtEnd.h"
#include "engine/platform/Tasks.h"

namespace quillora::storage {

/// Lets the operations on one record run one after another, in the order in which they were asked for; those on
/// different records don't wait for each other. However many wait, a record takes one thread at most.
class ProcessingFiles {
public:
    /// On a worker. The work must not throw, and must not wait for another operation on its record.
    void Enqueue(const std::string& fullPath, std::function<void()> work);

    /// On the calling thread, once all earlier operations on the record have ended.
    template <class Work>
    auto Run(const std::string& fullPath, Work work) {
        const engine::AtEnd turn = WaitForTurn(fullPath);
        return work();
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

    engine::AtEnd WaitForTurn(const std::string& fullPath);
    void Drain(const std::string& fullPath, std::function<void()> first);

    const std::shared_ptr<Queues> _queues = std::make_shared<Queues>();  // shared with the workers
};

}  // namespace quillora::storage
