#include "modules/events_stages/features/StagesAnyLevels.h"

#include "modules/events_stages/StagesController.h"

namespace quillora::stages {

using Analytics = events::EventsCoreAnalytics;

namespace {

std::vector<StagesEvent*> EventsThatCount(StagesController& controller, const events::AnyLevel& level) {
    if (std::ranges::count(controller.Game().CountedGameModes, level.Mode) == 0) return {};
    std::vector<StagesEvent*> counting = controller.Processor().Events();
    std::erase_if(counting, [](const StagesEvent* ev) {
        return !ev->IsLevelsValid() || ev->LevelsMode() != LevelsMode::AnyLevel;
    });
    return counting;
}

events::EventPlayRequest RequestFor(const StagesEvent& ev, const events::AnyLevel& level) {
    const StagedLevel played{level.Id, static_cast<std::uint32_t>(level.Difficulty)};
    return ev.PlayRequest(&played);
}

}  // namespace

void StagesAnyLevels::AnyLevelStarted(const events::AnyLevel& level) {
    for (const StagesEvent* ev : EventsThatCount(_controller, level)) {
        if (_controller.Game().ReportsAnyLevels && !ev->Saved().IsWon)
            Analytics::LevelStart(RequestFor(*ev, level), ev->AnalyticsMeta(), ev->Saved().ContentSegment, ev->Stage(),
                                  ev->ReportAdditions());
        ev->Onboarding().LevelStarted();
    }
}

void StagesAnyLevels::AnyLevelCompleted(const events::AnyLevel& level, const std::any& additionalData) {
    const auto* effort = std::any_cast<events::LevelAdditionalData>(&additionalData);
    for (StagesEvent* ev : EventsThatCount(_controller, level)) {
        if (_controller.Game().ReportsAnyLevels && effort && !ev->Saved().IsWon)
            Analytics::LevelFinish(RequestFor(*ev, level), ev->AnalyticsMeta(), ev->Saved().ContentSegment, ev->Stage(),
                                   effort->Boosters, effort->TimeSec, ev->ReportAdditions());
        ev->CompleteLevel();
    }
}

}  // namespace quillora::stages
