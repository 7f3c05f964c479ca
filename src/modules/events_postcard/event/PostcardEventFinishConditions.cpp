/*
 * Turns the timeout and the completion of the progress into calls of one callback, told apart by
 * the reason.
 */
#include "modules/events_postcard/event/PostcardEventFinishConditions.h"

#include "modules/events_postcard/progress/PostcardEventProgressController.h"

namespace quillora::postcard {

void PostcardEventFinishConditions::StartCheckTimeout(std::uint32_t finishDate) {
    _timeout.Start(finishDate, [this] { _onReached(PostcardFinishReason::Timeout); });
}

void PostcardEventFinishConditions::StartCheckComplete(PostcardEventProgressController& progress) {
    _completion = {progress.Complete.subscribe([this] { _onReached(PostcardFinishReason::Complete); })};
    // The callback may run before this returns, so callers must check the event's state again
    // afterwards.
    if (progress.IsComplete()) _onReached(PostcardFinishReason::Complete);
}

void PostcardEventFinishConditions::StopAll() {
    StopCheckTimeout();
    _completion.end();
}

}  // namespace quillora::postcard
