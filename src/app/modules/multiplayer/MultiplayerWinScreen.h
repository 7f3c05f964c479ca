#pragma once

#include "game/flow/WinScreenSettings.h"

namespace quillora::app {

/// The only button of the game-end window leads to the friends.
void AddFriendsButton(game::WinScreenSettings& settings);
/// From whichever game is on the screen, if any.
void LeaveForFriends(std::function<void()> callback = nullptr);

}  // namespace quillora::app
