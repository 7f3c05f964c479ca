/*
 * Drives spinners by tweens, either alone for as long as the object is enabled, or over a
 * background that fades in and out. Both components take their endless turn from one helper and
 * tie it to their own activity.
 */
#include "ui/kit/popups/WaitingIndicator.h"

#include "engine/motion/Tween.h"

namespace quillora::kit {

namespace {
engine::Motion Spin(engine::RectTransform& rect, float secondsForATurn, const engine::Component* owner) {
    return engine::rotate(rect, -360)
        .relative()
        .over(secondsForATurn)
        .ease(engine::linear)
        .forever(engine::Loop::Further)
        .whileActive(owner);
}
}  // namespace

void Waiting::onEnabled() {
    // Enabling again while a turn still runs must not start a second one.
    if (!_rotateTween.isActive()) _rotateTween.play(Spin(rect(), _rotateDuration, this));
}

void WaitingIndicator::Show() {
    // Switching on comes first, as both motions below run only while this component is active.
    object().setActive(true);
    _fadeTween.play(engine::fade(_back, _backAlpha).from(0).over(_fadeInDuration).whileActive(this));
    _rotateTween.play(Spin(*_indicator, _rotateDuration, this));
}

void WaitingIndicator::Hide() {
    const auto switchOff = [this] { object().setActive(false); };
    // A fade tied to this component's activity can't be relied on to complete once it is inactive,
    // so the object is switched off at once.
    if (!IsActive()) return switchOff();  // its window has gone first
    _fadeTween.play(
        engine::fade(_back, 0).from(_backAlpha).over(_fadeOutDuration).whileActive(this).onCompleted(switchOff));
}

}  // namespace quillora::kit
