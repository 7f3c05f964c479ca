/*
 * Fades the place by the alpha of its canvas group and passes on changes of focus.
 */
#include "modules/events_core/banners/SimpleBannerHolder.h"

#include "engine/motion/Tween.h"

namespace quillora::events {

void SimpleBannerHolder::PreConfigure(float requiredWidth) {
    _canvasGroup->setAlpha(0);
    _layoutElement->setMinWidth(requiredWidth);
    _layoutElement->setPreferredWidth(requiredWidth);
}

void SimpleBannerHolder::FocusChanged(bool isFocus) {
    // Stored before it is raised, so a listener that asks `IsFocus` gets the new value.
    _isFocus = isFocus;
    _onFocusChanged.raise(isFocus);
}

void SimpleBannerHolder::DoAnimationShow(bool isFirstShow, std::function<void()> onDone) {
    if (isFirstShow) return Fade(1, std::move(onDone));
    // A fade that is still running would go on changing the alpha set here. On this path `onDone`
    // runs before the method returns.
    _tween.stop();
    _canvasGroup->setAlpha(1);
    if (onDone) onDone();
}

void SimpleBannerHolder::Fade(float alpha, std::function<void()> onDone) {
    constexpr float Duration = 0.5f;
    _tween.play(engine::fade(_canvasGroup, alpha).over(Duration).onCompleted([onDone = std::move(onDone)] {
        if (onDone) onDone();
    }));
}

}  // namespace quillora::events
