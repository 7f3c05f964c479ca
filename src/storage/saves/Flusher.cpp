#include "storage/saves/Flusher.h"

#include "engine/app/Application.h"
#include "engine/platform/Files.h"
#include "engine/platform/Tasks.h"

namespace quillora::storage {

namespace fs = std::filesystem;

void Flusher::Retire(const PathData& record, const std::string& file, AnalyticEvents& analytic) {
    std::lock_guard lock(_mutex);
    if (const auto flushing = _isChanged.find(record.FullPath); flushing != _isChanged.end()) flushing->second = true;
    // A deed's files are flushed before they take effect, and until then the ring must stay as it is.
    const std::string spare = Backups::GetSparePath(record);
    std::error_code error;
    if (!engine::FileBatch::isOpen() && !fs::exists(spare, error) && fs::is_regular_file(file, error))
        fs::rename(file, spare, error);
    DeleteFile(file, analytic);
}

void Flusher::Flush(const PathData& record) {
    std::lock_guard lock(_mutex);
    if (!_isChanged.insert_or_assign(record.FullPath, true).second) return;
    engine::Application& app = engine::app();
    const auto flush = [&app, self = shared_from_this(), record] {
        app.tasks().run([=] { self->FlushUntilQuiet(record); });
    };
    // A deed waits for the disk at its end, and longer when others keep that busy.
    if (engine::FileBatch::isOpen())
        app.post(flush);
    else
        flush();
}

void Flusher::FlushUntilQuiet(const PathData& record) {
    std::unique_lock lock(_mutex);
    bool isFlushed = false;
    while (std::exchange(_isChanged[record.FullPath], false)) {
        lock.unlock();
        try {
            isFlushed = std::ranges::all_of(Backups::FindBackups(record), engine::flushFile) &&
                        engine::flushFile(record.PathToDirectory);
        } catch (const fs::filesystem_error&) {
            isFlushed = false;  // the spare stays, and the next write tries again
        }
        lock.lock();
    }
    _isChanged.erase(record.FullPath);
    if (!isFlushed) return;
    try {
        // During a deed this waits for its end, as the newer ones may be the deed's own.
        engine::removeFile(Backups::GetSparePath(record));
    } catch (const fs::filesystem_error&) {
        // The next flush tries again.
    }
}

}  // namespace quillora::storage
