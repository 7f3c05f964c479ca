/*
 * Gives the old files the names of a record's ring, in the order from early to late, and turns
 * each failure into a report and false. Nothing is moved unless the info is valid and the target
 * names are free.
 */
#include "storage/saves/Migration.h"

#include <filesystem>

#include "storage/saves/AnalyticEvents.h"
#include "storage/saves/Backups.h"

namespace quillora::storage {

namespace fs = std::filesystem;

bool MigrationInfo::IsValid() const {
    return !TargetFileName.empty() && fs::path(TargetDirectory).is_absolute() && !FullPathsFromEarlyToLate.empty();
}

std::string_view NameOf(MigrationFailureReason reason) {
    switch (reason) {
        case MigrationFailureReason::InvalidMigrationInfo:
            return "InvalidMigrationInfo";
        case MigrationFailureReason::DataAlreadyExistsOnDisk:
            // The escape is the Cyrillic capital O, not the Latin one, so the text differs from
            // the enumerator's name.
            return "DataAlreadyExists\u041EnDisk";  // sent so ever since
        default:
            return "Undefined";
    }
}

Migration::Migration(int saveFilesCount, std::shared_ptr<AnalyticEvents> analytic)
    : _saveFilesCount(saveFilesCount), _analytic(std::move(analytic)) {}

bool Migration::TryMigrate(const MigrationInfo& info) const {
    if (!info.IsValid()) {
        _analytic->SendMigrationFailure(info, MigrationFailureReason::InvalidMigrationInfo, {});
        return false;
    }
    try {
        if (TryMoveAndDeleteFiles(info)) return true;
        _analytic->SendMigrationFailure(info, MigrationFailureReason::DataAlreadyExistsOnDisk, {});
    } catch (const std::exception& error) {
        _analytic->SendMigrationFailure(info, MigrationFailureReason::Undefined, error.what());
    }
    return false;
}

bool Migration::TryMoveAndDeleteFiles(const MigrationInfo& info) const {
    const auto& files = info.FullPathsFromEarlyToLate;
    const auto target = [&](std::size_t i) {
        return fs::path(info.TargetDirectory) / Backups::GetBackupName(info.TargetFileName, static_cast<int>(i));
    };
    // Of more files than are kept, the latest count.
    const std::size_t kept = std::min<std::size_t>(files.size(), _saveFilesCount), surplus = files.size() - kept;
    // Checked for all targets before the first move, as a rename would replace an existing file.
    for (std::size_t i = 0; i < kept; ++i)
        if (fs::exists(target(i))) return false;
    fs::create_directories(info.TargetDirectory);
    // With 5 files and a limit of 3, surplus is 2: files 2, 3 and 4 become ids 0, 1 and 2, then
    // files 0 and 1 are deleted.
    for (std::size_t i = 0; i < kept; ++i) fs::rename(files[surplus + i], target(i));
    for (std::size_t i = 0; i < surplus; ++i) fs::remove(files[i]);
    return true;
}

}  // namespace quillora::storage
