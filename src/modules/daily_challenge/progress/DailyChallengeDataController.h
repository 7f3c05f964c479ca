#pragma once

#include <map>

#include "engine/base/Event.h"
#include "modules/daily_challenge/records/ContentRecords.h"
#include "modules/daily_challenge/records/ProgressRecords.h"

namespace quillora::daily {

class DailyChallengeSettings;

/// Owns what the module saves: the progress of every day, the service's last answer, and the list of cached packages.
/// A month is given by any date in it.
class DailyChallengeDataController : public engine::Tracked {
public:
    using Month = DailyChallengeMonthDataModel;

    /// Reads the three files, and makes those that are missing.
    void Initialize(const DailyChallengeSettings& settings);

    DailyChallengeModuleDataModel& Data() { return _data; }
    DailyChallengeBackendDataModel& BackendData() { return _backendData; }
    DailyChallengeCacheManagerDataModel& CacheManagerData() { return _cacheManagerData; }
    /// Replaces and saves it, and raises `MigrationCompleted`.
    void SetModuleData(DailyChallengeModuleDataModel data);
    /// False when the disk takes it later.
    bool SaveModuleData();
    void SaveBackendData() const;
    void SaveCacheManagerData() const;

    /// From now on it counts, also when the device's date goes back before it.
    void StartDay(core::DateTime date) { _startedDay = date.Date(); }
    /// A complete day never changes again, and a future one not yet.
    void UpdateProgressForDay(core::DateTime date, float progress);
    /// The month's cup has been handed over, or not.
    void UpdateAwardStateForMonth(core::DateTime date, bool state);

    /// A missing record is made, and one with a wrong number of days is repaired; either is saved.
    Month& GetProgressForMonth(core::DateTime monthDate);
    /// The same for several months, with one save.
    void PrepareMonths(const std::vector<core::DateTime>& months);
    float GetProgressForDay(core::DateTime day) { return GetProgressForMonth(day).Days[day.Day() - 1]; }
    int GetCompletedDaysForMonth(core::DateTime month) { return GetProgressForMonth(month).CountCompleteDays(); }
    std::vector<core::DateTime> GetCompletedMonthsDates() const;
    /// The complete days of every stored month.
    std::map<core::DateTime, int> GetAllMonthProgress() const;
    /// Those still to play, up to today.
    int GetAvailableDays() const;
    int GetCompletedCupsCount() const;

    // None when the month has none. Good until the lists change.
    const DailyChallengeBackendContentModel* GetContentByDate(core::DateTime date) const;
    /// The month's own package, which may not have arrived yet.
    const DailyChallengeBackendFileModel* GetFileByDate(core::DateTime date) const;
    /// The package to read: while its own is missing, that of the same month of another year, if the service allows it.
    const DailyChallengeBackendFileModel* GetFileByDateWithRepeatableReplacement(core::DateTime date) const;

    // With the day that has changed.
    engine::Event<core::DateTime> CompletedMonth;
    /// After every change, whatever the progress is now.
    engine::Event<core::DateTime, float> LevelComplete;
    engine::Event<const Month&, core::DateTime> ProgressChanged;

    engine::Event<const Month&, core::DateTime> UpdateAwardState;
    engine::Event<> MigrationCompleted;

protected:
    virtual void OnLevelComplete(core::DateTime date, float progress) { LevelComplete.raise(date, progress); }
    virtual void OnCompletedMonth(core::DateTime date) { CompletedMonth.raise(date); }

private:
    /// The module's data and a copy of it, so that one damaged file costs no won day.
    void SaveWonDays();
    /// True when it had to.
    bool RepairMonth(core::DateTime monthDate);
    const DailyChallengeBackendFileModel* FindFileOnDisk(const DailyChallengeBackendContentModel& content) const;

    DailyChallengeModuleDataModel _data;
    DailyChallengeBackendDataModel _backendData;
    DailyChallengeCacheManagerDataModel _cacheManagerData;
    std::optional<core::DateTime> _startedDay;
};

}  // namespace quillora::daily
