#pragma once

#include <stop_token>

#include "engine/base/Event.h"
#include "storage/saves/Flusher.h"
#include "storage/saves/ProcessingFiles.h"
#include "storage/saves/Results.h"

namespace quillora::storage {

class Disk;

/// Reads and writes records by their paths. Failures are results with a reason, and reported; when the newest file
/// can't be read, an older one gives the bytes. Operations on one record happen in the order of the calls.
class IO : public std::enable_shared_from_this<IO> {
public:
    IO(int saveFilesCount, std::shared_ptr<AnalyticEvents> analytic, std::shared_ptr<Disk> disk);

    ReadResult Read(const std::string& fullPath);
    engine::Task<ReadResult> ReadAsync(const std::string& fullPath, std::stop_token token = {});
    WriteResult Write(const std::string& fullPath, std::span<const std::byte> bytes);
    /// `onFailed` runs on the main thread, before the task ends.
    engine::Task<WriteResult> WriteAsync(const std::string& fullPath, Bytes bytes, std::stop_token token = {},
                                         std::function<void(const WriteResult&)> onFailed = nullptr);

    bool IsExists(const std::string& fullPath);
    /// Once all earlier operations on the record have ended.
    void DeleteFileWithBackups(const std::string& fullPath);

    /// From any thread.
    engine::Event<> OutOfDiskSpace;

    // Every record below the application's data folder.
    void DebugLogFilesInfo() const;
    void DebugDeleteAllFiles();

private:
    // These run in the record's turn.
    ReadResult ReadNow(const std::string& fullPath, std::stop_token token);
    ReadResult ReadNewest(const PathData& pathData, std::stop_token token);
    ReadResult ReadFromBackups(const ReadResult& mainResult);
    ReadResult::Sequence GetRestoredBackups(const Backups& backups);

    WriteResult WriteNow(const std::string& fullPath, std::span<const std::byte> bytes, std::stop_token token);
    WriteResult WriteNext(const PathData& pathData, std::span<const std::byte> bytes, std::stop_token token);

    const int _saveFilesCount;
    const std::shared_ptr<AnalyticEvents> _analytic;
    const std::shared_ptr<Disk> _disk;
    const std::shared_ptr<Flusher> _flusher = std::make_shared<Flusher>();
    ProcessingFiles _processingFiles;
};

}  // namespace quillora::storage
