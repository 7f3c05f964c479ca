#pragma once

#include "engine/base/Ref.h"
#include "modules/common/time/Clock.h"
#include "modules/events_paper_plane/data/PaperPlaneTournamentEventMetaData.h"

namespace quillora::paper_plane {

/// An event's clock: the service's time in its last answer, from which it runs on. Coming back to the game sets it back
/// to that moment, so that whatever waits begins to wait anew; until the first answer, it waits for ever.
class PaperPlaneServerClock : public engine::Tracked, public modules::IClock {
public:
    explicit PaperPlaneServerClock(std::shared_ptr<const PaperPlaneTournamentEventMetaData> metaData)
        : _metaData(std::move(metaData)) {
        Anchor();
    }
    /// There is a new answer, or the player has come or gone.
    void Anchor();
    core::DateTime Now() const override;

private:
    const std::shared_ptr<const PaperPlaneTournamentEventMetaData> _metaData;
    double _anchoredAt = 0;  ///< seconds of the machine's clock

    REFLECT(PaperPlaneServerClock, (engine::Tracked))
};

/// The same as the player is to see it: it runs on with the device's clock, whatever happens.
class PaperPlaneCountdownClock : public modules::IClock {
public:
    explicit PaperPlaneCountdownClock(std::shared_ptr<const PaperPlaneTournamentEventMetaData> metaData)
        : _metaData(std::move(metaData)) {}
    core::DateTime Now() const override;

private:
    const std::shared_ptr<const PaperPlaneTournamentEventMetaData> _metaData;
};

}  // namespace quillora::paper_plane
