#pragma once

#include "engine/assets/Template.h"
#include "screens/board/moves/MoveEffects.h"

namespace quillora::board {

/// Plays the deck bonus over the hand, with an animation that is made when it is first earned.
class DeckBonusAnimationController : public engine::Component {
public:
    void Initialize(BoardDependencies& dependencies);

    /// Ends with the animation. The callback is the moment for the points, and is called also when there is no
    /// animation.
    engine::Routine ShowDeckBonusAnimations(int points, std::function<void()> emojiAnimationCallback);
    void ShowDeckBonusAnimation(int points, std::function<void()> callback,
                                std::function<void()> emojiAnimationCallback);
    /// None without a template, or when that can't be loaded.
    IDeckBonusAnimation* GetOrCreateDeckBonusAnimations();

private:
    engine::LazyRef<engine::Template> _deckBonusAnimationsTemplateRef;
    engine::Ref<engine::RectTransform> _deckBonusContainer;  // its parent; without one, this object
    engine::Ref<engine::RectTransform> _deckBonusPlace;      // may be left out

    engine::Ref<BoardDependencies> _dependencies;
    engine::Ref<IDeckBonusAnimation> _deckBonusAnimations;

    REFLECT(DeckBonusAnimationController, (engine::Component), _deckBonusAnimationsTemplateRef, _deckBonusContainer,
            _deckBonusPlace)
};

}  // namespace quillora::board
