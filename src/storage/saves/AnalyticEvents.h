#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/utils/NimboUtils.h"

namespace quillora::storage {

struct ReadResult;
struct WriteResult;
struct MigrationInfo;
enum class MigrationFailureReason;

/// How much room is left for files.
class Disk {
public:
    explicit Disk(platform::INimboUtils& nimboUtils) : _nimboUtils(&nimboUtils) {}
    /// In bytes. The main thread answers, also while it waits for the caller.
    std::int64_t GetAvailableBytes() const;

private:
    engine::Ref<platform::INimboUtils> _nimboUtils;
};

/// Tells analytics of every failure of the storage and of every repair from an older file. Any thread may report; the
/// events leave on the main thread and nobody waits for them.
class AnalyticEvents : public std::enable_shared_from_this<AnalyticEvents> {
public:
    explicit AnalyticEvents(std::shared_ptr<Disk> disk);

    /// Of a record's newest file.
    void SendReadFailure(const ReadResult& readResult);
    /// Of an older file; a successful result is one whose content could not be used.
    void SendBackupRestoreFailure(const ReadResult& readResult, const std::string& fullPath);
    void SendBackupSuccessfullyRestored(const ReadResult& mainReadResult, const std::string& fullPath);
    void SendAllBackupsRestoreFailure(const std::string& fullPath);
    void SendDeserializationFailure(const std::string& fullPath);
    void SendDeleteFailure(const std::string& error, const std::string& fullPath);
    void SendWriteFailure(const WriteResult& writeResult, const std::string& fullPath,
                          std::optional<std::size_t> fileSizeBytes);
    void SendIncorrectBackupNamingError(const std::vector<std::string>& backups);
    void SendMigrationFailure(const MigrationInfo& info, MigrationFailureReason reason, const std::string& error);
    void SendIncorrectPathOnDataWrapperCreation(const std::string& directory, const std::string& fileName,
                                                std::string_view wrapper, const std::string& error);
    void SendUnexpectedTaskException(const std::exception& exception);

    /// Without the application's data folder.
    std::string ExtractRelativePath(const std::string& fullPath) const;

private:
    struct Report {
        std::string_view reason;
        std::optional<std::string> source, message;
    };
    void Send(Report report);
    // On the main thread.
    std::string ValidateMessage(std::string message);
    bool IsLengthLimitEnabled();

    const std::shared_ptr<Disk> _disk;
    const std::string _persistentDataPath;
    std::optional<bool> _isLogLengthLimitEnabled;  // known once the remote configuration has arrived

    static inline std::atomic<bool> _OutOfDiskSpaceEventSent = false;
    static inline std::atomic<int> _IncorrectNamingSentCount = 0;
};

/// An error's message and where it was thrown, as the events carry them.
std::string Describe(const std::exception& exception);

}  // namespace quillora::storage
