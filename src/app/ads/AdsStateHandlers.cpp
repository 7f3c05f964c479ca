/*
 * Covers the game while a full-screen advertisement runs and uncovers it afterwards. Once its
 * services are ready, each handler subscribes to the states of one kind of advertisement, and
 * those states lead to Cover and Uncover. What is held meanwhile lies in members that give it back
 * when ended, and two delayed tweens take the banner away and lift the cover.
 */
#include "app/ads/AdsStateHandlers.h"

#include "core/di/ProjectContext.h"

namespace quillora::app {

using core::ProjectContext;
using platform::AdState;
using platform::CrossPromoState;

namespace {

// In seconds: the advertisement has arrived, or gone, by then.
constexpr float BannerHideDelay = 0.5f, OverlayHideDelay = 0.3f;

// Unscaled, so that the delay passes in real time even when the game's own time is slowed or
// stopped.
engine::Sequence After(float seconds, std::function<void()> action) {
    return engine::sequence().wait(seconds).call(std::move(action)).unscaled();
}

}  // namespace

BaseAdsStateHandler::BaseAdsStateHandler() {
    DependOn<kit::SafeAreaUpdateLocker, shell::SoundManager, shell::DudurazarAdsManager,
             kit::OverlayTransitionScreen>();
}

void BaseAdsStateHandler::OnInitialize() {
    _overlayTransitionScreen = ProjectContext::GetInstance<kit::OverlayTransitionScreen>();
    _safeAreaUpdateLocker = ProjectContext::GetInstance<kit::SafeAreaUpdateLocker>();
    _soundManager = ProjectContext::GetInstance<shell::SoundManager>();
    _adsManager = ProjectContext::GetInstance<shell::DudurazarAdsManager>();
    // Comes after the services are fetched, because the overrides use _adsManager at once. It
    // can't move to the base constructor, where the overrides aren't reachable yet.
    Subscribe();
    SetInitialized();
}

void BaseAdsStateHandler::OnAdStateChanged(AdState state) {
    if (state == AdState::showing) {
        Cover();
        _bannerHideTween.play(After(BannerHideDelay, [this] { _withoutBanner = _adsManager->KeepBannerAway(); }));
    } else if (state == AdState::noads || state == AdState::closed) {
        Uncover();
        // An advertisement closed after 0.2 seconds ends before the banner's 0.5 have passed.
        // Without this stop the banner would be taken away afterwards, with no closing state left
        // to return it.
        _bannerHideTween.stop();
        _withoutBanner.end();
    }
}

void BaseAdsStateHandler::Cover() {
    _safeArea = _safeAreaUpdateLocker->Hold();
    // If the next advertisement comes within 0.3 seconds of the last, the pending tween would
    // otherwise end the new cover.
    _transitionScreenHideTween.stop();
    _cover = _overlayTransitionScreen->Show();
}

void BaseAdsStateHandler::Uncover() {
    _safeArea.end();
    // The safe area is released at once, but the cover stays for another 0.3 seconds.
    _transitionScreenHideTween.play(After(OverlayHideDelay, [this] { _cover.end(); }));
}

void InterstitialStateHandler::Subscribe() {
    _adsManager->InterstitialStateChanged().subscribe(this, [this](AdState state) { OnAdStateChanged(state); });
}

void RewardedStateHandler::Subscribe() {
    _adsManager->RewardedStateChanged().subscribe(this, [this](AdState state) { OnAdStateChanged(state); });
}

void CrossPromoStateHandler::Subscribe() {
    _adsManager->CrossPromoStateChanged().subscribe(this, [this](CrossPromoState state) {
        if (state == CrossPromoState::showing) Cover();
        // The mute starts with "shown", later than the cover, which comes with "showing".
        if (state == CrossPromoState::shown) _soundManager->AddSoundMuteReason(shell::MuteReasonType::ShowingAds);
        if (state != CrossPromoState::closed && state != CrossPromoState::noAds) return;
        // Also reached on "noAds", where the mute may never have been added.
        _soundManager->RemoveSoundMuteReason(shell::MuteReasonType::ShowingAds);
        Uncover();
    });
}

}  // namespace quillora::app
