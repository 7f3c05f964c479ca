#pragma once

#include "modules/events_core/toolkit/CommonEventsLedgerProcessor.h"
#include "modules/events_paper_plane/data/PaperPlaneTournamentCommonDataController.h"
#include "modules/events_paper_plane/event/PaperPlaneTournamentEvent.h"

namespace quillora::paper_plane {

/// The running tournaments of paper planes.
class PaperPlaneTournamentEventsProcessor
    : public events::CommonEventsLedgerProcessor<PaperPlaneTournamentEvent, PaperPlaneTournamentEventMetaData> {
public:
    using Create = std::function<std::unique_ptr<PaperPlaneTournamentEvent>(
        Config config, std::shared_ptr<PaperPlaneTournamentEventMetaData> record)>;

    PaperPlaneTournamentEventsProcessor(PaperPlaneTournamentCommonDataController& saved,
                                        const events::EventInitializationData& services, Create create)
        : CommonEventsLedgerProcessor(Constants::EventTypeId, saved, services),
          _saved(saved),
          _create(std::move(create)) {}

    /// At the start: ends the events that the last run has left as good as ended.
    void TerminateEvents();
    /// The event that lost the highest step of its multipliers, if a video can give it back. Of equal ones, the first.
    PaperPlaneTournamentEvent* FindSecondChance() const;

private:
    std::optional<events::EventPlayInfo> GetEventInfo(PaperPlaneTournamentEvent& ev) override;
    /// Reports the packages that it lacks.
    bool IsConfigValid(Config config) override;
    std::unique_ptr<PaperPlaneTournamentEvent> CreateEventInstance(Config config) override;

    PaperPlaneTournamentCommonDataController& _saved;
    const Create _create;
};

}  // namespace quillora::paper_plane
