/*
 * Plays the deck bonus and reports its end through a callback, or through a routine that waits for
 * that callback. The animation object is made from its template on first use and then kept.
 * Initialize has to come first, because both making and showing the animation read the
 * dependencies.
 */
#include "screens/board/moves/DeckBonusAnimationController.h"

#include "engine/base/Log.h"
#include "engine/motion/Answer.h"
#include "screens/board/BoardDependencies.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"

namespace quillora::board {

void DeckBonusAnimationController::Initialize(BoardDependencies& dependencies) {
    _dependencies = &dependencies;
}

engine::Routine DeckBonusAnimationController::ShowDeckBonusAnimations(int points,
                                                                      std::function<void()> emojiAnimationCallback) {
    // The callback may already have run when the wait begins, as it does when there is no
    // animation.
    const engine::Answer<> finished;
    ShowDeckBonusAnimation(points, finished.callback(), std::move(emojiAnimationCallback));
    co_await finished.wait();
}

void DeckBonusAnimationController::ShowDeckBonusAnimation(int points, std::function<void()> callback,
                                                          std::function<void()> emojiAnimationCallback) {
    IDeckBonusAnimation* animation = GetOrCreateDeckBonusAnimations();
    if (!animation) {
        // Both callbacks still run, the emoji one first, so that whoever waits for the end of the
        // bonus is not left hanging.
        if (emojiAnimationCallback) emojiAnimationCallback();
        if (callback) callback();
        return;
    }
    std::vector<engine::Ref<engine::RectTransform>> places;
    // The places are collected anew for each showing, so they follow the letters that the hand
    // holds at that moment.
    for (const auto& tile : _dependencies->UserLetterHandBehaviour->Letters())
        places.emplace_back(&tile->HandContainer());
    animation->Show(points, places, std::move(callback), std::move(emojiAnimationCallback));
}

IDeckBonusAnimation* DeckBonusAnimationController::GetOrCreateDeckBonusAnimations() {
    // Without a template this returns null. After a load that failed the reference is still empty,
    // so the next call tries again.
    if (_deckBonusAnimations || !_deckBonusAnimationsTemplateRef) return _deckBonusAnimations.get();
    engine::guarded([this] {  // a broken template is logged, and must not end the turn
        engine::Object& made = _deckBonusAnimationsTemplateRef.load().instantiate(
            _deckBonusContainer ? &_deckBonusContainer->object() : &object());
        if (_deckBonusPlace) made.rect().setPosition(_deckBonusPlace->position());
        // Stays inactive between its making and its first showing.
        made.setActive(false);
        _deckBonusAnimations = made.get<IDeckBonusAnimation>();
        _deckBonusAnimations->Initialize(_dependencies->GameInstance->Setup.LetterHandSize);
    });
    return _deckBonusAnimations.get();
}

}  // namespace quillora::board
