#pragma once

#include <functional>

#include "engine/motion/Motion.h"
#include "engine/ui/Canvas.h"

namespace quillora::ui {

/// How a banner comes and goes. A new motion takes the one before to its end, with its callback.
class IBannerAnimation {
public:
    virtual ~IBannerAnimation() = default;
    virtual void Show(bool animated, std::function<void()> callback) = 0;
    virtual void Hide(bool animated, std::function<void()> callback) = 0;
    /// Takes what plays to its end.
    virtual void DoFinalize() = 0;
};

/// Given no canvas group, it takes the first one in the banner. Without any the banner only grows, and hides at once.
class DefaultBannerAnimation : public IBannerAnimation {
public:
    DefaultBannerAnimation(engine::Object& banner, engine::Ref<engine::CanvasGroup> canvasGroup)
        : _banner(&banner),
          _canvasGroup(canvasGroup ? canvasGroup.get() : banner.getInChildren<engine::CanvasGroup>()),
          _animation(&banner) {}

    void Show(bool animated, std::function<void()> callback) override;
    void Hide(bool animated, std::function<void()> callback) override;
    /// Fades from one part of the banner to another; `activateToObject` is called in between.
    void ChangeView(engine::Object& from, engine::Object& to, std::function<void()> activateToObject,
                    std::function<void()> callback);
    void DoFinalize() override { _animation.complete(); }

private:
    void Finish(bool isShown);
    void Report();

    engine::Ref<engine::Object> _banner;
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    std::function<void()> _callback;
    engine::Animation _animation;
};

}  // namespace quillora::ui
