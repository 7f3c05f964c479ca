/*
 * Gives the analytics calls their vocabulary: the identity of an event, and enumerations whose
 * member names are sent as text. `AnalyticsName` converts implicitly from a text or an enumeration
 * member, so a report accepts either one. Renaming a member therefore changes what is reported,
 * and a new member has to be added to its `ENUM_NAMES` list as well.
 */
#pragma once

#include "modules/common/failures/ModuleIdentity.h"
#include "modules/events_core/config/MasterConfig.h"

namespace quillora::events {

/// What every report about one event says of it.
struct AnalyticsEventMeta {
    AnalyticsEventMeta(std::string analyticsId, std::uint32_t eventId, std::string eventTypeName,
                       std::string moduleVersion)
        : AnalyticsId(std::move(analyticsId)),
          EventId(eventId),
          EventTypeName(std::move(eventTypeName)),
          ModuleVersion(std::move(moduleVersion)) {}
    // Only the two ids come from the configuration's meta. `Url` stays empty and `Time` 0 until
    // someone fills them in after a download.
    AnalyticsEventMeta(const MasterConfigEventMeta& meta, std::string eventTypeName, std::string moduleVersion)
        : AnalyticsEventMeta(meta.AnalyticsId, meta.EventId, std::move(eventTypeName), std::move(moduleVersion)) {}

    std::string AnalyticsId;
    std::uint32_t EventId;
    std::string EventTypeName, ModuleVersion;
    // Of its last download that went well: from where, and in how many seconds.
    std::string Url;
    std::uint32_t Time = 0;
};

/// A text, or an enumeration's member that stands for its name.
struct AnalyticsName {
    AnalyticsName(std::string text) : Text(std::move(text)) {}
    AnalyticsName(std::string_view text) : Text(text) {}
    // Must not be null, since a `std::string` is built from it.
    AnalyticsName(const char* text) : Text(text) {}
    template <class E>
        requires std::is_enum_v<E>
    AnalyticsName(E value) : Text(engine::enumName(value)) {
        // Takes off a single underscore at the end: `new_` becomes "new" and `continue_` becomes
        // "continue", while `time_out` stays as it is. Names given as text aren't trimmed.
        if (Text.ends_with('_')) Text.pop_back();  // which keeps a member's name from being a keyword
    }

    std::string Text;
};

using ExceptionReason = modules::FailureReason;

enum class EventShowState { ready, loading };
ENUM_NAMES(EventShowState, ready, loading)

enum class EventFinishReason { win, time };
ENUM_NAMES(EventFinishReason, win, time)

enum class EventScreenType {
    g_event_reward,
    g_event_tutorial,
    g_event_time_over,
    g_event_win,
    g_event_no_connection,
    g_event_smth_wrong,
    g_event_full_storage,
    ge_screen,
    lo_avatar_prom,
    lo_avatar_reward,
    g_promo_popup
};
ENUM_NAMES(EventScreenType, g_event_reward, g_event_tutorial, g_event_time_over, g_event_win, g_event_no_connection,
           g_event_smth_wrong, g_event_full_storage, ge_screen, lo_avatar_prom, lo_avatar_reward, g_promo_popup)

enum class WidgetActionType { open };
ENUM_NAMES(WidgetActionType, open)

enum class OpenPlacement {
    ge_banner_coming_soon,
    g_startscreen,
    g_event_banner_active,
    g_event_reminder,
    g_event_winscreen,
    g_event_gamescreen,
    ge_screen,
    g_event_no_connection,
    g_event_smth_wrong,
    g_event_full_storage
};
ENUM_NAMES(OpenPlacement, ge_banner_coming_soon, g_startscreen, g_event_banner_active, g_event_reminder,
           g_event_winscreen, g_event_gamescreen, ge_screen, g_event_no_connection, g_event_smth_wrong,
           g_event_full_storage)

enum class EventState { new_, wait, active, completed, time_out, disappeared, terminated };
// The names are listed with their underscore, as in the enumeration; `AnalyticsName` removes it
// when a member is converted.
ENUM_NAMES(EventState, new_, wait, active, completed, time_out, disappeared, terminated)

enum class ScreenActionType { play, continue_, ok, back, contact_us, tutorial, apply, later, close };
ENUM_NAMES(ScreenActionType, play, continue_, ok, back, contact_us, tutorial, apply, later, close)

}  // namespace quillora::events
