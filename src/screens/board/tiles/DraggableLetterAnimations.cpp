/*
 * Plays a tile's motion on three handles, one each for opacity, scale and position, so that
 * changes of different kinds can run side by side. Flights and placements share the position
 * handle. Their actions hang on completion, so StopMoving drops them, while the action of a fade
 * home hangs on its end, however that comes.
 */
#include "screens/board/tiles/DraggableLetterAnimations.h"

#include "engine/motion/Tween.h"
#include "screens/board/grid/GridCellView.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "screens/board/tiles/SettleLetter.h"
#include "ui/kit/DesignConstants.h"

namespace quillora::board {

using namespace engine;
using namespace kit::DesignConstants;

DraggableLetterAnimations::DraggableLetterAnimations(DraggableLetter& letter)
    : _letter(letter), _alphaTween(&letter), _scaleTween(&letter), _moveTween(&letter) {}

void DraggableLetterAnimations::Appear(float targetAlpha) {
    constexpr float StartScale = 0.1f;
    _alphaTween.stop();
    _alphaTween.play(fade(&_letter.CanvasGroup(), targetAlpha).from(0).over(AppearDuration).ease(MainCurve_25_01_25_1));
    _scaleTween.play(scale(_letter, 1.f).from(StartScale).over(AppearDuration).ease(MainCurve_034_156_064_1));
}

void DraggableLetterAnimations::UpdateInteractableVisualState(bool immediately) {
    // The stop comes before the test because it may run the action of a fade home; IsShown and
    // CurrentAlpha are then read after that action.
    _alphaTween.stop();
    // One that has faded home still bears its old letter: it stays unseen until it appears with a new one.
    if (!_letter.IsShown()) return;
    _alphaTween.play(fade(&_letter.CanvasGroup(), _letter.CurrentAlpha()).over(immediately ? 0 : FadeDuration));
}

void DraggableLetterAnimations::MoveToHandWithFade(const LetterSlot* slot, std::function<void()> onFadeEnded) {
    _alphaTween.stop();
    auto fading = sequence().append(fade(&_letter.CanvasGroup(), 0).over(FadeDuration).ease(MainCurve_25_01_25_1));
    if (slot)
        fading.join(SettleLetter(_letter.Text(), &slot->CellView()).over(FadeDuration).ease(MainCurve_25_01_25_1));
    _alphaTween.play(fading.onEnded(std::move(onFadeEnded)));
}

void DraggableLetterAnimations::MoveToHandWithFly(float alpha, std::function<void()> onFlyComplete) {
    constexpr float SidewaysDelay = 0.07f;  // bends the way into an arc
    constexpr float ShrinkDuration = 0.2f;
    const Ease curve = MainCurve_25_01_25_1;
    _letter.CanvasGroup().setAlpha(alpha);
    // The y part starts at once and the x part 0.07 s later, so the flight takes 0.07 + 0.57 =
    // 0.64 s, and only then does its action run.
    _moveTween.play(sequence()
                        .insert(0, moveY(_letter, 0).over(FlyToHandDuration).ease(curve))
                        .insert(SidewaysDelay, moveX(_letter, 0).over(FlyToHandDuration).ease(curve))
                        .onCompleted(std::move(onFlyComplete)));
    _scaleTween.play(scale(_letter, 1.f).over(ShrinkDuration).ease(curve));
}

void DraggableLetterAnimations::AnimatePlacementIntoSlot(RectTransform& slot,
                                                         std::function<void()> onSlotPlacementComplete) {
    // The start is fixed at the call, but the cell's position is read anew at each step. From x 0
    // at progress 0.5, a cell that has moved from 100 to 140 puts the tile at 70.
    const auto step = [this, start = _letter.rect().position(), slot = Ref(&slot)](float progress) {
        _letter.rect().setPosition(lerp(start, slot->position(), progress));
    };
    _moveTween.play(tween(0.f, 1.f, step)
                        .over(SlotPlacementDuration)
                        .ease(MainCurve_25_01_25_1)
                        .onCompleted(std::move(onSlotPlacementComplete)));
}

void DraggableLetterAnimations::StopMoving() {
    _moveTween.stop();
    // Completed rather than stopped, so that the tile isn't left at a size in between; the scale
    // tweens played here end at 1.
    _scaleTween.complete();
}

}  // namespace quillora::board
