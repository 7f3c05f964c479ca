/*
 * Carries a reward request from GetReward to its last report: it looks the item up, then either
 * has the UI adapter open a popup or shows the advertisement directly. Ad states arrive through
 * one subscription, and OnAdStateChanged turns them into calls to the popup's listener and to the
 * requester's callback. The popup comes back in through ShowReward, ShowBySpecial or
 * CompleteAfterLastTry, and reads request fields that the next GetReward overwrites. Init has to
 * run first, since requests use the settings, ads manager and adapter without checking them.
 */
#include "ui/widgets/rewarded/RewardedManager.h"

#include "engine/app/Application.h"
#include "engine/platform/Device.h"
#include "platform/analytics/QuilloraAnalytics.h"
#include "ui/widgets/common/Texts.h"

namespace quillora::widgets {

using platform::AdState;
using platform::QuilloraAnalytics;

std::map<const engine::TypeInfo*, engine::Ref<engine::Tracked>> RewardedManagerContext::_Map;

void RewardedManager::Init(RewardedManagerSetup setup, engine::Ref<RewardedManagerSettings> settings) {
    // Throws when another manager is bound; coming first, it leaves the fields below untouched in
    // that case.
    RewardedManagerContext::Bind(*this);
    _adsManager = std::move(setup.Ads);
    _configController = std::move(setup.ConfigController);
    _uiAdapter = std::move(setup.UiAdapter);
    _settings = std::move(settings);
}

// GetReward looks at this set once per request, so a change made during a request counts from the
// next one.
void RewardedManager::SetFreeStatus(const std::string& rewardKey, bool isFree) {
    if (isFree)
        _freeToGet.insert(rewardKey);
    else
        _freeToGet.erase(rewardKey);
}

void RewardedManager::GetReward(const std::string& rewardKey, RewardCallback callback, bool overrideSorting,
                                int sortingOrder) {
    GetReward(rewardKey, 0, std::move(callback), overrideSorting, sortingOrder);
}

void RewardedManager::GetReward(const std::string& rewardKey, int countRewards, RewardCallback callback,
                                bool overrideSorting, int sortingOrder) {
    GetReward(rewardKey, countRewards, "", std::move(callback), overrideSorting, sortingOrder);
}

void RewardedManager::GetReward(const std::string& rewardKey, int countRewards, std::string countRewardsFormatted,
                                RewardCallback callback, bool overrideSorting, int sortingOrder) {
    // Ends the old subscription first, so that a late state of the previous advertisement can't
    // reach the new callback.
    StopWatchingAd();
    _isAborted = _isAccepted = _isSpecial = false;
    // Stored before the lookup, because InvokeError below reports through it.
    _callback = std::move(callback);
    const widgets::RewardedItem* item = _settings->GetItemByKey(rewardKey);
    if (!item)
        return InvokeError(
            core::MessageFallbackData("[Rewarded] reward key \"" + rewardKey + "\" not exist in settings"));

    // A copy, so the request keeps its item even if SetSettings swaps the settings meanwhile.
    _rewardedItem = *item;
    // With an item count of 5, a caller's 0 gives 5 and a caller's 3 gives 3.
    _countRewards = countRewards > 0 ? countRewards : item->CountRewards;
    _countRewardsFormatted = std::move(countRewardsFormatted);
    _isFree = _freeToGet.contains(rewardKey);
    _overrideSorting = overrideSorting;
    _sortingOrder = sortingOrder;
    // A free item with ShowPopup still opens its popup; being free takes effect later, in
    // ShowReward.
    if (item->ShowPopup) return OpenPopup(OpenReason::show_popup);

    // No popup will set these through SendAnalyticsPopupOpen, so the direct show is entered here
    // as the first try.
    _lastPopup = AnalyticsPopup::no_popup;
    _tries = 1;
    ShowReward(false, nullptr, overrideSorting, sortingOrder);
}

void RewardedManager::Abort() {
    _isAborted = true;
    // Cleared before OnAborted is raised: the popup reports its closing in answer, and Report must
    // then find no callback.
    _callback = nullptr;
    _onAdCallback = nullptr;
    StopWatchingAd();
    OnAborted.raise();
}

bool RewardedManager::IsReachable() const {
    return engine::app().device().reachability() != engine::Reachability::None;
}

bool RewardedManager::NeedForceAttempt() const {
    return _configController->GetConfigValue(RewardedConstants::ImmediateShowAttemptKey,
                                             RewardedConstants::ImmediateShowAttemptDefault) == 1;
}

void RewardedManager::OpenPopup(OpenReason reason) {
    // Set before the adapter is called, because the popup reads Reason() when it opens.
    _reason = reason;
    _uiAdapter->OpenPopup({[this] { OnPopupClose(); }, [this] { OnPopupBack(); }, _overrideSorting, _sortingOrder});
}

void RewardedManager::ShowReward(bool fromPopup, platform::AdStateEventHandler onCallback, bool overrideSorting,
                                 int sortingOrder) {
    _onAdCallback = std::move(onCallback);
    _isAccepted = _isSpecial = false;
    _isOpenedFromPopup = fromPopup;
    _overrideSorting = overrideSorting;
    _sortingOrder = sortingOrder;
    // A free reward skips the ads manager and runs through the same completed and closed steps at
    // once.
    if (_isFree) return ForceComplete();

    StopWatchingAd();
    // Subscribed before the show call, so that states raised during it are heard. If noads already
    // came that way, the subscription has ended and the guard in OnAdStateChanged drops the repeat
    // from the next line.
    _adStates = _adsManager->RewardedStateChanged().subscribe(this, &RewardedManager::OnAdStateChanged);
    if (!_adsManager->ShowRewardedVideo(_rewardedItem.Placement)) OnAdStateChanged(AdState::noads);
}

void RewardedManager::ShowBySpecial(platform::AdStateEventHandler onCallback) {
    // _isOpenedFromPopup lets TellPopup through to the listener; _isSpecial selects
    // SpecialCountReward and the special analytics state.
    _isSpecial = _isOpenedFromPopup = true;
    _onAdCallback = std::move(onCallback);
    ForceComplete();
}

// Completed goes out before closed, as the popup closes itself on closed only if it has seen
// completed or opened for lack of ads. Without a popup the callback hears CompletedAd, ClosedAd,
// FinallyDone.
void RewardedManager::ForceComplete() {
    _isAccepted = true;
    TellPopup(AdState::completed);
    InvokeCompleted(_isFree, false, _isSpecial);
    OnAdClosed();
}

// Doesn't end the request: OnNoAds follows it with InvokeFinallyDone, and the popup closes itself,
// which leads to the same report.
void RewardedManager::CompleteAfterLastTry() {
    _isAccepted = true;
    InvokeCompleted(false, true, false);
}

void RewardedManager::OnAdStateChanged(AdState state) {
    if (!_adStates) return;
    switch (state) {
        case AdState::noads:
            StopWatchingAd();
            return OnNoAds();
        case AdState::shown:
            TellPopup(state);
            return InvokeShownAd();
        case AdState::completed:
            // A second completed finds the flag set and returns, so one show doesn't grant twice.
            if (std::exchange(_isAccepted, true)) return;
            TellPopup(state);
            return InvokeCompleted(_isFree, false, _isSpecial);
        case AdState::closed:
            // Stopped before anyone is told, because a listener may start another show, whose new
            // subscription must survive.
            StopWatchingAd();
            return OnAdClosed();
        default:
            return;
    }
}

void RewardedManager::OnNoAds() {
    // The popup keeps its own count of tries, so it decides what follows.
    if (_isOpenedFromPopup) return TellPopup(AdState::noads);
    // The direct show was one failed try. With FreeAfter 1 that is enough and the reward is given
    // now; with 3 or -1 the popup opens.
    if (_rewardedItem.FreeAfter != 1) return OpenPopup(OpenReason::no_ads);
    CompleteAfterLastTry();
    InvokeFinallyDone();
}

void RewardedManager::OnAdClosed() {
    InvokeAdClosed();
    if (_isOpenedFromPopup)
        TellPopup(AdState::closed);
    else
        InvokeFinallyDone();
}

void RewardedManager::StopWatchingAd() {
    // The field is emptied before end() runs, so IsShowingAd is already false and a nested call
    // finds nothing to end.
    if (auto states = std::exchange(_adStates, std::nullopt)) states->end();
}

// Both call a copy: whoever is told may abort the request, or make the next one.

void RewardedManager::TellPopup(AdState state) {
    if (const auto listener = _onAdCallback; listener && _isOpenedFromPopup) listener(state);
}

void RewardedManager::Report(RewardedState state, int count, const core::IFallbackData* fallbackData,
                             const RewardedAdditionalData* additionalData) {
    if (const auto callback = _callback) callback(state, count, fallbackData, additionalData);
}

void RewardedManager::InvokeCompleted(bool isFreeKey, bool isFreeAfter, bool isSpecial) {
    // Sent before the callback runs, since a new request made there would overwrite the item and
    // popup type being sent.
    SendAnalyticsPopupStatus();
    // Lives on the stack, so the callback may use the pointer only during the call.
    const RewardedAdditionalData data{isFreeKey, isFreeAfter};
    Report(RewardedState::CompletedAd, isSpecial ? _rewardedItem.SpecialCountReward : _countRewards, nullptr, &data);
}

void RewardedManager::InvokeFinallyDone() {
    // An accepted reward has already sent its status from InvokeCompleted; this covers requests
    // that end without one.
    if (!_isAccepted) SendAnalyticsPopupStatus();
    Report(RewardedState::FinallyDone);
}

void RewardedManager::SendAnalyticsPopupOpen() {
    const bool noAds = _reason == OpenReason::no_ads, isReady = IsRewardedReady();
    const widgets::RewardedItem& item = _rewardedItem;
    // A popup opened for lack of ads follows a show that failed, which counts as try 1.
    _tries = noAds ? 1 : 0;
    _attempts = 0;

    _lastReason = IsReachable() ? AnalyticsShowReason::no_ads : AnalyticsShowReason::no_internet;
    // A loaded advertisement outranks a missing connection, but not a popup opened for lack of
    // ads: that keeps no_ads or no_internet even if one is ready by now.
    if (!noAds && isReady) _lastReason = AnalyticsShowReason::success;

    if (noAds)
        _lastPopup = AnalyticsPopup::no_ads;
    else if (item.IsCustomContent || item.IsCustomAdButton || item.IsCustomCancelButton)
        _lastPopup = AnalyticsPopup::custom;
    else
        _lastPopup = item.IsGraphicPopup ? AnalyticsPopup::icon_based : AnalyticsPopup::text_based;

    QuilloraAnalytics::Create(AnalyticsEvents::rewarded_popup_open)
        .AddParam("reason", _lastReason)
        .AddParam("placement", item.Placement)
        .AddParam("is_ready", isReady ? 1 : 0)
        .AddParam("type", _lastPopup)
        .Send(false, "SendAnalyticsPopupOpen");
}

// The action press raises both counters, other presses raise _attempts alone, and close raises
// neither. From 0 and 0, one action followed by close sends attempt 1 twice.
void RewardedManager::SendAnalyticsPopupAction(AnalyticsAction action) {
    if (action == AnalyticsAction::action) ++_tries;
    if (action != AnalyticsAction::close) ++_attempts;
    const bool isReady = IsRewardedReady();
    QuilloraAnalytics::Create(AnalyticsEvents::rewarded_popup_action)
        .AddParam("action", action)
        .AddParam("attempt", _attempts)
        .AddParam("reason", _lastReason)
        .AddParam("placement", _rewardedItem.Placement)
        .AddParam("is_ready", isReady ? 1 : 0)
        .AddParam("type", _lastPopup)
        .Send(false, "SendAnalyticsPopupAction");
}

void RewardedManager::SendAnalyticsPopupStatus() {
    constexpr int NotGranted = 0, Granted = 1, GrantedBySpecial = 2;
    QuilloraAnalytics::Create(AnalyticsEvents::rewarded_popup_status)
        .AddParam("placement", _rewardedItem.Placement)
        .AddParam("type", _lastPopup)
        .AddParam("state", !_isAccepted ? NotGranted
                           : _isSpecial ? GrantedBySpecial
                                        : Granted)
        .AddParam("attempt", _tries)
        .Send(false, "SendAnalyticsPopupStatus");
}

std::string RewardedManager::GetTextLocalized(std::string_view key) const {
    return Shaped(Translate(key));
}

std::string RewardedManager::GetTextLocalized(std::string_view key, int argument) const {
    // The number goes in before shaping, so the finished text is shaped as a whole.
    return Shaped(engine::fillPattern(Translate(key), argument));
}

std::string RewardedManager::GetTextFixed(std::string_view text) const {
    return Shaped(text);
}

}  // namespace quillora::widgets
