#pragma once

#include "engine/base/Event.h"
#include "screens/board/moves/DeckBonusAnimationController.h"
#include "screens/board/moves/MoveEffects.h"

namespace quillora::board {

/// Shows the moves of a turn, which the game has already scored. The turn waits for each routine before it goes on.
class GameInstanceAnimations : public engine::Component {
public:
    /// Also of the deck bonus and the ending.
    void Initialize(BoardDependencies& dependencies);

    /// Deck bonus, letters, words. At its end the callback hears whether the move earned a reaction.
    engine::Routine PlayUserMoveAnimations(std::vector<game::MoveResult> results,
                                           std::function<void(bool)> reactionCallback = {});
    /// The pause in which the opponent seems to think.
    engine::Routine PlayTurnDelayAnimation();
    engine::Routine PlayOpponentMoveAnimations(std::vector<game::MoveResult> botResults, int scoreDelta);
    /// Ends by asking for the window with the result.
    engine::Routine ShowGameEndingAnimation();

    DeckBonusAnimationController& DeckBonusAnimation() const { return *_deckBonusAnimation; }
    // A board may do without these.
    IGameEndingAnimation* GameEndingAnimation() const { return _gameEndingAnimation.get(); }
    IReactionController* ReactionController() const { return _reactionController.get(); }
    IGridHighlightController* GridHighlightController() const { return _gridHighlightController.get(); }
    /// What is played around an advertisement between moves; only the session knows its class.
    template <class Animator>
    Animator* GsInterAnimator() const {
        return _gsInterAnimator ? _gsInterAnimator->get<Animator>() : nullptr;
    }

    engine::Event<> OnUserMoveAnimationStart, OnUserMoveAnimationEnd;
    engine::Event<> OnTurnDelayAnimationStart, OnTurnDelayAnimationEnd;
    engine::Event<> OnOpponentMoveAnimationStart, OnOpponentMoveAnimationEnd;

private:
    engine::Ref<IGameEndingAnimation> _gameEndingAnimation;
    engine::Ref<DeckBonusAnimationController> _deckBonusAnimation;
    engine::Ref<IReactionController> _reactionController;
    engine::Ref<engine::Object> _gsInterAnimator;
    engine::Ref<IGridHighlightController> _gridHighlightController;
    engine::Ref<BoardDependencies> _dependencies;

    REFLECT(GameInstanceAnimations, (engine::Component), _gameEndingAnimation, _deckBonusAnimation, _reactionController,
            _gsInterAnimator, _gridHighlightController)
};

}  // namespace quillora::board
