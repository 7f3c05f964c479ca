/*
 * Checks wanted times against the clock and the event, then lets them compete for days. PlanStart
 * and Plan only filter; both hand over to Claim, the one place that changes the plan, which
 * translates the texts only for a claim that gets its day. Notifications copies out what has been
 * kept.
 */
#include "modules/events_core/toolkit/EventNotificationPlanner.h"

#include "core/extensions/Dates.h"
#include "core/time/VTime.h"

namespace quillora::events {

using core::DateTime;
using core::TimeSpan;

void EventNotificationPlanner::PlanStart(const Event& ev, const EventReminder& kind) {
    constexpr TimeSpan Earliest = TimeSpan::FromMinutes(8 * 60 + 30), Latest = TimeSpan::FromMinutes(20 * 60 + 58);
    const DateTime now = core::VTime::Now(), today = now.Date();
    const TimeSpan inAnHour = TimeSpan::FromMinutes((now.Hour() + 1) * 60 + now.Minute());
    // At 05:10 the hour ahead is 06:10 and is raised to 08:30; at 20:15 it is 21:15, past 20:58,
    // so nothing is planned. At 23:30 the sum is 24:30, which doesn't wrap and fails too.
    if (ev.Start.Date() == today && inAnHour <= Latest)
        Claim(today, ev.EventId, kind, today + std::max(inAnHour, Earliest));
}

void EventNotificationPlanner::Plan(const Event& ev, const EventReminder& kind, DateTime time,
                                    std::optional<DateTime> day) {
    if (time >= core::VTime::Now() && time >= ev.Start && time <= ev.Finish)
        Claim(day.value_or(time).Date(), ev.EventId, kind, time);
}

// Strictly before: for a moment on the 10th at 18:00, 12:00 gives the 10th, while 18:00 and 20:00
// give the 9th.
DateTime EventNotificationPlanner::LastBefore(DateTime moment, TimeSpan timeOfDay) {
    const DateTime sameDay = moment.Date() + timeOfDay;
    return sameDay < moment ? sameDay : sameDay.AddDays(-1);
}

void EventNotificationPlanner::Claim(DateTime day, std::uint32_t eventId, const EventReminder& kind, DateTime time) {
    if (const auto held = std::ranges::find(_planned, day, &Planned::Day); held != _planned.end()) {
        // Equal priorities return here too, so the first stays. With 2 held, a 1 takes the day and
        // a 3 is dropped.
        if (held->Priority <= kind.Priority) return;
        _planned.erase(held);
    }
    _planned.push_back({day, kind.Priority,
                        EventNotificationData{.NotificationId = kind.Id,
                                              .TimeUnixSec = extensions::ToUnixTimestamp(time),
                                              .Title = _translate(kind.TitleKey, eventId),
                                              .Text = _translate(kind.TextKey, eventId),
                                              .EventType = _eventType,
                                              .EventId = eventId}});
}

std::vector<EventNotificationData> EventNotificationPlanner::Notifications() const {
    std::vector<EventNotificationData> notifications;
    for (const Planned& planned : _planned) notifications.push_back(planned.Notification);
    return notifications;
}

}  // namespace quillora::events
