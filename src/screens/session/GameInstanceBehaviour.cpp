#include "screens/session/GameInstanceBehaviour.h"

#include "core/time/VTime.h"
#include "engine/motion/Tween.h"
#include "game_data/games/GameInstanceSavers.h"
#include "screens/board/clues/HintsEnlarger.h"
#include "screens/board/grid/GridView.h"
#include "screens/board/input/InputController.h"
#include "screens/board/score/ScoreboardView.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "screens/board/tiles/LetterSlot.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/GameInstanceViewComponents.h"
#include "screens/session/GameWindowTitle.h"
#include "screens/session/hints/HintsBehaviour.h"
#include "screens/session/swaps/SwapBehaviour.h"
#include "screens/session/turns/BaseGameplayController.h"
#include "screens/session/turns/SubmitButton.h"
#include "shell/ads/DudurazarAdsManager.h"

namespace quillora::session {

namespace {

constexpr float CoverFadeDuration = 0.2f;
/// A game that was saved within so many seconds isn't saved again when the screen goes.
constexpr double FreshSaveSeconds = 1;

}  // namespace

void GameInstanceBehaviour::onCreated() {
    _loadingCanvasGroup->setAlpha(1);
    _controls.OnUnlock.subscribe(this, &GameInstanceBehaviour::UpdateControls);
}

/// The window or the device has changed its shape: as soon as nothing moves, the board follows.
void GameInstanceBehaviour::onUpdate() {
    if (!_isGameStarted || _dependencies->InputController->IsTouchingScreen() ||
        _parts.LayoutBuilder->Fits(*_dependencies->GameInstance->GameScreenLayoutData))
        return;
    _dependencies->SwapBehaviour->TryHidePopup();  // on the new screen its buttons may be out of reach
    if (!_dependencies->GameStateMonitor.IsStable()) return;
    const auto stability = _dependencies->GameStateMonitor.Hold();
    GameInstanceSetupCommand(*_dependencies, _parts).LayOutAgain();
}

bool GameInstanceBehaviour::Setup(GameInstanceDependencies& dependencies) {
    if (GameInstanceSetupCommand(dependencies, _parts).Execute()) {
        _dependencies = &dependencies;
        return true;
    }
    // Not at once: the window is still being opened, and can't lose its scene meanwhile. The cover hides it until then.
    start([&dependencies]() -> engine::Routine {
        co_await engine::nextFrame();
        dependencies.GameController->OnGameScreenBackClick(*dependencies.GameInstance);
    });
    return false;
}

engine::Routine GameInstanceBehaviour::StartSequence() {
    _dependencies->ViewComponents->Title->UpdateTitle();
    _dependencies->GridView->UpdateCellStates();
    const auto controls = HoldControls();
    UpdateSubmitButtonState();
    for (const auto& tile : _dependencies->UserLetterHandBehaviour->Letters()) tile->Hide();
    _dependencies->ScoreboardView->HighlightPlayer(_dependencies->GameInstance->Setup.FirstMovePlayer);
    co_await engine::nextFrame();

    fade(_loadingCanvasGroup, 0)
        .over(CoverFadeDuration)
        .onCompleted([this] { _loadingCanvasGroup->object().destroy(); })
        .play(this);
    OnGameSetup.raise();
    co_await engine::seconds(CoverFadeDuration);

    if (_dependencies->GameInstance->Setup.FirstMovePlayer == game::PlayerType::User)
        _dependencies->TutorialBehaviour.TryShowTutorial();
    for (const auto& tile : _dependencies->UserLetterHandBehaviour->Letters())
        if (tile->GetLetter()) tile->Appear();
    _dependencies->AdsManager->TryShowBanner();
    _dependencies->Timer.Start();
    _isGameStarted = true;
    OnGameStarted.raise();
}

void GameInstanceBehaviour::Subscribe() {
    if (!_dependencies) return;
    _subscriptions = {_dependencies->GameStateMonitor.OnStateChanged.subscribe(this, [this](bool isStable) {
        if (isStable) UpdateSubmitButtonState();
    })};
    for (const auto& tile : _dependencies->UserLetterHandBehaviour->Letters())
        _subscriptions.add(
            tile->SlotChangedEvent.subscribe(this, &GameInstanceBehaviour::OnDraggableLetterSlotChanged));
    _withoutInput.end();
    _dependencies->HintsBehaviour->Subscribe();
    _dependencies->SwapBehaviour->Subscribe();
    _dependencies->GameplayController().Subscribe();
}

void GameInstanceBehaviour::Unsubscribe() {
    if (!_dependencies) return;
    _subscriptions.end();
    _withoutInput = _dependencies->GameStateMonitor.Hold();
    if (_dependencies->HintsBehaviour) _dependencies->HintsBehaviour->Unsubscribe();
    if (_dependencies->SwapBehaviour) _dependencies->SwapBehaviour->Unsubscribe();
    _dependencies->GameplayController().Unsubscribe();
}

engine::AtEnd GameInstanceBehaviour::HoldControls() {
    auto hold = _controls.Hold();
    UpdateControls();  // also when others hold them: a lesson leaves some of them on
    return hold;
}

void GameInstanceBehaviour::UpdateControls() {
    if (!object().activeInHierarchy()) return;  // the screen is going
    const game::GameInstance& game = *_dependencies->GameInstance;
    const bool areFree = !_controls.IsLocked() && !game.IsGameCompleted();
    const bool waitsForFriend = _dependencies->IsMultiplayer() && game.LastMovePlayer == game::PlayerType::User;
    SetScreenButtonsActive(areFree && !waitsForFriend);
    if (!areFree || !waitsForFriend) return;
    SetBackButtonsActive(true);
    _dependencies->ViewComponents->SettingsButton->setInteractable(true);
}

void GameInstanceBehaviour::SetScreenButtonsActive(bool value) {
    const GameInstanceViewComponents& views = *_dependencies->ViewComponents;
    const bool mayLeave = _dependencies->IsTutorialCompleted();
    views.SubmitButton->SetInteractable(value);
    for (const auto& tile : _dependencies->UserLetterHandBehaviour->Letters()) tile->SetInteractable(value);
    views.BackButton->object().setActive(mayLeave);
    views.SettingsButton->setInteractable(value);
    SetBackButtonsActive(value && mayLeave);
    _dependencies->HintsBehaviour->SetButtonsActive(value);
    _dependencies->SwapBehaviour->SetButtonsActive(value);
    if (value)
        _parts.HintsEnlarger->Enable();
    else
        _parts.HintsEnlarger->Disable();
}

void GameInstanceBehaviour::SetBackButtonsActive(bool value) {
    _dependencies->ViewComponents->BackButton->setInteractable(value);
}

bool GameInstanceBehaviour::IsBackKeyActive() const {
    return _dependencies && _dependencies->ViewComponents->BackButton->interactable() &&
           !_dependencies->SwapBehaviour->IsSwapPopupShown();
}

void GameInstanceBehaviour::UpdateSubmitButtonState() {
    auto state = SubmitButtonState::Pass;
    if (_dependencies->GameInstance->LastMovePlayer == game::PlayerType::User) {
        if (_dependencies->IsMultiplayer()) state = SubmitButtonState::WaitForOpponent;
    } else if (_dependencies->GameplayController().IsUserMoves()) {
        state = SubmitButtonState::Submit;
    }
    _dependencies->ViewComponents->SubmitButton->SetState(state);
}

void GameInstanceBehaviour::OnDraggableLetterSlotChanged(board::DraggableLetter& tile) {
    if (_dependencies->GameStateMonitor.IsStable()) UpdateSubmitButtonState();
    // Before the save, so that a game that is gone on with knows the order too.
    if (auto* counters = _dependencies->GameInstanceSaver->AnalyticsData()) {
        auto& order = counters->LastMoveData.TilesMoveOrder;
        std::erase(order, tile.DeckIndex());
        if (tile.CurrentSlot()) order.push_back(tile.DeckIndex());
    }
    SavePreSubmitLetters();
}

void GameInstanceBehaviour::SavePreSubmitLetters() {
    game::GameInstance& game = *_dependencies->GameInstance;
    // Tiles that still lie on the grid while their move is shown belong to a move that has been made.
    const bool areSubmitted = _dependencies->GameplayController().IsMoveInProgress();
    for (const auto& tile : _dependencies->UserLetterHandBehaviour->Letters()) {
        const board::LetterSlot* slot = areSubmitted ? nullptr : tile->CurrentSlot();
        game.PreSubmitLettersData.LetterPositionsOnGrid.at(tile->DeckIndex()) =
            slot ? slot->GridPosition() : game::GridPosition::Zero;
    }
    if (!game.IsGameCompleted()) _dependencies->GameInstanceSaver->Save();
}

void GameInstanceBehaviour::ExitWithError(game::GameErrorType errorType,
                                          const game::GameHandledExceptionData& exceptionData) {
    _dependencies->GameController->OnGameError(*_dependencies->GameInstance, errorType, exceptionData);
}

void GameInstanceBehaviour::Dispose() {
    OnGameStarted.clear();
    OnGameSetup.clear();
    if (!_dependencies || !_dependencies->SaveDataManager || !_dependencies->GameStateMonitor.IsStable() ||
        _dependencies->GameInstance->IsGameCompleted())
        return;
    game::BaseGameInstanceSaver& saver = *_dependencies->GameInstanceSaver;
    if ((core::VTime::UtcNow() - saver.LastSaveTime()).TotalSeconds() > FreshSaveSeconds) saver.Save();
}

}  // namespace quillora::session
