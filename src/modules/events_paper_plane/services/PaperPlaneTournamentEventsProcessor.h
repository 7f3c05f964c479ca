#pragma once

#include "modules/events_core/toolkit/CommonEventsLedgerProcessor.h"
#include "modules/events_paper_plane/event/PaperPlaneTournamentEvent.h"

namespace quillora::paper_plane {

/// The running tournaments of paper planes.
class PaperPlaneTournamentEventsProcessor
    : public events::CommonEventsLedgerProcessor<PaperPlaneTournamentEvent, PaperPlaneTournamentEventMetaData> {
public:
    explicit PaperPlaneTournamentEventsProcessor(PaperPlaneTournamentController& controller);

    /// At the start: ends the events that the last run has left as good as ended.
    void TerminateEvents();

private:
    std::optional<events::EventPlayInfo> GetEventInfo(PaperPlaneTournamentEvent& ev) override;
    /// Reports the packages that it lacks.
    bool IsConfigValid(Config config) override;
    std::unique_ptr<PaperPlaneTournamentEvent> CreateEventInstance(Config config) override;

    PaperPlaneTournamentController& _controller;
};

}  // namespace quillora::paper_plane
