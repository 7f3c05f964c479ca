#pragma once

#include <filesystem>
#include <span>

#include "modules/daily_challenge/progress/DailyChallengeDataController.h"

namespace quillora::daily {

enum class FileCheckFailReason { None, FileNotExist, Crc, UpdatedAt };

/// The folder of the months' packages, and the record of what is in it.
class DailyChallengeCacheManager : public engine::Tracked {
public:
    using File = DailyChallengeBackendFileModel;
    using Content = DailyChallengeBackendContentModel;

    explicit DailyChallengeCacheManager(DailyChallengeDataController& dataController)
        : _dataController(dataController) {}

    static std::filesystem::path GetFolder();
    static std::filesystem::path GetPath(std::uint32_t fileId) { return GetFolder() / std::to_string(fileId); }

    // False for no file.
    static bool IsFileExists(const File* file);
    bool IsFileDataExists(const File* file) const;
    /// Its month can be played.
    bool IsFileAndDataExists(const File* file) const { return IsFileDataExists(file) && IsFileExists(file); }
    bool IsSameOrNewerFileExists(const File* file, FileCheckFailReason& reason) const;
    /// The bytes have the file's checksum; otherwise `source` reports that they haven't.
    static bool CheckCrc(std::span<const std::byte> bytes, const File& file, std::string_view source);

    /// Bytes that fail their check, or can't be written, leave the older copy as it is.
    bool SaveFile(std::span<const std::byte> data, const File& file);
    /// Only one that is on record, where it stays.
    bool DeleteFile(const File& file);
    /// Off the record, which is not saved for this.
    void DeleteFileData(const File& file);

    void AddContentToCached(const Content& content);
    void AddContentToUpdate(const Content& content);
    /// The months that have waited for the file use it from now on.
    void ApplyUpdates(const File& file);

    // After an answer of the service has been stored.
    /// A month takes a newer entry at once, unless it can play an older package until the new one has arrived.
    void UpdateContent(const Content& offered);
    /// Those that the answer doesn't list and no month uses.
    void DeleteUnusedFiles();
    /// The months' packages that are missing, outdated or damaged. The damaged ones are deleted.
    std::vector<File> CollectFilesToFetch();

private:
    DailyChallengeCacheManagerDataModel& Record() const { return _dataController.CacheManagerData(); }

    DailyChallengeDataController& _dataController;
};

}  // namespace quillora::daily
