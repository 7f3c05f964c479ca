#pragma once

#include <map>
#include <memory>

#include "engine/object/Component.h"
#include "modules/daily_challenge/DailyChallengeInitializationData.h"
#include "modules/daily_challenge/records/ProgressRecords.h"

namespace quillora::daily {

class DailyChallengeAwardsManager;
class DailyChallengeBackendApi;
class DailyChallengeCacheManager;
class DailyChallengeCalendarDataController;
class DailyChallengeCupsProvider;
class DailyChallengeDataController;
class DailyChallengeNotificationController;
class DailyChallengeResourceManager;
class DailyChallengeResourcesProvider;
class DailyChallengeSoundController;
class DailyChallengeSyncController;
class DailyChallengeUiController;

/// The module's root: it makes and owns the services, joins them to the game, and watches the date.
class DailyChallengeController : public engine::Component {
public:
    DailyChallengeController();
    ~DailyChallengeController() override;

    /// Once. Nothing in it waits; the content is looked for from the next frame on.
    void Initialize(DailyChallengeInitializationData data);
    bool IsInitialized() const { return _isInitialized; }

    // These need `Initialize`.
    const DailyChallengeInitializationData& InitializationData() const { return _initializationData; }
    IDailyChallengeAppStateSender& AppStateSender() const { return *_initializationData.AppStateSender; }
    IDailyChallengeAdapterUi& AdapterUi() const { return *_initializationData.AdapterUi; }
    DailyChallengeUiController& Ui() const { return *_uiController; }
    DailyChallengeSyncController& Sync() const { return *_syncController; }
    DailyChallengeResourcesProvider& ResourcesProvider() const { return *_resourcesProvider; }
    DailyChallengeDataController& DataController() const { return *_dataController; }
    DailyChallengeResourceManager& ResourceManager() const { return *_resourceManager; }
    DailyChallengeCacheManager& CacheManager() const { return *_cacheManager; }
    DailyChallengeModuleDataModel& Data() const;
    bool UseCustomImageForDays() const { return _initializationData.Settings->UseCustomImagesForDays(); }
    /// Of the month that the calendar opens on.
    DailyChallengeAnalytics::LoadingState GetPackLoadingState() const;

    // Before `Initialize` these know of no progress.
    float GetProgressForDay(core::DateTime day) const;
    int GetCompletedDaysForMonth(core::DateTime month) const;
    bool IsAvailableDaysInCurrentMonth() const;
    std::vector<core::DateTime> GetCompletedMonthsDates() const;
    /// With the complete days of each.
    std::map<core::DateTime, int> GetAllAvailableMonthsDates() const;
    int GetAvailableDays() const;

    // And these do nothing.
    /// Sets `LastRequestedLevelDate`, and asks the game for that day's level.
    void RequestLevelStart(core::DateTime day, PlayClickSource source);
    void RestartLevelFromLoseScreen() { RequestLevelStart(LastRequestedLevelDate, PlayClickSource::lose_screen); }
    void DisableAutorotation();
    void EnableAutorotation();
    void ForceUpdateContentForMonth(core::DateTime date);

    /// Deletes the stored list of months and every cached package; the player's progress stays.
    static void ClearCacheManagerData();

    core::DateTime LastRequestedLevelDate;
    engine::Event<> OnContentUpdated;
    /// Forward or back.
    engine::Event<> OnDateChanged;

protected:
    void onUpdate() override;

private:
    void CreateServices();
    void BindServices();
    void InitializeServices();
    void Subscribe();
    void OnLevelStarted(core::DateTime day, float progress, PlayClickSource source);
    void OnAwardsRetry();

    DailyChallengeInitializationData _initializationData;
    std::unique_ptr<DailyChallengeDataController> _dataController;
    std::unique_ptr<DailyChallengeCalendarDataController> _calendarDataController;
    std::unique_ptr<DailyChallengeUiController> _uiController;
    std::unique_ptr<DailyChallengeCacheManager> _cacheManager;
    std::unique_ptr<DailyChallengeResourcesProvider> _resourcesProvider;
    std::unique_ptr<DailyChallengeBackendApi> _backendApi;
    std::unique_ptr<DailyChallengeResourceManager> _resourceManager;
    std::unique_ptr<DailyChallengeAwardsManager> _awardsManager;
    std::unique_ptr<DailyChallengeCupsProvider> _cupsProvider;
    std::unique_ptr<DailyChallengeSoundController> _soundController;
    std::unique_ptr<DailyChallengeNotificationController> _notificationController;
    std::unique_ptr<DailyChallengeSyncController> _syncController;
    core::DateTime _today;
    bool _isInitialized = false;

    REFLECT(DailyChallengeController, (engine::Component))
};

}  // namespace quillora::daily
