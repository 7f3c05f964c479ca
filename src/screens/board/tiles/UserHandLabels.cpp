/*
 * Fades two texts that take the place of the hand's tiles: one for an empty hand, one for waiting.
 * Each keeps a single animation, so a new call replaces the fade in progress.
 */
#include "screens/board/tiles/UserHandLabels.h"

#include "engine/motion/Tween.h"
#include "screens/board/BoardDependencies.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::board {

using namespace kit::DesignConstants;

void UserHandIsEmptyLabel::SetVisibility(bool isVisible, bool immediate) {
    if (isVisible != _isVisible) AnimateVisibility(isVisible, immediate);
}

// Unlike SetVisibility this doesn't compare with the present state. Creation relies on that:
// _isVisible starts as false, so SetVisibility(false) would leave the text's opacity untouched.
void UserHandIsEmptyLabel::AnimateVisibility(bool isVisible, bool immediate) {
    constexpr float FadeDuration = 0.25f;
    _isVisible = isVisible;
    _fadeTween.play(
        engine::fade(_textCanvasGroup, isVisible ? 1.f : 0.f).over(FadeDuration).ease(MainCurve_25_01_25_1));
    if (immediate) _fadeTween.complete();
}

void UserHandHiddenStateView::Initialize(BoardDependencies& dependencies) {
    _dependencies = &dependencies;
}

void UserHandHiddenStateView::SetVisibility(bool isActive) {
    _currentTween.play(engine::fade(_waitForOpponentText, isActive ? 1.f : 0.f)
                           .after(isActive ? AppearDelay : 0)
                           .over(AppearDuration)
                           .ease(MainCurve_25_01_25_1));
    // Jumps to the end, skipping both the delay and the fade, 0.45 seconds when appearing.
    if (!_dependencies->IsGameStarted()) _currentTween.complete();
}

}  // namespace quillora::board
