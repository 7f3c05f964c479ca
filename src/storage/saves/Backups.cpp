#include "storage/saves/Backups.h"

#include <algorithm>
#include <filesystem>

#include "storage/saves/AnalyticEvents.h"

namespace quillora::storage {

namespace fs = std::filesystem;

namespace {

int idOf(const std::string& file) {
    const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    const char tens = file[file.size() - 2], ones = file.back();
    return isDigit(tens) && isDigit(ones) ? (tens - '0') * 10 + ones - '0' : -1;
}

bool areContinuous(const std::vector<int>& ids) {
    return ids.empty() || ids.back() == ids.front() + int(ids.size()) - 1;
}

}  // namespace

bool PathData::TryCreate(const std::string& fullPath, PathData& pathData) {
    const fs::path path(fullPath);
    const bool isValid = path.has_filename() && fullPath.find('\0') == std::string::npos;
    pathData = isValid ? PathData{fullPath, path.parent_path(), path.filename()} : PathData();
    return isValid;
}

Backups::Backups(std::string fullPath) : _fullPath(std::move(fullPath)) {}

Backups::Backups(const PathData& pathData, int saveFilesCount, AnalyticEvents& analytic)
    : _fullPath(pathData.FullPath), _pathData(pathData), _saveFilesCount(saveFilesCount) {
    std::vector<std::string> misnamed;
    std::vector<int> ids;
    for (std::string& file : FindBackups(pathData)) {
        if (const int id = idOf(file); id >= 0)
            ids.push_back(id);
        else
            misnamed.push_back(std::move(file));
    }
    if (!misnamed.empty()) analytic.SendIncorrectBackupNamingError(misnamed);
    Sort(std::move(ids));
}

void Backups::Sort(std::vector<int> ids) {
    std::sort(ids.begin(), ids.end());
    const auto path = [this](int id) {
        return fs::path(_pathData.PathToDirectory) / GetBackupName(_pathData.FileName, id);
    };
    if (!areContinuous(ids)) {
        // The names wrap round at the free one: what follows it is older.
        const auto gap = std::adjacent_find(ids.begin(), ids.end(), [](int a, int b) { return b != a + 1; });
        std::rotate(ids.begin(), gap + 1, ids.end());
    } else if (ids.size() > 1) {
        // No name is free between them when the program ended before it deleted the earliest, or when a lost file was
        // written anew. Then only the time tells them apart.
        std::vector<std::pair<fs::file_time_type, int>> byTime;
        std::error_code gone;
        for (const int id : ids) byTime.emplace_back(fs::last_write_time(path(id), gone), id);
        std::sort(byTime.begin(), byTime.end());
        std::transform(byTime.begin(), byTime.end(), ids.begin(), [](const auto& file) { return file.second; });
    }
    _ids = std::move(ids);
    for (const int id : _ids) _files.push_back(path(id));
}

std::string Backups::GetWritePath() const {
    int id = 0;
    if (!_ids.empty()) {
        const bool isRing = int(_ids.size()) >= _saveFilesCount || areContinuous(_ids);
        const int last = isRing ? _saveFilesCount : int(_ids.size());
        const auto after = [](int id, int last) { return id + 1 <= last ? id + 1 : 0; };
        id = after(_ids.back(), last);
        while (std::find(_ids.begin(), _ids.end(), id) != _ids.end()) id = after(id, _saveFilesCount);
    }
    return fs::path(_pathData.PathToDirectory) / GetBackupName(_pathData.FileName, id);
}

std::string Backups::GetReplaced() const {
    return int(_files.size()) == _saveFilesCount ? _files.front() : std::string();
}

void Backups::DeleteSurplus(AnalyticEvents& analytic) {
    for (; int(_files.size()) > _saveFilesCount; _files.erase(_files.begin()), _ids.erase(_ids.begin()))
        DeleteFile(_files.front(), analytic);
}

bool Backups::IsChecked(const std::string& file) const {
    return std::find(_checked->begin(), _checked->end(), file) != _checked->end();
}

std::string Backups::GetBackupName(const std::string& fileName, int index) {
    return fmt::format("{}{}{:02}", fileName, BackupPostfix, index);
}

std::vector<std::string> Backups::FindBackups(const PathData& pathData) {
    std::vector<std::string> files;
    if (!fs::is_directory(pathData.PathToDirectory)) return files;
    const std::string start = pathData.FileName + std::string(BackupPostfix);
    for (const auto& entry : fs::directory_iterator(pathData.PathToDirectory))
        if (const std::string name = entry.path().filename();
            name.size() == start.size() + 2 && name.starts_with(start))
            files.push_back(entry.path());
    return files;
}

void DeleteFile(const std::string& file, AnalyticEvents& analytic) {
    std::error_code error;
    fs::remove(file, error);
    if (error) analytic.SendDeleteFailure(error.message(), file);
}

}  // namespace quillora::storage
