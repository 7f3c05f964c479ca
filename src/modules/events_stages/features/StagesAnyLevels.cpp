/*
 * Passes starts and wins of the game's ordinary levels on to the events that count them. Both
 * paths pick those events by game mode and balance, report the level where reports are on and the
 * event isn't won, and then tell the event itself.
 */
#include "modules/events_stages/features/StagesAnyLevels.h"

#include "modules/events_stages/services/SubControllerProcessor.h"

namespace quillora::stages {

using Analytics = events::EventsCoreAnalytics;

namespace {

events::EventPlayRequest RequestFor(const StagesEvent& ev, const events::AnyLevel& level) {
    const StagedLevel played{level.Id, static_cast<std::uint32_t>(level.Difficulty)};
    return ev.PlayRequest(&played);
}

}  // namespace

std::vector<StagesEvent*> StagesAnyLevels::EventsThatCount(const events::AnyLevel& level) const {
    if (std::ranges::count(_gameModes, level.Mode) == 0) return {};
    std::vector<StagesEvent*> counting = _processor.Events();
    std::erase_if(counting, [](const StagesEvent* ev) {
        // Validity comes first, so an event without levels is dropped before its mode is asked.
        return !ev->IsLevelsValid() || ev->LevelsMode() != LevelsMode::AnyLevel;
    });
    return counting;
}

void StagesAnyLevels::AnyLevelStarted(const events::AnyLevel& level) {
    for (const StagesEvent* ev : EventsThatCount(level)) {
        if (_isReported && !ev->Saved().IsWon)
            Analytics::LevelStart(RequestFor(*ev, level), ev->AnalyticsMeta(), ev->Saved().ContentSegment, ev->Stage(),
                                  ev->ReportAdditions());
        ev->Onboarding().LevelStarted();
    }
}

void StagesAnyLevels::AnyLevelCompleted(const events::AnyLevel& level, const std::any& additionalData) {
    // Null when the data holds another type: the win then still counts, but goes unreported.
    const auto* effort = std::any_cast<events::LevelAdditionalData>(&additionalData);
    for (StagesEvent* ev : EventsThatCount(level)) {
        if (_isReported && effort && !ev->Saved().IsWon)
            Analytics::LevelFinish(RequestFor(*ev, level), ev->AnalyticsMeta(), ev->Saved().ContentSegment, ev->Stage(),
                                   effort->Boosters, effort->TimeSec, ev->ReportAdditions());
        // Follows the report, so that Stage and IsWon are read there before completing the level
        // can change them.
        ev->CompleteLevel();
    }
}

}  // namespace quillora::stages
