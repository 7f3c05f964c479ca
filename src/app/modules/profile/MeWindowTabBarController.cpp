/*
 * Keeps the profile window's tab bar in step with the player's locale. While subscribed, a locale
 * change fetches the tabs again and shows them.
 */
#include "app/modules/profile/MeWindowTabBarController.h"

#include "game_data/profile/UserProfileManager.h"
#include "screens/menus/TabBarManager.h"
#include "ui/kit/Services.h"

namespace quillora::app {

void MeWindowTabBarController::Subscribe(std::function<void(ui::TabBarButtonType)> onClick,
                                         std::function<void()> onPlaySound) {
    _localeChanges = {kit::FindService<game::UserProfileManager>()->OnLocaleChanged.subscribe(
        this, &MeWindowTabBarController::OnLocaleChanged)};
    TabBarController::Subscribe(std::move(onClick), std::move(onPlaySound));
}

void MeWindowTabBarController::Unsubscribe() {
    // Ends before the base unsubscribes, so that no locale change rebuilds a bar that is being let
    // go.
    _localeChanges.end();
    TabBarController::Unsubscribe();
}

// New buttons answer by themselves while the bar is subscribed.
void MeWindowTabBarController::OnLocaleChanged() {
    // Me stays the selected tab, because this bar belongs to the profile window.
    SetButtons(kit::FindService<menus::TabBarManager>()->GetTabs(), ui::TabBarButtonType::Me);
    Show();
}

}  // namespace quillora::app
