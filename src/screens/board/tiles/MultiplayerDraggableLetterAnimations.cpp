/*
 * Shows and hides a tile by fading and scaling it together, according to whether it can be played.
 * Both public methods hand the work to Grow, which drives one tween for opacity and one for scale
 * over the same time and curve, so the two stay in step.
 */
#include "screens/board/tiles/MultiplayerDraggableLetterAnimations.h"

#include "engine/motion/Tween.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::board {

void MultiplayerDraggableLetterAnimations::Appear(float) {
    if (_letter.Interactable()) return Grow(1);
    // A tween still running would write over the zeros set below.
    _alphaTween.stop();
    _scaleTween.stop();
    _letter.CanvasGroup().setAlpha(0);
    _letter.rect().setScale(0);
}

void MultiplayerDraggableLetterAnimations::UpdateInteractableVisualState(bool immediately) {
    // A tile in a cell keeps the base class's look.
    if (_letter.CurrentSlot()) return DraggableLetterAnimations::UpdateInteractableVisualState(immediately);
    if (_letter.IsShown()) Grow(_letter.Interactable() ? 1 : 0);
}

/// To its full size, or to nothing.
void MultiplayerDraggableLetterAnimations::Grow(float size) {
    constexpr engine::Ease Curve = kit::DesignConstants::MainCurve_25_01_25_1;
    _alphaTween.play(engine::fade(&_letter.CanvasGroup(), size).over(InteractableAnimationDuration).ease(Curve));
    _scaleTween.play(engine::scale(_letter, size).over(InteractableAnimationDuration).ease(Curve));
}

}  // namespace quillora::board
