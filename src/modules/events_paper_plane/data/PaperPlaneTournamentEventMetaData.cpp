/*
 * Chooses the clock for an event's current date and marks its record as finished or as running
 * again.
 */
#include "modules/events_paper_plane/data/PaperPlaneTournamentEventMetaData.h"

#include "core/extensions/Dates.h"
#include "core/time/VTime.h"

namespace quillora::paper_plane {

using MetaData = PaperPlaneTournamentEventMetaData;

std::uint32_t MetaData::ServerDate() const {
    return BackendData.ServerTime != 0 ? BackendData.ServerTime : extensions::ToUnixTimestamp(core::VTime::Now());
}

// Leaves GeneralState and FinishReason alone. False doesn't clear a removal flag that was set
// earlier.
void MetaData::TransformToFinished(bool isRemovedFromConfig) {
    if (isRemovedFromConfig) SetFlag(Flag::RemovedFromConfig);
    MarkedFinishedDate = extensions::ToUnixTimestamp(core::VTime::Now());
}

void MetaData::TransformToActual() {
    // Clears this one bit and keeps the rest: flags of 7 become 5.
    Flags &= ~static_cast<std::uint64_t>(Flag::RemovedFromConfig);
    MarkedFinishedDate = 0;
}

}  // namespace quillora::paper_plane
