/*
 * Creates the controller of the language page and passes the window's showing and hiding on to it
 * before the base class handles them.
 */
#include "screens/menus/settings/LanguageWindow.h"

#include "screens/menus/settings/SettingsNavigation.h"

namespace quillora::menus {

void LanguageWindowController::OnInit() {
    _contentController = std::make_shared<LanguageContentController>(View().Content(), SubSettingsContextType::Options);
    _contentController->OnInit();
    // From here on the window and the page share one controller, so the page doesn't make its own.
    View().Content().OnInit(_contentController);
}

void LanguageWindowController::OnSubscribe() {
    SettingsNavigation::Subscribe(Manager(), View(), 3);
}

void LanguageWindowController::OnShow(bool playAnimation, std::function<void()> onComplete) {
    // Comes first so that the current language is marked before the window starts to appear.
    _contentController->OnShow();
    AbstractWindowController::OnShow(playAnimation, std::move(onComplete));
}

void LanguageWindowController::OnHide(bool playAnimation, std::function<void()> onComplete) {
    _contentController->OnHide();
    AbstractWindowController::OnHide(playAnimation, std::move(onComplete));
}

}  // namespace quillora::menus
