#pragma once

#include <memory>

#include "engine/base/Reflect.h"

namespace quillora::session {

class BaseGameplayController;

/// What a session needs for a game with a friend.
class IMultiplayerManager {
public:
    virtual ~IMultiplayerManager() = default;

    /// One that sends the player's moves to the server and plays those that come from there.
    virtual std::unique_ptr<BaseGameplayController> CreateGameplayController() = 0;

    REFLECT(IMultiplayerManager, ())
};

}  // namespace quillora::session
