#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/motion/Routine.h"
#include "engine/ui/Canvas.h"
#include "game/flow/GameController.h"
#include "screens/session/GameInstanceSetupCommand.h"

namespace quillora::board {
class DraggableLetter;
}

namespace quillora::session {

/// The middle of the game screen: it sets the game up and reveals it, has the one switch for all controls, and keeps
/// the submit button and the saved game in step with the tiles. The session's routines run on it.
class GameInstanceBehaviour : public engine::Component {
public:
    /// False when the saved game can't be restored. The screen is being left then, and nothing here acts any more.
    [[nodiscard]] bool Setup(GameInstanceDependencies& dependencies);
    void StartGame() { start(StartSequence()); }
    bool IsGameStarted() const { return _isGameStarted; }

    /// The window has got the input, or lost it.
    void Subscribe();
    void Unsubscribe();

    /// Every flow that takes several frames switches the controls off at its start and on at its end.
    void SetScreenButtonsActive(bool value);
    /// The back button and the back key.
    void SetBackButtonsActive(bool value);
    void UpdateSubmitButtonState();
    void SavePreSubmitLetters();
    void UpdateBannerState() { _bannerBackground->setActive(true); }

    void ExitWithError(game::GameErrorType errorType, const game::GameHandledExceptionData& exceptionData);
    void Dispose();

    engine::Event<> OnGameSetup;    ///< the cover begins to lift
    engine::Event<> OnGameStarted;  ///< it has gone

protected:
    void onCreated() override { _loadingCanvasGroup->setAlpha(1); }
    void onDisabled() override { stopRoutines(); }

private:
    engine::Routine StartSequence();
    void GiveFirstTurn();
    void OnDraggableLetterSlotChanged(board::DraggableLetter& tile);
    void UpdateBackKey();

    engine::Ref<engine::CanvasGroup> _loadingCanvasGroup;
    engine::Ref<engine::Object> _bannerBackground;
    GameScreenParts _parts;

    engine::Ref<GameInstanceDependencies> _dependencies;  // none until the game is set up
    engine::Subscriptions _subscriptions;
    std::function<void()> _onEscapeDefault;  // none while another window has the input
    bool _isGameStarted = false;

    REFLECT(GameInstanceBehaviour, (engine::Component), _loadingCanvasGroup, _bannerBackground, _parts)
};

}  // namespace quillora::session
