#pragma once

#include <optional>
#include <span>

#include "modules/daily_challenge/records/ProgressRecords.h"
#include "storage/Bytes.h"

namespace quillora::daily {

struct DailyChallengeCommonData;
class DailyChallengeDataController;
class DailyChallengeSettings;

/// For a game that carries the progress from device to device: of two copies, the better of each day counts.
class DailyChallengeSyncController {
public:
    DailyChallengeSyncController(DailyChallengeDataController& dataController, const DailyChallengeSettings& settings)
        : _dataController(dataController), _settings(settings) {}

    std::optional<Bytes> GetSyncData() const;
    /// False when the bytes are not what `GetSyncData` gives.
    bool SetSyncData(std::span<const std::byte> bytes);
    void SetModuleData(const DailyChallengeModuleDataModel& external);
    void SetLegacyModuleData(const DailyChallengeCommonData& legacy);

    static DailyChallengeModuleDataModel MergeData(DailyChallengeModuleDataModel merged,
                                                   const DailyChallengeModuleDataModel& external);
    static void MergeMonthData(DailyChallengeMonthDataModel& month, const DailyChallengeMonthDataModel& external);

private:
    DailyChallengeDataController& _dataController;
    const DailyChallengeSettings& _settings;
};

}  // namespace quillora::daily
