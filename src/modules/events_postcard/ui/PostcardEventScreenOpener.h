#pragma once

#include "modules/events_core/toolkit/CommonEventScreenOpener.h"
#include "modules/events_postcard/event/PostcardEvent.h"

namespace quillora::postcard {

class PostcardEventScreenOpener : public events::CommonEventScreenOpener {
public:
    explicit PostcardEventScreenOpener(PostcardEvent& ev)
        : CommonEventScreenOpener(ev, ev.PackagesController()), _event(ev) {}

    bool IsCanTryOpenEventScreen(std::string& error) const override {
        using enum PostcardEventFlags;
        const PostcardEventMetaData& meta = _event.MetaData();
        error = _event.IsTerminated()                  ? "After event was terminated"
                : !meta.HasFlag(ConditionsPassed)      ? "Before start conditions passed"
                : meta.HasFlag(FinishPopupShown)       ? "After finish popup shown"
                : meta.HasFlag(BannerShownAfterFinish) ? "After visit main screen on finish event"
                                                       : "";
        return error.empty();
    }

private:
    const PostcardEvent& _event;
};

}  // namespace quillora::postcard
