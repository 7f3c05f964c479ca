#pragma once

// What the application asks of modules that may be absent. A module binds its side in the service container.

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Reflect.h"

namespace quillora::app {

struct EventNotificationData {
    std::string NotificationId, Title, Text;
    std::uint32_t TimeUnixSec = 0;
    std::uint32_t EventType = 0;
};

class ILiveEvents {
public:
    virtual ~ILiveEvents() = default;
    virtual bool IsEnabled() const = 0;
    /// Started, and switched on for this player.
    virtual bool IsVisible() const = 0;
    virtual std::vector<EventNotificationData> GetNotifications() = 0;
    virtual bool TryOpenByDeeplink(const std::string& deeplink) = 0;

    REFLECT(ILiveEvents, ())
};

class IDailyChallenge {
public:
    virtual ~IDailyChallenge() = default;
    /// It is offered in the player's locale.
    virtual bool IsFeatureShown() const = 0;

    REFLECT(IDailyChallenge, ())
};

}  // namespace quillora::app
