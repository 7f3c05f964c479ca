/*
 * Holds the slots that wait to appear and starts them one at a time. Show adds an animation,
 * onLateUpdate takes the waiting one that stands first in the scroller's order, and OnShowComplete
 * makes way for the next. Hide and Leave withdraw one that hasn't begun.
 */
#include "app/modules/banners/carousel/BannerAnimationScroll.h"

#include "app/modules/banners/carousel/BannerAnimation.h"

namespace quillora::app {

void BannerAnimationScroll::AddAnimation(BannerAnimation& animation) {
    if (std::ranges::count(_animationsToShow, engine::Ref(&animation)) == 0) _animationsToShow.emplace_back(&animation);
}

bool BannerAnimationScroll::Withdraw(BannerAnimation& animation) {
    if (std::erase(_animationsToShow, &animation) == 0) return false;
    _bannerController->OnBannerWithdrawn(animation.Container());
    return true;
}

void BannerAnimationScroll::OnShowComplete(const BannerAnimation& animation) {
    if (_playingBannerAnimation == &animation) _playingBannerAnimation = nullptr;
}

void BannerAnimationScroll::SkipAnimations() {
    // The list is emptied first, because skipping runs callbacks that may add or withdraw
    // animations during the loop.
    for (const auto& animation : std::exchange(_animationsToShow, {}))
        if (animation) animation->SkipAppearance();
    if (const auto playing = std::exchange(_playingBannerAnimation, nullptr)) playing->DoFinalize();
}

void BannerAnimationScroll::onLateUpdate() {
    for (const auto& waiting : _animationsToShow) waiting->KeepClosed();
    if (_playingBannerAnimation || !HasAnimationsToShow()) return;
    for (const auto& banner : _scroller->Order()) {
        const auto next =
            std::ranges::find_if(_animationsToShow, [&](const auto& each) { return banner == &each->Container(); });
        if (next == _animationsToShow.end()) continue;
        _playingBannerAnimation = *next;
        // It leaves the queue before it plays, or KeepClosed would press the still transparent
        // slot back to no width.
        _animationsToShow.erase(next);
        return _playingBannerAnimation->PlayAppearance();
    }
}

}  // namespace quillora::app
