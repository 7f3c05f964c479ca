/*
 * Moves an event's record in and out of its finished form and copies the part of it that
 * synchronization exchanges.
 */
#include "modules/events_postcard/data/PostcardEventMetaData.h"

#include "core/extensions/Dates.h"
#include "core/time/VTime.h"
#include "modules/events_postcard/data/PostcardSyncData.h"

namespace quillora::postcard {

// Leaves `GeneralState` and `FinishReason` alone. A false argument doesn't clear a flag set
// earlier; `TransformToActual` does that.
void PostcardEventMetaData::TransformToFinished(bool isRemovedFromConfig) {
    if (isRemovedFromConfig) SetFlag(PostcardEventFlags::RemovedFromConfig);
    MarkedFinishedDate = extensions::ToUnixTimestamp(core::VTime::Now());
}

void PostcardEventMetaData::TransformToActual() {
    RemoveFlag(PostcardEventFlags::RemovedFromConfig);
    MarkedFinishedDate = 0;
}

// The analytics id, finish mark, packages and avatars aren't copied; they stay local to this copy
// of the game.
void PostcardEventMetaData::FillSyncData(PostcardCurrentEventSyncData& data) const {
    data.EventId = EventId;
    data.Segment = Segment;
    data.StartDate = StartDate;
    data.Duration = Duration;
    data.GeneralState = GeneralState;
    data.Flags = Flags;
    data.FinishReason = FinishReason;
}

}  // namespace quillora::postcard
