#pragma once

#include "engine/base/Ref.h"
#include "game/flow/GameScreens.h"

namespace quillora::app {

/// Opens the real windows for the game controller, which stands below them.
class GameScreens : public engine::Tracked, public game::IGameScreens {
public:
    void OpenGameWindow(ui::IWindowsManager& windows, std::shared_ptr<game::GameInstance> game) override;
    void OpenWinScreen(ui::IWindowsManager& windows, const game::WinScreenSettings& settings) override;
    void OpenMainMenu(std::function<void()> completed) override;

    REFLECT(GameScreens, (engine::Tracked, game::IGameScreens))
};

}  // namespace quillora::app
