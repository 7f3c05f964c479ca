#pragma once

#include "core/extensions/Dates.h"
#include "modules/events_core/conditions/EventStartConditions.h"

namespace quillora::paper_plane {

/// The start date on the service's clock, in place of the device's.
class PaperPlaneTournamentStartConditionDateUtc : public events::EventStartConditionTime {
public:
    PaperPlaneTournamentStartConditionDateUtc(std::uint32_t startDate, const modules::IClock& serverClock)
        : EventStartConditionTime(serverClock), _startDate(extensions::FromUnixTimestamp(startDate)) {}

    std::optional<core::DateTime> TryGetStartDate() const override {
        return IsStarted() ? std::optional(_startDate) : std::nullopt;
    }

private:
    void OnStart() override { WaitUntil(_startDate); }

    const core::DateTime _startDate;
};

}  // namespace quillora::paper_plane
