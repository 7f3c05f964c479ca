#pragma once

#include "screens/board/tiles/DraggableLetterAnimations.h"

namespace quillora::board {

/// In a hand of these a tile that can't be played shrinks away instead of dimming, and comes back when it can. No game
/// has such a hand: the tiles of games with friends move like all others.
class MultiplayerDraggableLetterAnimations : public DraggableLetterAnimations {
public:
    static constexpr float InteractableAnimationDuration = 0.45f;

    using DraggableLetterAnimations::DraggableLetterAnimations;

    void Appear(float targetAlpha) override;
    void UpdateInteractableVisualState(bool immediately) override;

private:
    void Grow(float size);
};

}  // namespace quillora::board
