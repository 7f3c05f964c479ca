#pragma once

#include "modules/events_core/toolkit/CommonEventsProcessorBase.h"
#include "modules/events_paper_plane/event/PaperPlaneTournamentEvent.h"

namespace quillora::paper_plane {

/// The running tournaments of paper planes.
class PaperPlaneTournamentEventsProcessor : public events::CommonEventsProcessorBase<PaperPlaneTournamentEvent> {
public:
    explicit PaperPlaneTournamentEventsProcessor(PaperPlaneTournamentController& controller)
        : CommonEventsProcessorBase(Constants::EventTypeId), _controller(controller) {}

    /// At the start: ends the events that the last run has left as good as ended.
    void TerminateEvents();

private:
    using Config = const events::MasterConfigEvent&;

    std::optional<events::EventPlayInfo> GetEventInfo(PaperPlaneTournamentEvent& ev) override;
    void MarkEventsFinishedAsRemoved() override;
    void MarkEventsFinishedAsRemoved(const std::vector<events::MasterConfigEvent>& presentedConfigs) override;
    /// Reports the packages that it lacks.
    bool IsConfigValid(Config config) override;
    events::EventFinish IsEventFinished(Config config) override;
    void RestoreRemovedEvent(Config config) override;
    std::unique_ptr<PaperPlaneTournamentEvent> CreateEventInstance(Config config) override;
    void MoveEventToFullyFinished(PaperPlaneTournamentEvent& ev) override;
    void RemovePackages(const PaperPlaneTournamentEventMetaData& record) const;

    PaperPlaneTournamentController& _controller;
};

}  // namespace quillora::paper_plane
