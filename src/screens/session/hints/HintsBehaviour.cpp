/*
 * Lets the player spend or earn a hint and lights the cells that the letters in the hand fit. A
 * click leads to SpendHint or to EarnHint, and both end in ApplyHint, which sets IsHintActive in
 * the game data. That flag redraws the button through its Changed event and lets UpdateHighlight
 * work; ResetHints clears it. Initialize has to run before Subscribe and the other calls, because
 * they reach the game through _dependencies.
 */
#include "screens/session/hints/HintsBehaviour.h"

#include "game/analytics/DudurazarAnalytics.h"
#include "game_data/games/GameInstanceSavers.h"
#include "screens/board/grid/GridCellView.h"
#include "screens/board/grid/GridView.h"
#include "screens/board/input/InputController.h"
#include "screens/board/styles/GameWindowStyleController.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/board/zoom/ZoomBehaviour.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/GameInstanceViewComponents.h"
#include "screens/session/ads/EarnReward.h"
#include "screens/session/swaps/SwapBehaviour.h"
#include "screens/session/tutorial/TutorialViewController.h"
#include "shell/services/SoundManager.h"
#include "shell/services/VibrationManager.h"
#include "ui/kit/motion/Faces.h"

namespace quillora::session {

void HintsBehaviour::Initialize(GameInstanceDependencies& dependencies) {
    _dependencies = &dependencies;
    game::HintData& hints = dependencies.GameInstance->Hints;
    _hintButton->Initialize(dependencies);
    _badge->object().setActive(true);
    SetButtonsActive(false);
    // Finishes the fade that SetButtonsActive has just started, so the button begins in its final
    // look.
    _updateVisual.complete();
    hints.HintsLeft = dependencies.SaveDataManager->ConsumableItems.Hints();
    UpdateCounter();

    hints.HintsLeft.Changed.subscribe(this, [this](int) { UpdateCounter(); });
    hints.IsHintActive.Changed.subscribe(this, [this](bool) { UpdateVisual(); });
    _counterTextChangeLocker.OnUnlock.subscribe(this, &HintsBehaviour::UpdateCounter);
}

void HintsBehaviour::Subscribe() {
    _subscriptions = {_hintButton->onClick.subscribe(this, &HintsBehaviour::OnHintButtonClick)};
    // Only the tiles in the hand at this moment are followed.
    for (const auto& tile : _dependencies->UserLetterHandBehaviour->Letters()) {
        _subscriptions.add(
            tile->SlotChangedEvent.subscribe(this, [this](board::DraggableLetter&) { UpdateHighlight(); }));
        _subscriptions.add(
            tile->DragHandler().DragStatusChanged.subscribe(this, [this](board::DraggableLetter& dragged) {
                // Only the end of a drag refreshes the cells. At its start the dragged letter
                // would be left out of the hand, and the cells it fits could go dark just when the
                // player needs them.
                if (!dragged.DragHandler().IsDragging()) UpdateHighlight();
            }));
    }
    _subscriptions.add(_dependencies->GameStateMonitor.OnStateChanged.subscribe(this, [this](bool) {
        UpdateHighlight();  // the swap popup has sent the tiles home
    }));
    UpdateHighlight();
}

void HintsBehaviour::SetButtonsActive(bool value) {
    // Worked out only here. A later change of IsHintActive redraws the button but does not make it
    // interactable again; that takes another call.
    _hintButton->setInteractable(value && _dependencies->IsTutorialCompleted() &&
                                 !_dependencies->GameInstance->Hints.IsHintActive);
    UpdateVisual();
}

void HintsBehaviour::ResetHints() {
    // Cleared directly, because UpdateHighlight returns at once when no hint is active and would
    // leave the cells lit.
    for (const auto& cell : _dependencies->GridView->CellViews()) cell->HideHintVisual();
    _dependencies->GameInstance->Hints.IsHintActive = false;
}

void HintsBehaviour::OnHintButtonClick() {
    const game::HintData& hints = _dependencies->GameInstance->Hints;
    if (_dependencies->InputController->AreMultipleTouchesRegistered() || _dependencies->IsAdShowing() ||
        _hintCoroutine.isRunning() || hints.IsHintActive || _dependencies->SwapBehaviour->IsSwapPopupShown())
        return;
    _dependencies->SoundManager->PlayButtonSwitch();
    _dependencies->VibrationManager->Vibrate(shell::VibrationType::Selection);
    if (hints.HintsLeft > 0)
        SpendHint();
    else
        _hintCoroutine = start(EarnHint());
}

void HintsBehaviour::SpendHint() {
    // The hold comes before the count drops, because that change calls UpdateCounter at once. With
    // 3 hints the badge goes on showing 3 for 0.3 seconds; then the hold ends, and the unlocking
    // makes it show 2.
    _counterHold = _counterTextChangeLocker.Hold();
    _counterFade.play(engine::sequence().wait(ActivationAnimationDuration).call([this] { _counterHold.end(); }));
    game::HintData& hints = _dependencies->GameInstance->Hints;
    hints.HintsLeft = hints.HintsLeft - 1;
    ApplyHint();
}

// HintsLeft is not touched on this path: the earned hint is applied directly. Without a reward the
// routine ends with no hint active and nothing counted as used.
engine::Routine HintsBehaviour::EarnHint() {
    const game::GameInstance* game = _dependencies->GameInstance.get();
    const auto stability = _dependencies->GameStateMonitor.Hold();
    _dependencies->DudurazarAnalytics->SendHintNeeded(game);
    // Lives in the routine's own frame, so the pointer given to EarnReward stays valid while this
    // routine is suspended.
    bool isEarned = false;
    co_await EarnReward(_dependencies, "game_hint", &isEarned);
    if (!isEarned) co_return;
    ApplyHint();
    _dependencies->DudurazarAnalytics->SendHintAdd("ad", game);
}

void HintsBehaviour::ApplyHint() {
    _dependencies->ZoomBehaviour->ResetZoom(true);
    // There may be no analytics data; the hint then works without being counted.
    if (auto* counters = _dependencies->GameInstanceSaver->AnalyticsData()) {
        ++counters->Hints;
        ++counters->LastMoveData.HintsUsed;
    }
    // Must be set before UpdateHighlight, which lights nothing while the flag is down.
    _dependencies->GameInstance->Hints.IsHintActive = true;
    engine::guarded([this] { _dependencies->DudurazarAnalytics->SendHintUse(_dependencies->GameInstance.get()); });
    UpdateHighlight();
    if (auto& tutorial = _dependencies->SaveDataManager->TutorialProgress; !tutorial.IsHintButtonTutorialCompleted()) {
        _dependencies->ViewComponents->TutorialController->Show(TutorialType::HintGameScreen);
        tutorial.SetHintButtonTutorialCompleted(true);
    }
    _dependencies->GameInstanceSaver->Save();
}

// Matches by letter and not by number of tiles: a single T in the hand lights every free cell that
// wants a T. Letters already in a slot or being dragged do not count, so placing the only T puts
// those cells out at the next update. While the swap popup is open the cells stay as they are.
void HintsBehaviour::UpdateHighlight() {
    if (!_dependencies->GameInstance->Hints.IsHintActive || _dependencies->SwapBehaviour->IsSwapPopupShown()) return;
    std::u16string inHand;
    for (const auto& tile : _dependencies->UserLetterHandBehaviour->Letters())
        if (tile->GetLetter() && !tile->CurrentSlot() && !tile->DragHandler().IsDragging()) inHand += tile->GetLetter();

    for (const game::CellConfigData& cell : _dependencies->GameInstance->LevelConfig().Cells()) {
        // Cells that are hints themselves and cells without a view are left alone, neither lit nor
        // cleared.
        const auto view = cell.IsHint() ? nullptr : _dependencies->GridView->GetCellView(cell.Position);
        if (!view) continue;
        if (inHand.find(cell.Letter) != std::u16string::npos && view->CanPlaceLetter())
            view->AppearAsHint(false);
        else
            view->HideHintVisual();
    }
}

void HintsBehaviour::UpdateCounter() {
    // A change that arrives under the lock is not lost, since unlocking calls this method again
    // and it reads the current count.
    if (!_counterTextChangeLocker.IsLocked()) _badge->SetItemCount(_dependencies->GameInstance->Hints.HintsLeft);
}

void HintsBehaviour::UpdateVisual() {
    const game::GameInstance& game = *_dependencies->GameInstance;
    // A pending move request takes the hint look off the button although the hint is still active.
    // Nothing here listens for that request, so it shows at the next update.
    const bool isShown = game.Hints.IsHintActive && !game.MultiplayerData.IsUserMoveRequestPending;
    const bool isOn = _hintButton->interactable();
    _badge->SetIsEnabled(isOn);
    // The button may not be interactable during a hint, and without a transition it is not tinted
    // for that while the stroke is shown.
    _hintButton->setTransition(isShown ? engine::Control::Transition::None : engine::Control::Transition::Tint);
    _updateVisual.play(kit::FadeFaces({{_hintButtonActiveVisual, isOn},
                                       {_hintButtonInactiveVisual, !isOn},
                                       {_buttonStroke, isShown},
                                       {_hintsCounterTextCanvasGroup, !isShown},
                                       {_hintsAdTextCanvasGroup, !isShown},
                                       {_counterBack, !isShown}}));
}

}  // namespace quillora::session
