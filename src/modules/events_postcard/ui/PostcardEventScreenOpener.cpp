#include "modules/events_postcard/ui/PostcardEventScreenOpener.h"

#include "modules/events_postcard/event/PostcardEvent.h"

namespace quillora::postcard {

namespace {

std::string_view ReasonToRefuse(const PostcardEvent& ev) {
    using enum PostcardEventFlags;
    if (ev.IsTerminated()) return "After event was terminated";
    if (!ev.MetaData().HasFlag(ConditionsPassed)) return "Before start conditions passed";
    if (ev.MetaData().HasFlag(FinishPopupShown)) return "After finish popup shown";
    if (ev.MetaData().HasFlag(BannerShownAfterFinish)) return "After visit main screen on finish event";
    return {};
}

}  // namespace

PostcardEventScreenOpener::PostcardEventScreenOpener(PostcardEvent& ev)
    : CommonEventScreenOpener(ev, ev.PackagesController()), _event(ev) {}

bool PostcardEventScreenOpener::IsCanTryOpenEventScreen(std::string& reason) const {
    reason = ReasonToRefuse(_event);
    return reason.empty();
}

}  // namespace quillora::postcard
