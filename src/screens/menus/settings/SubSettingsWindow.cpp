/*
 * Hosts the page of switches in a window: it makes the page's controller, passes it the context
 * and opens the languages on request. OnInit must run before Open, which already uses that
 * controller.
 */
#include "screens/menus/settings/SubSettingsWindow.h"

#include "screens/menus/settings/LanguageWindow.h"
#include "screens/menus/settings/SettingsNavigation.h"

namespace quillora::menus {

void SubSettingsWindowController::OnInit() {
    _contentController = std::make_shared<SubSettingsContentController>(
        View().Content(), [this](std::string_view screenId) { OpenSubWindow(screenId); });
    // Done here because the content does not initialise a controller that it is given.
    _contentController->OnInit();
    View().Content().OnInit(_contentController);
}

void SubSettingsWindowController::Open(const SubSettingsWindowSettings& settings) {
    _contentController->SetSettings(settings);
    _contentController->OnOpen();
}

void SubSettingsWindowController::OnSubscribe() {
    // The 2 stands for this window and the settings window below it, which the done button closes
    // together.
    SettingsNavigation::Subscribe(Manager(), View(), 2);
}

void SubSettingsWindowController::OpenSubWindow(std::string_view screenId) {
    if (screenId == shell::Constants::ScreenId::LanguageSettings)
        Manager().Open<LanguageWindowController>(false, SettingsNavigation::Deeper());
}

}  // namespace quillora::menus
