/*
 * Plays a popup's entrance and exit through one shared animation, so that the two never run at
 * once. Each first completes the one before, whose callbacks may do anything, even destroy this
 * component. The logic that shows runs before the entrance starts, the logic that hides only after
 * the exit has ended, so the popup is there for the whole of both.
 */
#include "modules/common/popups/PopupAnimations.h"

#include "engine/motion/Tween.h"

namespace quillora::modules {

using engine::fade;
using engine::linear;

namespace {

constexpr float Dimming = 0.6f, BackgroundDuration = 0.3f;
constexpr float FadeInDuration = 0.25f, ScaleInDuration = 0.4f, OutDuration = 0.2f;
constexpr engine::Vec3 Small(0.8f, 0.8f, 1);
// Control points above 1 carry the scale past its full size before it settles.
constexpr engine::Ease ShowCurve = engine::bezier(0.23f, 1.56f, 0.57f, 1.24f),
                       HideCurve = engine::bezier(0.64f, 0.04f, 0.35f, 1);

}  // namespace

void PopupDefaultAnimation::PlayShow(std::function<void()> showLogic, std::function<void()> onComplete) {
    _animation.complete();  // whoever waits for the one before must hear of its end
    // The new callbacks are dropped too in this case.
    if (isDestroyed()) return;
    // Must not be empty, unlike onComplete, which is checked.
    showLogic();
    _animation.play(engine::sequence()
                        .append(fade(_background, Dimming).from(0).over(BackgroundDuration).ease(linear))
                        .join(fade(_contentCanvasGroup, 1).from(0).over(FadeInDuration).ease(linear))
                        .join(engine::scale(_contentTransform, 1).from(Small).over(ScaleInDuration).ease(ShowCurve))
                        .unscaled()
                        .onCompleted([onComplete = std::move(onComplete)] {
                            if (onComplete) onComplete();
                        }));
}

void PopupDefaultAnimation::PlayHide(std::function<void()> hideLogic, std::function<void()> onComplete) {
    _animation.complete();
    if (isDestroyed()) return;
    // Without a start value, each part leaves from where it stands. The background takes longest,
    // so hideLogic comes after 0.3 s, not 0.2.
    _animation.play(engine::sequence()
                        .append(fade(_background, 0).over(BackgroundDuration).ease(linear))
                        .join(fade(_contentCanvasGroup, 0).over(OutDuration).ease(linear))
                        .join(engine::scale(_contentTransform, Small).over(OutDuration).ease(HideCurve))
                        .unscaled()
                        .onCompleted([hideLogic = std::move(hideLogic), onComplete = std::move(onComplete)] {
                            hideLogic();
                            if (onComplete) onComplete();
                        }));
}

}  // namespace quillora::modules
