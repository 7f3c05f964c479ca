#pragma once

#include <map>
#include <mutex>
#include <string>

#include "engine/platform/Tasks.h"

namespace quillora::storage {

/// Lets the operations on one record run one after another, in the order in which they asked for their turn; those on
/// different records don't wait for each other.
class ProcessingFiles {
public:
    /// A place in a record's queue. It is given up by running, or unused.
    class Turn {
    public:
        Turn(Turn&&) = default;
        ~Turn();

        /// When its time has come.
        template <class Work>
        auto Run(Work work) && {
            const Turn mine = std::move(*this);
            if (mine._previous) mine._previous.wait();
            return work();
        }

    private:
        friend class ProcessingFiles;
        Turn() = default;

        ProcessingFiles* _queue = nullptr;
        std::string _fullPath;
        engine::Task<> _previous;
        std::unique_ptr<engine::Completion<>> _ended;
    };

    Turn Register(const std::string& fullPath);
    /// Until the operation that registered last has ended.
    void WaitQueueSync(const std::string& fullPath);

private:
    std::mutex _mutex;
    std::map<std::string, std::pair<engine::Completion<>*, engine::Task<>>> _processingTaskByFile;
};

}  // namespace quillora::storage
