/*
 * Runs reads, writes, existence checks and deletions in the record's turn, which
 * `_processingFiles` hands out, so that none meets another's half-done change. `ReadNow` and
 * `WriteNow` check the path, pass the work on and report its failure. A write makes a new file
 * that joins the ring and is then left to `_flusher`; a read takes the latest file and goes back
 * through older ones when that can't be read. For bytes that were read but prove useless, the
 * result's sequence goes on later.
 */
#include "storage/saves/IO.h"

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/Saves.h"
#include "storage/saves/AnalyticEvents.h"
#include "storage/saves/LocalStorageLog.h"

namespace quillora::storage {

namespace fs = std::filesystem;

namespace {

ReadResult readFile(const std::string& file, const Backups& backups) {
    try {
        Bytes bytes = engine::loadFile(file);
        const auto reason = bytes.empty() ? ReadFailureReason::FileIsEmpty : ReadFailureReason::None;
        return {reason, {}, backups, std::move(bytes)};
    } catch (const std::exception& error) {
        return {ReadFailureReason::Undefined, Describe(error), backups, {}};
    }
}

/// The paths of all records below the application's data folder.
std::set<std::string> allRecords() {
    std::set<std::string> records;
    for (const auto& entry : fs::recursive_directory_iterator(engine::app().settings().data)) {
        const std::string path = entry.path();
        // The postfix is looked for just before the last two characters. Were it 7 characters
        // long, a path of 40 would give 40 - 9 = 31: characters 31 to 37 are compared, and the
        // first 31 name the record. The minimum keeps a shorter path from wrapping below zero.
        const auto suffix = path.size() - std::min(path.size(), Backups::BackupPostfix.size() + 2);
        if (path.compare(suffix, Backups::BackupPostfix.size(), Backups::BackupPostfix) == 0)
            records.insert(path.substr(0, suffix));
    }
    return records;
}

}  // namespace

IO::IO(int saveFilesCount, std::shared_ptr<AnalyticEvents> analytic, std::shared_ptr<Disk> disk)
    : _saveFilesCount(saveFilesCount), _analytic(std::move(analytic)), _disk(std::move(disk)) {}

ReadResult IO::Read(const std::string& fullPath) {
    return _processingFiles.Run(fullPath, [&] { return ReadNow(fullPath, {}); });
}

engine::Task<ReadResult> IO::ReadAsync(const std::string& fullPath, std::stop_token token) {
    const engine::Completion<ReadResult> result;
    _processingFiles.Enqueue(fullPath, [self = shared_from_this(), fullPath, token, result] {
        const auto read = [&] { return self->ReadNow(fullPath, token); };
        result.completeWith(read);
    });
    return result.task();
}

ReadResult IO::ReadNow(const std::string& fullPath, std::stop_token token) {
    PathData pathData;
    ReadResult result = PathData::TryCreate(fullPath, pathData)
                            ? ReadNewest(pathData, token)
                            : ReadResult{ReadFailureReason::IncorrectPath, {}, Backups(fullPath), {}};
    if (result.IsSuccess()) return result;
    _analytic->SendReadFailure(result);
    // Only these two can be mended by an older file. With nothing found, a canceled call or a bad
    // path, the first result stands.
    const bool isFaultOfTheFile =
        result.FailureReason == ReadFailureReason::Undefined || result.FailureReason == ReadFailureReason::FileIsEmpty;
    return isFaultOfTheFile ? ReadFromBackups(result) : result;
}

ReadResult IO::ReadNewest(const PathData& pathData, std::stop_token token) {
    Backups backups(pathData.FullPath);
    try {
        backups = Backups(pathData, _saveFilesCount, *_analytic);
        backups.DeleteSurplus(*_analytic);
        // Added before the check for emptiness: a record of which only the spare is left can still
        // be read.
        backups.AddSpare();
        if (backups.IsEmpty()) return {ReadFailureReason::FileNotFound, {}, backups, {}};
        if (token.stop_requested()) return {ReadFailureReason::OperationCanceled, {}, backups, {}};
        // Marked before the result takes its copy of the list, so that the search through older
        // files skips this one.
        backups.AddChecked(backups.GetLatest());
        ReadResult result = readFile(backups.GetLatest(), backups);
        if (result.IsSuccess()) result.GetBackups = GetRestoredBackups(backups);
        return result;
    } catch (const std::exception& error) {
        return {ReadFailureReason::Undefined, Describe(error), backups, {}};
    }
}

ReadResult IO::ReadFromBackups(const ReadResult& mainResult) {
    const Backups& backups = mainResult.Backups;
    ReadResult last = mainResult;
    const auto& files = backups.SortedBackups();
    // From late to early. With files A, B and C, of which C is checked, B is tried and then A;
    // when both fail, the result is A's, and with nothing left to try it stays the main one.
    for (auto file = files.rbegin(); file != files.rend(); ++file) {
        if (backups.IsChecked(*file)) continue;
        backups.AddChecked(*file);
        last = readFile(*file, backups);
        if (last.IsSuccess()) {
            _analytic->SendBackupSuccessfullyRestored(mainResult, backups.FullPath());
            last.GetBackups = GetRestoredBackups(backups);
            return last;
        }
        _analytic->SendBackupRestoreFailure(last, backups.FullPath());
    }
    _analytic->SendAllBackupsRestoreFailure(backups.FullPath());
    return last;
}

// The caller asks on only while the bytes it got are of no use to it.
ReadResult::Sequence IO::GetRestoredBackups(const Backups& backups) {
    // Each call goes on from the state kept in the lambda, and a copy of the function has its own.
    // A call means that the bytes given before were useless, so that is reported first.
    return [self = shared_from_this(), backups, left = backups.Count(), isStarted = false,
            offered = std::optional<ReadResult>()]() mutable -> std::optional<ReadResult> {
        const std::string& path = backups.FullPath();
        if (!std::exchange(isStarted, true)) self->_analytic->SendDeserializationFailure(path);
        if (offered) self->_analytic->SendBackupRestoreFailure(*offered, path);
        while (left > 0) {
            const std::string& file = backups.SortedBackups()[--left];
            if (backups.IsChecked(file)) continue;
            // The turn of the first read is over by now, so each file needs a new one. Don't call
            // the sequence within the record's turn: it would wait for itself.
            offered = self->_processingFiles.Run(path, [&] { return readFile(file, backups); });
            if (offered->IsSuccess()) return offered;
            self->_analytic->SendBackupRestoreFailure(*offered, path);
        }
        // This failure is reported already; if kept, a further call would report it again.
        offered.reset();
        self->_analytic->SendAllBackupsRestoreFailure(path);
        return std::nullopt;
    };
}

WriteResult IO::Write(const std::string& fullPath, std::span<const std::byte> bytes) {
    return _processingFiles.Run(fullPath, [&] { return WriteNow(fullPath, bytes, {}); });
}

engine::Task<WriteResult> IO::WriteAsync(const std::string& fullPath, Bytes bytes, std::stop_token token,
                                         std::function<void(const WriteResult&)> onFailed) {
    const engine::Completion<WriteResult> done;
    // The lambda owns the bytes, as the caller may be gone by the time it runs. Exceptions end the
    // task here, because queued work must not throw.
    _processingFiles.Enqueue(fullPath, [=, self = shared_from_this(), bytes = std::move(bytes)] {
        try {
            const WriteResult result = self->WriteNow(fullPath, bytes, token);
            if (result.IsSuccess() || !onFailed) return void(done.complete(result));
            // The record's queue doesn't wait for this: the handler may well write again.
            engine::app().tasks().runOnMain([=] {
                engine::guarded([&] { onFailed(result); });
                done.complete(result);
            });
        } catch (const std::exception& error) {
            self->_analytic->SendUnexpectedTaskException(error);
            done.fail(std::current_exception());
        }
    });
    return done.task();
}

WriteResult IO::WriteNow(const std::string& fullPath, std::span<const std::byte> bytes, std::stop_token token) {
    PathData pathData;
    const WriteResult result = PathData::TryCreate(fullPath, pathData)
                                   ? WriteNext(pathData, bytes, token)
                                   : WriteResult{WriteFailureReason::IncorrectPath, {}, Backups(fullPath)};
    if (!result.IsSuccess()) _analytic->SendWriteFailure(result, fullPath, bytes.size());
    return result;
}

WriteResult IO::WriteNext(const PathData& pathData, std::span<const std::byte> bytes, std::stop_token token) {
    Backups backups(pathData.FullPath);
    try {
        engine::createFolders(pathData.PathToDirectory);
        backups = Backups(pathData, _saveFilesCount, *_analytic);
        backups.DeleteSurplus(*_analytic);
        // Refused because a read takes an empty file for a failure.
        if (bytes.empty()) return {WriteFailureReason::DataIsEmpty, {}, backups};

        const Backups::NextWrite write = backups.PlanWrite();
        engine::NewFile file(write.Path, bytes);
        // The last moment to cancel: the new file isn't in place yet, and no file has been retired
        // for it.
        if (token.stop_requested()) return {WriteFailureReason::OperationCanceled, {}, backups};
        for (const std::string& older : backups.SortedBackups()) file.makeNewerThan(older);
        // What is in the new file's way must go first, while the replaced file goes only once the
        // new one is in place, so that a failure in between leaves it.
        for (const std::string& stale : write.InTheWay) _flusher->Retire(pathData, stale, *_analytic);
        file.putInPlace();
        if (!write.Replaced.empty()) _flusher->Retire(pathData, write.Replaced, *_analytic);
        _flusher->Flush(pathData);
        return {WriteFailureReason::None, {}, backups};
    } catch (const std::exception& error) {
        // The cause is judged by comparing free space with the size, not by the error. For 4096
        // bytes, 1000 free means OutOfDiskSpace and raises the event, while exactly 4096 free
        // gives Undefined with the description.
        if (_disk->GetAvailableBytes() >= static_cast<std::int64_t>(bytes.size()))
            return {WriteFailureReason::Undefined, Describe(error), backups};
        OutOfDiskSpace.raise();
        return {WriteFailureReason::OutOfDiskSpace, {}, backups};
    }
}

// Waits for earlier operations, so a write that is still queued counts. A spare alone counts as
// well.
bool IO::IsExists(const std::string& fullPath) {
    PathData pathData;
    return PathData::TryCreate(fullPath, pathData) && _processingFiles.Run(fullPath, [&] {
        Backups backups(pathData, _saveFilesCount, *_analytic);
        backups.AddSpare();
        return !backups.IsEmpty();
    });
}

void IO::DeleteFileWithBackups(const std::string& fullPath) {
    PathData pathData;
    if (!PathData::TryCreate(fullPath, pathData)) return;
    engine::app().saves().save(fullPath, [self = shared_from_this(), fullPath, pathData] {
        return self->_processingFiles.Run(fullPath, [&] {
            std::vector<std::string> files = Backups::FindBackups(pathData);
            files.push_back(Backups::GetSparePath(pathData));
            for (int id = 0; id <= self->_saveFilesCount; ++id)  // a deed's own isn't found before its end
                files.push_back(Backups::GetBackupName(fullPath, id));
            bool isGone = true;
            // One failure doesn't cut this short: the other files are still tried, and the answer
            // is true only when each deletion succeeded.
            for (const std::string& file : files) isGone &= DeleteFile(file, *self->_analytic);
            return isGone;
        });
    });
}

void IO::DebugLogFilesInfo() const {
    engine::Log::info(LocalStorageLog::LogFilesInfo(engine::app().settings().data, *_analytic));
}

void IO::DebugDeleteAllFiles() {
    for (const std::string& record : allRecords()) DeleteFileWithBackups(record);
}

}  // namespace quillora::storage
