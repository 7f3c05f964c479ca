#pragma once

#include <optional>

#include "engine/motion/Routine.h"
#include "modules/daily_challenge/content/DailyChallengeCacheManager.h"
#include "modules/daily_challenge/content/Failures.h"
#include "modules/daily_challenge/settings/DailyChallengeNimboPopupData.h"

namespace quillora::daily {

class DailyChallengeBackendApi;
class DailyChallengeController;
class DailyChallengeLocalContentSettings;
class DailyChallengeSettings;

/// Keeps the months' packages up to date: first from those that ship with the game, then from the service. It looks at
/// the start, with each session, on each new day, and when a package has gone bad.
class DailyChallengeResourceManager : public engine::Tracked {
public:
    using File = DailyChallengeBackendFileModel;

    DailyChallengeResourceManager(DailyChallengeController& controller, DailyChallengeBackendApi& backendApi);
    void Initialize();

    /// From the next frame on: loads the shipped months that are still missing, and then does the next.
    void Refresh();
    /// Asks the service for the months, unless it is being asked, and then fetches the packages that are missing.
    void DownloadContent();
    /// Fetches the month's package again, and tells nobody.
    void ForceUpdateContentForMonth(core::DateTime date);
    void OnFileInvalidated();
    /// A shipped month couldn't be stored, but the disk may have room by now.
    bool MayLoadShippedMonths() const { return !_isLocalContentLoading; }

    /// The service was last heard in another month than the device's present one.
    bool IsDateWrong() const;
    /// What best explains a failure now: no network, a wrong date, or something else.
    DailyChallengeNimboPopupData DefineErrorPopupData() const;
    // None before the first failure.
    const std::optional<DailyChallengeNimboPopupData>& LastErrorPopupData() const { return _lastErrorPopupData; }
    const core::IFallbackData* LastErrorFallbackData() const { return _lastErrorFallbackData.get(); }

    /// The service's months have been applied, or shipped ones have come into the cache.
    engine::Event<> OnContentUpdated;
    /// For each host that was asked, with its success.
    engine::Event<const File&, bool> OnQlrDownloaded;
    engine::Event<const DailyChallengeNimboPopupData&, const core::IFallbackData&> OnDownloadError,
        OnDownloadAttemptError;

private:
    /// Gets no failure when the file is in the cache.
    using OnFile = std::function<void(const Failure&)>;

    engine::Routine InitialDownloadContentCoroutine();
    engine::Routine LoadLocalContent();
    bool IsLocalMonthNeeded(const DailyChallengeBackendResponseModel& shipped,
                            const DailyChallengeBackendContentModel& month) const;
    bool LoadLocalPack(const DailyChallengeLocalContentSettings& shipped,
                       const DailyChallengeBackendContentModel& month);
    std::pair<core::DateTime, core::DateTime> GetDatesForContentPacks() const;
    void OnContentReceived(std::optional<DailyChallengeBackendResponseModel> response, std::uint32_t serverTime,
                           const std::string& hash);
    void DownloadQlrPacks();
    void DownloadContent(const File& file, const OnFile& onEachHost);
    void OnFallback(const Failure& failure, bool isAttempt);

    DailyChallengeController& _controller;
    const DailyChallengeSettings& _settings;
    DailyChallengeBackendApi& _backendApi;
    DailyChallengeDataController& _dataController;
    DailyChallengeCacheManager& _cacheManager;
    bool _downloadingContent = false;
    bool _isLocalContentLoading = false;  ///< stays set once all shipped months that are needed are there
    std::optional<DailyChallengeNimboPopupData> _lastErrorPopupData;
    Failure _lastErrorFallbackData;
};

}  // namespace quillora::daily
