/*
 * Finds the numbered files of a record, puts them in order of age and plans which name the next
 * write takes. The numbers run from 0 to _saveFilesCount and then begin again, and the free one
 * between them shows where the newest file ends and the earliest begins. The constructor fills
 * _ids and _files in the same order, and planning and deleting rely on that. PlanWrite itself
 * changes nothing on the disk; its result tells the caller what to remove and when.
 */
#include "storage/saves/Backups.h"

#include <algorithm>
#include <filesystem>

#include "engine/platform/Files.h"
#include "storage/saves/AnalyticEvents.h"

namespace quillora::storage {

namespace fs = std::filesystem;

namespace {

// Needs at least two characters, which the names from FindBackups have. "_back07" gives 7, and -1
// stands for a name that doesn't end in two digits.
int idOf(const std::string& file) {
    const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    const char tens = file[file.size() - 2], ones = file.back();
    return isDigit(tens) && isDigit(ones) ? (tens - '0') * 10 + ones - '0' : -1;
}

bool areContinuous(const std::vector<int>& ids) {
    return ids.empty() || ids.back() == ids.front() + int(ids.size()) - 1;
}

/// From the earliest to the newest. The numbers wrap round at the first free one: what follows it is older.
std::vector<int> inRingOrder(std::vector<int> ids) {
    std::sort(ids.begin(), ids.end());
    const auto gap = std::adjacent_find(ids.begin(), ids.end(), [](int a, int b) { return b != a + 1; });
    // Of 0, 1 and 3 the gap follows 1, so the order becomes 3, 0, 1 and 1 is the newest. Without a
    // gap the highest number is the newest.
    if (gap != ids.end()) std::rotate(ids.begin(), gap + 1, ids.end());
    return ids;
}

}  // namespace

bool PathData::TryCreate(const std::string& fullPath, PathData& pathData) {
    const fs::path path(fullPath);
    // A path that ends in a separator has no file name, and a null character would end the name
    // early for the system.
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
    _ids = inRingOrder(std::move(ids));
    if (int(_ids.size()) > _saveFilesCount && areContinuous(_ids)) {
        // No number is free when the program ended before it deleted the earliest. Only the time tells them apart then.
        std::vector<std::pair<fs::file_time_type, int>> byTime;
        std::error_code gone;
        // A file whose time can't be read gets the smallest time there is, so it isn't taken for
        // the newest while another has a real one.
        for (const int id : _ids) byTime.emplace_back(fs::last_write_time(PathOf(id), gone), id);
        // Puts the newest last and keeps the ring's order. If 1 is the newest of 0 to 3, the
        // result is 2, 3, 0, 1.
        std::ranges::rotate(_ids, std::ranges::find(_ids, std::ranges::max(byTime).second) + 1);
    }
    for (const int id : _ids) _files.push_back(PathOf(id));
}

std::string Backups::PathOf(int id) const {
    return fs::path(_pathData.PathToDirectory) / GetBackupName(_pathData.FileName, id);
}

Backups::NextWrite Backups::PlanWrite() const {
    if (_ids.empty()) return {PathOf(0)};
    const bool isRing = int(_ids.size()) >= _saveFilesCount || areContinuous(_ids);
    // With three files to keep, 1, 2 and 3 are followed by 0. With five to keep and only 2, 3 and
    // 5 there, the newest is 3, and 0 follows as well.
    const int id = _ids.back() < (isRing ? _saveFilesCount : int(_ids.size())) ? _ids.back() + 1 : 0;

    NextWrite write{PathOf(id)};
    std::vector<int> ring = _ids;
    ring.push_back(id);
    if (int(ring.size()) > _saveFilesCount) {
        write.Replaced = _files.front();
        ring.erase(ring.begin());
    }
    // Where a file was lost, the new one may close a gap, and those behind the gap would pass for newer.
    for (; inRingOrder(ring).back() != id; ring.erase(ring.begin())) write.InTheWay.push_back(PathOf(ring.front()));
    if (!write.InTheWay.empty() && !write.Replaced.empty())
        write.InTheWay.insert(write.InTheWay.begin(), std::exchange(write.Replaced, {}));
    return write;
}

// The spare has no number, so from here on _files and _ids no longer match, and neither PlanWrite
// nor DeleteSurplus may follow.
void Backups::AddSpare() {
    std::error_code unknown;
    if (const std::string spare = GetSparePath(_pathData); fs::exists(spare, unknown))
        _files.insert(_files.begin(), spare);
}

void Backups::DeleteSurplus(AnalyticEvents& analytic) {
    // An entry leaves the lists even if its file can't be deleted, so the loop ends in any case.
    for (; int(_files.size()) > _saveFilesCount; _files.erase(_files.begin()), _ids.erase(_ids.begin()))
        DeleteFile(_files.front(), analytic);
}

bool Backups::IsChecked(const std::string& file) const {
    return std::find(_checked->begin(), _checked->end(), file) != _checked->end();
}

// FindBackups accepts exactly two characters after the postfix, so numbers must stay below 100.
std::string Backups::GetBackupName(const std::string& fileName, int index) {
    return fmt::format("{}{}{:02}", fileName, BackupPostfix, index);
}

std::vector<std::string> Backups::FindBackups(const PathData& pathData) {
    std::vector<std::string> files;
    // A record that was never written may have no folder yet, and the iterator would throw on
    // that.
    if (!fs::is_directory(pathData.PathToDirectory)) return files;
    const std::string start = pathData.FileName + std::string(BackupPostfix);
    for (const auto& entry : fs::directory_iterator(pathData.PathToDirectory))
        if (const std::string name = entry.path().filename();
            name.size() == start.size() + 2 && name.starts_with(start))
            files.push_back(entry.path());
    return files;
}

bool DeleteFile(const std::string& file, AnalyticEvents& analytic) {
    try {
        engine::removeFile(file);
        return true;
    } catch (const fs::filesystem_error& error) {
        analytic.SendDeleteFailure(error.code().message(), file);
        return false;
    }
}

}  // namespace quillora::storage
