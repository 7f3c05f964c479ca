#pragma once

#include "screens/menus/settings/content/ContentWindow.h"
#include "ui/framework/windows/IWindowsManager.h"

/// How the windows of the settings come and go: as cards on a tablet, as whole screens on a phone.
namespace quillora::menus::SettingsNavigation {

/// From the menu or the game into the settings, and out of them.
ui::WindowTransition Enter();
ui::WindowTransition Leave();
/// From one of their windows to the next, and back.
ui::WindowTransition Deeper();
ui::WindowTransition Shallower();

/// Subscribes a page's window: its back button and the back key lead to the window before, its done button out of the
/// settings, which are `depth` windows with this one.
void Subscribe(ui::IWindowsManager& windows, ContentWindowViewBase& view, int depth);

}  // namespace quillora::menus::SettingsNavigation
