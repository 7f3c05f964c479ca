/*
 * Gives the multiplayer windows short ways to the shared `MultiplayerManager` and to the device's
 * network state, so that an action can stop early, with a popup, while there is no connection.
 */
#pragma once

#include "core/di/ProjectContext.h"
#include "engine/app/Application.h"
#include "engine/base/Subscriptions.h"
#include "engine/platform/Device.h"
#include "modules/multiplayer/MultiplayerManager.h"
#include "modules/multiplayer/data/GameHubDataManager.h"
#include "modules/multiplayer/data/ProfileDataManager.h"
#include "modules/multiplayer/notifications/MultiplayerNotificationController.h"

// For the windows, which templates make.
namespace quillora::multiplayer {

// A window class has its own `Manager()`, which hides this one, so code there must write
// `multiplayer::Manager()`.
inline MultiplayerManager& Manager() {
    return *core::ProjectContext::GetInstance<MultiplayerManager>();
}

inline bool HasInternet() {
    return engine::app().device().reachability() != engine::Reachability::None;
}
/// Tells the player when there is none.
inline bool CheckInternet() {
    if (HasInternet()) return true;
    Manager().UiAdapter().OpenNoInternetPopup();
    return false;
}

}  // namespace quillora::multiplayer
