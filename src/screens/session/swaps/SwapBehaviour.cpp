/*
 * Carries an exchange of hand letters from the button press to the new letters in the hand. A
 * press opens the popup or, when counted swaps have run out, first offers a reward; the popup's
 * confirming events start ProcessSwap, which pays, exchanges, asks the server in multiplayer, and
 * then either takes the exchange back or saves and shows it. The steps share the swap count in the
 * game instance and the hold that marks the popup as shown. Initialize must come first, because
 * the other steps reach the game through the dependencies it stores.
 */
#include "screens/session/swaps/SwapBehaviour.h"

#include "engine/motion/Answer.h"
#include "game_data/games/GameInstanceSavers.h"
#include "screens/board/input/InputController.h"
#include "screens/board/styles/GameWindowStyleController.h"
#include "screens/board/tiles/LetterText.h"
#include "screens/board/tiles/UserLetterHandBehaviour.h"
#include "screens/board/zoom/ZoomBehaviour.h"
#include "screens/session/GameInstanceBehaviour.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/IMultiplayerManager.h"
#include "screens/session/ads/EarnReward.h"
#include "screens/session/hints/HintsBehaviour.h"
#include "screens/session/toasts/GameWindowToastController.h"
#include "screens/session/turns/BaseGameplayController.h"
#include "screens/session/turns/MoveCommands.h"
#include "shell/services/SoundManager.h"
#include "shell/services/VibrationManager.h"
#include "ui/kit/motion/Faces.h"
#include "ui/kit/popups/CommonPopups.h"

namespace quillora::session {

using board::HandReturnAnimationType;
using game::PlayerType;

namespace {

constexpr char RewardKey[] = "game_swap";

// In seconds.
constexpr float SoundDelay = 0.2f, NewLettersShown = 1, PopupGoing = 0.3f, PauseAfterRefusal = 0.5f;

}  // namespace

void SwapBehaviour::Initialize(GameInstanceDependencies& dependencies) {
    _dependencies = &dependencies;
    _swapPopupPrefab.Initialize(dependencies);
    _swapButton->Initialize(dependencies);
    SwapsLeft() = dependencies.SaveDataManager->ConsumableItems.Swaps();
    if (_badge) {
        _badge->object().setActive(AreSwapsCounted());
        _badge->SetItemCount(SwapsLeft());
        // The badge ignores colour changes while it is inactive, so it is painted once its object
        // has been switched on or off.
        _badge->UpdateState();
        SwapsLeft().Changed.subscribe(_badge.get(), &CounterOrAdBadge::SetItemCount);
    }
    SetButtonsActive(false);
    // Ends the fade that SetButtonsActive has just begun, so that the button starts in its final
    // look.
    _fade.complete();
    dependencies.UserLetterHandBehaviour->OnHandUpdate.subscribe(this, &SwapBehaviour::UpdateButtonActivity);
}

void SwapBehaviour::Subscribe() {
    _click = {_swapButton->onClick.subscribe(this, &SwapBehaviour::OnSwapButtonClick)};
}

void SwapBehaviour::SetButtonsActive(bool value) {
    _isActive = value;
    UpdateButtonActivity();
}

// Runs on every hand update too, since the letter bank may have run empty by then and leave
// nothing to swap for.
void SwapBehaviour::UpdateButtonActivity() {
    const bool isOn =
        _isActive && _dependencies->IsTutorialCompleted() && !_dependencies->GameInstance->LetterBank.IsEmpty();
    _swapButton->setInteractable(isOn);
    if (_badge) _badge->SetIsEnabled(isOn);
    _fade.play(kit::FadeFaces({{_buttonActiveVisual, isOn}, {_buttonInactiveVisual, !isOn}}));
}

void SwapBehaviour::OnSwapButtonClick() {
    if (_dependencies->InputController->AreMultipleTouchesRegistered() || (_swapPopup && _swapPopup->IsAnimating()))
        return;
    _dependencies->SoundManager->PlayButtonClick();
    _dependencies->VibrationManager->Vibrate(shell::VibrationType::Selection);
    // Only counted swaps are checked here. In the other mode the popup always opens, and Pay
    // settles the price after the choice.
    if (AreSwapsCounted() && SwapsLeft() < 1)
        start(EarnSwap());
    else
        ShowPopup();
}

engine::Routine SwapBehaviour::EarnSwap() {
    const auto stability = _dependencies->GameStateMonitor.Hold();
    bool isEarned = false;
    co_await EarnReward(_dependencies, RewardKey, &isEarned);
    if (isEarned) {
        SwapsLeft() = SwapsLeft() + 1;
        _dependencies->GameInstanceSaver->Save();
    }
    // Asks for the count and not for the reward: at 0 without a reward the popup stays closed, at
    // 0 + 1 it opens.
    if (SwapsLeft() > 0) ShowPopup();
}

void SwapBehaviour::ShowPopup() {
    _dependencies->ZoomBehaviour->ResetZoom(true);
    if (_swapPopup && !_swapPopup->FitsScreen()) _swapPopup->object().destroy();  // a template is laid out only once
    SwapPopupView& popup = _swapPopup.GetFrom(_swapPopupPrefab.Data().load(), *_popupContainer,
                                              [this](SwapPopupView& made) { SetUpPopup(made); });
    popup.Show(HandLetters(), AreSwapsCounted());
    // IsSwapPopupShown reads this hold, so the popup counts as shown from here until HidePopup
    // ends it.
    _whilePopupShown = _dependencies->GameStateMonitor.Hold();
    for (const auto& tile : _dependencies->UserLetterHandBehaviour->Letters())
        tile->ReturnToHandContainer(HandReturnAnimationType::Fly);
}

void SwapBehaviour::SetUpPopup(SwapPopupView& popup) {
    popup.OnCloseButtonClicked.subscribe(this, &SwapBehaviour::TryHidePopup);
    popup.OnSwapButtonClicked.subscribe(this,
                                        [this](const std::vector<int>& chosen) { start(ProcessSwap(chosen, false)); });
    popup.OnSwapAndPassButtonClicked.subscribe(
        this, [this](const std::vector<int>& chosen) { start(ProcessSwap(chosen, true)); });
    popup.Initialize(*_dependencies);
}

void SwapBehaviour::TryHidePopup() {
    // Once the buttons have been made inactive, the popup may go even during a swap; the HidePopup
    // at the end of that swap then finds nothing shown and returns.
    if (!IsSwapPopupShown() || _swapPopup->IsAnimating()) return;
    // While an advertisement or the server is awaited, the popup is all that keeps the player from moving.
    if (!_swapPopup->IsSwapInProgress() || !_isActive) HidePopup();
}

void SwapBehaviour::HidePopup() {
    if (!IsSwapPopupShown()) return;
    // Ended before the animation starts, so a popup that is still sliding away no longer counts as
    // shown.
    _whilePopupShown.end();
    _swapPopup->Hide();
}

// Takes the indexes by value because the routine may outlive the event that passed them. The hold
// and the progress mark last until Swap has finished, whichever way it leaves.
engine::Routine SwapBehaviour::ProcessSwap(std::vector<int> indexes, bool isPass) {
    const auto stability = _dependencies->GameStateMonitor.Hold();
    _swapPopup->SetSwapInProgress(true);
    const engine::AtEnd progress([this] { _swapPopup->SetSwapInProgress(false); });
    co_await Swap(indexes, isPass);
}

engine::Routine SwapBehaviour::Swap(std::vector<int> indexes, bool isPass) {
    bool isPaid = false;
    co_await Pay(isPass, &isPaid);
    if (!isPaid) co_return;

    const bool isSmart = _dependencies->GameInstance->Setup.SwapSmartEnabled;
    SwapLettersInHandCommand command(
        *_dependencies, PlayerType::User, indexes,
        isSmart ? game::LettersProviderType::SmartSwap : game::LettersProviderType::Default);
    // The exchange is made before the server is asked, because ConfirmWithServer sends the hand as
    // it stands then. Without multiplayer it counts as confirmed at once.
    command.Execute();
    bool isConfirmed = !_dependencies->IsMultiplayer();
    if (!isConfirmed) co_await ConfirmWithServer(&isConfirmed);
    if (!isConfirmed) {
        command.Cancel();
        // Gives back what Pay took: with 3 left, Pay makes it 2 and a refusal 3 again.
        if (AreSwapsCounted()) SwapsLeft() = SwapsLeft() + 1;
        // The popup is still marked as busy during this pause, since ProcessSwap clears the mark
        // only afterwards.
        co_await engine::seconds(PauseAfterRefusal);
        co_return;
    }

    _dependencies->HintsBehaviour->ResetHints();
    CountSwap(command.BackupLetters(), isPass);
    _dependencies->GameInstanceSaver->Save();
    co_await ShowSwap(indexes);
    // The turn is handed on only after the new letters have been shown.
    if (isPass) _dependencies->GameplayController().ProcessUserMove();
}

// Counted swaps cost one each and fail at 0, whatever isPass says. Otherwise passing is free, and
// a swap without passing depends on the reward, whose outcome EarnReward writes to isPaid.
engine::Routine SwapBehaviour::Pay(bool isPass, bool* isPaid) {
    if (AreSwapsCounted()) {
        *isPaid = SwapsLeft() > 0;
        if (*isPaid) SwapsLeft() = SwapsLeft() - 1;
    } else if (isPass) {
        *isPaid = true;
    } else {
        co_await EarnReward(_dependencies, RewardKey, isPaid);
    }
}

engine::Routine SwapBehaviour::ConfirmWithServer(bool* isConfirmed) {
    using Answer = IMultiplayerManager::SwapAnswer;
    const engine::Answer<Answer> answer;
    const game::GameInstance& game = *_dependencies->GameInstance;
    if (GameInstanceInternetChecker::HasInternet())
        _dependencies->MultiplayerManager->RequestGameSwap(
            game.Setup.RoomId, game.Setup.SessionId, game.LetterHands[PlayerType::User].Letters(), answer.callback());
    else
        answer.callback()(Answer::Unreachable);
    // Without internet the answer has already been given above, so both cases go on through the
    // same wait. Anything but Accepted leaves the swap unconfirmed, and only Unreachable and
    // Failed are told to the player.
    co_await answer.wait();

    *isConfirmed = *answer == Answer::Accepted;
    if (*answer == Answer::Unreachable) _dependencies->ToastController->ShowToast(GameWindowToastType::NoInternet);
    if (*answer == Answer::Failed) _dependencies->CommonPopups->OpenSomethingWrongPopup();
}

// Does nothing when there are no analytics to fill. Zero letters are empty places and are passed
// over, so A, A, 0, B adds 2 to A and 1 to B.
void SwapBehaviour::CountSwap(std::u16string_view lettersGone, bool isPass) {
    auto* counters = _dependencies->GameInstanceSaver->AnalyticsData();
    if (!counters) return;
    auto& move = counters->LastMoveData;
    for (const char16_t letter : lettersGone)
        if (letter) ++move.SwappedTiles[letter];
    ++(isPass ? counters->Swaps : counters->RewardedSwaps);
    ++(isPass ? move.FreeSwapsUsed : move.RewardedSwapsUsed);
}

engine::Routine SwapBehaviour::ShowSwap(std::vector<int> indexes) {
    // Held until the routine ends, which is 0.2 + 1 + 0.3 = 1.5 seconds of waiting in all.
    const auto controls = _dependencies->GameInstanceBehaviour->HoldControls();
    for (const auto& tile : _dependencies->UserLetterHandBehaviour->Letters()) {
        tile->ReturnToHandContainer(HandReturnAnimationType::Immediate);
        // So that it appears anew, also when the same letter was drawn.
        if (std::ranges::count(indexes, tile->DeckIndex())) tile->SetLetter(0);
    }
    _dependencies->UserLetterHandBehaviour->UpdateUserHand(true);
    _swapPopup->SetLetters(HandLetters());

    co_await engine::seconds(SoundDelay);
    _dependencies->SoundManager->PlayCheckerMove();
    co_await engine::seconds(NewLettersShown);
    _dependencies->GameInstanceBehaviour->UpdateSubmitButtonState();
    HidePopup();
    co_await engine::seconds(PopupGoing);
}

bool SwapBehaviour::AreSwapsCounted() const {
    return _dependencies->GameInstance->Setup.NewSwapModeEnabled;
}

// Returns a reference so that callers can assign to the count; the badge follows through the
// Changed subscription made in Initialize.
game::Observed<int>& SwapBehaviour::SwapsLeft() const {
    return _dependencies->GameInstance->Swaps.SwapsLeft;
}

// Empty places become empty strings instead of being left out, so that each letter keeps its
// position in the hand.
std::vector<std::string> SwapBehaviour::HandLetters() const {
    const game::GameInstance& game = *_dependencies->GameInstance;
    std::vector<std::string> letters;
    for (const char16_t letter : game.LetterHands[PlayerType::User].Letters())
        letters.push_back(letter ? board::LetterText(letter, game) : "");
    return letters;
}

}  // namespace quillora::session
