/*
 * Builds the reminders anew from the saved data at each call. Events that are not running, already
 * won, out of time or unable to show their full interface are passed over; the rest are handed to
 * one planner, whose list is the result.
 */
#include "modules/events_stages/features/StagesReminders.h"

#include "core/extensions/Dates.h"
#include "modules/events_core/services/SubControllerLocalization.h"
#include "modules/events_stages/services/SubControllerProcessor.h"

namespace quillora::stages {

using Planner = events::EventNotificationPlanner;

std::vector<events::EventNotificationData> StagesReminders::GetNotifications() {
    const std::uint32_t type = _processor.EventTypeId();
    Planner planner(type, [&](const std::string& key, std::uint32_t eventId) {
        return _texts.GetTranslation(key, type, eventId, {.WithFix = false, .UseGeneralAsFallback = true});
    });
    for (StagesEvent* ev : _processor.Events()) {
        const SavedEvent& saved = ev->Saved();
        if (!ev->IsRunning() || saved.IsWon || ev->IsFinishedByTime() || !ev->IsCanShowFullUi()) continue;
        using enum events::EventPackageType;
        if (!ev->Packages().Use(Banner) || !ev->Packages().Use(Resources)) continue;  // the texts are in one of them

        const core::DateTime start = extensions::FromUnixTimestamp(saved.StartTime);
        const core::DateTime finish = extensions::FromUnixTimestamp(saved.FinishTime);
        const core::DateTime lastEvening = Planner::LastBefore(finish, _kinds.Evening);
        const Planner::Event run{ev->EventId(), start, finish};
        if (!saved.IsEventScreenShown) planner.PlanStart(run, _kinds.Start);
        // These calls keep the order of the kinds, in which the upper one wins a shared day.
        planner.Plan(run, _kinds.LastDay, lastEvening);
        // Counted from the start's date, not its hour: a start on the 3rd at 15:00 with an evening
        // of 19:00 gives the 4th at 19:00.
        planner.Plan(run, _kinds.SecondDay, start.Date().AddDays(1) + _kinds.Evening);
        // Counted back from the last evening, not from the finish: if that is the 9th at 19:00,
        // these two fall on the 6th and the 4th.
        planner.Plan(run, _kinds.ThreeDaysLeft, lastEvening.AddDays(-3));
        planner.Plan(run, _kinds.FiveDaysLeft, lastEvening.AddDays(-5));
    }
    return planner.Notifications();
}

}  // namespace quillora::stages
