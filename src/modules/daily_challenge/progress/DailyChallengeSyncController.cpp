/*
 * Carries the progress between devices as bytes and folds foreign progress into the player's own.
 * Bytes and legacy data take the same way: both become a module record, are merged with the
 * current one in SetModuleData, and go to the data controller, which saves the result. The two
 * merge methods are static and touch only their arguments.
 */
#include "modules/daily_challenge/progress/DailyChallengeSyncController.h"

#include "modules/daily_challenge/DailyChallengeAnalytics.h"
#include "modules/daily_challenge/legacy/DailyChallengeMigrator.h"
#include "modules/daily_challenge/progress/DailyChallengeDataController.h"
#include "modules/daily_challenge/records/DailyChallengeSerializer.h"

namespace quillora::daily {

using Reason = Analytics::GameHandledException;

std::optional<Bytes> DailyChallengeSyncController::GetSyncData() const {
    Bytes bytes;
    std::string error;
    if (DailyChallengeSerializer::TrySerialize(_dataController.Data(), bytes, &error)) return bytes;
    Analytics::SendGameHandledException("GetSyncData", Reason::serialize_error, "GetSyncData", error);
    return std::nullopt;
}

bool DailyChallengeSyncController::SetSyncData(std::span<const std::byte> bytes) {
    // Empty input is refused without a report, unlike bytes that can't be read.
    if (bytes.empty()) return false;
    std::optional<DailyChallengeModuleDataModel> external;
    std::string error;
    if (!DailyChallengeSerializer::TryDeserialize(bytes, external, &error)) {
        Analytics::SendGameHandledException("SetSyncData", Reason::parse_error, "SetSyncData", error);
        return false;
    }
    SetModuleData(*external);
    return true;
}

void DailyChallengeSyncController::SetModuleData(const DailyChallengeModuleDataModel& external) {
    _dataController.SetModuleData(MergeData(_dataController.Data(), external));
}

void DailyChallengeSyncController::SetLegacyModuleData(const DailyChallengeCommonData& legacy) {
    SetModuleData(DailyChallengeMigrator::MigrateModuleData(legacy, _settings));
}

DailyChallengeModuleDataModel DailyChallengeSyncController::MergeData(DailyChallengeModuleDataModel merged,
                                                                      const DailyChallengeModuleDataModel& external) {
    // The earlier first month wins and brings its own install date, so that both dates come from
    // the same copy.
    if (external.FirstMonthDate < merged.FirstMonthDate) {
        merged.FirstMonthDate = external.FirstMonthDate;
        merged.InstallDate = external.InstallDate;
    }
    merged.IsTutorialShown |= external.IsTutorialShown;
    // A month that only the other copy has is taken over as it is; one that both have is merged
    // day by day.
    for (const auto& [key, month] : external.Months)
        if (!merged.Months.add(key, month)) MergeMonthData(merged.Months[key], month);
    return merged;
}

void DailyChallengeSyncController::MergeMonthData(DailyChallengeMonthDataModel& month,
                                                  const DailyChallengeMonthDataModel& external) {
    // Gives the list the length of its calendar month first; days that were missing start at 0.
    month.Days.resize(month.DaysInMonth());
    // With 0.4 here and 1 there the day becomes 1, and 1.2 is cut to 1. If one side is NaN, fmax
    // takes the other.
    for (std::size_t day = 0; day < std::min(month.Days.size(), external.Days.size()); ++day)
        month.Days[day] = std::clamp(std::fmax(month.Days[day], external.Days[day]), 0.f, 1.f);
    month.IsAwardReceived |= external.IsAwardReceived;
    // Worked out from the merged days, because two incomplete copies can make a full month: days 1
    // to 15 from one, the rest from the other.
    month.IsCompletedMonth = month.IsEveryDayFull();
}

}  // namespace quillora::daily
