/*
 * Animates a layout element's heights between a state without banners and one with them, driven by
 * the carousel's events. The showing and hiding events start a move, and the shown and hidden
 * events stop it and set the exact end state from the banner count.
 */
#include "screens/menus/BannerSpace.h"

#include "engine/motion/Tween.h"

namespace quillora::menus {

namespace {
constexpr float MoveDuration = 0.4f, GrowDelay = 0.2f;
}

void BannerSpaceController::onEnabled() {
    // Banners may have come or gone while this was disabled and not subscribed, so the space is
    // set from the present count before listening again.
    SetFinalSpace();
    if (!_bannerController) return;
    _bannerEvents = {_bannerController->BannerShowing.subscribe(this, &BannerSpaceController::OnBannerShowing),
                     _bannerController->BannerHiding.subscribe(this, &BannerSpaceController::OnBannerHiding),
                     _bannerController->BannerShown.subscribe(this, &BannerSpaceController::SetFinalSpace),
                     _bannerController->BannerHidden.subscribe(this, &BannerSpaceController::SetFinalSpace)};
}

void BannerSpaceController::OnBannerShowing() {
    // The count already includes the banner that is coming, so 1 means the first. A second banner
    // finds the room already made.
    if (_bannerController->BannersCount() == 1) Move(0, 1, _DownCurve, GrowDelay);
}

void BannerSpaceController::OnBannerHiding() {
    if (_bannerController->BannersCount() == 0) Move(1, 0, _UpCurve, 0);
}

void BannerSpaceController::SetFinalSpace() {
    // A move still running would write its own heights over the final ones.
    _move.stop();
    const bool hasBanner = _bannerController && _bannerController->BannersCount() > 0;
    SetSpace(hasBanner ? 1 : 0);
}

void BannerSpaceController::SetSpace(float share) {
    // With the default heights, a share of 0.5 gives a flexible height of 0.13 + 0.87 * 0.5 =
    // 0.565.
    _spaceElement->setFlexibleHeight(std::lerp(_flexibleHeightWithoutBanner, _flexibleHeightWithBanner, share));
    _spaceElement->setMinHeight(std::lerp(_minHeightWithoutBanner, _minHeightWithBanner, share));
}

void BannerSpaceController::Move(float from, float to, engine::Ease curve, float delay) {
    const auto setHeight = [this](float share) { SetSpace(share); };
    _move.play(engine::tween(from, to, setHeight).over(MoveDuration).after(delay).ease(curve));
}

}  // namespace quillora::menus
