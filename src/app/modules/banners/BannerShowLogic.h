#pragma once

#include "app/modules/banners/carousel/BannerAnimationScroll.h"

namespace quillora::app {

/// Glides to the most important of the banners that are new to the player. Where none is, the carousel stands as the
/// player left it.
class BannerShowLogic : public IBannerShowLogic {
public:
    BannerShowLogic(BannerScroller& scroller, BannerAnimationScroll& animations, BannerMemory& memory)
        : _scroller(scroller), _bannerAnimationScroll(&animations), _memory(&memory) {}

    void Show() override;
    void Hide() override;
    void OnBannerShown(BannerContainer& container) override;
    void OnBannerHidden(BannerContainer& container) override;

private:
    using Action = std::function<void()>;

    void FirstShowBanner(engine::Ref<BannerContainer> container, std::uint32_t priority);
    void SecondShowBanner(std::uint32_t priority);
    void FirstShow(Action action);
    /// Now, or in place of what waits for the carousel to show.
    void WhenShown(Action action);
    void Reveal(const BannerContainer* container);
    const BannerContainer* GetBannerToShowTwoMostPriorBanner() const;

    BannerScroller& _scroller;  ///< owns this
    engine::Ref<BannerAnimationScroll> _bannerAnimationScroll;
    engine::Ref<BannerMemory> _memory;
    std::uint32_t _highestPriorityShown = 0;
    bool _isShown = false, _willFirstShow = false;
    Action _onShow;
};

}  // namespace quillora::app
