/*
 * Makes a running time out of the service's last one: one clock adds the machine's seconds since
 * Anchor, the other the device time since the answer.
 */
#include "modules/events_paper_plane/backend/PaperPlaneServerClock.h"

#include "core/extensions/Dates.h"
#include "engine/app/Application.h"

namespace quillora::paper_plane {

void PaperPlaneServerClock::Anchor() {
    _anchoredAt = engine::app().clock().realTime();
}

core::DateTime PaperPlaneServerClock::Now() const {
    return extensions::FromUnixTimestamp(_metaData->BackendData.ServerTime) +
           core::TimeSpan::FromSeconds(engine::app().clock().realTime() - _anchoredAt);
}

core::DateTime PaperPlaneCountdownClock::Now() const {
    const PaperPlaneTournamentEventBackendMetaData& told = _metaData->BackendData;
    if (told.ServerTime == 0) return core::VTime::Now();
    // Told 1000 at local time 940, a device at 970 shows 1030.
    return extensions::FromUnixTimestamp(told.ServerTime) +
           (core::VTime::Now() - extensions::FromUnixTimestamp(told.LocalTime));
}

}  // namespace quillora::paper_plane
