#pragma once

#include "engine/base/Subscriptions.h"
#include "modules/events_core/toolkit/EventTimer.h"
#include "modules/events_postcard/data/PostcardEventMetaData.h"

namespace quillora::postcard {

class PostcardEventProgressController;

/// Watches for the two ends of an event. A check that is started again replaces the earlier one, and one whose end has
/// come already reports it at once.
class PostcardEventFinishConditions {
public:
    explicit PostcardEventFinishConditions(std::function<void(PostcardFinishReason)> onReached)
        : _onReached(std::move(onReached)) {}

    void StartCheckTimeout(std::uint32_t finishDate);
    void StartCheckComplete(PostcardEventProgressController& progress);
    void StopCheckTimeout() { _timeout.Stop(); }
    void StopAll();

private:
    const std::function<void(PostcardFinishReason)> _onReached;
    events::EventTimer _timeout;
    engine::Subscriptions _completion;
};

}  // namespace quillora::postcard
