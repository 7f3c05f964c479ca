#pragma once

#include <map>
#include <memory>
#include <set>

#include "engine/base/Pattern.h"
#include "platform/ads/IAdsManager.h"
#include "platform/config/IConfigController.h"
#include "ui/widgets/rewarded/RewardedManagerSettings.h"
#include "ui/widgets/rewarded/RewardedTypes.h"

namespace quillora::widgets {

struct RewardedManagerSetup {
    engine::Ref<platform::IAdsManager> Ads;
    engine::Ref<platform::IConfigController> ConfigController;
    std::shared_ptr<IRewardedUiAdapter> UiAdapter;
};

/// Where the popup finds the manager. A type is free again when its object is gone.
class RewardedManagerContext {
public:
    /// Throws when the type is bound already.
    template <class T>
    static void Bind(T& value) {
        if (GetInstance<T>()) throw std::invalid_argument(engine::typeOf<T>().shortName() + " is bound already");
        _Map[&engine::typeOf<T>()] = &value;
    }
    template <class T>
    static engine::Ref<T> GetInstance() {
        return dynamic_cast<T*>(_Map[&engine::typeOf<T>()].get());
    }

private:
    static std::map<const engine::TypeInfo*, engine::Ref<engine::Tracked>> _Map;
};

/// Runs one request for a reward at a time: perhaps a popup, then the advertisement. When none can be shown, the popup
/// waits for one, and gives the reward anyway once the item's tries have run out.
///
///     rewarded->GetReward("game_hint", [](RewardedState state, int count, auto*, auto*) { ... }, true, 30000);
class RewardedManager final : public engine::Tracked {
public:
    /// Once.
    void Init(RewardedManagerSetup setup, engine::Ref<RewardedManagerSettings> settings);
    void SetSettings(engine::Ref<RewardedManagerSettings> settings) { _settings = std::move(settings); }
    /// What is free comes without an advertisement.
    void SetFreeStatus(const std::string& rewardKey, bool isFree);

    /// Replaces the request before. A count below 1 is the item's own; the popup shows the formatted count, if there is
    /// one, and is drawn with the sorting order.
    void GetReward(const std::string& rewardKey, RewardCallback callback, bool overrideSorting, int sortingOrder);
    void GetReward(const std::string& rewardKey, int countRewards, RewardCallback callback, bool overrideSorting,
                   int sortingOrder);
    void GetReward(const std::string& rewardKey, int countRewards, std::string countRewardsFormatted,
                   RewardCallback callback, bool overrideSorting, int sortingOrder);
    /// Ends the request; its callback hears nothing more.
    void Abort();

    engine::Event<> OnAborted;
    engine::Event<SoundPlacement> SoundRequested;

    // The rest is for the popup and its buttons.

    const widgets::RewardedItem& RewardedItem() const { return _rewardedItem; }
    OpenReason Reason() const { return _reason; }
    int CountRewards() const { return _countRewards; }
    const std::string& CountRewardsFormatted() const { return _countRewardsFormatted; }
    bool UseCountRewardsFormatted() const { return !_countRewardsFormatted.empty(); }
    bool IsFree() const { return _isFree; }
    bool IsAborted() const { return _isAborted; }
    /// Or about to.
    bool IsShowingAd() const { return _adStates.has_value(); }
    int WaitSeconds() const { return _settings->WaitSeconds(); }
    bool IsRewardedReady() const { return _adsManager->IsRewardedReady(_rewardedItem.Placement); }
    bool IsReachable() const;
    /// The popup is to try again by itself.
    bool NeedForceAttempt() const;

    void ShowReward(bool fromPopup, platform::AdStateEventHandler onCallback, bool overrideSorting, int sortingOrder);
    /// Gives what the special button gives.
    void ShowBySpecial(platform::AdStateEventHandler onCallback);
    /// As if an advertisement had been watched and closed.
    void ForceComplete();
    /// Gives the reward because the tries have run out.
    void CompleteAfterLastTry();

    void InvokeCompleted(bool isFreeKey, bool isFreeAfter, bool isSpecial);
    void InvokeShownAd() { Report(RewardedState::ShownAd); }
    void InvokeAdClosed() { Report(RewardedState::ClosedAd); }
    void InvokePopupShown() { Report(RewardedState::PopupShown); }
    void InvokePopupClosed() { Report(RewardedState::ClosedPopup); }
    void InvokeFinallyDone();
    void InvokeError(const core::IFallbackData& fallbackData) { Report(RewardedState::Error, 0, &fallbackData); }
    void InvokeSoundRequested(SoundPlacement placement) { SoundRequested.raise(placement); }

    void SendAnalyticsPopupOpen();
    void SendAnalyticsPopupAction(AnalyticsAction action);
    void SendAnalyticsPopupStatus();

    // Texts that are ready for a label.
    std::string GetTextLocalized(std::string_view key) const;
    std::string GetTextLocalized(RewardedLocalizationKeys key) const { return GetTextLocalized(engine::enumName(key)); }
    std::string GetTextLocalized(std::string_view key, int argument) const;
    std::string GetTextLocalized(RewardedLocalizationKeys key, int argument) const {
        return GetTextLocalized(engine::enumName(key), argument);
    }
    std::string GetTextFixed(std::string_view text) const;

    void OnPopupClose() { _uiAdapter->PopupClose(); }
    void OnPopupBack() { _uiAdapter->PopupBack(); }

private:
    void OpenPopup(OpenReason reason);
    void OnAdStateChanged(platform::AdState state);
    void OnNoAds();
    void OnAdClosed();
    void StopWatchingAd();
    void TellPopup(platform::AdState state);
    void Report(RewardedState state, int count = 0, const core::IFallbackData* fallbackData = nullptr,
                const RewardedAdditionalData* additionalData = nullptr);

    engine::Ref<platform::IAdsManager> _adsManager;
    engine::Ref<platform::IConfigController> _configController;
    std::shared_ptr<IRewardedUiAdapter> _uiAdapter;
    engine::Ref<RewardedManagerSettings> _settings;
    std::set<std::string> _freeToGet;

    // The request.
    RewardCallback _callback;
    widgets::RewardedItem _rewardedItem;
    OpenReason _reason = OpenReason::no_ads;
    int _countRewards = 0;
    std::string _countRewardsFormatted;
    bool _isFree = false, _isAborted = false, _isAccepted = false, _isSpecial = false;
    bool _overrideSorting = false;
    int _sortingOrder = 0;

    // Its advertisement.
    bool _isOpenedFromPopup = false;
    platform::AdStateEventHandler _onAdCallback;
    std::optional<engine::Subscription> _adStates;

    // Its analytics.
    AnalyticsPopup _lastPopup = AnalyticsPopup::icon_based;
    AnalyticsShowReason _lastReason = AnalyticsShowReason::no_ads;
    int _tries = 0;     ///< to show an advertisement
    int _attempts = 0;  ///< presses of the popup's buttons

    REFLECT(RewardedManager, (engine::Tracked))
};

}  // namespace quillora::widgets
