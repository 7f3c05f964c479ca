#pragma once

#include "game/flow/WinScreenSettings.h"

namespace quillora::ui {
class IWindowsManager;
}

namespace quillora::game {

class GameInstance;

/// The windows that a game passes through. The screens stand above this layer, so the program binds this.
class IGameScreens {
public:
    virtual ~IGameScreens() = default;

    /// The window keeps the game for as long as it lives.
    virtual void OpenGameWindow(ui::IWindowsManager& windows, std::shared_ptr<GameInstance> game) = 0;
    virtual void OpenWinScreen(ui::IWindowsManager& windows, const WinScreenSettings& settings) = 0;
    /// From any scene. `completed` may be none.
    virtual void OpenMainMenu(std::function<void()> completed) = 0;

    REFLECT(IGameScreens, ())
};

}  // namespace quillora::game
