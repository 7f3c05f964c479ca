#pragma once

#include <optional>

#include "core/data/DataProvider.h"
#include "platform/config/IConfigController.h"
#include "ui/widgets/rate_us/NativeRateUsProvider.h"
#include "ui/widgets/rate_us/RateUsAnalytics.h"
#include "ui/widgets/rate_us/RateUsConfig.h"

namespace quillora::widgets {

/// A draw is a `Failure`. `ShowingRateUsWithoutModule` only starts the pause that follows a request.
enum class RateEventType { Success, Failure, ShowingRateUs, ShowingRateUsWithoutModule };

struct FailedCounter {
    /// Games not won: since the last win, in the stretch that ended with it, in the one before, and so on.
    std::vector<int> Array;

    REFLECT(FailedCounter, (), Array)
};

/// What an older way of asking had counted.
struct RateUsMigrationData {
    int SuccessCounter = 0, ActualImpressionIndex = 0, LastShowSuccess = 0;
    widgets::FailedCounter FailedCounter;
    std::int64_t TimeAfterShowingRate = 0;  ///< as it is stored
    bool AlreadyRated = false;
};

/// Counts the player's results and knows when it is a good moment to ask for a rating. All counts outlast the run.
class RateUsLogicController : public engine::Tracked {
public:
    struct RateUsResponse {
        RateUsConfig Config;  ///< by which it was decided
        bool Result = false;
    };

    RateUsLogicController(engine::Ref<data_management::IDataProvider> dataProvider,
                          engine::Ref<platform::IConfigController> configController,
                          std::shared_ptr<INativeRateUsProvider> nativeProvider,
                          engine::Ref<RateUsConfig> defaultConfig, engine::Ref<json::IJsonProvider> jsonProvider);

    void RegisterEvent(RateEventType eventType);

    /// Whether a request is due. The answer holds until `ClearCachedResponse`, so that a screen that has held back an
    /// advertisement for it gets the same one when it asks to show.
    RateUsResponse NeedShowRateUs();
    bool CanUseCachedResponse(const RateUsConfig& config) const;
    void ClearCachedResponse() { _cachedResponse.reset(); }

    /// The defaults with what the remote configuration says. It also brings the pauses and the counter up to date.
    RateUsConfig GetConfigFromNative(const RateUsConfig& defaultConfig);
    /// Whether the player may be asked at all.
    bool CanShowRateUs(const RateUsConfig& config) const;
    /// Whether neither a pause nor lost games speak against it.
    bool ConditionsCheck(const RateUsConfig& config);
    /// Whether there have been enough wins.
    bool ImpressionsCheck(const RateUsConfig& config) const;
    /// What the last `ConditionsCheck` has found.
    const std::vector<RateUsAnalytics::RateFailedReason>& LastFailedReasons() const { return _lastFailedReasons; }

    int SuccessCounter() const { return StoredCount(RateUsConstants::RateShowingCount, 1) - 1; }
    void SetSuccessCounter(int wins) { _dataProvider->SetValue(RateUsConstants::RateShowingCount, wins + 1); }
    int ActualImpressionIndex() const { return StoredCount(RateUsConstants::RateActualImpressionIndex); }
    void SetActualImpressionIndex(int index) {
        _dataProvider->SetValue(RateUsConstants::RateActualImpressionIndex, index);
    }
    int LastShowSuccess() const { return StoredCount(RateUsConstants::RateLastShowIndex); }
    void SetLastShowSuccess(int wins) { _dataProvider->SetValue(RateUsConstants::RateLastShowIndex, wins); }
    bool AlreadyRated() const { return StoredCount(RateUsConstants::RateAlreadyRated) == 1; }
    void SetAlreadyRated(bool rated) { _dataProvider->SetValue(RateUsConstants::RateAlreadyRated, rated ? 1 : 0); }

    void MigrateFromCustomRate(const RateUsMigrationData* data);

private:
    /// One that can't be read begins anew.
    int StoredCount(const std::string& key, int atFirst = 0) const;
    void UpdateTimeLimits(const RateUsConfig& config);
    core::TimeSpan SinceLastRequest() const;
    void RegisterShowing(const RateUsConfig& config);
    void RecordRequestTime(const RateUsConfig& config);
    void SaveFailedCounter();

    const engine::Ref<data_management::IDataProvider> _dataProvider;
    const engine::Ref<platform::IConfigController> _configController;
    const std::shared_ptr<INativeRateUsProvider> _nativeProvider;
    const engine::Ref<RateUsConfig> _defaultConfig;
    const engine::Ref<json::IJsonProvider> _jsonProvider;

    FailedCounter _failedCounter;
    std::vector<RateUsAnalytics::RateFailedReason> _lastFailedReasons;
    std::optional<RateUsResponse> _cachedResponse;
    core::DateTime _allowedAfterCrash, _allowedAfterAnr, _allowedAfterRequest;

    REFLECT(RateUsLogicController, (engine::Tracked))
};

}  // namespace quillora::widgets
