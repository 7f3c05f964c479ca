// The part of `PostcardController` that exchanges its state with another copy of the game.

#include "modules/events_postcard/PostcardController.h"
#include "modules/events_postcard/data/PostcardSyncData.h"

namespace quillora::postcard {

// Each record is filled in two halves, identity and state from the metadata, then the progress.
// Idle events are left out, so the result may be shorter than the list of events, or empty.
std::vector<PostcardCurrentEventSyncData> PostcardController::GetCurrentEventsData() const {
    std::vector<PostcardCurrentEventSyncData> records;
    for (const PostcardEvent* ev : _processor.Events()) {
        if (ev->GeneralState() == PostcardGeneralState::Idle) continue;
        ev->MetaData().FillSyncData(records.emplace_back());
        ev->Progress().FillSyncData(records.back());
    }
    return records;
}

// Works in two passes. Events that run here are terminated and flagged as finished; the remaining
// records go to `_commonData`. With 5, 7 and 9 received and only 7 running, 7 is terminated, and 5
// and 9 are passed on.
void PostcardController::ApplyFinishedEventsData(std::vector<PostcardEventMetaBase> finishedEvents) {
    if (finishedEvents.empty()) return;
    std::vector<std::uint32_t> syncedIds;
    for (const PostcardEvent* ev : _processor.Events()) {
        // Tests and removes in one step: a count of 0 means that the other copy hasn't finished
        // this event. Duplicates of an id vanish together, so none of them reaches the second
        // pass.
        if (std::erase_if(finishedEvents, [&](const auto& each) { return each.EventId == ev->EventId(); }) == 0)
            continue;
        ev->StateController().Terminate();
        _commonData.SetFinishedEventFlag(ev->EventId());
        syncedIds.push_back(ev->EventId());
    }
    std::ranges::copy(_commonData.ApplyFinishedEventsData(finishedEvents), std::back_inserter(syncedIds));
    // Saved once, after both passes, so that the flags set in the loop and the records just
    // applied are covered together.
    _commonData.SaveFinished();
    PostcardAnalytics::OnSyncFinished(syncedIds);
}

// Known events are merged in place, unknown ones are stored for later. An empty answer means that
// no merge threw.
std::string PostcardController::ApplyCurrentEventsData(const std::vector<PostcardCurrentEventSyncData>& currentEvents) {
    std::string errors;
    for (const PostcardCurrentEventSyncData& record : currentEvents) {
        PostcardEvent* ev = _processor.GetEvent(record.EventId);
        if (!ev) {
            AddSyncedEvent(record);
            continue;
        }
        // The try block is inside the loop, so a failed merge is reported and the next record
        // still gets its turn.
        try {
            ev->HotApplySyncData(record);
        } catch (const std::exception& e) {
            PostcardAnalytics::HandleSyncException(e, false, events::ExceptionReason::invalid_value);
            errors += fmt::format("[{}] HotApplySyncData exception: {}", record.EventId, e.what());
        }
    }
    return errors;
}

/// It waits among the cached ones for its configuration.
void PostcardController::AddSyncedEvent(const PostcardCurrentEventSyncData& record) {
    // `MarkedFinishedDate` and `AnalyticsId` aren't named here and keep their defaults, 0 and
    // empty.
    PostcardEventMetaBase meta{.EventId = record.EventId,
                               .StartDate = record.StartDate,
                               .Duration = record.Duration,
                               .GeneralState = record.GeneralState,
                               .Flags = record.Flags,
                               .FinishReason = record.FinishReason,
                               .Segment = record.Segment};
    // `GetCachedEvents` of the controller reports a stored event without a running one only if it
    // has this flag; without it the event would be left out.
    meta.SetFlag(PostcardEventFlags::AppearedFromSync);
    _commonData.AddEventToCached(std::make_shared<PostcardEventMetaData>(meta));
    _commonData.SaveCommon();

    PostcardEventDataProvider& file = _commonData.ProgressFile(record.EventId);
    // Replaces the whole progress. The level total and the two completion counters aren't set and
    // start at 0, while `Onboarding` and `StagesCount` of the file stay as they were.
    file.Data().ProgressData = {.IsCompleted = record.IsCompleted,
                                .CurrentStageIndex = record.CurrentStageIndex,
                                .HasUnwatchedStep = record.HasUnwatchedStep,
                                .LevelsProgress = record.LevelsProgress};
    file.Write();

    // Counted from the level states, since the stored counters were just left at 0. Levels that
    // are Complete, Played and Complete give 2.
    const auto completed = std::ranges::count_if(record.LevelsProgress, &PostcardLevelProgressData::IsComplete);
    PostcardAnalytics::OnSyncCurrent(record.EventId, record.GeneralState,
                                     {static_cast<std::uint32_t>(completed), record.CurrentStageIndex, record.Segment},
                                     {});
}

}  // namespace quillora::postcard
