#pragma once

#include "core/time/DateTime.h"
#include "modules/events_core/EventData.h"

namespace quillora::events {

/// One kind of notification of an event type.
struct EventReminder {
    int Priority = 0;  ///< the lower one wins a day
    std::string Id, TitleKey, TextKey;
};

/// Gathers the notifications of one type's events, so that no calendar day has more than one. Of two that want a day
/// the more important stays, and of equal ones the first. Times are readings of the device's clock.
///
///     EventNotificationPlanner planner(107, translate);
///     const EventNotificationPlanner::Event ev{id, start, finish};
///     planner.PlanStart(ev, Start);
///     planner.Plan(ev, SecondDay, start.Date().AddDays(1) + Evening);
///     return planner.Notifications();
class EventNotificationPlanner {
public:
    struct Event {
        std::uint32_t EventId = 0;
        core::DateTime Start, Finish;
    };
    /// An event's text as it was written.
    using Translate = std::function<std::string(const std::string& key, std::uint32_t eventId)>;

    EventNotificationPlanner(std::uint32_t eventType, Translate translate)
        : _eventType(eventType), _translate(std::move(translate)) {}

    /// For an event whose screen the player hasn't seen: only on its first day, an hour from now, in waking hours.
    void PlanStart(const Event& ev, const EventReminder& kind);
    /// Unless the time is past or outside the event. It takes up the day of its time, or the one that is given.
    void Plan(const Event& ev, const EventReminder& kind, core::DateTime time, std::optional<core::DateTime> day = {});
    /// The last time before `moment` at which the clock shows `timeOfDay`.
    static core::DateTime LastBefore(core::DateTime moment, core::TimeSpan timeOfDay);

    std::vector<EventNotificationData> Notifications() const;

private:
    struct Planned {
        core::DateTime Day;
        int Priority;
        EventNotificationData Notification;
    };

    void Claim(core::DateTime day, std::uint32_t eventId, const EventReminder& kind, core::DateTime time);

    const std::uint32_t _eventType;
    const Translate _translate;
    std::vector<Planned> _planned;
};

}  // namespace quillora::events
