#pragma once

#include <vector>

#include "app/modules/banners/carousel/BannerControllerBase.h"

namespace quillora::app {

class BannerAnimation;

/// Lets new banners appear one at a time, from left to right.
class BannerAnimationScroll : public engine::Component {
public:
    bool HasAnimationsToShow() const { return !_animationsToShow.empty(); }
    bool IsAnimationInProgressOrPending() const { return _playingBannerAnimation || HasAnimationsToShow(); }
    /// Everything that plays or waits is at its end.
    void SkipAnimations();

    // For the animations.
    void AddAnimation(BannerAnimation& animation);
    /// True when it was still waiting; then its banner has left the row too, unless it counts as shown.
    bool Withdraw(BannerAnimation& animation);
    void OnShowComplete(const BannerAnimation& animation);
    BannerScroller& Scroller() const { return *_scroller; }
    const BannerSizeController& Sizes() const { return *_bannerSizeController; }
    float ViewportWidth() const { return _viewportRectTransform->width(); }

protected:
    void onLateUpdate() override;

private:
    engine::Ref<BannerScroller> _scroller;
    engine::Ref<engine::RectTransform> _viewportRectTransform;
    engine::Ref<BannerSizeController> _bannerSizeController;
    engine::Ref<BannerControllerBase> _bannerController;

    std::vector<engine::Ref<BannerAnimation>> _animationsToShow;
    engine::Ref<BannerAnimation> _playingBannerAnimation;

    REFLECT(BannerAnimationScroll, (engine::Component), _scroller, _viewportRectTransform, _bannerSizeController,
            _bannerController)
};

}  // namespace quillora::app
