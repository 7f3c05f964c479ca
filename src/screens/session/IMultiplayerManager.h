#pragma once

#include <functional>
#include <memory>
#include <string>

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

    enum class SwapAnswer { Accepted, Unreachable /* also: too late */, Failed };
    /// Tells the server the player's hand after a swap. It answers once.
    virtual void RequestGameSwap(const std::string& roomId, const std::string& sessionId, const std::u16string& letters,
                                 std::function<void(SwapAnswer)> answer) = 0;

    REFLECT(IMultiplayerManager, ())
};

}  // namespace quillora::session
