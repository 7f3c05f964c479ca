#include "storage/saves/Flusher.h"

#include "engine/app/Application.h"
#include "engine/platform/Files.h"
#include "engine/platform/Saves.h"
#include "engine/platform/Tasks.h"

namespace quillora::storage {

namespace fs = std::filesystem;

void Flusher::Retire(const PathData& record, const std::string& file, AnalyticEvents& analytic) {
    std::lock_guard lock(_mutex);
    if (const auto flushing = _isChanged.find(record.FullPath); flushing != _isChanged.end()) flushing->second = true;
    const std::string spare = Backups::GetSparePath(record);
    std::error_code error;
    if (!fs::exists(spare, error) && fs::is_regular_file(file, error)) fs::rename(file, spare, error);
    DeleteFile(file, analytic);
}

void Flusher::Flush(const PathData& record) {
    std::lock_guard lock(_mutex);
    if (!_isChanged.insert_or_assign(record.FullPath, true).second) return;
    engine::Application& app = engine::app();
    const auto flush = [&app, self = shared_from_this(), record] {
        app.tasks().run([=] { self->FlushUntilQuiet(record); });
    };
    // A deed's files are in their places, and the disk is free, only when it has ended.
    if (app.tasks().isMainThread() && app.saves().isTogether())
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
    std::error_code ignored;
    if (isFlushed) fs::remove(Backups::GetSparePath(record), ignored);
}

}  // namespace quillora::storage
