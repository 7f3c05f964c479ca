/*
 * Serves level data from the events' packages and turns the game's news of their levels into
 * reports and progress. Each call looks its event up by id in the processor. Reports go out for
 * any event found there, while progress moves only for those that still play their own levels.
 */
#include "modules/events_stages/services/SubControllerLevels.h"

#include "modules/events_stages/services/SubControllerProcessor.h"

namespace quillora::stages {

using Analytics = events::EventsCoreAnalytics;

namespace {

/// An event that has come to count the game's ordinary levels no longer has any of its own.
bool PlaysOwnLevels(const StagesEvent* ev) {
    // Takes null as well, so callers can pass a lookup's result straight in.
    return ev && ev->IsLevelsValid() && ev->LevelsMode() == LevelsMode::Default;
}

}  // namespace

std::vector<std::byte> SubControllerLevels::GetBytesFromLevelPack(std::uint32_t eventId, std::uint32_t fileHash) {
    const StagesEvent* ev = _processor.GetEvent(eventId);
    // An unknown event gives an empty result, not an error.
    return ev ? ev->Packages().LoadBytes(fileHash) : Bytes();
}

void SubControllerLevels::EventLevelStarted(Request request) {
    const StagesEvent* ev = _processor.GetEvent(request.EventId);
    if (!ev) return;
    Analytics::LevelStart(request, ev->AnalyticsMeta(), ev->Saved().ContentSegment, ev->Stage(), ev->ReportAdditions());
    if (PlaysOwnLevels(ev)) ev->Onboarding().LevelStarted();
}

void SubControllerLevels::EventLevelCompleted(Request request, std::uint32_t timeSec, const events::Boosters& boosters,
                                              const std::any&) {
    StagesEvent* ev = _processor.GetEvent(request.EventId);
    if (!ev) return;
    // Reported before `CompleteLevel`, so the stage and the additions are those the level was
    // played with.
    Analytics::LevelFinish(request, ev->AnalyticsMeta(), ev->Saved().ContentSegment, ev->Stage(), boosters, timeSec,
                           ev->ReportAdditions());
    if (PlaysOwnLevels(ev)) ev->CompleteLevel();
}

void SubControllerLevels::EventLevelLose(Request request, std::uint32_t timeSec, const events::Boosters& boosters,
                                         const std::any&) {
    // A loss is only reported; the event's level progress is not touched here.
    if (const StagesEvent* ev = _processor.GetEvent(request.EventId))
        Analytics::LevelLose(request, ev->AnalyticsMeta(), ev->Saved().ContentSegment, ev->Stage(), boosters, timeSec,
                             ev->ReportAdditions());
}

void SubControllerLevels::EventLevelProgressChanged(Request request, float progress) {
    StagesEvent* ev = _processor.GetEvent(request.EventId);
    if (PlaysOwnLevels(ev)) ev->SetLevelProgress(progress);
}

void SubControllerLevels::ClearEventsLevelsProgress(bool) {
    // Clears the progress of each event with its own levels, whatever the flag says.
    for (StagesEvent* ev : _processor.Events())
        if (PlaysOwnLevels(ev)) ev->SetLevelProgress(0);
}

}  // namespace quillora::stages
