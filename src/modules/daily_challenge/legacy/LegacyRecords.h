#pragma once

// What versions before 3.0.0 kept as JSON among the settings. A month is named like "5_2023".

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

#include "core/time/DateTime.h"
#include "engine/base/Reflect.h"

namespace quillora::daily {

/// The month's first day; none when the text names no month.
std::optional<core::DateTime> FromDateStringBackend(std::string_view monthText);

/// Members of a JSON object in their stored order, which numbers the packages.
template <class T>
struct ByMonthText : std::vector<std::pair<std::string, T>> {
    using key_type = std::string;
    using mapped_type = T;

    T& operator[](const std::string& monthText) {
        const auto found = std::ranges::find(*this, monthText, &std::pair<std::string, T>::first);
        return found != this->end() ? found->second : this->emplace_back(monthText, T()).second;
    }
};

struct DailyChallengeMonthData {
    std::string Key;
    bool IsAwardReceived = false, IsCompletedMonth = false;
    std::vector<float> Days;

    int Count() const { return Days.empty() ? -1 : static_cast<int>(Days.size()); }
    // Days count from 1. One outside the list reads as -1 and is not written.
    float GetDay(int day) const { return day >= 1 && day <= Count() ? Days[day - 1] : -1; }
    void SetDay(int day, float progress) {
        if (day >= 1 && day <= Count()) Days[day - 1] = progress;
    }
    std::optional<core::DateTime> Date() const { return FromDateStringBackend(Key); }

    REFLECT(DailyChallengeMonthData, (), Key, IsAwardReceived, IsCompletedMonth, Days)
};

struct DailyChallengeCommonData {
    std::string InstallDateRaw, FirstMonthRaw;  ///< ticks in decimal, with the date's kind in the two highest bits
    bool IsTutorialShown = false;
    bool IsCompletedFileMigrationFor270 = false, IsCompletedCacheMigrationFor280 = false,
         IsCompletedCacheMigrationFor300 = false;
    ByMonthText<DailyChallengeMonthData> Months;

    REFLECT(DailyChallengeCommonData, (), InstallDateRaw, FirstMonthRaw, IsTutorialShown,
            IsCompletedFileMigrationFor270, IsCompletedCacheMigrationFor280, IsCompletedCacheMigrationFor300, Months)
};

struct DailyChallengeContent {
    std::string date, dc_path, updated_at;
    std::uint32_t award_id = 0, crc = 0;

    /// The newer month first.
    bool operator<(const DailyChallengeContent& other) const {
        return FromDateStringBackend(date) > FromDateStringBackend(other.date);
    }

    REFLECT(DailyChallengeContent, (), date, dc_path, updated_at, award_id, crc)
};

struct PackToUpdate {
    std::string OriginalPackPath, CurrentPackPath, UpdatedAt, DcPath;
    std::uint32_t AwardId = 0;

    REFLECT(PackToUpdate, (), OriginalPackPath, CurrentPackPath, UpdatedAt, DcPath, AwardId)
};

struct CacheManagerContent {
    std::string DcPath, UpdatedAt;
    std::uint32_t Crc = 0;

    REFLECT(CacheManagerContent, (), DcPath, UpdatedAt, Crc)
};

struct CacheManagerContentToUpdate {
    CacheManagerContent Content;
    std::string OriginalPackPath, CurrentPackPath;

    REFLECT(CacheManagerContentToUpdate, (), Content, OriginalPackPath, CurrentPackPath)
};

struct CacheManagerData {
    // Before 2.8.0.
    ByMonthText<DailyChallengeContent> DailyChallengeContents;
    ByMonthText<PackToUpdate> PacksToUpdates;
    // Since then, with checksums.
    ByMonthText<CacheManagerContent> CacheManagerContents;
    ByMonthText<CacheManagerContentToUpdate> CacheManagerContentsToUpdate;

    REFLECT(CacheManagerData, (), DailyChallengeContents, PacksToUpdates, CacheManagerContents,
            CacheManagerContentsToUpdate)
};

struct ResourceManagerData {
    std::string ConfigHash;
    std::optional<std::vector<DailyChallengeContent>> Content;
    std::string CdnHash, ContentHash;
    std::vector<std::string> Cdn;

    REFLECT(ResourceManagerData, (), ConfigHash, Content, CdnHash, ContentHash, Cdn)
};

struct ServerTime {
    std::uint8_t month = 0;
    std::uint16_t year = 0;

    REFLECT(ServerTime, (), month, year)
};

}  // namespace quillora::daily
