/*
 * Builds the reminders for the postcard events that are active, not terminated and able to show
 * their full UI. A planner made anew for each request collects them and gets their texts from the
 * localization by event id and key. Which reminders an event asks for depends on its length, its
 * progress and whether its screen has been shown.
 */
#include "modules/events_postcard/features/PostcardFeatureNotifications.h"

#include "core/extensions/Dates.h"
#include "modules/events_core/toolkit/EventNotificationPlanner.h"
#include "modules/events_postcard/Constants.h"
#include "modules/events_postcard/services/SubControllerLocalization.h"
#include "modules/events_postcard/services/SubControllerProcessor.h"

namespace quillora::postcard {

namespace {

using core::DateTime;
using Planner = events::EventNotificationPlanner;

enum Priority { Start, DayLast, Day2, Left3, Left5 };

// Both text keys grow from the id, so the name "start" gives the title key
// "um_postcard_notiffication_start_title".
events::EventReminder Reminder(Priority priority, std::string_view name) {
    const std::string id = fmt::format("postcard_notiffication_{}_", name);
    return {priority, id, "um_" + id + "title", "um_" + id + "body"};
}

void PlanEvent(Planner& planner, const PostcardEvent& ev) {
    // 18:58 as an offset from midnight, added to whole dates below.
    constexpr auto Evening = core::TimeSpan::FromMinutes(18 * 60 + 58);
    constexpr double DaysForLastDay = 1.5, DaysForTheRest = 7;
    const DateTime start = extensions::FromUnixTimestamp(ev.StartDate());
    const DateTime finish = extensions::FromUnixTimestamp(ev.FinishDate());
    const Planner::Event run{ev.EventId(), start, finish};
    const double days = (finish - start).TotalDays();

    if (!ev.MetaData().HasFlag(PostcardEventFlags::ScreenShown)) planner.PlanStart(run, Reminder(Start, "start"));
    // Needs some progress and more than a day and a half: an event of exactly 36 hours doesn't get
    // this one.
    if (ev.Progress().CurrentLevelIndexGlobal() > 0 && days > DaysForLastDay)
        planner.Plan(run, Reminder(DayLast, "1l"), Planner::LastBefore(finish, Evening), finish);
    // An event of exactly seven days still gets the three below.
    if (days < DaysForTheRest) return;
    // A start on the 10th at 09:00 gives the 11th at 18:58, since the time of day is dropped
    // first.
    planner.Plan(run, Reminder(Day2, "d2"), start.Date().AddDays(1) + Evening);
    planner.Plan(run, Reminder(Left3, "3l"), finish.Date().AddDays(-3) + Evening);
    planner.Plan(run, Reminder(Left5, "5l"), finish.Date().AddDays(-5) + Evening);
}

}  // namespace

std::vector<events::EventNotificationData> PostcardFeatureNotifications::GetNotifications() {
    Planner planner(Constants::EventTypeId, [this](const std::string& key, std::uint32_t eventId) {
        return _texts.GetNotificationText(eventId, key);
    });
    for (const PostcardEvent* ev : _processor.Events())
        if (!ev->IsTerminated() && ev->MetaData().IsActive() && ev->IsCanShowFullUi()) PlanEvent(planner, *ev);
    return planner.Notifications();
}

}  // namespace quillora::postcard
