/*
 * Brings the months' packages into the cache in two stages. A refresh first stores the shipped
 * months that are needed, then asks the service for its list; the answer is stored, applied to the
 * cache and followed by the downloads that are still due. Two flags keep overlapping refreshes
 * from doing the work twice, one for the shipped months and one for requests to the service.
 * Failures of these requests pass through OnFallback, which remembers the latest one for later
 * readers.
 */
#include "modules/daily_challenge/content/DailyChallengeResourceManager.h"

#include "core/app/ApplicationUtils.h"
#include "engine/app/Application.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "modules/daily_challenge/DailyChallengeTimeManager.h"
#include "modules/daily_challenge/content/DailyChallengeBackendApi.h"
#include "modules/daily_challenge/content/Validator.h"

namespace quillora::daily {

using core::DateTime;
using utils::ApplicationUtils;
using Content = DailyChallengeBackendContentModel;
using Events = DailyChallengeAnalytics;
using Popups = DailyChallengeNimboPopupDataProvider;
using Response = DailyChallengeBackendResponseModel;
using Time = DailyChallengeTimeManager;

namespace {
constexpr int FirstDayToFetchNextMonth = 20;
}

DailyChallengeResourceManager::DailyChallengeResourceManager(DailyChallengeController& controller,
                                                             DailyChallengeBackendApi& backendApi)
    : _controller(controller),
      _settings(*controller.InitializationData().Settings),
      _backendApi(backendApi),
      _dataController(controller.DataController()),
      _cacheManager(controller.CacheManager()) {}

void DailyChallengeResourceManager::Initialize() {
    _controller.InitializationData().NimboAppController->SessionStateChanged().subscribe(
        this, [this](platform::NimboSessionState state) {
            if (state == platform::NimboSessionState::started) Refresh();
        });
    _controller.OnDateChanged.subscribe(this, &DailyChallengeResourceManager::Refresh);
    engine::app().onPauseChanged.subscribe(this, [this](bool isPaused) {
        // A resume refreshes only while shipped months may still be loaded; once the flag stays
        // set, it does nothing here.
        if (!isPaused && MayLoadShippedMonths()) Refresh();
    });
    Refresh();
}

void DailyChallengeResourceManager::OnFileInvalidated() {
    // With the flag still set LoadLocalContent would return at its first line, and a deleted
    // shipped package would not be restored from the game's own files.
    _isLocalContentLoading = false;
    Refresh();
}

void DailyChallengeResourceManager::Refresh() {
    _controller.start(InitialDownloadContentCoroutine());
}

engine::Routine DailyChallengeResourceManager::InitialDownloadContentCoroutine() {
    co_await engine::nextFrame();
    co_await LoadLocalContent();  // also while the service is being asked: it may never answer
    DownloadContent();
}

// The window of months for the request and for the shipped ones. On 19 March it ends on that day;
// on 20 March it ends a month later, so April's package can arrive before April begins.
std::pair<DateTime, DateTime> DailyChallengeResourceManager::GetDatesForContentPacks() const {
    const DateTime today = Time::Today();
    return {GetMonthDate(_dataController.Data().FirstMonthDateTime()),
            today.Day() < FirstDayToFetchNextMonth ? today : today.AddMonths(1)};
}

engine::Routine DailyChallengeResourceManager::LoadLocalContent() {
    if (std::exchange(_isLocalContentLoading, true) || _settings.UseCustomQlr()) co_return;
    const DailyChallengeLocalContentSettings* shipped = _settings.LocalContentSettings();
    if (!shipped) co_return;

    bool hasChanged = false;
    Response& stored = _dataController.BackendData().Response;
    // The stored answer is replaced only while it has no months, by an empty one that carries just
    // the shipped IsRepeatable. Otherwise months from the service would be lost.
    if (stored.Content.empty() && stored.IsRepeatable != shipped->Response.IsRepeatable) {
        stored = {.IsRepeatable = shipped->Response.IsRepeatable};
        _dataController.SaveBackendData();
        hasChanged = true;
    }
    bool isAnyMissing = false;
    for (const Content& month : shipped->Response.Content) {
        if (!IsLocalMonthNeeded(shipped->Response, month)) continue;
        const bool isLoaded = LoadLocalPack(*shipped, month);
        hasChanged |= isLoaded;
        isAnyMissing |= !isLoaded;
        co_await engine::nextFrame();
    }
    if (isAnyMissing) _isLocalContentLoading = false;  // the disk may be full now, and have room later
    // The service may never answer.
    if (hasChanged) OnContentUpdated.raise();
}

bool DailyChallengeResourceManager::IsLocalMonthNeeded(const Response& shipped, const Content& month) const {
    if (!Validator::IsValidContent(month)) return false;
    const auto [first, last] = GetDatesForContentPacks();
    const DateTime date = FromUnixTimestamp(month.Date);
    if (!shipped.IsRepeatable && (date < first || date > last)) return false;
    const Content* cached = _dataController.GetContentByDate(date);
    const File* file = shipped.FindFile(month.FileId);
    return !cached || cached->UpdatedAt < month.UpdatedAt || !DailyChallengeCacheManager::IsFileExists(file);
}

bool DailyChallengeResourceManager::LoadLocalPack(const DailyChallengeLocalContentSettings& shipped,
                                                  const Content& month) {
    const File* file = shipped.Response.FindFile(month.FileId);
    if (!file) return false;
    const std::string path = DailyChallengeLocalPath::GetStreamingAssetsContentPath(
                                 DailyChallengeBackendPlatform::android, shipped.Subfolder) /
                             std::to_string(file->FileId);
    const auto bytes = DailyChallengeBackendApi::RequestLocalResource(path);
    if (!bytes)
        Events::DailyChallengeError(Events::ErrorCode::RequestFailed, "path=" + path,
                                    Events::ErrorType::dc_content_local);
    // The package goes in before the month's entry, so that the entry never names a package that
    // failed to be stored.
    if (!bytes || !_cacheManager.SaveFile(*bytes, *file)) return false;
    _cacheManager.AddContentToCached(month);
    return true;
}

void DailyChallengeResourceManager::DownloadContent() {
    if (std::exchange(_downloadingContent, true)) return;
    const auto fail = [this](bool isAttempt) {
        return [this, isAttempt](const Failure& failure) {
            _downloadingContent = false;
            OnFallback(failure, isAttempt);
        };
    };
    const auto [first, last] = GetDatesForContentPacks();
    // ConfigHash hands back the etag of the stored answer. OnContentReceived may then get no
    // response, and goes on with the stored one.
    _backendApi.RequestContent(
        {.Url = _settings.Url(),
         .ConfigHash = _dataController.BackendData().ResponseEtag,
         .FromDate = ToUnixTimestamp(first),
         .ToDate = ToUnixTimestamp(last),
         .OnError = fail(false),
         .OnErrorAttempt = fail(true),
         .OnComplete = std::bind_front(&DailyChallengeResourceManager::OnContentReceived, this)});
}

void DailyChallengeResourceManager::OnContentReceived(std::optional<Response> response, std::uint32_t serverTime,
                                                      const std::string& hash) {
    DailyChallengeBackendDataModel& stored = _dataController.BackendData();
    // The answer has to be stored before the cache is updated, as UpdateContent looks its files up
    // there. Without a response the stored months stay, yet the steps below still run, so packages
    // that failed earlier are tried again.
    if (response) {
        stored.Response = std::move(*response);
        stored.ResponseEtag = hash;
    }
    stored.ServerTime = serverTime;
    _dataController.SaveBackendData();

    stored.Response.SortContent(GetMonthUnixDate(Time::Today()));
    for (const Content& month : stored.Response.Content) _cacheManager.UpdateContent(month);
    _cacheManager.DeleteUnusedFiles();
    // Cleared before the event, so that a listener may ask for content again.
    _downloadingContent = false;
    OnContentUpdated.raise();
    if (!_settings.UseCustomQlr()) DownloadQlrPacks();
}

void DailyChallengeResourceManager::DownloadQlrPacks() {
    for (const File& file : _cacheManager.CollectFilesToFetch())
        DownloadContent(file, [this, file](const Failure& failure) {
            if (failure)
                OnFallback(failure, false);
            else
                _cacheManager.ApplyUpdates(file);
            // Raised after ApplyUpdates, so listeners find the waiting months already switched to
            // the new package. With several hosts this runs for each answer; a repeated
            // ApplyUpdates finds no month still waiting for the file.
            OnQlrDownloaded.raise(file, !failure);
        });
}

void DailyChallengeResourceManager::DownloadContent(const File& file, const OnFile& onEachHost) {
    // Holds copies of the file and the callback, as the answer may come after this method has
    // returned. A null failure means stored; bytes that arrive but can't be saved give a
    // StorageFallbackData.
    const auto store = [=, this](std::span<const std::byte> bytes) {
        Events::DailyChallengeDownloadPackFinish(file.FileId, true, "");
        onEachHost(_cacheManager.SaveFile(bytes, file) ? nullptr : std::make_shared<core::StorageFallbackData>(0, 0));
    };
    const auto fail = [=](const core::ServerFallbackData& failure) {
        onEachHost(std::make_shared<PackageFallbackData>(failure, file.FileId));
        Events::DailyChallengeDownloadPackFinish(file.FileId, false, failure.Message);
    };
    // Each host is asked, whatever the others answer: two hosts give two requests. With no host
    // onEachHost is never called.
    for (const std::string& host : _dataController.BackendData().Response.Cdn) {
        Events::DailyChallengeDownloadPackStart(file.FileId);
        _backendApi.RequestResource(host, file.Url, store, fail);
    }
}

void DailyChallengeResourceManager::ForceUpdateContentForMonth(DateTime date) {
    if (_downloadingContent || _settings.UseCustomQlr() || !ApplicationUtils::IsInternetConnection()) return;
    const File* file = _dataController.GetFileByDate(date);
    // Without a host no answer would come to clear _downloadingContent, and later requests would
    // be turned away.
    if (!file || _dataController.BackendData().Response.Cdn.empty()) return;
    _downloadingContent = true;
    DownloadContent(*file, [this](const Failure&) { _downloadingContent = false; });
}

bool DailyChallengeResourceManager::IsDateWrong() const {
    const std::uint32_t serverTime = _dataController.BackendData().ServerTime;
    // Zero means that no server time is known, and counts as right. A server time of 30 April with
    // a device date of 1 May gives true; 1 May with 31 May doesn't.
    return serverTime != 0 && !IsSameMonth(FromUnixTimestamp(serverTime), Time::Today());
}

DailyChallengeNimboPopupData DailyChallengeResourceManager::DefineErrorPopupData() const {
    // The network is tested first, so a wrong date is named only while online.
    if (!ApplicationUtils::IsInternetConnection()) return Popups::GetNoInternetPopupData();
    return IsDateWrong() ? Popups::GetTimeErrorPopupData() : Popups::GetSmthWrongPopupData();
}

// The failure must not be null, as it is dereferenced for the event. Both values are stored first,
// so a listener that reads them gets this failure and not the one before.
void DailyChallengeResourceManager::OnFallback(const Failure& failure, bool isAttempt) {
    const DailyChallengeNimboPopupData popup = DefineErrorPopupData();
    _lastErrorPopupData = popup;
    _lastErrorFallbackData = failure;
    (isAttempt ? OnDownloadAttemptError : OnDownloadError).raise(popup, *failure);
}

}  // namespace quillora::daily
