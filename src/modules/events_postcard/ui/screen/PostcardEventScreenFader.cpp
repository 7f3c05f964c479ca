/*
 * Fades the screen's cover out or in with a single animation, each time from a state that Cover
 * has set beforehand.
 */
#include "modules/events_postcard/ui/screen/PostcardEventScreenFader.h"

#include "engine/motion/Tween.h"
#include "modules/events_postcard/ui/PostcardAnimationUtils.h"

namespace quillora::postcard {

void PostcardEventScreenFader::Cover(bool isActive, float alpha) {
    // A fade still under way would go on changing the alpha that is set next.
    _fade.stop();
    _fadeGraphic->setAlpha(alpha);
    _fadeGraphic->object().setActive(isActive);
}

void PostcardEventScreenFader::LaunchHide() {
    Cover(true, 1);
    _fade.play(engine::fade(_fadeGraphic, 0)
                   .over(_hideFadeDuration)
                   .ease(PostcardAnimationUtils::CreateCurve(_hideFadeEase))
                   .onCompleted([this] { _fadeGraphic->object().setActive(false); }));
}

// The cover stays active and opaque at the end, so what onDone does happens behind it.
void PostcardEventScreenFader::LaunchShow(std::function<void()> onDone) {
    Cover(true, 0);
    _fade.play(engine::fade(_fadeGraphic, 1)
                   .over(_showFadeDuration)
                   .ease(PostcardAnimationUtils::CreateCurve(_showFadeEase))
                   .onCompleted(std::move(onDone)));
}

}  // namespace quillora::postcard
