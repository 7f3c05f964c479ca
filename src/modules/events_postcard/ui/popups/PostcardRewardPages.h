/*
 * Gives the framework's reward pages a second text key for the time an event is incomplete. The
 * template sits between a framework page and its reflected class: SetEventId stores the event's
 * state, and LocalizationKey chooses between the two keys by it.
 */
#pragma once

#include "modules/events_core/ui/popups/CommonRewardPages.h"

namespace quillora::postcard {

/// The event is there, and has postcards left.
bool IsEventInProcess(std::uint32_t eventId);

/// One of the framework's reward pages, with another text for as long as postcards are left.
template <class Page>
class PostcardEventRewardSliderPageBase : public Page {
public:
    // The state is taken once, so progress made later doesn't change the text until the id is set
    // again.
    void SetEventId(std::uint32_t eventId) override {
        Page::SetEventId(eventId);
        _isInProcess = IsEventInProcess(eventId);
    }
    // Before SetEventId has run the flag is false, and the page's own key is returned.
    const std::string& LocalizationKey() const override {
        return _isInProcess ? _localizationKeyInProcess : Page::LocalizationKey();
    }

protected:
    std::string _localizationKeyInProcess;

private:
    bool _isInProcess = false;
};

class PostcardEventRewardSliderPage : public PostcardEventRewardSliderPageBase<events::CommonRewardSliderPage> {
    // The base named here is the framework's page, not the template between them, so the
    // template's field is listed here too.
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

class PostcardEventRewardsSliderPagesScriptable : public events::CommonRewardPages {
    REFLECT(PostcardEventRewardsSliderPagesScriptable, (events::CommonRewardPages))
};

}  // namespace quillora::postcard
