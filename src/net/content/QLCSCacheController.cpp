/*
 * Stores content files, loads them as bundles and keeps the list of finished files in step with
 * the disk. Reading, checking and deleting run where they are called; CacheContent does its CRC
 * check and writing in a task and posts back before it touches the list. A file that can't be
 * turned into a bundle is deleted and taken off the list, so that it can be fetched again.
 */
#include "net/content/QLCSCacheController.h"

#include "engine/app/Application.h"
#include "engine/platform/Files.h"
#include "engine/platform/Tasks.h"
#include "net/content/QlcsAnalytics.h"
#include "storage/files/CrcCalculator.h"

namespace quillora::qlcs {

namespace fs = std::filesystem;
using Reason = platform::HandledExceptionReason;

bool QLCSCacheController::ContentCached(const std::string& relativePath) const {
    // Needs both: a file may have vanished since it was listed, and one that isn't listed may be
    // incomplete.
    return _cachedContentProvider.HasContent(relativePath) && FileExists(relativePath);
}

fs::path QLCSCacheController::GetContentAbsolutePath(const std::string& relativePath) const {
    return _cachedContentProvider.GetContentPath(relativePath);
}

bool QLCSCacheController::FileExists(const std::string& relativePath) const {
    try {
        return fs::exists(GetContentAbsolutePath(relativePath));
    } catch (const std::exception& error) {
        // A path that is refused counts as a missing file here, after a report.
        QlcsAnalytics::SendGameHandledException(Reason::no_file, relativePath, error.what());
        return false;
    }
}

std::shared_ptr<engine::Bundle> QLCSCacheController::GetContent(const std::string& relativePath) {
    if (!ContentCached(relativePath)) return nullptr;
    const fs::path path = GetContentAbsolutePath(relativePath);
    Bytes content;
    try {
        // Failing to read keeps the file and its entry, as the content itself may be intact; only
        // a failed bundle below removes them.
        content = engine::loadFile(path);
    } catch (const std::exception& error) {
        QlcsAnalytics::SendGameHandledException(Reason::read_exception, relativePath, error.what());
        return nullptr;
    }
    try {
        return engine::Bundle::fromMemory(std::move(content));
    } catch (const std::exception&) {
        QlcsAnalytics::SendGameHandledException(Reason::read_exception, path.native(),
                                                "error on load asset bundle from file");
        InvalidateCachedFile(relativePath);
        return nullptr;
    }
}

void QLCSCacheController::MarkContentCached(const std::string& relativePath) {
    if (FileExists(relativePath)) _cachedContentProvider.AddContent(relativePath);
}

void QLCSCacheController::CacheContent(const std::string& relativePath, Bytes content, std::uint32_t crc,
                                       std::function<void(bool)> onDone) {
    // Resolved before the task starts, so that the task needs only the finished path and not the
    // provider.
    const fs::path path = GetContentAbsolutePath(relativePath);
    engine::app().tasks().run([=, self = engine::Ref(this), content = std::move(content), onDone = std::move(onDone)] {
        bool isWritten = false;
        try {
            // An expected CRC of 0 skips the check. A mismatch writes nothing and leaves isWritten
            // false, without an exception.
            if (crc == 0 || data_management::CrcCalculator::GetCrc(content) == crc) {
                fs::create_directories(path.parent_path());
                engine::NewFile(path, content).putInPlace();
                isWritten = true;
            }
        } catch (const std::exception& error) {
            QlcsAnalytics::SendGameHandledException(Reason::write_exception, relativePath, error.what());
        }
        engine::app().post([=] {
            // If the controller is gone by now, the file may be on the disk, but it isn't listed
            // and onDone isn't called.
            if (!self) return;
            if (isWritten) self->MarkContentCached(relativePath);
            onDone(isWritten);
        });
    });
}

void QLCSCacheController::InvalidateCachedFile(const std::string& relativePath) {
    if (!FileExists(relativePath)) return;
    try {
        fs::path path = GetContentAbsolutePath(relativePath);
        fs::remove(path);  // at once, also during a deed, as it can be had again; else its folders would stay
        _cachedContentProvider.RemoveContent(relativePath);
        // Only folders that belong to the relative path.
        for (auto left = std::count(relativePath.begin(), relativePath.end(), '/'); left > 0; --left) {
            // Goes up one folder for each slash of the relative path. For "a/b/c" these are b and
            // then a, so the content folder itself is never removed.
            path = path.parent_path();
            // A folder still in use also keeps its parents from being empty, so the climb can end
            // here.
            if (!fs::is_empty(path)) break;
            fs::remove(path);
        }
    } catch (const std::exception& error) {
        QlcsAnalytics::SendGameHandledException(Reason::write_exception, relativePath, error.what());
    }
}

}  // namespace quillora::qlcs
