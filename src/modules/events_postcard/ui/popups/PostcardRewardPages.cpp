/*
 * Looks an event up by its id and tells whether it still has postcards to finish.
 */
#include "modules/events_postcard/ui/popups/PostcardRewardPages.h"

#include "modules/events_postcard/PostcardController.h"
#include "modules/events_postcard/event/PostcardEvent.h"

namespace quillora::postcard {

bool IsEventInProcess(std::uint32_t eventId) {
    PostcardEvent* ev = PostcardController::Instance()->Processor().GetEvent(eventId);
    // An id with no event gives false, just as a completed event does.
    return ev && !ev->Progress().IsComplete();
}

}  // namespace quillora::postcard
