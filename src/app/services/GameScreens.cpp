#include "app/services/GameScreens.h"

#include "core/di/ProjectContext.h"
#include "screens/menus/TabBarManager.h"
#include "ui/framework/windows/IWindowsManager.h"

namespace quillora::app {

void GameScreens::OpenGameWindow(ui::IWindowsManager&, std::shared_ptr<game::GameInstance>) {}

void GameScreens::OpenWinScreen(ui::IWindowsManager&, const game::WinScreenSettings&) {}

void GameScreens::OpenMainMenu(std::function<void()> completed) {
    core::ProjectContext::GetInstance<menus::TabBarManager>()->OpenMainMenu(std::move(completed));
}

}  // namespace quillora::app
