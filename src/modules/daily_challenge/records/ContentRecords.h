#pragma once

// Which months there are and where their puzzles lie: as the service tells it, and as it is kept.

#include <string>
#include <vector>

#include "engine/base/Reflect.h"
#include "storage/record/Dictionary.h"
#include "storage/record/Record.h"

namespace quillora::daily {

/// One month.
struct DailyChallengeBackendContentModel {
    std::uint32_t Date = 0;  ///< seconds since 1970 of its first day
    std::uint32_t FileId = 0;
    std::uint32_t AwardId = 0;  ///< of its cup; 0 is none
    std::uint32_t UpdatedAt = 0;

    // clang-format off
    static constexpr auto record = describe(ClassId{102}, "DailyChallengeBackendContentModel",
        field<1>(&DailyChallengeBackendContentModel::Date), field<2>(&DailyChallengeBackendContentModel::FileId),
        field<3>(&DailyChallengeBackendContentModel::AwardId), field<4>(&DailyChallengeBackendContentModel::UpdatedAt));
    // clang-format on
    REFLECT(DailyChallengeBackendContentModel, (), Date, FileId, AwardId, UpdatedAt)
};

/// The package of a month's puzzles.
struct DailyChallengeBackendFileModel {
    std::uint32_t FileId = 0;
    std::string Url;  ///< below a host's address
    std::uint32_t Crc = 0;
    std::uint32_t UpdatedAt = 0;

    // clang-format off
    static constexpr auto record = describe(ClassId{103}, "DailyChallengeBackendFileModel",
        field<1>(&DailyChallengeBackendFileModel::FileId), field<2>(&DailyChallengeBackendFileModel::Url),
        field<3>(&DailyChallengeBackendFileModel::Crc), field<4>(&DailyChallengeBackendFileModel::UpdatedAt));
    // clang-format on
    REFLECT(DailyChallengeBackendFileModel, (), FileId, Url, Crc, UpdatedAt)
};

/// The service's answer.
struct DailyChallengeBackendResponseModel {
    std::vector<DailyChallengeBackendContentModel> Content;
    std::vector<DailyChallengeBackendFileModel> Files;
    std::vector<std::string> Cdn;
    bool IsRepeatable = false;  ///< a month's package may stand in for the same month of another year

    /// The first of that month, in seconds since 1970, or none.
    const DailyChallengeBackendContentModel* FindContent(std::uint32_t month) const;
    /// The first with that id, or none.
    const DailyChallengeBackendFileModel* FindFile(std::uint32_t fileId) const;
    /// The newest month first, except that the given one changes places with it.
    void SortContent(std::uint32_t currentMonth);

    // clang-format off
    static constexpr auto record = describe(ContainerId{100}, ClassId{101}, "DailyChallengeBackendResponseModel",
        array<1>(&DailyChallengeBackendResponseModel::Content), array<2>(&DailyChallengeBackendResponseModel::Files),
        array<3>(&DailyChallengeBackendResponseModel::Cdn),
        field<4>(&DailyChallengeBackendResponseModel::IsRepeatable));
    // clang-format on
    REFLECT(DailyChallengeBackendResponseModel, (), Content, Files, Cdn, IsRepeatable)
};

/// The file "ResourcesManagerData".
struct DailyChallengeBackendDataModel {
    DailyChallengeBackendResponseModel Response;  ///< the last usable one
    std::uint32_t ServerTime = 0;                 ///< at the last answer; 0 when unknown
    std::string ResponseEtag;

    // clang-format off
    static constexpr auto record = describe(ContainerId{4}, ClassId{5}, "DailyChallengeBackendDataModel",
        field<1>(&DailyChallengeBackendDataModel::Response), field<2>(&DailyChallengeBackendDataModel::ServerTime),
        field<3>(&DailyChallengeBackendDataModel::ResponseEtag));
    // clang-format on
};

/// The file "CacheManagerData".
struct DailyChallengeCacheManagerDataModel {
    using Months = Dictionary<std::uint32_t, DailyChallengeBackendContentModel>;

    Dictionary<std::uint32_t, DailyChallengeBackendFileModel> CachedFiles;  ///< by their ids
    Months CachedContent;                                                   ///< what each month uses now
    Months CachedContentToUpdate;                                           ///< waiting for their packages

    // clang-format off
    static constexpr auto record = describe(ContainerId{6}, ClassId{7}, "DailyChallengeCacheManagerDataModel",
        field<1>(&DailyChallengeCacheManagerDataModel::CachedFiles),
        field<3>(&DailyChallengeCacheManagerDataModel::CachedContent),
        field<4>(&DailyChallengeCacheManagerDataModel::CachedContentToUpdate));
    // clang-format on
};

/// A package on its way from one place to another. No container holds it.
struct DailyChallengeCacheManagerFileToUpdateModel {
    DailyChallengeBackendFileModel File;
    std::string OriginalPackPath, CurrentPackPath;

    std::string ToString() const;

    // clang-format off
    static constexpr auto record = describe(ClassId{8}, "DailyChallengeCacheManagerFileToUpdateModel",
        field<1>(&DailyChallengeCacheManagerFileToUpdateModel::File),
        field<2>(&DailyChallengeCacheManagerFileToUpdateModel::OriginalPackPath),
        field<3>(&DailyChallengeCacheManagerFileToUpdateModel::CurrentPackPath));
    // clang-format on
};

}  // namespace quillora::daily
