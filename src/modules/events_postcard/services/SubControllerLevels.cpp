/*
 * Routes the game's level reports to the event they belong to, found by id through the processor.
 * Start, finish and loss are first sent to analytics, then passed on to onboarding or progress as
 * the case needs. A report for an id that the processor doesn't know is dropped.
 */
#include "modules/events_postcard/services/SubControllerLevels.h"

#include "modules/events_postcard/PostcardController.h"

namespace quillora::postcard {

namespace {

using Analytics = events::EventsCoreAnalytics;

// Analytics counts stages from 1: stage index 0 is reported as 1.
std::uint32_t StageNumber(const PostcardEvent& ev) {
    return ev.Progress().CurrentStageIndex() + 1;
}

Analytics::Parameters Place(const PostcardEvent& ev, const events::EventPlayRequest& request) {
    return {{"loc", ev.Progress().GetLevelAnalyticsLoc(request.LevelId)}};
}

}  // namespace

// An unknown event gives an empty array; otherwise the file is looked up by its hash in the
// event's Levels package.
std::vector<std::byte> SubControllerLevels::GetBytesFromLevelPack(std::uint32_t eventId, std::uint32_t fileHash) {
    const PostcardEvent* ev = _processor.GetEvent(eventId);
    if (!ev) return {};
    const auto& package = ev->Package(events::EventPackageType::Levels);
    return ev->Controller().Packages().GetQlrResourceBytes(package.PackageType, package.PackageId, fileHash);
}

void SubControllerLevels::EventLevelStarted(Request request) {
    const PostcardEvent* ev = _processor.GetEvent(request.EventId);
    if (!ev) return;
    Analytics::LevelStart(request, ev->AnalyticsEventMeta(), ev->Segment(), StageNumber(*ev), Place(*ev, request));
    ev->Onboarding().LevelStarted();
}

void SubControllerLevels::EventLevelCompleted(Request request, std::uint32_t timeSec, const events::Boosters& boosters,
                                              const std::any&) {
    const PostcardEvent* ev = _processor.GetEvent(request.EventId);
    if (!ev) return;
    // Must come before `LevelCompleted`, which can close a full stage: the stage number and
    // location are read from the current stage, and afterwards they might describe the next one.
    Analytics::LevelFinish(request, ev->AnalyticsEventMeta(), ev->Segment(), StageNumber(*ev), boosters, timeSec,
                           Place(*ev, request));
    ev->Onboarding().LevelFinished();
    ev->Progress().LevelCompleted(request, timeSec);
}

void SubControllerLevels::EventLevelLose(Request request, std::uint32_t timeSec, const events::Boosters& boosters,
                                         const std::any&) {
    const PostcardEvent* ev = _processor.GetEvent(request.EventId);
    if (!ev) return;
    Analytics::LevelLose(request, ev->AnalyticsEventMeta(), ev->Segment(), StageNumber(*ev), boosters, timeSec);
    ev->Progress().LevelFailed(request);
}

void SubControllerLevels::EventLevelProgressChanged(Request request, float progress) {
    if (const PostcardEvent* ev = _processor.GetEvent(request.EventId))
        ev->Progress().LevelProgressChanged(request, progress);
}

// Goes through all the processor's events, whatever the flag says.
void SubControllerLevels::ClearEventsLevelsProgress(bool) {
    for (const PostcardEvent* ev : _processor.Events()) ev->Progress().ClearLevelsProgress();
}

}  // namespace quillora::postcard
