#pragma once

#include <memory>

#include "engine/base/Event.h"
#include "engine/base/Reflect.h"

namespace quillora::session {

class BaseGameplayController;

/// What a session needs for a game with a friend.
class IMultiplayerManager {
public:
    virtual ~IMultiplayerManager() = default;

    /// One that sends the player's moves to the server and plays those that come from there.
    virtual std::unique_ptr<BaseGameplayController> CreateGameplayController() = 0;
    /// The server has answered a request.
    virtual engine::Event<>& RequestCommandSuccessEvent() = 0;
    /// The module's own toast makes way for the game's.
    virtual void HideNotificationToast() = 0;

    REFLECT(IMultiplayerManager, ())
};

}  // namespace quillora::session
