/*
 * Points at the hint button when the player has been idle for a set time on their own turn. Watch
 * runs frame by frame, counts the time down, shows the tutorial and, at the first touch after
 * that, saves it as completed and hides it. Once completed it isn't shown again.
 */
#include "screens/session/tutorial/HintButtonTutorial.h"

#include "engine/app/Application.h"
#include "engine/app/Clock.h"
#include "game_data/saves/SaveDataManager.h"
#include "screens/board/input/InputController.h"
#include "screens/session/GameInstanceDependencies.h"

namespace quillora::session {

namespace {

constexpr std::string_view Screen = "hint";
constexpr float ButtonSize = 50;

}  // namespace

engine::Routine HintButtonTutorial::Watch() {
    auto& progress = Dependencies().SaveDataManager->TutorialProgress;
    const float patience =
        Dependencies().GameInstance->Setup.BalanceConfig->HintButtonTutorialInactivitySecondsRequired;
    float secondsLeft = patience;
    while (!progress.IsHintButtonTutorialCompleted()) {
        if (!IsPlayersTurn()) {
            co_await engine::seconds(1);
            // Waiting for the opponent is no idleness, so the count starts afresh with the
            // player's turn, noticed up to a second late.
            secondsLeft = patience;
            continue;
        }
        secondsLeft -= engine::app().clock().deltaTime();
        if (secondsLeft <= 0) Show();
        if (Dependencies().InputController->IsTouchingScreen()) {
            secondsLeft = patience;
            // A touch before the tutorial is shown only restarts the count; with 20 seconds of
            // patience, one after 15 gives 20 more.
            if (IsShown()) {
                progress.SetHintButtonTutorialCompleted(true);
                progress.Save(true);
                SendAction(Screen);
            }
        }
        co_await engine::nextFrame();
    }
    Hide();
}

bool HintButtonTutorial::IsPlayersTurn() const {
    return Dependencies().IsTutorialCompleted() && Dependencies().GameStateMonitor.IsStable() &&
           Dependencies().GameInstance->LastMovePlayer == game::PlayerType::Opponent;
}

void HintButtonTutorial::ShowInternal() {
    const auto button = [this] {
        const board::LayoutRect place = GetHintButtonRect();
        // Scales with the real button: one 90 wide where the layout has 60 gives 50 * 90 / 60 =
        // 75.
        const float size = ButtonSize * place.width / Layout().HintButtonRect.width;
        return board::LayoutRect{place.x, place.y, size, size};
    };
    // Beside the button there is no room for words, and the player has to see the letters.
    const auto aboveHand = [this, button] {
        board::LayoutRect place = button();
        const float top = std::max(place.y, Layout().GetLettersHandRect().y);
        // Raises the top to the hand's and keeps the lower edge. A button at y 80, 50 high, under
        // a hand at 200 becomes y 200, height 170; both end at 30. The exchange yields the old y
        // for the sum.
        place.height += top - std::exchange(place.y, top);
        return place;
    };
    Visual().PointerController().ShowTap(button);
    Visual().Tooltip().Show(aboveHand, TutorialTooltipType::HintButton);
    SendDisplay(Screen);
}

void HintButtonTutorial::HideInternal() {
    Visual().PointerController().Hide();
    Visual().Tooltip().Hide();
}

}  // namespace quillora::session
