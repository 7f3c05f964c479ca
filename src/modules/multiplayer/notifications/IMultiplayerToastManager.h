#pragma once

#include "engine/base/Event.h"
#include "engine/base/Reflect.h"
#include "modules/multiplayer/data/SavedRecords.h"

namespace quillora::multiplayer {

/// Shows one toast at a time. It is a component of a scene, and ends with it. Its events name the notification.
class IMultiplayerToastManager {
public:
    virtual ~IMultiplayerToastManager() = default;

    /// For so many seconds. Does nothing while one is on the screen.
    virtual void ShowToast(const std::string& id, MultiplayerNotificationType type, const std::string& opponentName,
                           float displayDuration) = 0;
    // Both answer whether a toast begins to leave.
    /// It may come back for the seconds that it has left.
    virtual bool SoftHideToast() = 0;
    virtual bool HideToast() = 0;
    /// The seconds that the last toast has left.
    virtual float ToastDisplayTimer() const = 0;

    engine::Event<const std::string&> ToastHiddenEvent;  ///< it has gone
    engine::Event<const std::string&> ToastClickEvent;   ///< the player follows it
    engine::Event<const std::string&> ToastCloseEvent;   ///< the player has closed it
    engine::Event<> ToastDestroyEvent;                   ///< the scene ends

    REFLECT(IMultiplayerToastManager, ())
};

}  // namespace quillora::multiplayer
