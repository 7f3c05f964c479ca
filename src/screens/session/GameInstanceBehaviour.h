#pragma once

#include "engine/base/Subscriptions.h"
#include "engine/motion/Routine.h"
#include "engine/ui/Canvas.h"
#include "game/flow/GameController.h"
#include "screens/session/GameInstanceSetupCommand.h"
#include "shell/locks/Locker.h"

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

    /// All controls are off until the answer goes, as every flow that takes several frames wants it. Then the player
    /// gets those that the game allows now.
    [[nodiscard]] engine::AtEnd HoldControls();
    /// The back button, and with it the back key; for a flow that lets the player leave meanwhile.
    void SetBackButtonsActive(bool value);
    bool IsBackKeyActive() const;
    void UpdateSubmitButtonState();
    void SavePreSubmitLetters();
    void UpdateBannerState() { _bannerBackground->setActive(true); }

    void ExitWithError(game::GameErrorType errorType, const game::GameHandledExceptionData& exceptionData);
    void Dispose();

    engine::Event<> OnGameSetup;    ///< the cover begins to lift
    engine::Event<> OnGameStarted;  ///< it has gone

protected:
    void onCreated() override;
    void onDisabled() override { stopRoutines(); }
    void onUpdate() override;

private:
    engine::Routine StartSequence();
    void OnDraggableLetterSlotChanged(board::DraggableLetter& tile);
    void UpdateControls();
    void SetScreenButtonsActive(bool value);

    engine::Ref<engine::CanvasGroup> _loadingCanvasGroup;
    engine::Ref<engine::Object> _bannerBackground;
    GameScreenParts _parts;

    engine::Ref<GameInstanceDependencies> _dependencies;  // none until the game is set up
    shell::Locker _controls{"GameInstanceBehaviour"};
    engine::AtEnd _withoutInput;  // the game is unstable while another window has it
    engine::Subscriptions _subscriptions;
    bool _isGameStarted = false;

    REFLECT(GameInstanceBehaviour, (engine::Component), _loadingCanvasGroup, _bannerBackground, _parts)
};

}  // namespace quillora::session
