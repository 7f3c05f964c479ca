/*
 * Takes apart the text that a notification carries, and builds it from an event type with an event
 * id or other data.
 */
#include "modules/events_core/links/EventNotificationIntent.h"

#include "localization/languages/Codes.h"
#include "modules/common/links/LinkTexts.h"

namespace quillora::events {

using modules::ParseUnsigned;
using modules::SplitAt;

namespace {
constexpr std::string_view IntentMarker = "events_core";
}

EventNotificationIntent::EventNotificationIntent(std::string originalIntent)
    : OriginalIntent(std::move(originalIntent)) {
    // Lowered first, so the marker matches in any case; OriginalIntent keeps its own.
    const std::string text = localization::ToLower(OriginalIntent);
    const auto [marker, rest] = SplitAt(text, ':');
    // "events_core:107:12" gives the type "107" and the data "12".
    const auto [type, data] = SplitAt(rest.value_or(""), ':');
    const auto typeId = ParseUnsigned(type);
    // Only the marker and a numeric type are required. Otherwise the fields below keep their
    // defaults.
    IsValid = marker == IntentMarker && typeId;
    if (!IsValid) return;
    EventTypeId = *typeId;
    Data = data.value_or("");
    EventId = ParseUnsigned(Data);
}

std::string EventNotificationIntent::GetIntentString(std::uint32_t eventType, std::uint32_t eventId) {
    return GetIntentString(eventType, std::to_string(eventId));
}

std::string EventNotificationIntent::GetIntentString(std::uint32_t eventType, std::string_view customData) {
    return fmt::format("{}:{}:{}", IntentMarker, eventType, customData);
}

}  // namespace quillora::events
