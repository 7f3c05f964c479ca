#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace quillora::storage {

class AnalyticEvents;

/// A record that an older version of the game kept in plain files.
struct MigrationInfo {
    std::string TargetFileName, TargetDirectory;
    std::vector<std::string> FullPathsFromEarlyToLate;

    bool IsValid() const;
};

enum class MigrationFailureReason { Undefined, InvalidMigrationInfo, DataAlreadyExistsOnDisk };
/// As analytics knows the reason.
std::string_view NameOf(MigrationFailureReason reason);

/// Moves old files to where a record's data wrapper finds them. Call it before the wrapper is made.
class Migration {
public:
    Migration(int saveFilesCount, std::shared_ptr<AnalyticEvents> analytic);

    /// False, with a report, when there is data already or a file can't be moved.
    bool TryMigrate(const MigrationInfo& migrationInfo) const;

private:
    bool TryMoveAndDeleteFiles(const MigrationInfo& migrationInfo) const;

    const int _saveFilesCount;
    const std::shared_ptr<AnalyticEvents> _analytic;
};

}  // namespace quillora::storage
