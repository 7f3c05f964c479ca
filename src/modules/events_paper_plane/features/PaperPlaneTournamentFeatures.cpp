/*
 * Turns finished levels into tournament progress and plans the reminders of the played events. A
 * level's mode is checked first, then ApplyScore decides for each event whether the result may
 * still change it, and the event's progress does the counting. The reminders are computed anew
 * from each event's dates on every call, and the planner collects them into the returned list.
 */
#include "modules/events_paper_plane/features/PaperPlaneTournamentFeatures.h"

#include "modules/events_core/services/SubControllerLocalization.h"
#include "modules/events_core/toolkit/EventNotificationPlanner.h"

namespace quillora::paper_plane {

using AnyLevels = PaperPlaneTournamentFeatureAnyLevels;
using enum PaperPlaneTournamentEventFlags;

// ---- Levels

std::vector<PaperPlaneTournamentEvent*> AnyLevels::EventsFor(const events::AnyLevel& level) const {
    // A mode that isn't counted gives an empty list, so the loops of the callers do nothing.
    return _game.IsCounted(level.Mode) ? _processor.Events() : std::vector<PaperPlaneTournamentEvent*>();
}

void AnyLevels::AnyLevelStarted(const events::AnyLevel& level) {
    for (const PaperPlaneTournamentEvent* ev : EventsFor(level)) ev->Onboarding().LevelStarted();
}

void AnyLevels::AnyLevelCompleted(const events::AnyLevel& level, const std::any&) {
    for (PaperPlaneTournamentEvent* ev : EventsFor(level)) {
        ev->Onboarding().LevelFinished();
        ApplyScore(*ev, level, true);
    }
}

void AnyLevels::AnyLevelLose(const events::AnyLevel& level, const std::any&) {
    for (PaperPlaneTournamentEvent* ev : EventsFor(level)) ApplyScore(*ev, level, false);
}

void AnyLevels::ApplyScore(PaperPlaneTournamentEvent& ev, const events::AnyLevel& level, bool isWin) const {
    PaperPlaneTournamentEventMetaData& meta = ev.MetaData();
    if (meta.IsFinished()) {
        // The level that was being played when the time ran out still counts.
        if (meta.IsFinishedByBackend() || meta.HasFlag(LastChangeUsed)) return;
        // Set and saved before the progress changes, so one result at most gets through after the
        // finish. A loss uses up this chance as well as a win does.
        meta.SetFlag(LastChangeUsed);
        _commonData.SaveCommon();
    } else if (!meta.IsActive()) {
        return;
    }
    ev.Progress().FinishLevel(level.Mode, level.Difficulty, isWin);
}

// ---- Reminders

std::vector<events::EventNotificationData> PaperPlaneTournamentFeatureNotifications::GetNotifications() {
    using core::DateTime;
    using core::TimeSpan;
    enum Priority { Start, DayLast, DayMiddle };
    constexpr auto Morning = TimeSpan::FromMinutes(10 * 60 + 30), Evening = TimeSpan::FromMinutes(17 * 60 + 28);
    constexpr std::uint32_t LongEvent = 6 * 24 * 3600;
    // The name goes into all three strings: "middle" gives ppt_notification_middle_,
    // um_ppt_notification_middle_title and um_ppt_notification_middle_text.
    const auto reminder = [](Priority priority, std::string_view name) {
        return events::EventReminder{priority, fmt::format("ppt_notification_{}_", name),
                                     fmt::format("um_ppt_notification_{}_title", name),
                                     fmt::format("um_ppt_notification_{}_text", name)};
    };
    events::EventNotificationPlanner planner(Constants::EventTypeId, [this](const std::string& key, std::uint32_t id) {
        return _texts.GetTranslation(key, Constants::EventTypeId, id, {.WithFix = false});
    });
    const DateTime now = core::VTime::UtcNow();
    // The offset of local time from UTC. It is added to both dates so that Date() below cuts at
    // the player's midnight: at UTC+3 a start at 22:00 UTC belongs to the next day.
    const TimeSpan zone = now.ToLocalTime() - now;
    for (const PaperPlaneTournamentEvent* ev : _processor.Events()) {
        if (!ev->IsPlayed()) continue;
        const PaperPlaneTournamentEventMetaData& meta = ev->MetaData();
        const DateTime start = extensions::FromUnixTimestamp(meta.StartDate) + zone;
        const DateTime finish = extensions::FromUnixTimestamp(meta.FinishDateUtc()) + zone;
        const events::EventNotificationPlanner::Event run{ev->EventId(), start, finish};
        if (!meta.HasFlag(ScreenShown)) planner.PlanStart(run, reminder(Start, "start"));
        DateTime last = finish.Date() + Morning;
        // The reminder must come more than an hour before the finish. For a finish at 11:00, 10:30
        // plus an hour is too late, so it moves to 10:30 of the day before; a finish at 12:00
        // keeps its own morning.
        if (last + TimeSpan::FromMinutes(60) >= finish) last = last.AddDays(-1);
        planner.Plan(run, reminder(DayLast, "1dayleft"), last, finish);
        // Under six days, the evening after the start day; from six days on, four days after it.
        // For a start on the 10th that is the 11th or the 14th, at 17:28.
        planner.Plan(run, reminder(DayMiddle, "middle"),
                     start.Date().AddDays(meta.Duration < LongEvent ? 1 : 4) + Evening);
    }
    return planner.Notifications();
}

}  // namespace quillora::paper_plane
