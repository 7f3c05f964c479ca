/*
 * Declares the controller between a game and its window, and the settings that open it. The
 * services are fetched in the constructor, but the game arrives only with `Open`, so whatever uses
 * the game has to wait for that.
 */
#pragma once

#include "screens/board/input/InputController.h"
#include "screens/session/GameWindowView.h"
#include "ui/framework/windows/AbstractWindowController.h"

namespace quillora::shell {
class SleepController;
}

namespace quillora::session {

struct GameWindowSettings {
    // The controller keeps its own share, so the game outlives these settings.
    std::shared_ptr<game::GameInstance> GameInstance;
};

/// The screen on which one game is played.
class GameWindowController : public ui::AbstractWindowController<GameWindowView>,
                             public ui::IOpen<GameWindowSettings>,
                             public board::IBoardWindow {
public:
    GameWindowController();

    std::string ScreenId() const override { return "game_screen"; }
    void Open(const GameWindowSettings& settings) override;

    const std::shared_ptr<game::GameInstance>& GameInstance() const { return _gameInstance; }
    // Also false while there is no view, which is why `GetView` is asked first.
    bool IsToastActive() const { return GetView() && View().IsToastActive(); }

protected:
    void OnSubscribe() override;
    void OnUnsubscribe() override;

private:
    void Back();
    void Settings();

    engine::Ref<shell::DudurazarAdsManager> _adsManager;
    engine::Ref<shell::SleepController> _sleepController;
    engine::Ref<game::GameController> _gameController;
    engine::Ref<shell::SoundManager> _soundManager;
    engine::Ref<board::InputController> _inputController;
    std::shared_ptr<game::GameInstance> _gameInstance;
    // Taken in `OnUnsubscribe` and ended by the next `OnSubscribe`.
    engine::AtEnd _withoutBanner;  // while another window has the input

    REFLECT(GameWindowController, (ui::AbstractWindowControllerBase))
};

}  // namespace quillora::session
