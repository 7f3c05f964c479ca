#include "screens/session/turns/BaseGameplayController.h"

#include "screens/board/grid/GridView.h"
#include "screens/board/input/InputController.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "screens/board/tiles/LetterSlot.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/session/GameInstanceBehaviour.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/GameInstanceViewComponents.h"
#include "screens/session/ads/GsInterBehaviour.h"
#include "screens/session/turns/SubmitButton.h"
#include "shell/services/SoundManager.h"

namespace quillora::session {

void BaseGameplayController::Initialize(GameInstanceDependencies& dependencies) {
    _dependencies = &dependencies;
    _moveProcessor.emplace(dependencies);
    // Also while another window has the input: the start is told only once, and the opponent may have to open.
    dependencies.GameInstanceBehaviour->OnGameStarted.subscribe(this, [this] { OnGameStartedInternal(); });
    InitializeInternal();
}

void BaseGameplayController::Subscribe() {
    _click = {_dependencies->ViewComponents->SubmitButton->ClickEvent().subscribe(
        this, &BaseGameplayController::OnSubmitButtonClick)};
    SubscribeInternal();
}

void BaseGameplayController::Unsubscribe() {
    _click.end();
    UnsubscribeInternal();
}

void BaseGameplayController::OnSubmitButtonClick() {
    if (_dependencies->InputController->AreMultipleTouchesRegistered()) return;
    if (!IsUserMoves()) _dependencies->SoundManager->PlayButtonClick();
    ProcessUserMove();
}

void BaseGameplayController::ProcessUserMove() {
    _move = _dependencies->Start(UserMoveCoroutineInternal());
}

std::vector<game::LetterMove> BaseGameplayController::GetUserMovesFromCurrentState() const {
    std::vector<game::LetterMove> moves;
    for (const auto& tile : _dependencies->UserLetterHandBehaviour->Letters())
        if (const board::LetterSlot* slot = tile->CurrentSlot())
            moves.push_back({tile->GetLetter(), tile->DeckIndex(), slot->GridPosition()});
    return moves;
}

bool BaseGameplayController::CheckEndGame() const {
    return !_dependencies->GridView->HasEmptySlots();
}

engine::Routine BaseGameplayController::TryShowGsInter(MoveResults userMoveResults, int openedCellsAmountForInter) {
    if (GsInterBehaviour::MayFollow(userMoveResults))
        co_await _dependencies->GsInterBehaviour->TryShowGsInter(openedCellsAmountForInter);
}

}  // namespace quillora::session
