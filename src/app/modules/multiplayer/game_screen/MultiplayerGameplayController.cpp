/*
 * Plays the turns of a game against a friend. The user's move is made locally at once and sent to
 * the server, then shown as final when accepted or taken back when not. The friend's move comes
 * the other way: the observer reports a difference, the comparison handler explains it and calls
 * back into ShowOpponentMove. Both paths check for the end of the game before the turn passes on,
 * and a friend's move can lead to an automatic pass, which enters the user's path again.
 */
#include "app/modules/multiplayer/game_screen/MultiplayerGameplayController.h"

#include "app/modules/multiplayer/Converter.h"
#include "engine/motion/Answer.h"
#include "screens/board/moves/GameInstanceAnimations.h"
#include "screens/board/score/ScoreboardView.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/session/GameInstanceBehaviour.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/GameInstanceViewComponents.h"
#include "screens/session/toasts/GameWindowToastController.h"
#include "screens/session/turns/MoveCommands.h"
#include "screens/session/turns/SubmitButton.h"

namespace quillora::app {

using game::PlayerType;
using multiplayer::ErrorReason;
using session::MoveResults;
using session::SubmitButtonState;

// Has to run before SubscribeInternal, which uses the observer and the title updater without a
// check.
void MultiplayerGameplayController::InitializeInternal() {
    _observer = std::make_unique<MultiplayerGameStateObserver>(Dependencies(), _manager);
    _titleUpdater = std::make_unique<MultiplayerGameTitleUpdater>(Dependencies(), _manager);
    _comparisonHandler = std::make_unique<StateComparisonHandler>(
        Dependencies(), [this](const auto& server, const auto& result, auto moves) {
            Dependencies().Start(ShowOpponentMove(server, result.OpponentScoreDelta, std::move(moves)));
        });
    _observer->OnGameStateChanged.subscribe(this, [this](const auto& server, const auto& result) {
        // A finished game ignores later differences, as the handler might otherwise close it with
        // an error while its ending is on the screen.
        if (!Dependencies().GameInstance->IsGameCompleted()) _comparisonHandler->HandleComparisonResult(server, result);
    });
}

void MultiplayerGameplayController::SubscribeInternal() {
    _observer->Subscribe();
    _titleUpdater->Subscribe();
}

void MultiplayerGameplayController::UnsubscribeInternal() {
    // DisposeInternal resets the observer, so it may be gone by now; the title updater stays as
    // long as the controller does.
    if (_observer) _observer->Unsubscribe();
    _titleUpdater->Unsubscribe();
}

void MultiplayerGameplayController::OnGameStartedInternal() {
    // ShowOpponentMove makes this check only for a move that it has just shown. A game can also
    // start in that state.
    if (NeedAutoPass()) ProcessAutoPass();
}

bool MultiplayerGameplayController::NeedAutoPass() const {
    const game::GameInstance& game = *Dependencies().GameInstance;
    // The condition on the last move keeps a pass from following the user's own move. With the
    // friend's move last, an empty hand and an empty bank lead to a pass; three letters in the
    // bank don't.
    return game.LastMovePlayer == PlayerType::Opponent && game.LetterHands[PlayerType::User].IsEmpty() &&
           game.LetterBank.IsEmpty();
}

void MultiplayerGameplayController::ProcessAutoPass() {
    // Letters that were laid out but not submitted are dropped first, and their tiles go back
    // without animation, as the move starts right after.
    Dependencies().GameInstance->PreSubmitLettersData.Reset();
    Dependencies().UserLetterHandBehaviour->ReturnAllLettersToHand(board::HandReturnAnimationType::Immediate);
    ProcessUserMove();
}

engine::Routine MultiplayerGameplayController::UserMoveCoroutineInternal() {
    if (!session::GameInstanceInternetChecker::HasInternet()) {
        Dependencies().ToastController->ShowToast(session::GameWindowToastType::NoInternet);
        co_return;
    }
    // Both holds live in the coroutine's frame, so they last through the request and the
    // animations and end on every way out.
    const auto stability = Dependencies().GameStateMonitor.Hold();
    const auto controls = Dependencies().GameInstanceBehaviour->HoldControls();
    bool isAccepted = false;
    MoveResults results;
    // The pointers lead to locals of this frame, which stays alive while it awaits SubmitMove.
    co_await SubmitMove(&isAccepted, &results);
    if (isAccepted) co_await ShowUserMove(results);
}

/// A move that the server doesn't accept, or of which the player doesn't want to hear any more, was never made.
engine::Routine MultiplayerGameplayController::SubmitMove(bool* isAccepted, MoveResults* results) {
    session::SubmitButton& button = *Dependencies().ViewComponents->SubmitButton;
    const SubmitButtonState face = button.State();
    button.SetState(SubmitButtonState::WaitForRequest);

    // The move is made before the server has answered, so SendMove reads the score and the hand as
    // they are after it.
    session::SubmitUserMoveCommand move(Dependencies(), GetUserMovesFromCurrentState());
    move.Execute();
    // Covers a refusal as well as a coroutine destroyed while it waits: isAccepted is false until
    // an answer says otherwise, so an unanswered move is cancelled.
    engine::AtEnd takeBack([&] {
        if (!*isAccepted) move.Cancel();
    });
    bool& isPending = Dependencies().GameInstance->MultiplayerData.IsUserMoveRequestPending;
    isPending = true;
    engine::AtEnd pending([&isPending] { isPending = false; });
    Dependencies().GameInstanceBehaviour->SetBackButtonsActive(true);  // the player need not wait here
    const engine::Answer<MoveAnswer> answer;
    const auto request = SendMove(move.Result(), answer.callback());
    // Declared last and therefore destroyed first: a request still under way is aborted before the
    // pending flag is cleared and the move taken back.
    const engine::AtEnd abort([&] {
        if (request && !answer.hasCome()) request->Abort();
    });
    co_await answer.wait();

    pending.end();
    Dependencies().GameInstanceBehaviour->SetBackButtonsActive(false);
    *isAccepted = answer->IsAccepted;
    // Must come after isAccepted is set and before the exit, so that a refused move is undone by
    // the time the game closes. For an accepted one it does nothing.
    takeBack.end();
    if (!*isAccepted) {
        ExitWithError(*answer);
        co_return;
    }
    *results = move.Result();
    button.SetState(face);
}

engine::Ref<multiplayer::RequestGameActionCommand> MultiplayerGameplayController::SendMove(
    const MoveResults& results, std::function<void(MoveAnswer)> callback) {
    const game::GameInstance& game = *Dependencies().GameInstance;
    std::vector<multiplayer::LetterData> letters;
    // Only positions with a cell score above zero are sent. Of three results with cell scores 2, 0
    // and 1, the first and the third go out.
    for (const game::MoveResult& result : results)
        if (result.CellScore > 0) letters.push_back({result.Move.Position.X, result.Move.Position.Y});
    return _manager.RequestGameAction(
        game.Setup.RoomId, game.Setup.SessionId, game.GetScore(PlayerType::User),
        game.LetterHands[PlayerType::User].Letters(), letters, [callback](const auto& command) {
            // The values fill MoveAnswer by position, so their order must follow its fields.
            callback({command.IsSuccessful(), command.ErrorReason(), command.Url(), command.ErrorMessage()});
        });
}

void MultiplayerGameplayController::ExitWithError(const MoveAnswer& answer) {
    using enum game::GameErrorType;
    // Only a timeout and a lost connection keep their own type; every other reason, None included,
    // becomes SomethingWentWrong.
    const auto type = answer.Reason == ErrorReason::TimeOut      ? Timeout
                      : answer.Reason == ErrorReason::NoInternet ? NoInternet
                                                                 : SomethingWentWrong;
    Dependencies().GameInstanceBehaviour->ExitWithError(
        type, {answer.Url, game::GameHandledExceptionReason::download_error, "move_submit", answer.Message});
}

engine::Routine MultiplayerGameplayController::ShowUserMove(MoveResults results) {
    constexpr float BeforeNewTiles = 0.3f, AfterNewTiles = 0.5f;
    MoveProcessor().ProcessUserMove(results, false);
    // Counted right after the move is processed and before the first wait, so the number belongs
    // to this move.
    const int openedCellsLeft = Dependencies().GameInstance->OpenedCellsLeft();
    co_await Dependencies().ResetZoom();

    bool hasReaction = false;
    co_await Dependencies().Animations->PlayUserMoveAnimations(results, [&](bool isChosen) { hasReaction = isChosen; });
    // The flag is set by the callback during the animations, so it can be read only once they are
    // over.
    if (!hasReaction) co_await TryShowGsInter(results, openedCellsLeft);
    if (CheckEndGame()) {
        co_await Dependencies().Animations->ShowGameEndingAnimation();
        co_return;
    }
    Dependencies().ScoreboardView->HighlightPlayer(PlayerType::Opponent);
    co_await engine::seconds(BeforeNewTiles);
    // The indices in the results refer to the hand as it was for the move, so the used tiles are
    // hidden before the hand is updated. Results with indices 1 and 4 and total scores 3 and 0
    // hide tile 1 only.
    const auto tiles = Dependencies().UserLetterHandBehaviour->Letters();
    for (const game::MoveResult& result : results)
        if (result.TotalScore() > 0) tiles[result.Move.LetterIndexInHand]->Hide();
    Dependencies().UserLetterHandBehaviour->UpdateUserHand(true);
    Dependencies().GameInstanceBehaviour->UpdateSubmitButtonState();
    co_await engine::seconds(AfterNewTiles);
}

// The state and the moves are taken by value because the routine goes on after the handler's
// callback has returned, when references could dangle.
engine::Routine MultiplayerGameplayController::ShowOpponentMove(multiplayer::GameState server, int scoreDelta,
                                                                std::vector<game::LetterMove> moves) {
    const auto stability = Dependencies().GameStateMonitor.Hold();
    const auto controls = Dependencies().GameInstanceBehaviour->HoldControls();
    // From here to FinalizeMove nothing is awaited, so the whole move is in the game's data before
    // the first animation gives up control.
    session::SubmitOpponentMoveCommand move(Dependencies(), std::move(moves), scoreDelta);
    move.Execute();
    Dependencies().GameInstance->SetHandLetters(PlayerType::Opponent, Converter::GetHand(server, PlayerType::Opponent));
    MoveProcessor().SetLastMove(PlayerType::Opponent, move.Result());
    _manager.KeepFriendsMove(Dependencies().GameInstance->Setup.RoomId, server);
    MoveProcessor().FinalizeMove();

    co_await Dependencies().Animations->PlayOpponentMoveAnimations(move.Result(), scoreDelta);
    if (CheckEndGame()) {
        co_await Dependencies().Animations->ShowGameEndingAnimation();
        co_return;
    }
    Dependencies().UserLetterHandBehaviour->UpdateUserHand(true);
    Dependencies().ScoreboardView->HighlightPlayer(PlayerType::User);
    if (NeedAutoPass()) ProcessAutoPass();
}

}  // namespace quillora::app
