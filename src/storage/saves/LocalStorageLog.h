#pragma once

#include <filesystem>
#include <string>

namespace quillora::storage {

class AnalyticEvents;

struct LocalStorageLog {
    /// Lists what lies below the folder, for whoever looks for a fault: each record with its files and their write
    /// times in UTC, then all other files.
    static std::string LogFilesInfo(const std::filesystem::path& dataPath, AnalyticEvents& analytic);
};

}  // namespace quillora::storage
