#include "modules/events_stages/features/StagesReminders.h"

#include "core/extensions/Dates.h"
#include "modules/events_core/services/SubControllerLocalization.h"
#include "modules/events_stages/StagesController.h"

namespace quillora::stages {

using Planner = events::EventNotificationPlanner;

std::vector<events::EventNotificationData> StagesReminders::GetNotifications() {
    const std::uint32_t type = _controller.Type().Id;
    Planner planner(type, [&](const std::string& key, std::uint32_t eventId) {
        return _controller.CoreInitializationData().Localization->GetTranslation(
            key, type, eventId, {.WithFix = false, .UseGeneralAsFallback = true});
    });
    const StagesReminderKinds kinds = _controller.Reminders();
    for (StagesEvent* ev : _controller.Processor().Events()) {
        const SavedEvent& saved = ev->Saved();
        if (!ev->IsRunning() || saved.IsWon || ev->IsFinishedByTime() || !ev->IsCanShowFullUi()) continue;
        using enum events::EventPackageType;
        if (!ev->Packages().Use(Banner) || !ev->Packages().Use(Resources)) continue;  // the texts are in one of them

        const core::DateTime start = extensions::FromUnixTimestamp(saved.StartTime);
        const core::DateTime finish = extensions::FromUnixTimestamp(saved.FinishTime);
        const core::DateTime lastEvening = Planner::LastBefore(finish, kinds.Evening);
        const Planner::Event run{ev->EventId(), start, finish};
        if (!saved.IsEventScreenShown) planner.PlanStart(run, kinds.Start);
        planner.Plan(run, kinds.LastDay, lastEvening);
        planner.Plan(run, kinds.SecondDay, start.Date().AddDays(1) + kinds.Evening);
        planner.Plan(run, kinds.ThreeDaysLeft, lastEvening.AddDays(-3));
        planner.Plan(run, kinds.FiveDaysLeft, lastEvening.AddDays(-5));
    }
    return planner.Notifications();
}

}  // namespace quillora::stages
