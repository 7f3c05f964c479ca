/*
 * Fades and scales a popup's card and fades the background behind it, in both directions, with a
 * single animation member. Each direction first completes what is still running, so that its
 * closing steps are done before new values are read. The alpha that the background has at rest
 * serves as the full dimming, so hiding has to put it back at the end.
 */
#include "ui/framework/popups/NimboPopupAnimation.h"

#include "engine/motion/Tween.h"

namespace quillora::ui {

namespace {

// The parts of a show run side by side: the background is done at 0.3, the card at 0.4, and then
// onComplete is called.
constexpr float BackAnimationDuration = 0.3f, ShowAnimationDuration = 0.4f, HideAnimationDuration = 0.2f;
constexpr float StartScale = 0.785f;
constexpr engine::Ease FadeEase = engine::inOutCirc, HideEase = engine::outCubic;
constexpr engine::Vec3 Small(StartScale, StartScale, 1);

}  // namespace

void NimboPopupAnimation::PlayShow(std::function<void()> showLogic, std::function<void()> onComplete) {
    _animation.complete();  // what still hides the popup has to end before it is shown again
    if (isDestroyed()) return;
    // Read after complete(): in the middle of a hide the alpha would be too low and would become
    // the new full dimming.
    const float dimming = _back->alpha();
    auto motion = engine::sequence()
                      .append(engine::fade(_back, dimming).from(0).over(BackAnimationDuration).ease(FadeEase))
                      .join(engine::fade(_content, 1).from(0).over(ShowAnimationDuration).ease(_showEase))
                      .join(engine::scale(_content, 1).from(Small).over(ShowAnimationDuration).ease(_showEase))
                      .unscaled()
                      .onCompleted([onComplete = std::move(onComplete)] {
                          if (onComplete) onComplete();
                      });
    showLogic();
    _animation.play(std::move(motion));
}

void NimboPopupAnimation::PlayHide(std::function<void()> hideLogic, std::function<void()> onComplete) {
    _animation.complete();
    if (isDestroyed()) return;  // that was the end of the window
    // The dimming is captured before the fade starts. Were the alpha left at 0, the next PlayShow
    // would fade from 0 to 0.
    const auto finish = [this, hideLogic = std::move(hideLogic), onComplete = std::move(onComplete),
                         dimming = _back->alpha()] {
        if (hideLogic) hideLogic();
        // As it was made, for the next time.
        _back->setAlpha(dimming);
        _content->setAlpha(1);
        _content->rect().setScale(1);
        if (onComplete) onComplete();
    };
    _animation.play(engine::sequence()
                        .append(engine::fade(_back, 0).over(HideAnimationDuration).ease(HideEase))
                        .join(engine::fade(_content, 0).over(HideAnimationDuration).ease(HideEase))
                        .join(engine::scale(_content, Small).over(HideAnimationDuration).ease(HideEase))
                        .unscaled()
                        .onCompleted(finish));
}

}  // namespace quillora::ui
