/*
 * Drives the loader and the sign with two animations: _change fades between them, and _wait leads
 * up to GaveUp. ShowLoading starts both for the present network state, and onUpdate starts them
 * afresh when that state flips, until Stop or ShowIdle ends the loading.
 */
#include "modules/daily_challenge/cup/CupPlaceholder.h"

#include "modules/daily_challenge/ViewServices.h"

namespace quillora::daily {

using engine::fade;

constexpr float Fading = Constants::PlaceholderShowDuration;

void CupPlaceholder::ShowIdle() {
    // Running fades would otherwise go on changing the alphas that are set below.
    Stop();
    object().setActive(true);
    Group().setAlpha(1);
    _loader->setAlpha(0);
    _offlineIcon->setAlpha(0);
}

void CupPlaceholder::ShowLoading() {
    object().setActive(true);
    Group().setAlpha(1);
    _isLoading = true;
    ShowReachability();
}

void CupPlaceholder::Stop() {
    _isLoading = false;
    _change.stop();
    _wait.stop();
}

void CupPlaceholder::onUpdate() {
    // _isLoading stays set after giving up, so a network that returns later starts the light and
    // the wait again.
    if (_isLoading && IsNetworkReachable() != _wasReachable) ShowReachability();
}

void CupPlaceholder::ShowReachability() {
    _wasReachable = IsNetworkReachable();
    if (!_wasReachable) {
        _change.play(ChangeToSign());
        _wait.play(engine::sequence().wait(Fading + Constants::ToastRequestWithoutInternetShowDelay).call([this] {
            GaveUp.raise(DailyChallengeToastType::offline);
        }));
        return;
    }
    _change.play(engine::sequence().append(fade(_offlineIcon, 0).over(Fading)).append(fade(_loader, 1).over(Fading)));
    _wait.play(engine::moveX(_loader, Constants::PlaceholderMoveDistance)
                   .from(0)
                   .over(Constants::PlaceholderMoveDuration)
                   .loops(Constants::PlaceholderAnimationIterationCount)
                   .onCompleted([this] {
                       // The loader has been moved along x, so it is put back before the sign
                       // replaces it.
                       _loader->rect().setAnchoredPosition({});
                       _change.play(ChangeToSign());
                       GaveUp.raise(DailyChallengeToastType::error);
                   }));
}

engine::Sequence CupPlaceholder::ChangeToSign() const {
    return engine::sequence().append(fade(_loader, 0).over(Fading)).join(fade(_offlineIcon, 1).over(Fading));
}

}  // namespace quillora::daily
