/*
 * Turns failures and repairs of the storage into analytics events. The public senders put together
 * a reason, a source path relative to the data folder and a message, and hand them to Send, which
 * posts the event to the application. Only there is the message shortened, because that depends on
 * the remote configuration. Posted work holds a shared pointer to this object, so it must be owned
 * by a shared_ptr before anything is reported. Two static members limit repeated reports across
 * all instances.
 */
#include "storage/saves/AnalyticEvents.h"

#include <algorithm>
#include <filesystem>

#include "core/app/ApplicationUtils.h"
#include "core/di/ProjectContext.h"
#include "engine/app/Application.h"
#include "engine/base/StackTrace.h"
#include "engine/platform/Tasks.h"
#include "platform/analytics/QuilloraAnalytics.h"
#include "platform/config/IConfigController.h"
#include "storage/saves/Migration.h"
#include "storage/saves/Results.h"

namespace quillora::storage {

namespace {

constexpr std::size_t defaultLengthLimit = 128;
constexpr int incorrectNamingSentLimit = 20;

std::string kilobytes(double bytes) {
    return fmt::format("{:.2f} KB", bytes / 1024);
}

/// In characters, not bytes.
void cut(std::string& text, std::size_t length) {
    // UTF-8 bytes of the form 10xxxxxx continue a character, all others begin one.
    const auto isStart = [](char c) { return (c & 0xC0) != 0x80; };
    // Cuts where the first surplus character begins, so no character is split. With a length of 2,
    // "aéb" is cut before "b" and keeps three bytes; a text of exactly that length stays whole.
    for (std::size_t i = 0; i < text.size(); ++i)
        if (isStart(text[i]) && length-- == 0) return text.resize(i);
}

}  // namespace

std::string Describe(const std::exception& exception) {
    return fmt::format("{} | {}", exception.what(), engine::stackOfThrow(exception));
}

std::int64_t Disk::GetAvailableBytes() const {
    return engine::app().tasks().runOnMain([this] { return _nimboUtils->GetAvailableDiskMemoryBytes(); }).get();
}

AnalyticEvents::AnalyticEvents(std::shared_ptr<Disk> disk)
    : _disk(std::move(disk)), _persistentDataPath(utils::ApplicationUtils::PersistentDataPath()) {}

void AnalyticEvents::SendReadFailure(const ReadResult& result) {
    // A cancelled read was wanted by the caller and is no failure to report.
    if (result.FailureReason == ReadFailureReason::OperationCanceled) return;
    Send({"read_failure", ExtractRelativePath(result.Backups.FullPath()),
          fmt::format("failure: {} | backups: {} | {}", engine::enumName(result.FailureReason), result.Backups.Count(),
                      result.Exception)});
}

void AnalyticEvents::SendBackupRestoreFailure(const ReadResult& result, const std::string& fullPath) {
    Send({"restore_backup_failure", ExtractRelativePath(fullPath),
          fmt::format("failure: {}  | {}", engine::enumName(result.FailureReason), result.Exception)});
}

void AnalyticEvents::SendBackupSuccessfullyRestored(const ReadResult& main, const std::string& fullPath) {
    Send({"restore_backup_success", ExtractRelativePath(fullPath),
          fmt::format("main failure: {}  | {}", engine::enumName(main.FailureReason), main.Exception)});
}

void AnalyticEvents::SendAllBackupsRestoreFailure(const std::string& fullPath) {
    Send({"all_backups_restore_failure", ExtractRelativePath(fullPath), {}});
}

void AnalyticEvents::SendDeserializationFailure(const std::string& fullPath) {
    Send({"deserialization_failure", ExtractRelativePath(fullPath), {}});
}

void AnalyticEvents::SendDeleteFailure(const std::string& error, const std::string& fullPath) {
    Send({"delete_failure", ExtractRelativePath(fullPath), error});
}

void AnalyticEvents::SendWriteFailure(const WriteResult& result, const std::string& fullPath,
                                      std::optional<std::size_t> fileSizeBytes) {
    if (result.FailureReason == WriteFailureReason::OperationCanceled) return;
    // Only the first full disk is reported while the program runs. exchange lets a single thread
    // through even when several fail at once, and the check before it keeps other failures from
    // using up that one report.
    if (result.FailureReason == WriteFailureReason::OutOfDiskSpace && _OutOfDiskSpaceEventSent.exchange(true)) return;
    const auto size = fileSizeBytes ? kilobytes(static_cast<double>(*fileSizeBytes)) : "undefined";
    // Everything is captured by value, since the caller goes on without waiting and its result may
    // be gone by then. The free space is therefore that of the moment when the task runs, not of
    // the failure.
    engine::app().post([self = shared_from_this(), result, fullPath, size] {
        try {
            const auto available = kilobytes(static_cast<double>(self->_disk->GetAvailableBytes()));
            self->Send({"write_failure", self->ExtractRelativePath(fullPath),
                        fmt::format("failure: {} | available: {} | file size: {} | {}",
                                    engine::enumName(result.FailureReason), available, size, result.Exception)});
        } catch (const std::exception& exception) {
            // When the free space can't be found out, this report goes out in place of the write
            // failure.
            self->SendUnexpectedTaskException(exception);
        }
    });
}

void AnalyticEvents::SendIncorrectBackupNamingError(const std::vector<std::string>& backups) {
    // The count is taken before it is raised, so calls that see 0 to 19 get through and the 21st
    // is the first to be dropped.
    if (_IncorrectNamingSentCount++ >= incorrectNamingSentLimit) return;
    std::string files;
    for (const auto& file : backups) files += (files.empty() ? "" : " | ") + ExtractRelativePath(file);
    Send({"incorrect_backup_naming_failure", files, {}});
}

void AnalyticEvents::SendMigrationFailure(const MigrationInfo& info, MigrationFailureReason reason,
                                          const std::string& error) {
    std::string files;
    // Joins the paths into one source, earliest first, as "a | b".
    for (const auto& file : info.FullPathsFromEarlyToLate)
        files += (files.empty() ? "" : " | ") + ExtractRelativePath(file);
    Send({"migration_failure", files,
          fmt::format("failure: {} | target file name: {} | target directory: {} | {}", NameOf(reason),
                      info.TargetFileName, ExtractRelativePath(info.TargetDirectory), error)});
}

void AnalyticEvents::SendIncorrectPathOnDataWrapperCreation(const std::string& directory, const std::string& fileName,
                                                            std::string_view wrapper, const std::string& error) {
    // There is no source here, as the path itself is what was wrong. It goes into the message as
    // it was given.
    Send({"incorrect_path_on_data_wrapper_creation",
          {},
          fmt::format("directory: {} | file name: {} | wrapper name: {} | {}", directory, fileName, wrapper, error)});
}

void AnalyticEvents::SendUnexpectedTaskException(const std::exception& exception) {
    Send({"unexpected_task_exception", {}, Describe(exception)});
}

// Works on the text alone, so the file needn't exist. With the data folder "/data/app",
// "/data/app/saves/a" gives "saves/a", and a path outside it begins with "..".
std::string AnalyticEvents::ExtractRelativePath(const std::string& fullPath) const {
    return fullPath.empty() ? "" : std::filesystem::path(fullPath).lexically_relative(_persistentDataPath).string();
}

// The reason is only a view and is read after the caller has returned, so it must be a string
// literal or live as long.
void AnalyticEvents::Send(Report report) {
    engine::app().post([self = shared_from_this(), report = std::move(report)] {
        auto& event = platform::QuilloraAnalytics::Create("game_handled_exception");
        event.AddParam("module", "local_data_storage").AddParam("version", "1.0.3");
        event.AddParamIfNotNull("source", report.source).AddParam("reason", report.reason);
        // Reports without details, such as a failed deserialization, carry no message parameter.
        if (report.message) event.AddParamWithValidation("message", self->ValidateMessage(*report.message));
        event.Send(false, "SendAsync");
    });
}

// Replaces the data folder before it cuts. The other way round, a cut within the folder's path
// would leave a piece that is no longer recognized.
std::string AnalyticEvents::ValidateMessage(std::string message) {
    for (auto at = message.find(_persistentDataPath); at != std::string::npos;
         at = message.find(_persistentDataPath, at))
        message.replace(at, _persistentDataPath.size(), "_persistentDataPath");
    if (IsLengthLimitEnabled()) cut(message, defaultLengthLimit);
    return message;
}

bool AnalyticEvents::IsLengthLimitEnabled() {
    engine::Ref<platform::IConfigController> config;
    // The configuration is asked until it has loaded once, and that answer then stays. Before that
    // the limit applies, so early messages are cut too.
    if (!_isLogLengthLimitEnabled && core::ProjectContext::TryGetInstance(config) && config->IsConfigLoaded())
        _isLogLengthLimitEnabled = config->GetConfigValue("lds_limit_logs", 1) == 1;
    return _isLogLengthLimitEnabled.value_or(true);
}

}  // namespace quillora::storage
