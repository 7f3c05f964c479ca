/*
 * A banner that leaves its behaviour to StagesBanner and supplies only the controller and the
 * placement name "banner".
 */
#pragma once

#include "modules/events_stages/ui/StagesBanner.h"

namespace quillora::preparation {

class EventPreparationBanner : public stages::StagesBanner {
public:
    EventPreparationBanner();

private:
    stages::StagesController& Controller() const override;
    std::string Placement() const override { return "banner"; }

    REFLECT(EventPreparationBanner, (stages::StagesBanner))
};

}  // namespace quillora::preparation
