#pragma once

#include "modules/events_core/toolkit/CommonEventScreenOpener.h"
#include "modules/events_paper_plane/data/PaperPlaneTournamentEventMetaData.h"

namespace quillora::paper_plane {

class PaperPlaneTournamentEventScreenOpener : public events::CommonEventScreenOpener {
public:
    PaperPlaneTournamentEventScreenOpener(events::ICommonEventInstance& ev,
                                          events::CommonEventPackagesController& packages,
                                          const PaperPlaneTournamentEventMetaData& metaData)
        : CommonEventScreenOpener(ev, packages), _metaData(metaData) {}

    std::string_view ReasonToRefuse() const override {
        using enum PaperPlaneTournamentEventFlags;
        if (!_metaData.HasFlag(ConditionsPassed)) return "Before start conditions passed";
        if (_metaData.IsFinished()) return "After event finished";
        if (_metaData.HasFlag(BannerShownAfterFinish)) return "After visit main screen on finish event";
        return {};
    }

private:
    const PaperPlaneTournamentEventMetaData& _metaData;
};

}  // namespace quillora::paper_plane
