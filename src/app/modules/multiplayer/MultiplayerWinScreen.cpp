/*
 * Gives the game-end window its friends button and carries out the way from a game to the
 * multiplayer tab.
 */
#include "app/modules/multiplayer/MultiplayerWinScreen.h"

#include "game/analytics/DudurazarAnalytics.h"
#include "game/flow/GameController.h"
#include "screens/menus/TabBarManager.h"
#include "shell/Constants.h"
#include "ui/framework/windows/IWindowController.h"
#include "ui/kit/Services.h"

namespace quillora::app {

using game::WinScreenButton;

void AddFriendsButton(game::WinScreenSettings& settings) {
    settings.ButtonSettings = {{WinScreenButton::Button2, shell::Constants::Localization::WinScreenButtonFriends}};
    settings.OnButtonClick = [](ui::IWindowController& window, WinScreenButton button) {
        // The handler hears of the window's other buttons too and leaves them alone.
        if (button != WinScreenButton::Button2) return;
        if (const auto analytics = kit::FindService<game::DudurazarAnalytics>())
            analytics->SendScreenAction(window.ScreenId(), "multiplayer_screen");
        LeaveForFriends();
    };
}

void LeaveForFriends(std::function<void()> callback) {
    // The game is left before the tab is opened; the callback goes to the tab manager, not to the
    // game.
    kit::FindService<game::GameController>()->LeaveGame(true);
    kit::FindService<menus::TabBarManager>()->OpenMultiplayer(std::move(callback));
}

}  // namespace quillora::app
