/*
 * Keeps the package files on disk in step with a record of them that the data controller holds. An
 * answer of the service goes through UpdateContent month by month, then DeleteUnusedFiles, and
 * CollectFilesToFetch lists what to download. SaveFile stores a package that has arrived, and
 * ApplyUpdates then moves the waiting months over to it. A file and its record entry can exist
 * without each other, so both are tested before a month counts as playable.
 */
#include "modules/daily_challenge/content/DailyChallengeCacheManager.h"

#include "core/app/ApplicationUtils.h"
#include "engine/platform/Files.h"
#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "storage/files/CrcCalculator.h"

namespace quillora::daily {

namespace fs = std::filesystem;

fs::path DailyChallengeCacheManager::GetFolder() {
    return utils::ApplicationUtils::OpsResources() / Constants::PackageId;
}

bool DailyChallengeCacheManager::IsFileExists(const File* file) {
    std::error_code unknown;
    return file && fs::is_regular_file(GetPath(file->FileId), unknown);
}

bool DailyChallengeCacheManager::IsFileDataExists(const File* file) const {
    return file && Record().CachedFiles.contains(file->FileId);
}

bool DailyChallengeCacheManager::CheckCrc(std::span<const std::byte> bytes, const File& file, std::string_view source) {
    if (data_management::CrcCalculator::GetCrc(bytes) == file.Crc) return true;
    Analytics::SendGameHandledException(source, Analytics::GameHandledException::read_exception,
                                        GetPath(file.FileId).native(), "crc is invalid");
    return false;
}

bool DailyChallengeCacheManager::IsSameOrNewerFileExists(const File* file, FileCheckFailReason& reason) const {
    const File* cached = file ? Record().CachedFiles.find(file->FileId) : nullptr;
    // The bytes are checked against the cached record, not against the file on offer. An intact
    // older package thus gives UpdatedAt instead of Crc, and CollectFilesToFetch leaves it in
    // place until its successor arrives.
    const auto bytes = cached ? engine::readFile(GetPath(cached->FileId)) : std::nullopt;
    if (!bytes)
        reason = FileCheckFailReason::FileNotExist;
    else if (!CheckCrc(*bytes, *cached, "CacheManager.IsSameOrNewerFileExists"))
        reason = FileCheckFailReason::Crc;
    else
        reason = cached->UpdatedAt < file->UpdatedAt ? FileCheckFailReason::UpdatedAt : FileCheckFailReason::None;
    return reason == FileCheckFailReason::None;
}

bool DailyChallengeCacheManager::SaveFile(std::span<const std::byte> data, const File& file) {
    if (!CheckCrc(data, file, "CacheManager")) return false;
    try {
        fs::create_directories(GetFolder());
        engine::replaceFile(GetPath(file.FileId), data);
    } catch (const fs::filesystem_error& error) {
        using Events = DailyChallengeAnalytics;
        Events::DailyChallengeError(Events::ErrorCode::WriteToFile, error, Events::ErrorType::os);
        return false;
    }
    // Recorded only after the write, so a package that failed its check or threw on writing never
    // gets an entry with the new checksum and date.
    Record().CachedFiles[file.FileId] = file;
    _dataController.SaveCacheManagerData();
    return true;
}

bool DailyChallengeCacheManager::DeleteFile(const File& file) {
    std::error_code stays;
    // True only when a recorded file was really removed; a missing file or a failed removal gives
    // false.
    return IsFileDataExists(&file) && fs::remove(GetPath(file.FileId), stays);
}

void DailyChallengeCacheManager::DeleteFileData(const File& file) {
    Record().CachedFiles.erase(file.FileId);
}

void DailyChallengeCacheManager::AddContentToCached(const Content& content) {
    Record().CachedContent[content.Date] = content;
    _dataController.SaveCacheManagerData();
}

void DailyChallengeCacheManager::AddContentToUpdate(const Content& content) {
    Record().CachedContentToUpdate[content.Date] = content;
    _dataController.SaveCacheManagerData();
}

void DailyChallengeCacheManager::ApplyUpdates(const File& file) {
    // A copy, since the loop erases from the map that it would otherwise walk.
    const auto waiting = Record().CachedContentToUpdate;
    if (waiting.empty()) return;
    for (const auto& [month, content] : waiting) {
        if (content.FileId != file.FileId) continue;
        Record().CachedContent[month] = content;
        Record().CachedContentToUpdate.erase(month);
    }
    _dataController.SaveCacheManagerData();
}

void DailyChallengeCacheManager::UpdateContent(const Content& offered) {
    const Content* used = Record().CachedContent.find(offered.Date);
    // Equal dates count as known: an offer of 50 is ignored while an entry of 50 or 60 is in use,
    // and an offer of 70 goes on.
    if (used && used->UpdatedAt >= offered.UpdatedAt) return;
    // With no package on disk there is nothing older to play meanwhile, so the new entry is taken
    // at once.
    if (!used || !IsFileExists(Record().CachedFiles.find(used->FileId))) return AddContentToCached(offered);

    const File* file = _dataController.BackendData().Response.FindFile(offered.FileId);
    if (!file) return;
    const File* copy = Record().CachedFiles.find(file->FileId);
    const bool hasArrived = copy && copy->UpdatedAt == file->UpdatedAt && IsFileExists(copy);
    // Under the same id the new package overwrites the old one at the same path, so waiting would
    // keep no older package apart.
    if (file->FileId == used->FileId || hasArrived)
        AddContentToCached(offered);
    else
        AddContentToUpdate(offered);
}

void DailyChallengeCacheManager::DeleteUnusedFiles() {
    // A copy to strike out from, which also lets the last loop erase from the record. There
    // DeleteFile has to come first, as it refuses a file that is no longer on record.
    auto unused = Record().CachedFiles;
    for (const File& file : _dataController.BackendData().Response.Files) unused.erase(file.FileId);
    for (const auto& [month, content] : Record().CachedContent) unused.erase(content.FileId);
    for (const auto& [fileId, file] : unused) {
        DeleteFile(file);
        DeleteFileData(file);
    }
}

std::vector<DailyChallengeBackendFileModel> DailyChallengeCacheManager::CollectFilesToFetch() {
    std::vector<File> files;
    for (const auto* months : {&Record().CachedContent, &Record().CachedContentToUpdate})
        for (const auto& [month, content] : *months) {
            const File* file = _dataController.BackendData().Response.FindFile(content.FileId);
            FileCheckFailReason reason;
            // Months may share a package, which is then listed once.
            if (!file || std::ranges::count(files, file->FileId, &File::FileId) > 0) continue;
            if (IsSameOrNewerFileExists(file, reason)) continue;
            if (reason == FileCheckFailReason::Crc) DeleteFile(*file);
            files.push_back(*file);
        }
    return files;
}

}  // namespace quillora::daily
