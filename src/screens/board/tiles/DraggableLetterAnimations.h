#pragma once

#include <functional>

#include "engine/motion/Motion.h"

namespace quillora::board {

class DraggableLetter;
class LetterSlot;

/// How a tile appears, dims, lands and goes home.
class DraggableLetterAnimations {
public:
    static constexpr float SlotPlacementDuration = 0.3f, FadeDuration = 0.3f, AppearDuration = 0.45f,
                           FlyToHandDuration = 0.57f;

    explicit DraggableLetterAnimations(DraggableLetter& letter);
    virtual ~DraggableLetterAnimations() = default;

    virtual void Appear(float targetAlpha);
    /// Dims a tile that can't be picked up, unless it lies in a cell.
    virtual void UpdateInteractableVisualState(bool immediately);
    /// Fades out where it is, and leaves its letter to the cell that it came from, if any. The action also runs when
    /// another change of the opacity cuts the fade short.
    void MoveToHandWithFade(const LetterSlot* slot, std::function<void()> onFadeEnded);
    /// To the middle of its parent.
    void MoveToHandWithFly(float alpha, std::function<void()> onFlyComplete);
    /// Follows the cell when the grid moves or zooms meanwhile.
    void AnimatePlacementIntoSlot(engine::RectTransform& slot, std::function<void()> onSlotPlacementComplete);
    /// Ends a flight or a placement where it is, without its action.
    void StopMoving();

protected:
    DraggableLetter& _letter;
    engine::Animation _alphaTween, _scaleTween;

private:
    engine::Animation _moveTween;
};

}  // namespace quillora::board
