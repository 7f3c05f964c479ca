#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace quillora::events {

/// What an event's notification carries to bring the player back to it, such as "events_core:107:12".
struct EventNotificationIntent {
    explicit EventNotificationIntent(std::string originalIntent);

    static std::string GetIntentString(std::uint32_t eventType, std::uint32_t eventId);
    static std::string GetIntentString(std::uint32_t eventType, std::string_view customData);

    std::string OriginalIntent;
    bool IsValid = false;
    std::uint32_t EventTypeId = 0;
    std::string Data;                      ///< all that follows the type, in lower case
    std::optional<std::uint32_t> EventId;  ///< when that is a number
};

}  // namespace quillora::events
