/*
 * Holds the rules for when to ask for a rating, and the state behind them. `GetConfigFromNative`
 * lays the remote values over the defaults and, on the way, refreshes the ends of the pauses and
 * the size of the counter of lost games, so deciding and registering both begin with it.
 * `NeedShowRateUs` combines the basic permission, the pauses and losses, and the schedule of wins.
 * `RegisterEvent` moves that state on, and the data store carries it to the next run.
 */
#include "ui/widgets/rate_us/RateUsLogicController.h"

#include <charconv>
#include <numeric>

#include "core/time/VTime.h"
#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/platform/Device.h"
#include "localization/languages/Codes.h"

namespace quillora::widgets {

using core::DateTime;
using core::TimeSpan;
using core::VTime;

namespace {

// A stored time is ticks in its lower 62 bits. With the highest bit they are universal time, else the clock's reading.
constexpr std::uint64_t LocalKindBit = 1ull << 63, TicksMask = (1ull << 62) - 1;

// No remote value is followed beyond these.
constexpr int MostStretches = 1000, MostDays = 36500;

// The whole text has to be a number that fits the type: "12a", an empty text or an overflow gives
// none. Spaces around it are allowed.
template <class Integer>
std::optional<Integer> ParseInteger(std::string_view text) {
    text = localization::Trim(text);
    Integer value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(value) : std::nullopt;
}

/// "3, 1, 2"; none when anything in it is no number.
std::optional<std::vector<int>> ParseImpressions(const std::string& text) {
    std::vector<int> impressions;
    for (const std::string& piece : localization::Split(text, ",")) {
        const auto wins = ParseInteger<int>(piece);
        if (!wins) return std::nullopt;
        impressions.push_back(*wins);
    }
    return impressions;
}

// A negative number of days counts as 0, and the upper limit keeps the date within range.
DateTime AfterDays(int days) {
    return VTime::Now().AddDays(std::clamp(days, 0, MostDays));
}

/// The end of the pause after something that happened so long ago; next to no time means that it never did.
DateTime EndOfPause(int days, TimeSpan ago) {
    if (std::abs(ago.TotalSeconds()) < 0.1 || std::abs(ago.TotalDays()) > MostDays) return {};
    // With a pause of 30 days and an event 10 days ago, the end is 20 days from now; after 40 days
    // it is already 10 days past.
    return AfterDays(days) - ago;
}

}  // namespace

RateUsLogicController::RateUsLogicController(engine::Ref<data_management::IDataProvider> dataProvider,
                                             engine::Ref<platform::IConfigController> configController,
                                             std::shared_ptr<INativeRateUsProvider> nativeProvider,
                                             engine::Ref<RateUsConfig> defaultConfig,
                                             engine::Ref<json::IJsonProvider> jsonProvider)
    : _dataProvider(std::move(dataProvider)),
      _configController(std::move(configController)),
      _nativeProvider(std::move(nativeProvider)),
      _defaultConfig(std::move(defaultConfig)),
      _jsonProvider(std::move(jsonProvider)) {
    // A counter that can't be read mustn't keep the game from starting, so it stays empty and the
    // loss is only logged.
    try {
        _failedCounter = _jsonProvider->FromJson<FailedCounter>(
            _dataProvider->GetValue<std::string>(RateUsConstants::RateLevelFail, "{}"));
    } catch (const engine::ValueError& error) {
        engine::Log::warning(std::string("The count of lost games starts anew: ") + error.what());
    }
}

RateUsConfig RateUsLogicController::GetConfigFromNative(const RateUsConfig& defaultConfig) {
    using Key = RateUsConstants;
    const platform::IConfigController& remote = *_configController;
    RateUsConfig config = defaultConfig;
    // The field's present value serves as the fallback, so a key that isn't set remotely keeps its
    // default.
    const auto read = [&remote](const char* key, auto& value) { value = remote.GetConfigValue(key, value); };

    config.IsEnabled = remote.GetConfigValue(Key::IsEnabled, 1) > 0;
    config.Impressions = ParseImpressions(remote.GetConfigValue(Key::Impressions, "")).value_or(config.Impressions);
    // `ImpressionsCheck` goes through them by index and needs them ascending: "3, 1, 2" becomes 1,
    // 2, 3.
    std::ranges::sort(config.Impressions);
    read(Key::Interval, config.Interval);
    read(Key::PrevLevelCounted, config.PrevLevelCounted);
    read(Key::ActualLevelError, config.ActualLevelError);
    read(Key::PrevLevelError, config.PrevLevelError);
    read(Key::DaysAfterRate, config.DaysAfterRate);
    read(Key::DaysAfterCrash, config.DaysAfterCrash);
    read(Key::DaysAfterAnr, config.DaysAfterAnr);
    read(Key::CustomUi, config.CustomUiForAndroid);

    UpdateTimeLimits(config);
    // Slot 0 counts losses since the last win, slot 1 those of the last finished stretch, and the
    // others those before it. With 3 in `PrevLevelCounted` there are 5 slots. A negative value
    // still leaves 2, new slots start at 0, and shrinking drops the oldest.
    _failedCounter.Array.resize(static_cast<std::size_t>(std::clamp(config.PrevLevelCounted, 0, MostStretches)) + 2);
    SaveFailedCounter();
    return config;
}

// Text that is no number, a negative count or one above the limit gives `atFirst`, so damaged data
// can't upset the schedule.
int RateUsLogicController::StoredCount(const std::string& key, int atFirst) const {
    constexpr int MostWins = 1'000'000;
    const auto count = ParseInteger<int>(_dataProvider->GetValue<std::string>(key));
    return count && *count >= 0 && *count <= MostWins ? *count : atFirst;
}

// Recomputed at each reading of the configuration, so a changed number of days also applies to
// events in the past. The native provider's values are used as time elapsed, not as dates.
void RateUsLogicController::UpdateTimeLimits(const RateUsConfig& config) {
    _allowedAfterAnr = EndOfPause(config.DaysAfterAnr, _nativeProvider->GetLastAnrDateTime());
    _allowedAfterCrash = EndOfPause(config.DaysAfterCrash, _nativeProvider->GetLastCrashDateTime());
    _allowedAfterRequest = EndOfPause(config.DaysAfterRate, SinceLastRequest());
}

TimeSpan RateUsLogicController::SinceLastRequest() const {
    const auto stored =
        ParseInteger<std::int64_t>(_dataProvider->GetValue<std::string>(RateUsConstants::RateTimeAfterShowingRate));
    // Zero elapsed time is what `EndOfPause` takes for "never".
    if (!stored) return {};
    const auto bits = static_cast<std::uint64_t>(*stored);
    // The time is compared with the same kind of clock that it was written from, or the time zone
    // would shift the result.
    const DateTime now = bits & LocalKindBit ? VTime::UtcNow() : VTime::Now();
    return {now.Ticks() - static_cast<std::int64_t>(bits & TicksMask)};
}

RateUsLogicController::RateUsResponse RateUsLogicController::NeedShowRateUs() {
    const RateUsConfig config = GetConfigFromNative(*_defaultConfig);
    // `ConditionsCheck` comes before `ImpressionsCheck`, so its reasons are gathered even when the
    // number of wins would refuse anyway.
    if (!CanUseCachedResponse(config))
        _cachedResponse = {config, CanShowRateUs(config) && ConditionsCheck(config) && ImpressionsCheck(config)};
    return *_cachedResponse;
}

bool RateUsLogicController::CanUseCachedResponse(const RateUsConfig& config) const {
    // A kept refusal stands. A kept yes is tested again, since the player may have rated or gone
    // offline meanwhile.
    return _cachedResponse && (!_cachedResponse->Result || CanShowRateUs(config));
}

bool RateUsLogicController::CanShowRateUs(const RateUsConfig& config) const {
    const bool isOffline = engine::app().device().reachability() == engine::Reachability::None;
    // Only the store's window is ruled out when offline; the game's own may still open.
    if (isOffline && !config.CustomUiForAndroid) return false;
    return config.IsEnabled && !AlreadyRated();
}

bool RateUsLogicController::ConditionsCheck(const RateUsConfig& config) {
    using enum RateUsAnalytics::RateFailedReason;
    const DateTime now = VTime::Now();
    const std::vector<int>& failed = _failedCounter.Array;
    // For slots 0, 2, 1, 3 the last stretch has 2 losses and the earlier ones have 4 together.
    // With both limits at 3, only the earlier ones are too many. Slot 0 is left out, as its
    // stretch isn't finished.
    const int inLastStretch = failed.size() > 1 ? failed[1] : 0;
    const int before = failed.size() > 2 ? std::reduce(failed.begin() + 2, failed.end()) : 0;

    auto& reasons = _lastFailedReasons;
    // The list is rebuilt at each check, and no rule returns early, so it names all that were
    // broken.
    reasons.clear();
    if (config.DaysAfterAnr > 0 && now < _allowedAfterAnr) reasons.push_back(anr);
    if (config.DaysAfterCrash > 0 && now < _allowedAfterCrash) reasons.push_back(crash);
    if (config.DaysAfterRate > 0 && now < _allowedAfterRequest) reasons.push_back(days_after_rate);
    if (config.ActualLevelError >= 0 && inLastStretch > config.ActualLevelError) reasons.push_back(level_failed);
    if (config.PrevLevelError >= 0 && before > config.PrevLevelError) reasons.push_back(previous_level_failed);
    return reasons.empty();
}

bool RateUsLogicController::ImpressionsCheck(const RateUsConfig& config) const {
    const auto next = static_cast<std::size_t>(ActualImpressionIndex());
    // Listed numbers of wins come first, then the interval. With 3 and 10 listed and an interval
    // of 20, the first request is due at 3 wins and the second at 10; if that one is shown at 12,
    // the third is due at 32.
    if (next < config.Impressions.size()) return SuccessCounter() >= config.Impressions[next];
    return SuccessCounter() - LastShowSuccess() >= config.Interval;
}

void RateUsLogicController::RegisterEvent(RateEventType eventType) {
    const RateUsConfig config = GetConfigFromNative(*_defaultConfig);
    std::vector<int>& failed = _failedCounter.Array;
    switch (eventType) {
        case RateEventType::Success:
            SetSuccessCounter(SuccessCounter() + 1);
            // The finished stretch moves into slot 1 and the oldest drops out: 2, 1, 0 becomes 0,
            // 2, 1. The first slot has to be cleared by hand, as the shift leaves it as it was.
            std::shift_right(failed.begin(), failed.end(), 1);
            failed.front() = 0;
            return SaveFailedCounter();
        case RateEventType::Failure:
            // There is a first slot because reading the configuration above has sized the array to
            // at least 2.
            ++failed.front();
            return SaveFailedCounter();
        case RateEventType::ShowingRateUs:
            return RegisterShowing(config);
        case RateEventType::ShowingRateUsWithoutModule:
            return RecordRequestTime(config);
    }
    throw std::out_of_range("eventType");
}

void RateUsLogicController::RegisterShowing(const RateUsConfig& config) {
    // Has to be tested before the setters below change what it reads. A showing that wasn't due
    // leaves the schedule alone.
    if (!ImpressionsCheck(config)) return;
    SetLastShowSuccess(SuccessCounter());
    RecordRequestTime(config);
    // The index stops at the length of the list, and from there on the interval applies.
    if (ActualImpressionIndex() < std::ssize(config.Impressions)) SetActualImpressionIndex(ActualImpressionIndex() + 1);
}

void RateUsLogicController::RecordRequestTime(const RateUsConfig& config) {
    _allowedAfterRequest = AfterDays(config.DaysAfterRate);
    // The highest bit marks universal time, which tells `SinceLastRequest` which clock to compare
    // with. It makes the stored number negative; the cast there restores the bits.
    const std::uint64_t bits = LocalKindBit | static_cast<std::uint64_t>(VTime::UtcNow().Ticks());
    _dataProvider->SetValue(RateUsConstants::RateTimeAfterShowingRate, static_cast<std::int64_t>(bits));
}

void RateUsLogicController::SaveFailedCounter() {
    _dataProvider->SetValue(RateUsConstants::RateLevelFail, _jsonProvider->ToJson(_failedCounter));
}

void RateUsLogicController::MigrateFromCustomRate(const RateUsMigrationData* data) {
    if (!data) return;
    SetSuccessCounter(data->SuccessCounter);
    SetActualImpressionIndex(data->ActualImpressionIndex);
    SetLastShowSuccess(data->LastShowSuccess);
    SetAlreadyRated(data->AlreadyRated);
    // Stored as it comes, so it has to be in the form that `SinceLastRequest` reads. The pause
    // follows at the next reading of the configuration.
    _dataProvider->SetValue(RateUsConstants::RateTimeAfterShowingRate, data->TimeAfterShowingRate);
    // Without imported losses the present counter stays.
    if (data->FailedCounter.Array.empty()) return;
    _failedCounter = data->FailedCounter;
    SaveFailedCounter();
}

}  // namespace quillora::widgets
