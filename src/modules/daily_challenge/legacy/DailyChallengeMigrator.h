#pragma once

#include "core/data/DataProvider.h"
#include "modules/daily_challenge/legacy/LegacyRecords.h"
#include "modules/daily_challenge/records/ProgressRecords.h"
#include "modules/daily_challenge/settings/DailyChallengeSettings.h"

namespace quillora::daily {

/// Turns what earlier versions kept among the settings into today's files; the old values stay. For a game that still
/// has such data, to be run before the controller starts.
class DailyChallengeMigrator {
public:
    DailyChallengeMigrator(data_management::IDataProvider& dataProvider, const DailyChallengeSettings& settings)
        : _dataProvider(dataProvider), _settings(settings) {}

    /// False when the progress could not be written; the next call tries again.
    bool Migrate();
    /// Months whose names make no date are left out.
    static DailyChallengeModuleDataModel MigrateModuleData(const DailyChallengeCommonData& legacy,
                                                           const DailyChallengeSettings& settings);

private:
    /// Moves the packages' folder.
    void MigrateTo270(DailyChallengeCommonData& legacy);
    /// Gives the packages checksums.
    void MigrateTo280(DailyChallengeCommonData& legacy, CacheManagerData& cache);
    /// Also names the packages by their numbers.
    static DailyChallengeCacheManagerDataModel MigrateCacheManagerData(
        const CacheManagerData& cache, const std::vector<DailyChallengeContent>& contents);
    DailyChallengeBackendDataModel MigrateResourceManagerData(const ResourceManagerData& resources) const;
    void SaveLegacyData(const DailyChallengeCommonData& legacy);

    data_management::IDataProvider& _dataProvider;
    const DailyChallengeSettings& _settings;
};

}  // namespace quillora::daily
