#pragma once

#include <map>
#include <memory>
#include <mutex>

#include "storage/saves/Backups.h"

namespace quillora::storage {

/// Sees to it that a power cut never takes a whole record. A write is on the disk only after some frames, and a few
/// quick ones would push out the last file that is. So that one is put aside, as the record's spare, until a worker has
/// flushed the newer ones.
class Flusher : public std::enable_shared_from_this<Flusher> {
public:
    /// Takes a file out of its ring: it becomes the spare, or is deleted when there is one.
    void Retire(const PathData& record, const std::string& file, AnalyticEvents& analytic);
    /// After each write. Returns at once.
    void Flush(const PathData& record);

private:
    void FlushUntilQuiet(const PathData& record);

    std::mutex _mutex;
    std::map<std::string, bool> _isChanged;  // of the records that are being flushed: since their last round began
};

}  // namespace quillora::storage
