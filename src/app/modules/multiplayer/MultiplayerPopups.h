#pragma once

#include "game/flow/GameErrorType.h"
#include "modules/multiplayer/protocol/ErrorReason.h"

namespace quillora::app {

/// How the player hears of what goes wrong in the games with friends.
struct MultiplayerPopups {
    static void OpenNoInternetPopup();
    static void OpenNoConnectionPopup();
    static void OpenSomethingWrongPopup();
    /// None for a request that was aborted.
    static void OpenErrorPopup(multiplayer::ErrorReason errorReason);
    static void OpenErrorPopup(game::GameErrorType errorType);
};

}  // namespace quillora::app
