/*
 * Extends the shared reward pages with a check that reports the first unset award page, solo
 * before additional, or an empty string when both are set.
 */
#pragma once

#include "modules/events_core/ui/popups/CommonRewardPages.h"

namespace quillora::book {

class EventsBookStoryRewardsSliderPagesScriptable : public events::CommonRewardPages {
public:
    std::string FindErrors() const {
        return !_awardPageSolo ? "award_page_solo_null" : !_awardPageAdditional ? "award_page_additional_null" : "";
    }

    REFLECT(EventsBookStoryRewardsSliderPagesScriptable, (events::CommonRewardPages))
};

}  // namespace quillora::book
