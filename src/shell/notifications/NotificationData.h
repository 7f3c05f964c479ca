#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/log/Tag.h"
#include "core/time/DateTime.h"

namespace quillora::shell {

struct NotificationLogs {
    static inline const log::Tag Tag{"[Notifications]"};
};

/// A message that the device shows while the game isn't in front.
struct NotificationData {
    std::uint32_t Id = 0;
    std::string Title, Body;
    std::string LargeIcon;
    /// Universal when its kind says so, else the device's local time.
    core::DateTime TimeToShow;
    /// Of two that are too close, the higher one stays.
    int Priority = 0;
    /// Of the game's own reminders: the group whose next text is due once this one is scheduled.
    std::optional<std::uint8_t> GroupId;
};

/// Somebody who has something to tell an absent player.
class ILocalNotificationProvider {
public:
    virtual ~ILocalNotificationProvider() = default;
    /// Asked each time the game loses the focus.
    virtual std::vector<NotificationData> GetNotifications() = 0;
    /// The game has come to the front.
    virtual void UpdateAppStartTime() = 0;
};

}  // namespace quillora::shell
