#pragma once

#include "modules/events_core/EventData.h"
#include "modules/events_core/ui/popups/SliderPages.h"

namespace quillora::postcard {

/// The event is there, and has postcards left.
bool IsEventInProcess(std::uint32_t eventId);

/// One of the framework's reward pages, with another text for as long as postcards are left.
template <class Page>
class PostcardEventRewardSliderPageBase : public Page {
public:
    void SetEventId(std::uint32_t eventId) override {
        Page::SetEventId(eventId);
        _isInProcess = IsEventInProcess(eventId);
    }
    const std::string& LocalizationKey() const override {
        return _isInProcess ? _localizationKeyInProcess : Page::LocalizationKey();
    }

protected:
    std::string _localizationKeyInProcess;

private:
    bool _isInProcess = false;
};

class PostcardEventRewardSliderPage : public PostcardEventRewardSliderPageBase<events::CommonRewardSliderPage> {
    REFLECT(PostcardEventRewardSliderPage, (events::CommonRewardSliderPage), _localizationKeyInProcess)
};

class PostcardEventRewardSliderPageAward
    : public PostcardEventRewardSliderPageBase<events::CommonRewardSliderPageAward> {
    REFLECT(PostcardEventRewardSliderPageAward, (events::CommonRewardSliderPageAward), _localizationKeyInProcess)
};

class PostcardEventRewardSliderPageCounted
    : public PostcardEventRewardSliderPageBase<events::CommonRewardSliderPageCounted> {
    REFLECT(PostcardEventRewardSliderPageCounted, (events::CommonRewardSliderPageCounted), _localizationKeyInProcess)
};

struct PostcardCommonRewardItem {
    events::EventsRewardType RewardType = events::EventsRewardType::Hints;
    engine::TemplateOf<events::CommonRewardSliderPage> RewardPage;

    REFLECT(PostcardCommonRewardItem, (), RewardType, RewardPage)
};

/// An event's reward pages. Any of them may be none.
class PostcardEventRewardsSliderPagesScriptable : public engine::Settings {
public:
    using Page = engine::TemplateOf<events::CommonRewardSliderPage>;

    /// For a medal that comes alone, and for one that other pages follow.
    Page AwardPageSolo() const { return _awardPageSolo; }
    Page AwardPageAdditional() const { return _awardPageAdditional; }
    Page GetRewardPage(events::EventsRewardType rewardType) const;

private:
    Page _awardPageSolo, _awardPageAdditional;
    std::vector<PostcardCommonRewardItem> _commonRewardPages;

    REFLECT(PostcardEventRewardsSliderPagesScriptable, (engine::Settings), _awardPageSolo, _awardPageAdditional,
            _commonRewardPages)
};

}  // namespace quillora::postcard
