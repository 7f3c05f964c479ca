/*
 * Works out what a hint button shows and tells listeners when that changes. Storage events, a
 * periodic poll and the end of an advertisement all lead to `Update`, which asks `FindState` and
 * raises at most one event. The poll runs only while a hint can be neither used nor earned, apart
 * from the first period after construction.
 */
#include "game/hint_button/HintButtonCore.h"

namespace quillora::game {

using platform::AdState;
using enum HintButtonCoreState;

namespace {

constexpr char Placement[] = "game_hint";

}  // namespace

HintButtonCore::HintButtonCore(HintButtonCoreSettings settings) : _settings(std::move(settings)) {
    _storageChanges = {_settings.HintStorage->OnHintsCountChanged().subscribe([this](int) { Update(); }),
                       _settings.HintStorage->OnIsFreeHintsChanged().subscribe([this](bool) { Update(); })};
    _currentCount = _settings.HintStorage->HintsCount();
    // At the start, an advertisement that is loaded counts also without the network.
    _adsReady = _currentCount < 1 && _settings.Ads->IsRewardedReady(Placement);
    _currentState = FindState();
    // Started in any state; the first `Update` stops it if there is a hint or an advertisement.
    StartPolling();
}

void HintButtonCore::Dispose() {
    _storageChanges.end();
    _adStates.end();
    _polling.stop();
}

// Expects at least one hint, as the count is not checked. If the storage has already announced the
// change, the second `Update` finds nothing new and stays silent.
void HintButtonCore::HintUsed() {
    _settings.HintStorage->SetHintsCount(_settings.HintStorage->HintsCount() - 1);
    Update();
}

// The order matters: hints win over advertisements, and one already found ready counts even
// offline. The network is asked only before looking for a new one.
HintButtonCoreState HintButtonCore::FindState() {
    if (_settings.HintStorage->HintsCount() >= 1) return Counted;
    if (_adsReady) return Ads;
    if (!_settings.IsNetworkOnFunc()) return NoInternet;
    _adsReady = _settings.Ads->IsRewardedReady(Placement);
    return _adsReady ? Ads : Zero;
}

void HintButtonCore::Update() {
    const HintButtonCoreState state = FindState();
    const bool isOtherState = std::exchange(_currentState, state) != state;
    const int count = _settings.HintStorage->HintsCount();
    // The count is compared only in `Counted`. Going from 3 to 2 raises `CountChanged` with 2;
    // going from 1 to 0 changes the state, so only `StateChanged` is raised.
    const bool isOtherCount = state == Counted && std::exchange(_currentCount, count) != count;

    if (state == Zero || state == NoInternet)
        StartPolling();
    else
        _polling.stop();

    if (isOtherState)
        StateChanged.raise(state);
    else if (isOtherCount)
        CountChanged.raise(count);
}

void HintButtonCore::StartPolling() {
    if (!_polling.isRunning()) _polling = _settings.RoutineHost->start(Poll());
}

engine::Routine HintButtonCore::Poll() {
    while (true) {
        co_await engine::seconds(PeriodToUpdateSeconds);
        Update();
    }
}

bool HintButtonCore::UseAds() {
    if (_inProcessAds || !_settings.Ads->IsRewardedReady(Placement)) return false;
    _adStates = {_settings.Ads->RewardedStateChanged().subscribe([this](AdState state) { OnRewardedState(state); })};
    _inProcessAds = _settings.Ads->ShowRewardedVideo(Placement);
    // A refused show ends like a closed one, so `RewardCompleted` is raised with false before this
    // returns.
    if (!_inProcessAds) OnRewardedState(AdState::closed);
    return _inProcessAds;
}

void HintButtonCore::OnRewardedState(AdState state) {
    if (state == AdState::completed) _isRewardComplete = true;
    if (state != AdState::closed && state != AdState::noads) return;
    // Cleared before the hint is stored, because the storage's event may run `Update` at once,
    // which must not count the used advertisement as ready.
    _inProcessAds = _adsReady = false;
    _adStates.end();
    const bool isEarned = std::exchange(_isRewardComplete, false);
    if (isEarned) _settings.HintStorage->SetHintsCount(_settings.HintStorage->HintsCount() + 1);
    Update();  // also without a reward: there may be no further advertisement
    RewardCompleted.raise(isEarned);
}

}  // namespace quillora::game
