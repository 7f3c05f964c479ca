/*
 * Keeps a banner's shown flag, subscription and state, and turns state changes into motions of its
 * animation. Initialize must come first, as Hide and the state changes use that animation.
 */
#include "ui/framework/banners/BaseBanner.h"

#include <stdexcept>

namespace quillora::ui {

void BannerBase::Initialize(std::shared_ptr<IBannerAnimation> bannerAnimation) {
    _animation = bannerAnimation ? std::move(bannerAnimation)
                                 : std::make_shared<DefaultBannerAnimation>(GetRoot(), _canvasGroup);
    OnInitialize();
}

void BannerBase::Show() {
    _isShown = true;
    OnShow();
}

void BannerBase::Hide() {
    _isShown = false;
    // The running motion ends first, with its callback, since the default animation's instant hide
    // doesn't end it itself.
    _animation->DoFinalize();
    if (HasView())
        SetBannerState(BannerState::Hidden);
    else
        _state = BannerState::Hidden;
}

void BannerBase::Subscribe() {
    if (!CanSubscribe()) return;
    _isSubscribed = true;
    OnSubscribe();
}

void BannerBase::Unsubscribe() {
    if (std::exchange(_isSubscribed, false)) OnUnsubscribe();
}

void BannerBase::SetBannerState(BannerState state, bool animated, std::function<void()> callback) {
    if (state == _state) return;
    // Values without a name, such as 2, are refused before the state changes.
    if (state == BannerState::None || engine::enumName(state).empty()) throw std::out_of_range("state");
    _state = state;
    if (state == BannerState::Hidden)
        AnimateHide(animated, std::move(callback));
    else if (state != BannerState::Loading)
        AnimateShow(animated, std::move(callback));
    // An animated motion has only started here; its end is told through the callback.
    OnStateUpdated();
}

void BannerBase::onEnabled() {
    if (_isShown) OnBecomeVisible();
}

void BannerBase::onFocusChanged(bool focused) {
    if (focused && _isSubscribed) OnFocused();
}

}  // namespace quillora::ui
