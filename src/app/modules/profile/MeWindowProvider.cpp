/*
 * Opens the profile window, which needs the menu's scene. From another scene it loads that one
 * first and then calls itself again with the new scene's windows manager. In the menu it tells the
 * sender the start entry and opens the window with that sender, the prefabs and the current tabs.
 */
#include "app/modules/profile/MeWindowProvider.h"

#include "screens/menus/TabBarManager.h"
#include "shell/Constants.h"
#include "shell/scenes/SceneHelper.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/Services.h"
#include "ui/widgets/profile/MeWindowController.h"

namespace quillora::app {

using shell::ProjectScenes;
using shell::SceneHelper;

MeWindowProvider::MeWindowProvider(MeWindowAppStateSender& sender, engine::Ref<menus::TabBarManager> tabBarManager,
                                   engine::TemplateOf<ui::ToastController> toast,
                                   engine::TemplateOf<ui::TabBarController> tabBar)
    : _meWindowAppStateSender(sender),
      _tabBarManager(std::move(tabBarManager)),
      _toastControllerPrefab(std::move(toast)),
      _tabBarControllerPrefab(std::move(tabBar)) {}

void MeWindowProvider::OpenMeWindow(ui::IWindowsManager& windowsManager,
                                    std::optional<MeWindowElementType> startElement) {
    if (SceneHelper::CurrentScene() != ProjectScenes::Menu) {
        // The manager that was given ends with its scene.
        return SceneHelper::LoadScene(ProjectScenes::Menu, [this, startElement] {
            // The second call finds the menu as the current scene and goes on to open the window.
            // The closure holds `this`, so the provider has to live until the load ends.
            OpenMeWindow(*kit::FindService<ui::WindowsManager>(), startElement);
        });
    }
    // Set before the window opens, because the window's request for its elements reads it. An
    // empty value also clears the choice of an earlier opening.
    _meWindowAppStateSender.SetStartElementToOpen(startElement);
    // The tabs are asked for at each opening, so they follow what the manager offers at that time.
    windowsManager.Open<widgets::MeWindowController>({.AppStateSender = engine::Ref(&_meWindowAppStateSender),
                                                      .TabBarPrefab = _tabBarControllerPrefab,
                                                      .ToastPrefab = _toastControllerPrefab,
                                                      .TabBarButtons = _tabBarManager->GetTabs(),
                                                      .ShouldReopenContent = true,
                                                      .LayoutSettings = {.TabletPortraitDefaultPaddingContent = 0},
                                                      .ScreenId = shell::Constants::ScreenId::MeWindow},
                                                     false);
}

}  // namespace quillora::app
