/*
 * Passes the game's advertising calls to the provider and turns what comes back into shown flags,
 * events and callbacks for a single show. Switches and banners asked for too early wait in
 * `_afterInit` until the provider reports that it is ready; full-screen advertisements do not wait
 * but are refused. An accepted show feeds `showing` into the same handlers that the provider's
 * events reach, so flags, callbacks and the silence timer change in one place, `Tell` followed by
 * `WatchForSilence`.
 */
#include "platform/ads/AdsManager.h"

#include "core/log/VLog.h"
#include "core/screen/ScreenUtils.h"
#include "engine/app/Application.h"
#include "platform/app/INimboAppController.h"
#include "platform/wrappers/WrapperContext.h"

namespace quillora::platform {

AdsManager::AdsManager(std::shared_ptr<IAdsScreenRotator> rotator) : _screenRotator(std::move(rotator)) {
    DependOn<INimboAppController>();
    WrapperContext::Bind<IAdsManager>(*this);
}

void AdsManager::OnInitialize() {
    _provider.InterstitialStateChanged.subscribe(this, &AdsManager::OnInterstitialStateChanged);
    _provider.RewardedStateChanged.subscribe(this, &AdsManager::OnRewardedStateChanged);
    _provider.CrossPromoStateChanged.subscribe(this, &AdsManager::OnCrossPromoStateChanged);
    _provider.BannerShowHideCall.subscribe(this, &AdsManager::OnBannerShowHideCall);
    _provider.Initialized.subscribe(this, [this] { OnInitialized(); });
    // Losing the focus stops the silence timer, and getting it back starts the full wait anew.
    engine::app().onFocusChanged.subscribe(this, [this](bool hasFocus) {
        _hasPlayer = hasFocus;
        WatchForSilence();
    });
    // Comes after the subscriptions, so that no event of the provider can be raised before
    // somebody listens.
    _provider.Initialize(log::VLog::IsLog(Tag));
}

void AdsManager::OnInitialized() {
    SetInitialized();
    _isAfterInitDone = true;
    // The map is moved out first, so an action that plans or erases a step cannot disturb this
    // loop. It runs in the order of `Step`: a banner asked for before `SetBannerEnable(true)`
    // still finds its kind switched on.
    for (const auto& [step, action] : std::exchange(_afterInit, {})) action();
}

void AdsManager::WhenReady(Step step, std::function<void()> action) {
    // Those who hear that the manager is ready do so before the planned switches, which must not undo theirs.
    if (step == Step::ShowBanner ? IsInitialized() : _isAfterInitDone)
        action();
    else
        _afterInit[step] = std::move(action);
}

template <class... Arguments>
void AdsManager::ShowBannerWhenReady(Arguments... arguments) {
    // The arguments are copied, the placement as a string of its own, because the action may run
    // long after the caller's text is gone.
    WhenReady(Step::ShowBanner, [=, this] {
        // Checked when the action runs, not when the banner was asked for. A banner whose kind is
        // off by then is dropped, not kept for later.
        if (!IsBannerEnable()) return;
        // Set before the call, since the provider raises `BannerShowHideCall` within it and
        // listeners may ask `IsBannerShown`.
        _isBannerShown = true;
        _provider.ShowBanner(arguments...);
    });
}

void AdsManager::ShowBanner(NimboBannerPosition position, const std::string& placement) {
    ShowBannerWhenReady(position, placement);
}
void AdsManager::ShowBanner(NimboBannerPosition position, const std::string& placement, int insetPx) {
    ShowBannerWhenReady(position, placement, insetPx);
}

void AdsManager::HideBanner() {
    _isBannerShown = false;
    // Without this a banner asked for and hidden again before the plug-in is ready would still
    // appear afterwards.
    _afterInit.erase(Step::ShowBanner);
    if (IsInitialized()) _provider.HideBanner();
}

bool AdsManager::IsInterstitialReady(const std::string& placement) {
    return IsInterstitialEnable() && IsInitialized() && _provider.IsInterstitialReady(placement);
}
bool AdsManager::IsRewardedReady(const std::string& placement) {
    return IsRewardedEnable() && IsInitialized() && _provider.IsRewardedReady(placement);
}

// Refuses without a word to the rotator or the plug-in when the kind is off or the manager is not
// ready. Otherwise the rotator hears of the show before the plug-in does.
template <class Show>
bool AdsManager::BeginShow(bool isEnable, Show show) {
    if (!isEnable || !IsInitialized()) return false;
    if (_screenRotator) _screenRotator->BeforeShowCall();
    return show();
}

bool AdsManager::ShowInterstitial(const std::string& placement) {
    if (!BeginShow(IsInterstitialEnable(), [&] { return _provider.ShowInterstitial(placement); })) return false;
    // Reported here once the plug-in has accepted, so the shown flag is already set when this
    // returns.
    OnInterstitialStateChanged(AdState::showing);
    return true;
}

bool AdsManager::ShowRewardedVideo(const std::string& placement) {
    if (!BeginShow(IsRewardedEnable(), [&] { return _provider.ShowRewardedVideo(placement); })) return false;
    OnRewardedStateChanged(AdState::showing);
    return true;
}

bool AdsManager::ShowCrossPromo() {
    if (!BeginShow(IsCrossPromoEnable(), [&] { return _provider.ShowCrossPromo(); })) return false;
    OnCrossPromoStateChanged(CrossPromoState::showing);
    return true;
}

template <class State, class Show>
void AdsManager::ShowFor(std::function<void(State)>& waiting, std::function<void(State)> callback, State refused,
                         Show show) {
    if (!waiting && IsInitialized()) {
        // Stored before `show`, which reports `showing` before it returns; stored later, the
        // callback would miss that state. An empty callback leaves the place free, so it holds up
        // nobody else.
        waiting = callback;
        if (show()) return;
        waiting = nullptr;
    }
    // A refusal goes to this callback alone; the event is not raised for it.
    if (callback) callback(refused);
}

void AdsManager::ShowInterstitial(const std::string& placement, AdStateEventHandler callback) {
    ShowFor(_currentAdsCallback, std::move(callback), AdState::noads, [&] { return ShowInterstitial(placement); });
}
void AdsManager::ShowRewardedVideo(const std::string& placement, AdStateEventHandler callback) {
    ShowFor(_currentAdsCallback, std::move(callback), AdState::noads, [&] { return ShowRewardedVideo(placement); });
}
void AdsManager::ShowCrossPromo(CrossPromoEventHandler callback) {
    ShowFor(_currentCrossPromoCallback, std::move(callback), CrossPromoState::noAds, [&] { return ShowCrossPromo(); });
}

namespace {

/// `failed` may also come after the advertisement was accepted. Kinds that share a callback hear of each other; it ends
/// with the one that is shown.
template <class State>
void Tell(State state, State failed, bool& isShown, std::function<void(State)>& waiting, engine::Event<State>& event) {
    // The copy still gets the last state after `waiting` is cleared. Clearing comes before the
    // event and the callback, so either may ask for the next advertisement while it handles
    // `closed`.
    const auto callback = waiting;
    if (state == State::showing || state == State::shown) isShown = true;
    // Only the kind that is on the screen frees the callback. If an interstitial reports `noads`
    // during a rewarded video, its own flag is false, so the video's callback stays.
    if ((state == State::closed || state == failed) && std::exchange(isShown, false)) waiting = nullptr;
    event.raise(state);
    if (callback) callback(state);
}

}  // namespace

void AdsManager::OnInterstitialStateChanged(AdState state) {
    if (_screenRotator) _screenRotator->OnAdsStateChanged(state);
    Tell(state, AdState::noads, _isInterstitialShown, _currentAdsCallback, _interstitialStateChanged);
    WatchForSilence();
}
void AdsManager::OnRewardedStateChanged(AdState state) {
    if (_screenRotator) _screenRotator->OnAdsStateChanged(state);
    Tell(state, AdState::noads, _isRewardedShown, _currentAdsCallback, _rewardedStateChanged);
    WatchForSilence();
}
void AdsManager::OnCrossPromoStateChanged(CrossPromoState state) {
    Tell(state, CrossPromoState::noAds, _isCrossPromoShown, _currentCrossPromoCallback, _crossPromoStateChanged);
    WatchForSilence();
}

void AdsManager::WatchForSilence() {
    constexpr float SilenceSeconds = 5;
    // Every state starts the wait again: with `clicked` 3 seconds into it, the advertisement
    // counts as closed at 8 seconds, not at 5.
    _silence.stop();
    if (!_hasPlayer || !(_isInterstitialShown || _isRewardedShown || _isCrossPromoShown)) return;
    // Goes through the usual handlers, so listeners and callbacks get a normal `closed`. Each
    // handler clears its flag and comes back to `WatchForSilence`, which starts no new wait once
    // nothing is shown.
    const auto end = [this] {
        if (_isInterstitialShown) OnInterstitialStateChanged(AdState::closed);
        if (_isRewardedShown) OnRewardedStateChanged(AdState::closed);
        if (_isCrossPromoShown) OnCrossPromoStateChanged(CrossPromoState::closed);
    };
    _silence.play(engine::sequence().wait(SilenceSeconds).call(end).unscaled());
}

engine::Rect AdsManager::GetNativeAdPos(const engine::RectTransform& rectTransform) {
    const engine::Vec2i screen = core::ScreenUtils::ScreenSize();
    const engine::Rect place = rectTransform.worldRectangle();
    const float x = place.x / screen.x, width = place.width / screen.x;
    // On a screen of 1000 by 2000, a rectangle at x 600, y 1800, 300 wide and 100 high gives x 0
    // (0.6 is over half), y 1 - 1900 / 2000 = 0.05, width 1 (0.3 is under half) and height 0.05.
    return {x > 0.5f ? 0 : x, 1 - place.yMax() / screen.y, width < 0.5f ? 1 : width, place.height / screen.y};
}

}  // namespace quillora::platform
