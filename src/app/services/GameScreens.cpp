/*
 * Opens the game and win windows on the manager that the caller passes in, but leaves the main
 * menu to the tab bar manager from the project context.
 */
#include "app/services/GameScreens.h"

#include "core/di/ProjectContext.h"
#include "screens/menus/TabBarManager.h"
#include "screens/session/GameWindowController.h"
#include "screens/session/game_end/WinScreenController.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::app {

void GameScreens::OpenGameWindow(ui::IWindowsManager& windows, std::shared_ptr<game::GameInstance> game) {
    // The caller's share in the game moves on into the window's settings.
    windows.Open<session::GameWindowController>({std::move(game)}, false);
}

void GameScreens::OpenWinScreen(ui::IWindowsManager& windows, const game::WinScreenSettings& settings) {
    windows.Open<session::WinScreenController>(settings, false);
}

void GameScreens::OpenMainMenu(std::function<void()> completed) {
    core::ProjectContext::GetInstance<menus::TabBarManager>()->OpenMainMenu(std::move(completed));
}

}  // namespace quillora::app
