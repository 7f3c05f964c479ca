/*
 * Walks the folder once to sort its regular files into records and others, then lists each
 * record's ring and writes out the rest by name. Records whose path `PathData` refuses are left
 * out.
 */
#include "storage/saves/LocalStorageLog.h"

#include <fmt/chrono.h>

#include "storage/saves/Backups.h"

namespace quillora::storage {

namespace fs = std::filesystem;

namespace {

constexpr int ListedRingSize = 11;

// The file clock's epoch is up to the platform, so the time goes through the system clock before
// it is formatted.
std::string WriteTimeOf(const fs::path& file) {
    const auto time = std::chrono::file_clock::to_sys(fs::last_write_time(file));
    return fmt::format("{:%m/%d/%Y %H:%M:%S}", fmt::gmtime(std::chrono::system_clock::to_time_t(time)));
}

}  // namespace

std::string LocalStorageLog::LogFilesInfo(const fs::path& dataPath, AnalyticEvents& analytic) {
    std::set<fs::path> records, others;
    for (const auto& entry : fs::recursive_directory_iterator(dataPath)) {
        if (!entry.is_regular_file()) continue;
        const std::string name = entry.path().filename();
        // The text before the postfix names the record, so several files of a ring give the same
        // path, and the set keeps one of it.
        if (const auto postfix = name.find(Backups::BackupPostfix); postfix != std::string::npos)
            records.insert(entry.path().parent_path() / name.substr(0, postfix));
        else
            others.insert(entry.path());
    }

    std::string text = "Captured Files: \n";
    for (const fs::path& record : records) {
        PathData pathData;
        if (!PathData::TryCreate(record, pathData)) continue;
        text += fmt::format("\nfile: {} - backups from early to late:\n", pathData.FileName);
        const Backups backups(pathData, ListedRingSize, analytic);
        for (const fs::path file : backups.SortedBackups())
            text += fmt::format(" -- {} - last write time: {}\n", file.filename().string(), WriteTimeOf(file));
    }
    text += "Other Files: \n";
    for (const fs::path& file : others) text += fmt::format(" - {}\n", file.filename().string());
    return text;
}

}  // namespace quillora::storage
