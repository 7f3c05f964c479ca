#pragma once

#include "app/modules/banners/carousel/BannerAnimationScroll.h"
#include "ui/framework/banners/BannerAnimation.h"

namespace quillora::app {

/// How one slot of the carousel opens and closes.
class BannerAnimation : public engine::Tracked, public ui::IBannerAnimation, public BannerEvents {
public:
    /// Without a canvas group it takes the first in the slot; where there is none, nothing fades.
    BannerAnimation(BannerContainer& container, engine::CanvasGroup* canvasGroup, BannerAnimationScroll& queue);

    /// The banner has its place in the row at once; an animated one appears when its turn comes. Should it be shown or
    /// hidden again before that, the callback is never called.
    void Show(bool animated, std::function<void()> callback) override;
    void Hide(bool animated, std::function<void()> callback) override;
    void DoFinalize() override { _sequence.complete(); }
    /// For a slot that is being destroyed.
    void Leave();

    // For the queue.
    BannerContainer& Container() const { return *_container; }
    /// Until its turn the slot takes no room, also when it counts as shown: else the row would jump as it opens.
    void KeepClosed();
    void PlayAppearance();
    void SkipAppearance() { OnShowComplete(); }

private:
    engine::Sequence ShowInTheMiddle();
    engine::Sequence ShowOnTheRight();
    engine::Motion ResizeSlot(float from, float to);
    void SetAlpha(float alpha);
    void SetTouchable(bool touchable);
    void OnShowComplete();
    void OnHideComplete();
    void CallBack();

    engine::Ref<BannerContainer> _container;
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<BannerAnimationScroll> _bannerAnimationScroll;
    std::function<void()> _callback;
    engine::Animation _sequence;
};

}  // namespace quillora::app
