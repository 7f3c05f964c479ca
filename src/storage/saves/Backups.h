#pragma once

#include <memory>
#include <string>
#include <vector>

namespace quillora::storage {

class AnalyticEvents;

/// A record's path: its folder and its name, without the suffix that each of its files has.
struct PathData {
    std::string FullPath, PathToDirectory, FileName;

    /// False for an empty path or one that no file can have.
    static bool TryCreate(const std::string& fullPath, PathData& pathData);
};

/// The files that keep one record, as they were when this view was made. Every write adds a file, the newest counts,
/// and the older ones serve when it can't be used. They are named "<record>_back00", "_back01" and so on, with one
/// number more than there are files to keep, so the next write always has a free name.
class Backups {
public:
    static constexpr std::string_view BackupPostfix = "_back";

    /// No files.
    explicit Backups(std::string fullPath);
    Backups(const PathData& pathData, int saveFilesCount, AnalyticEvents& analytic);

    bool IsEmpty() const { return _files.empty(); }
    std::size_t Count() const { return _files.size(); }
    /// From the earliest to the newest.
    const std::vector<std::string>& SortedBackups() const { return _files; }
    const std::string& FullPath() const { return _fullPath; }
    const std::string& GetLatest() const { return _files.back(); }
    /// What makes the next write the newest file, by the names alone.
    struct NextWrite {
        std::string Path;
        std::vector<std::string> InTheWay;  ///< to go before the file takes its place; never the newest one
        std::string Replaced;               ///< to go after that; none while there is room for one more
    };
    NextWrite PlanWrite() const;
    /// Deletes the earliest files when there are more than may be kept.
    void DeleteSurplus(AnalyticEvents& analytic);

    /// For a view that only reads: the spare, if there is one, counts as the earliest file. See `Flusher`.
    void AddSpare();

    // What a read has tried already; copies of this view share it.
    void AddChecked(const std::string& file) const { _checked->push_back(file); }
    bool IsChecked(const std::string& file) const;

    static std::string GetBackupName(const std::string& fileName, int index);
    static std::string GetSparePath(const PathData& pathData) { return pathData.FullPath + ".spare"; }
    /// The folder's files that belong to the record, also those with a name that no write gives.
    static std::vector<std::string> FindBackups(const PathData& pathData);

private:
    void Sort(std::vector<int> ids);
    std::string PathOf(int id) const;

    std::string _fullPath;
    PathData _pathData;
    int _saveFilesCount = 0;
    std::vector<std::string> _files;
    std::vector<int> _ids;  // the numbers in their names, in the same order
    std::shared_ptr<std::vector<std::string>> _checked = std::make_shared<std::vector<std::string>>();
};

/// Reports a file that can't be deleted, and answers false; a missing one is no error.
bool DeleteFile(const std::string& file, AnalyticEvents& analytic);

}  // namespace quillora::storage
