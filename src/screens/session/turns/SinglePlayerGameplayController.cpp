/*
 * Plays a turn against the computer by making both moves first and only then showing them.
 * ProcessUserAndBotMoves holds the game state and the controls, keeps a backup and runs
 * MakeAndShowMoves, which makes the moves, plays their animations and ends the game or gives the
 * turn to the user. A throw on the way goes to TakeBack, which restores the backup unless the game
 * is already completed. A game that the opponent opens takes the same path.
 */
#include "screens/session/turns/SinglePlayerGameplayController.h"

#include "game_data/games/GameInstanceSavers.h"
#include "screens/board/grid/GridView.h"
#include "screens/board/moves/GameInstanceAnimations.h"
#include "screens/board/score/ScoreboardView.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/session/GameInstanceBehaviour.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/turns/MoveCommands.h"

namespace quillora::session {

using game::PlayerType;

void SinglePlayerGameplayController::OnGameStartedInternal() {
    // Earlier versions could be ended after the last move was saved and before its result was.
    if (Dependencies().GameInstance->IsGameCompleted()) return void(Dependencies().Start(EndGame()));
    // The opponent opens with its answer to an empty move.
    if (Dependencies().GameInstance->Setup.FirstMovePlayer == PlayerType::Opponent)
        Dependencies().Start(ProcessUserAndBotMoves(true));
}

engine::Routine SinglePlayerGameplayController::EndGame() {
    // Lives in the routine's frame, so the controls stay held until the ending animation is over.
    const auto controls = Dependencies().GameInstanceBehaviour->HoldControls();
    MoveProcessor().FinalizeMove();
    co_await Dependencies().Animations->ShowGameEndingAnimation();
}

engine::Routine SinglePlayerGameplayController::ProcessUserAndBotMoves(bool ignoreUserMoveAnalytics) {
    const auto stability = Dependencies().GameStateMonitor.Hold();
    const auto controls = Dependencies().GameInstanceBehaviour->HoldControls();
    // Has to be taken before MakeUserMove changes the game, or TakeBack would restore a half-made
    // turn.
    const GameBackup before(*Dependencies().GameInstance);
    try {
        co_await MakeAndShowMoves(ignoreUserMoveAnalytics);
    } catch (...) {
        TakeBack(before);
        // Thrown on, so that whoever runs the routine still learns of the failure.
        throw;
    }
}

engine::Routine SinglePlayerGameplayController::MakeAndShowMoves(bool ignoreUserMoveAnalytics) {
    const game::GameInstance& game = *Dependencies().GameInstance;
    board::GameInstanceAnimations& animations = *Dependencies().Animations;
    const MoveResults userResults = MakeUserMove(ignoreUserMoveAnalytics);
    // Counted between the two moves: one line later the count could include the computer's move as
    // well.
    const int openedCellsLeft = game.OpenedCellsLeft();
    const MoveResults botResults = MoveProcessor().ProcessBotMove();
    co_await Dependencies().ResetZoom();

    bool hasReaction = false;
    // The callback writes to a local by reference. That holds because the animation is awaited
    // here, while the frame is alive.
    co_await animations.PlayUserMoveAnimations(userResults, [&](bool isChosen) { hasReaction = isChosen; });
    if (!hasReaction) co_await TryShowGsInter(userResults, openedCellsLeft);
    if (!CheckEndGame()) {
        Dependencies().ScoreboardView->HighlightPlayer(PlayerType::Opponent);
        co_await animations.PlayTurnDelayAnimation();
        co_await animations.PlayOpponentMoveAnimations(botResults, GetTotalScore(botResults, game));
    }
    if (CheckEndGame())
        co_await animations.ShowGameEndingAnimation();
    else
        GiveTurnToUser();
}

MoveResults SinglePlayerGameplayController::MakeUserMove(bool ignoreUserMoveAnalytics) {
    SubmitUserMoveCommand command(Dependencies(), GetUserMovesFromCurrentState());
    if (!Dependencies().IsTutorialCompleted()) Dependencies().TutorialBehaviour.OnUserTutorialMove();
    command.Execute();
    // The result is read after Execute, and the same one goes to the processor and back to the
    // caller for the animations.
    MoveProcessor().ProcessUserMove(command.Result(), ignoreUserMoveAnalytics);
    return command.Result();
}

void SinglePlayerGameplayController::GiveTurnToUser() {
    Dependencies().ScoreboardView->HighlightPlayer(PlayerType::User);
    // The hand first: a lesson looks for its letters there.
    Dependencies().UserLetterHandBehaviour->UpdateUserHand(true);
    Dependencies().TutorialBehaviour.TryShowTutorial();
}

void SinglePlayerGameplayController::TakeBack(const GameBackup& before) {
    game::GameInstance& game = *Dependencies().GameInstance;
    // Asked of the live game, before Restore: a completed game keeps its result and goes to the
    // win screen instead of being rolled back.
    if (game.IsGameCompleted()) {
        Dependencies().GameCallbacks.InvokeGameEnd();
        return Dependencies().InvokeWinScreen();
    }

    before.Restore();
    // With the opponent as the last to move, it is the user's turn again; HintButtonTutorial reads
    // the turn from this field.
    game.LastMovePlayer = PlayerType::Opponent;
    game.LastMove.clear();
    // Saved before the views are refreshed, so a view that fails can't keep the restored game from
    // being saved.
    Dependencies().GameInstanceSaver->Save();
    // Each by itself: what has failed may be one of them.
    engine::guarded([this] { Dependencies().GridView->UpdateCellStates(); });
    engine::guarded([&] {
        for (const auto player : {PlayerType::User, PlayerType::Opponent})
            Dependencies().ScoreboardView->SetScore(player, game.GetScore(player), true);
        Dependencies().ScoreboardView->HighlightPlayer(PlayerType::User);
    });
    engine::guarded([this] {
        Dependencies().UserLetterHandBehaviour->ReturnAllLettersToHand(board::HandReturnAnimationType::Immediate);
        Dependencies().UserLetterHandBehaviour->UpdateUserHand(false);
    });
}

}  // namespace quillora::session
