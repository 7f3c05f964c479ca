#pragma once

#include "modules/events_core/EventData.h"
#include "modules/events_core/ui/popups/PopupSettings.h"

namespace quillora::events {

struct CommonRewardItem {
    EventsRewardType RewardType = EventsRewardType::Hints;
    engine::TemplateOf<CommonRewardSliderPage> RewardPage;

    REFLECT(CommonRewardItem, (), RewardType, RewardPage)
};

/// An event's reward pages. Any of them may be none.
class CommonRewardPages : public engine::Settings {
public:
    using Page = engine::TemplateOf<CommonRewardSliderPage>;
    struct Reward {
        EventsRewardType Type;
        std::string Amount;  ///< as it is shown
    };

    /// A page for each reward that has one, after the medal's. False when there is nothing to show.
    bool Fill(CommonRewardPopupSettings& settings, std::optional<std::uint32_t> award,
              const std::vector<Reward>& rewards) const;

protected:
    Page _awardPageSolo;        ///< of a medal that comes alone
    Page _awardPageAdditional;  ///< ... and of one that other pages follow

private:
    std::vector<CommonRewardItem> _commonRewardPages;

    REFLECT(CommonRewardPages, (engine::Settings), _awardPageSolo, _awardPageAdditional, _commonRewardPages)
};

}  // namespace quillora::events
