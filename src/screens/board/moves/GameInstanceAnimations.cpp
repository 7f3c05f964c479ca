/*
 * Runs the animations of a turn as routines, each framed by a start and an end event except the
 * one for the game's ending. The work is done by command objects that are built from the move's
 * results and awaited one after another, while letter and word reactions run beside them.
 * Initialize must come first, since the commands are given the dependencies it stores.
 */
#include "screens/board/moves/GameInstanceAnimations.h"

#include "screens/board/BoardDependencies.h"
#include "screens/board/moves/MoveAnimationCommands.h"
#include "screens/board/score/ScoreboardView.h"

namespace quillora::board {

using engine::Routine;

void GameInstanceAnimations::Initialize(BoardDependencies& dependencies) {
    _dependencies = &dependencies;
    _deckBonusAnimation->Initialize(dependencies);
    // The ending animation may be left out, but the deck bonus is required.
    if (_gameEndingAnimation) _gameEndingAnimation->Initialize(dependencies);
}

Routine GameInstanceAnimations::PlayUserMoveAnimations(std::vector<game::MoveResult> results,
                                                       std::function<void(bool)> reactionCallback) {
    constexpr float ReactionDelay = 0.3f;
    // The commands are built before the first event is raised, and the results are held by value,
    // so they last through every wait.
    const DeckBonusAnimationCommand deckBonus(_dependencies, results);
    const UserSeparatedLettersMoveAnimationCommand letters(_dependencies, results);
    const UserLettersInWordAnimationCommand words(_dependencies, results);

    OnUserMoveAnimationStart.raise();
    _dependencies->ScoreboardView->BeginMove();
    // Stays false without a controller, and is passed to the callback at the end.
    const bool hasReaction = _reactionController && _reactionController->BeginReaction(results);
    co_await deckBonus.Execute();
    if (_reactionController) {
        // Started but not awaited, so the letters begin to move during the 0.3 seconds of delay.
        start(_reactionController->TryShowLetterReactionRoutine(ReactionDelay));
        // A move that completes words doesn't start this reaction here.
        if (!HasCompletedWords(results)) start(_reactionController->TryShowLastWordReactionRoutine(ReactionDelay));
    }
    co_await letters.Execute();
    co_await words.Execute();
    if (_reactionController) _reactionController->EndReaction();
    // Runs after the reaction has ended but before the end event, so listeners to that event find
    // its work done.
    if (reactionCallback) reactionCallback(hasReaction);
    OnUserMoveAnimationEnd.raise();
}

Routine GameInstanceAnimations::PlayTurnDelayAnimation() {
    constexpr float ThinkingSeconds = 0.8f;
    OnTurnDelayAnimationStart.raise();
    // Nothing moves here: the routine just holds the turn for 0.8 seconds between the two events.
    co_await engine::tweenSeconds(ThinkingSeconds);
    OnTurnDelayAnimationEnd.raise();
}

Routine GameInstanceAnimations::PlayOpponentMoveAnimations(std::vector<game::MoveResult> botResults, int scoreDelta) {
    const OpponentMoveAnimationCommand move(_dependencies, std::move(botResults), scoreDelta);
    OnOpponentMoveAnimationStart.raise();
    _dependencies->ScoreboardView->BeginMove();
    co_await move.Execute();
    OnOpponentMoveAnimationEnd.raise();
}

Routine GameInstanceAnimations::ShowGameEndingAnimation() {
    const ShowGameEndingAnimationCommand ending(_dependencies);
    co_await ending.Execute();
}

}  // namespace quillora::board
