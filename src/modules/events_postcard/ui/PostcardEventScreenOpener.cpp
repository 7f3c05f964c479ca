/*
 * Decides whether an event's screen may open, from the event's termination and the flags in its
 * saved record.
 */
#include "modules/events_postcard/ui/PostcardEventScreenOpener.h"

#include "modules/events_postcard/event/PostcardEvent.h"

namespace quillora::postcard {

PostcardEventScreenOpener::PostcardEventScreenOpener(PostcardEvent& ev)
    : CommonEventScreenOpener(ev, ev.PackagesController()), _event(ev) {}

// The first reason that holds wins, and an empty view means no objection. The texts are literals,
// so the returned view stays valid.
std::string_view PostcardEventScreenOpener::ReasonToRefuse() const {
    using enum PostcardEventFlags;
    const PostcardEventMetaData& record = _event.MetaData();
    if (_event.IsTerminated()) return "After event was terminated";
    if (!record.HasFlag(ConditionsPassed)) return "Before start conditions passed";
    if (record.HasFlag(FinishPopupShown)) return "After finish popup shown";
    if (record.HasFlag(BannerShownAfterFinish)) return "After visit main screen on finish event";
    return {};
}

}  // namespace quillora::postcard
