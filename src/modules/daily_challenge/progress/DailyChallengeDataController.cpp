/*
 * Keeps three records in memory, each with its own file: the progress, the backend's answer and
 * the cached packages. Initialize loads them and has to run before the rest. Changes of progress
 * are saved right away; completed days and awards also go into a second copy, from which
 * Initialize takes missing stars or, without a readable main file, the whole progress. Month
 * records are made and sized on demand, so merely looking one up may write a file.
 */
#include "modules/daily_challenge/progress/DailyChallengeDataController.h"

#include "modules/daily_challenge/DailyChallengeTimeManager.h"
#include "modules/daily_challenge/content/DailyChallengeCacheManager.h"
#include "modules/daily_challenge/progress/DailyChallengeDataProvider.h"
#include "modules/daily_challenge/progress/DailyChallengeSyncController.h"
#include "modules/daily_challenge/settings/DailyChallengeSettings.h"

namespace quillora::daily {

using core::DateTime;
using Time = DailyChallengeTimeManager;

namespace {

constexpr char ModuleDataCopy[] = "ModuleDataCopy";

// On failure the record stays as it was, so the caller goes on with its defaults.
template <class Record>
bool Load(const char* file, Record& record) {
    auto stored = DailyChallengeDataProvider().ReadRecord<Record>(file);
    if (stored) record = std::move(*stored);
    return stored.has_value();
}

/// A file with a flipped bit may still read, and lack a star.
void AddStarsOfCopy(DailyChallengeModuleDataModel& data) {
    DailyChallengeModuleDataModel copy;
    if (!Load(ModuleDataCopy, copy)) return;
    // It is older, so that what it knows of begun days no longer holds.
    for (auto& [key, month] : copy.Months)
        std::ranges::replace_if(month.Days, [](float progress) { return !IsDayComplete(progress); }, 0.f);
    data = DailyChallengeSyncController::MergeData(std::move(data), copy);
}

}  // namespace

void DailyChallengeDataController::Initialize(const DailyChallengeSettings& settings) {
    // Stars added from the copy stay in memory until the next save.
    if (Load(Constants::ModuleDataFile, _data)) {
        AddStarsOfCopy(_data);
    } else {
        // The copy is a whole record, with its own install date and first month, so new dates are
        // chosen only when it can't be read either.
        if (!Load(ModuleDataCopy, _data)) {
            _data.InstallDate = ToUnixTimestamp(Time::Now());
            _data.FirstMonthDate = ToUnixTimestamp(settings.ChooseFirstMonth());
        }
        SaveModuleData();
    }
    if (!Load(Constants::ResourcesManagerDataFile, _backendData)) SaveBackendData();
    if (!Load(Constants::CacheManagerDataFile, _cacheManagerData)) SaveCacheManagerData();
}

// The event comes last, because its listeners read the new data back from here.
void DailyChallengeDataController::SetModuleData(DailyChallengeModuleDataModel data) {
    _data = std::move(data);
    SaveWonDays();
    MigrationCompleted.raise();
}

bool DailyChallengeDataController::SaveModuleData() {
    return DailyChallengeDataProvider().WriteRecord(Constants::ModuleDataFile, _data);
}

void DailyChallengeDataController::SaveWonDays() {
    // The copy is touched only after the main file has been written, so a failed write leaves the
    // older copy as it is.
    if (SaveModuleData()) DailyChallengeDataProvider().WriteRecord(ModuleDataCopy, _data);
}

void DailyChallengeDataController::SaveBackendData() const {
    DailyChallengeDataProvider().WriteRecord(Constants::ResourcesManagerDataFile, _backendData);
}

void DailyChallengeDataController::SaveCacheManagerData() const {
    DailyChallengeDataProvider().WriteRecord(Constants::CacheManagerDataFile, _cacheManagerData);
}

void DailyChallengeDataController::UpdateProgressForDay(DateTime date, float progress) {
    // Days still to come are refused, except the one already begun, which may lie ahead of today
    // if the clock has been set back.
    if (date.Date() > Time::Today() && date.Date() != _startedDay) return;
    progress = std::clamp(progress, 0.f, 1.f);
    // The lookup also brings Days to the month's full length, which makes the index below valid.
    Month& month = GetProgressForMonth(date);
    float& stored = month.Days[date.Day() - 1];
    const bool hasChanged = std::abs(stored - progress) > Constants::Epsilon;
    // A complete day is final: after 1, a replay that ends at 0.3 changes nothing. An unfinished
    // day may go down as well as up, say from 0.6 to 0.2.
    if (IsDayComplete(stored) || !hasChanged) return;

    stored = progress;
    // The flag lets OnCompletedMonth run only once for a month.
    if (!month.IsCompletedMonth && month.IsEveryDayFull()) {
        month.IsCompletedMonth = true;
        OnCompletedMonth(date);
    }
    // An unfinished day goes into the main file alone; a completed one renews the copy too.
    IsDayComplete(progress) ? SaveWonDays() : void(SaveModuleData());
    OnLevelComplete(date, progress);
    // Looked up again, because the calls above may run code that replaces or removes month
    // records, and the earlier reference would then no longer hold.
    ProgressChanged.raise(GetProgressForMonth(date), date);
}

void DailyChallengeDataController::UpdateAwardStateForMonth(DateTime date, bool state) {
    Month& month = GetProgressForMonth(date);
    month.IsAwardReceived = state;
    UpdateAwardState.raise(month, date);
    // An award belongs in the copy as well, although no day has changed.
    SaveWonDays();
}

// Makes the month if it is missing and returns whether it has to be saved. February 2024 with 28
// days stored gets a 29th with 0; a list that is too long is cut. The key is set first, since the
// length is worked out from the record itself.
bool DailyChallengeDataController::RepairMonth(DateTime monthDate) {
    const std::uint32_t key = GetMonthUnixDate(monthDate);
    Month& month = _data.Months[key];
    month.Key = key;
    if (std::ssize(month.Days) == month.DaysInMonth()) return false;
    month.Days.resize(month.DaysInMonth());
    return true;
}

// The reference points into the stored data, so it must not be kept across PrepareMonths, which
// may erase the month, or SetModuleData.
DailyChallengeMonthDataModel& DailyChallengeDataController::GetProgressForMonth(DateTime monthDate) {
    if (RepairMonth(monthDate)) SaveModuleData();
    return _data.Months[GetMonthUnixDate(monthDate)];
}

void DailyChallengeDataController::PrepareMonths(const std::vector<DateTime>& months) {
    // A wrong date may have made hundreds of others. Of those only the played ones stay.
    std::vector<std::uint32_t> empty;
    // Keys are gathered first and erased afterwards, so that the map doesn't change while it is
    // being walked.
    for (const auto& [key, month] : _data.Months) {
        const bool isPlayed =
            month.IsAwardReceived || std::ranges::any_of(month.Days, [](float day) { return day > 0; });
        if (!isPlayed && std::ranges::count(months, month.Date()) == 0) empty.push_back(key);
    }
    for (const std::uint32_t key : empty) _data.Months.erase(key);
    bool hasChanged = !empty.empty();
    // With a short-circuiting or, the first repaired month would keep the others from being
    // repaired.
    for (const DateTime month : months) hasChanged |= RepairMonth(month);
    if (hasChanged) SaveModuleData();
}

std::vector<DateTime> DailyChallengeDataController::GetCompletedMonthsDates() const {
    std::vector<DateTime> dates;
    for (const auto& [key, month] : _data.Months)
        if (month.IsCompletedMonth) dates.push_back(month.Date());
    return dates;
}

std::map<DateTime, int> DailyChallengeDataController::GetAllMonthProgress() const {
    std::map<DateTime, int> progress;
    for (const auto& [key, month] : _data.Months) progress[month.Date()] = month.CompletedDays();
    return progress;
}

int DailyChallengeDataController::GetAvailableDays() const {
    const DateTime today = Time::Today();
    int count = 0;
    for (const auto& [key, month] : _data.Months) {
        // On the 10th with 7 days complete the running month adds 3, and another month of 30 days
        // with 28 complete adds 2, which makes 5.
        const int lastDay = IsSameMonth(month.Date(), today) ? today.Day() : month.DaysInMonth();
        if (!month.IsCompletedMonth) count += lastDay - month.CountCompleteDays(lastDay);
    }
    return count;
}

int DailyChallengeDataController::GetCompletedCupsCount() const {
    int count = 0;
    // Counts awards received, so a completed month whose cup is still to be handed over is left
    // out.
    for (const auto& [key, month] : _data.Months) count += month.IsAwardReceived;
    return count;
}

const DailyChallengeBackendContentModel* DailyChallengeDataController::GetContentByDate(DateTime date) const {
    return _cacheManagerData.CachedContent.find(GetMonthUnixDate(date));
}

const DailyChallengeBackendFileModel* DailyChallengeDataController::GetFileByDate(DateTime date) const {
    const auto* content = GetContentByDate(date);
    if (!content) return nullptr;
    const auto* cached = _cacheManagerData.CachedFiles.find(content->FileId);
    // The cached entry wins over the backend's, whether or not its file is still on disk;
    // FindFileOnDisk checks that.
    return cached ? cached : _backendData.Response.FindFile(content->FileId);
}

const DailyChallengeBackendFileModel* DailyChallengeDataController::FindFileOnDisk(
    const DailyChallengeBackendContentModel& content) const {
    const auto* file = _cacheManagerData.CachedFiles.find(content.FileId);
    return DailyChallengeCacheManager::IsFileExists(file) ? file : nullptr;
}

const DailyChallengeBackendFileModel* DailyChallengeDataController::GetFileByDateWithRepeatableReplacement(
    DateTime date) const {
    std::vector<const DailyChallengeBackendContentModel*> candidates;  // its own first
    if (const auto* own = GetContentByDate(date)) candidates.push_back(own);
    // Adds the same month of other years, so May 2023 can stand in for May 2024. The month's own
    // content comes up again here, which changes nothing in the result.
    if (_backendData.Response.IsRepeatable)
        for (const auto& [key, content] : _cacheManagerData.CachedContent)
            if (FromUnixTimestamp(key).Month() == date.Month()) candidates.push_back(&content);

    // All candidates are tried on disk before any is taken from the backend's answer: a May 2023
    // package already there is preferred to one for May 2024 that isn't.
    for (const auto* content : candidates)
        if (const auto* file = FindFileOnDisk(*content)) return file;
    for (const auto* content : candidates)
        if (const auto* file = _backendData.Response.FindFile(content->FileId)) return file;
    return nullptr;
}

}  // namespace quillora::daily
