/*
 * Turns the locker's events into the alpha of a full-screen group: opaque at once on lock, faded
 * to transparent on unlock.
 */
#include "ui/kit/screen/OverlayTransitionScreen.h"

#include "engine/motion/Tween.h"

namespace quillora::kit {

void OverlayTransitionScreen::onCreated() {
    constexpr float FadeOutDuration = 0.1f;
    object().root().keepAcrossScenes();
    _locker.OnLock.subscribe(this, [this] {
        // A fade still running would go on pulling the alpha down to 0 after it is set to 1, so it
        // is ended first.
        _currentTween.complete();
        Screen().setAlpha(1);
    });
    _locker.OnUnlock.subscribe(this, [this] {
        _currentTween.complete();
        _currentTween.play(engine::fade(&Screen(), 0).over(FadeOutDuration));
    });
}

engine::CanvasGroup& OverlayTransitionScreen::Screen() {
    return _screen.Get(object(), [](engine::CanvasGroup& screen) { screen.setAlpha(0); });
}

}  // namespace quillora::kit
