/*
 * Builds the daily challenge module and connects it to the game. Initialize makes the services,
 * publishes them in DailyChallengeContext, initializes them and only then subscribes to events,
 * and each stage relies on the one before. Afterwards level events from the game flow into the
 * data controller, and changes in progress flow back to the game through its state sender. The
 * queries read the data controller and return empty results until the initialized flag is set. A
 * check on each update notices when the date changes.
 */
#include "modules/daily_challenge/DailyChallengeController.h"

#include "engine/app/Application.h"
#include "engine/platform/Device.h"
#include "modules/awards/AwardsManager.h"
#include "modules/daily_challenge/DailyChallengeContext.h"
#include "modules/daily_challenge/DailyChallengeTimeManager.h"
#include "modules/daily_challenge/DailyChallengeUiController.h"
#include "modules/daily_challenge/awards/DailyChallengeAwardsManager.h"
#include "modules/daily_challenge/awards/DailyChallengeCupsProvider.h"
#include "modules/daily_challenge/content/DailyChallengeBackendApi.h"
#include "modules/daily_challenge/content/DailyChallengeResourceManager.h"
#include "modules/daily_challenge/content/DailyChallengeResourcesProvider.h"
#include "modules/daily_challenge/progress/DailyChallengeCalendarDataController.h"
#include "modules/daily_challenge/progress/DailyChallengeDataProvider.h"
#include "modules/daily_challenge/progress/DailyChallengeSyncController.h"
#include "modules/daily_challenge/reminders/DailyChallengeNotificationController.h"
#include "modules/daily_challenge/settings/DailyChallengeSoundController.h"

namespace quillora::daily {

using core::DateTime;
using Events = DailyChallengeAnalytics;
using Time = DailyChallengeTimeManager;

namespace {

// A file that does not exist is no error for remove, so only a real failure is reported. The
// exception ends here, which lets a caller go on to its next file.
void DeleteOrReport(const std::filesystem::path& file) try {
    std::filesystem::remove(file);
} catch (const std::filesystem::filesystem_error& error) {
    Events::DailyChallengeError(Events::ErrorCode::DeleteFile, error, Events::ErrorType::os, file.string() + "::");
}

// Anything strictly between 0 and 1 is in progress, for example 0.4. For the rest IsDayComplete
// decides, and what it does not accept counts as new.
Events::SelectedDayState StateOf(float progress) {
    using enum Events::SelectedDayState;
    if (progress > 0 && progress < 1) return inprogress;
    return IsDayComplete(progress) ? completed : new_;
}

}  // namespace

DailyChallengeController::DailyChallengeController() = default;
// Defined here because the header only declares the service classes, and unique_ptr needs the full
// type to delete one. Members are destroyed in reverse order of declaration, so the data
// controller goes after the services that hold references to it.
DailyChallengeController::~DailyChallengeController() = default;

void DailyChallengeController::Initialize(DailyChallengeInitializationData data) {
    // Must come before the move on the next line, which takes the references out of data. It also
    // lets services look up the JSON provider while they are being made.
    DailyChallengeContext::Bind(*data.JsonProvider);
    _initializationData = std::move(data);
    CreateServices();
    BindServices();
    InitializeServices();
    Subscribe();
    // Set last, so that anything asking for progress during the steps above still gets the empty
    // answers. The callback comes after it and can already use the whole module.
    _isInitialized = true;
    if (_initializationData.InitializedCallback) _initializationData.InitializedCallback();
}

// The order follows the constructor arguments: a service is made after those it receives by
// reference, and the data controller, which most of them need, is initialized before the others
// exist.
void DailyChallengeController::CreateServices() {
    using std::make_unique;
    const auto& game = _initializationData;
    _dataController = make_unique<DailyChallengeDataController>();
    _dataController->Initialize(*game.Settings);
    _calendarDataController = make_unique<DailyChallengeCalendarDataController>();
    _uiController = make_unique<DailyChallengeUiController>(*this, *_calendarDataController);
    _cacheManager = make_unique<DailyChallengeCacheManager>(*_dataController);
    _resourcesProvider = make_unique<DailyChallengeResourcesProvider>(*_dataController, *_cacheManager);
    _backendApi = make_unique<DailyChallengeBackendApi>(game.Settings, game.NimboAppController, game.NimboAbController,
                                                        game.Network);
    _resourceManager = make_unique<DailyChallengeResourceManager>(*this, *_backendApi);
    _awardsManager = make_unique<DailyChallengeAwardsManager>(game.AwardsManager, *_dataController, *_resourceManager);
    _cupsProvider = make_unique<DailyChallengeCupsProvider>(*_dataController, *_resourceManager, game.AwardsManager);
    _soundController = make_unique<DailyChallengeSoundController>(game.SoundSettings, game.Settings->ClickSoundId);
    _notificationController =
        make_unique<DailyChallengeNotificationController>(game.NotificationAdapter, game.LocalizationController);
    // The starting point for onUpdate; without it the first update would take the unset date for a
    // change of day.
    _today = Time::Today();
    _syncController = make_unique<DailyChallengeSyncController>(*_dataController, *game.Settings);
}

void DailyChallengeController::BindServices() {
    // Binds each argument under its static type, so an object held through an interface is found
    // by asking for that interface and not for its concrete class.
    const auto bind = [](auto&... services) { (DailyChallengeContext::Bind(services), ...); };
    const auto& game = _initializationData;
    bind(*_cupsProvider, *_notificationController, *_dataController, *_calendarDataController, *_resourceManager,
         *_cacheManager, *_soundController, *game.Settings, *game.AppStateSender, *game.NimboAppController,
         *game.NotificationAdapter, *game.LocalizationController, *this, *game.FontsController);
    // The only optional binding. Without a provider, GetInstance gives none for this type, and its
    // users have to expect that.
    if (game.LevelPreviewProvider) bind(*game.LevelPreviewProvider);
}

// Runs after binding, so a service can find the others through the context at this point, whatever
// the order in which they were made.
void DailyChallengeController::InitializeServices() {
    _calendarDataController->Initialize(*_dataController, *this);
    _resourceManager->Initialize();
    _awardsManager->Initialize();
    _soundController->Initialize();
    _uiController->Initialize();
}

// Comes after the services are initialized, so events they raise during their own initialization
// are not passed on by these handlers.
void DailyChallengeController::Subscribe() {
    const auto& game = _initializationData;
    DailyChallengeDataController* data = _dataController.get();
    data->CompletedMonth.subscribe(this, [this](DateTime day) { AppStateSender().OnCompletedMonth(day); });
    data->ProgressChanged.subscribe(this, [this](const DailyChallengeMonthDataModel& month, DateTime day) {
        AppStateSender().OnMonthProgressChanged(day, month.CompletedDays());
    });
    _resourcesProvider->FileInvalidated.subscribe(this, [this] { _resourceManager->OnFileInvalidated(); });
    game.AppStateSender->LevelStarted.subscribe(this, &DailyChallengeController::OnLevelStarted);
    // Progress and completion share one handler: completing a level is recorded as just another
    // progress value for its day.
    game.AppStateSender->LevelProgressChanged.subscribe(data, &DailyChallengeDataController::UpdateProgressForDay);
    game.AppStateSender->LevelComplete.subscribe(data, &DailyChallengeDataController::UpdateProgressForDay);
    // The request is kept by the game's adapter, which may outlive this module. It therefore holds
    // a Ref, not a plain pointer, and checks it before each use.
    game.NotificationAdapter->AddNotificationsRequest([reminders = engine::Ref(_notificationController.get())] {
        if (reminders) reminders->OnNotificationRequest();
    });
    _resourceManager->OnContentUpdated.subscribe(this, [this] { OnContentUpdated.raise(); });
    if (game.AwardsManager)
        game.AwardsManager->OnShowChallengesAwardsRetry.subscribe(this, [this] { OnAwardsRetry(); });
}

void DailyChallengeController::onUpdate() {
    if (!_isInitialized || _today == Time::Today()) return;
    // Stored before the event is raised, so one change of date is announced once, even if a
    // listener throws.
    _today = Time::Today();
    OnDateChanged.raise();
}

// Handles the game's word that a level has really started. The progress argument only decides the
// state and whether this is a restart; the share sent is that of the month. With today 10 May, a
// level of 7 May and 5 complete days, the day difference is -3, the share complete 5/31 and the
// share available 10/31. For a day in another month the available share is 1.
void DailyChallengeController::OnLevelStarted(DateTime day, float progress, PlayClickSource source) {
    _dataController->StartDay(day);
    const DateTime today = Time::Today();
    // A float, so that the divisions below keep their fractions.
    const auto daysInMonth = static_cast<float>(DateTime::DaysInMonth(day.Year(), day.Month()));
    Events::DailyChallengeCalendarPlay(
        day == today ? Events::SelectedDay::current : Events::SelectedDay::past, -(today - day).Days(),
        -Time::MonthDifference(today, day), day, StateOf(progress), source,
        IsDayComplete(progress) ? Events::PlayClickType::restart : Events::PlayClickType::start,
        AppStateSender().UserLevel(), GetCompletedDaysForMonth(day) / daysInMonth,
        IsSameMonth(day, today) ? today.Day() / daysInMonth : 1, AppStateSender().LevelId());
}

void DailyChallengeController::OnAwardsRetry() {
    // Downloads only while there is no backend content yet; with content present a retry does
    // nothing.
    if (_dataController->BackendData().Response.Content.empty()) _resourceManager->DownloadContent();
}

DailyChallengeModuleDataModel& DailyChallengeController::Data() const {
    return _dataController->Data();
}

// Custom content is checked first, since it makes the month's file irrelevant. A missing month and
// a month without a file both end as error. The loading result means only that the file is not
// cached; no download is started or checked here.
Events::LoadingState DailyChallengeController::GetPackLoadingState() const {
    using enum Events::LoadingState;
    if (_initializationData.Settings->UseCustomQlr()) return local;
    const auto month = _calendarDataController->GetMonthByIndex(_calendarDataController->OpeningMonthIndex);
    const auto* file = month ? _dataController->GetFileByDateWithRepeatableReplacement(month->MonthDate) : nullptr;
    if (!file) return error;
    return _cacheManager->IsFileAndDataExists(file) ? ready : loading;
}

float DailyChallengeController::GetProgressForDay(DateTime day) const {
    // The data controller does not exist before Initialize, so the flag guards against a null
    // pointer here and in the queries below.
    return _isInitialized ? _dataController->GetProgressForDay(day) : 0;
}

int DailyChallengeController::GetCompletedDaysForMonth(DateTime month) const {
    return _isInitialized ? _dataController->GetCompletedDaysForMonth(month) : 0;
}

bool DailyChallengeController::IsAvailableDaysInCurrentMonth() const {
    const DateTime today = Time::Today();
    // Compares complete days up to today with today's number: on the 10th, 9 complete days leave
    // one to play and give true, 10 give false.
    return _isInitialized && _dataController->GetProgressForMonth(today).CountCompleteDays(today.Day()) < today.Day();
}

std::vector<DateTime> DailyChallengeController::GetCompletedMonthsDates() const {
    return _isInitialized ? _dataController->GetCompletedMonthsDates() : std::vector<DateTime>();
}

std::map<DateTime, int> DailyChallengeController::GetAllAvailableMonthsDates() const {
    return _isInitialized ? _dataController->GetAllMonthProgress() : std::map<DateTime, int>();
}

int DailyChallengeController::GetAvailableDays() const {
    return _isInitialized ? _dataController->GetAvailableDays() : 0;
}

void DailyChallengeController::RequestLevelStart(DateTime day, PlayClickSource source) {
    if (!_isInitialized) return;
    // Remembered so that a restart from the lose screen can ask for the same day. The start is
    // recorded later, when the game raises LevelStarted.
    LastRequestedLevelDate = day;
    AppStateSender().RequestLevelStart(day, GetProgressForDay(day), source,
                                       _initializationData.Settings->UseCustomQlr());
}

void DailyChallengeController::DisableAutorotation() {
    engine::Device& device = engine::app().device();
    // Setting the current orientation explicitly holds the screen there until EnableAutorotation
    // returns it to Auto. Neither does anything unless the game has enabled autorotation.
    if (_isInitialized && _initializationData.EnabledAutorotation) device.setOrientation(device.orientation());
}

void DailyChallengeController::EnableAutorotation() {
    if (_isInitialized && _initializationData.EnabledAutorotation)
        engine::app().device().setOrientation(engine::ScreenOrientation::Auto);
}

void DailyChallengeController::ForceUpdateContentForMonth(DateTime date) {
    if (_isInitialized) _resourceManager->ForceUpdateContentForMonth(date);
}

// Works on the stored files alone and needs no controller; the cache manager of a running one is
// not told.
void DailyChallengeController::ClearCacheManagerData() {
    const DailyChallengeDataProvider saves;
    // Must be read before the records are deleted, because it is the list of package files to
    // remove. If it cannot be had, the two records are still deleted and the packages are left
    // alone.
    const auto cache = saves.ReadRecord<DailyChallengeCacheManagerDataModel>(Constants::CacheManagerDataFile);
    DeleteOrReport(saves.Path() / Constants::ResourcesManagerDataFile);
    DeleteOrReport(saves.Path() / Constants::CacheManagerDataFile);
    if (!cache) return;
    for (const auto& [fileId, file] : cache->CachedFiles) DeleteOrReport(DailyChallengeCacheManager::GetPath(fileId));
}

}  // namespace quillora::daily
