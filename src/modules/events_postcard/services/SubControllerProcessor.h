#pragma once

#include "modules/events_core/toolkit/CommonEventsLedgerProcessor.h"
#include "modules/events_postcard/event/PostcardEvent.h"

namespace quillora::postcard {

/// Whether it has awards and all four packages. What it lacks is reported.
bool ValidatePostcard(const events::MasterConfigEvent& config);

/// The running postcard events.
class SubControllerProcessor : public events::CommonEventsLedgerProcessor<PostcardEvent, PostcardEventMetaData> {
public:
    explicit SubControllerProcessor(PostcardController& controller);

    std::uint32_t GetFinishedEventsCount(events::EventFinishFilter filter) override;
    /// At the start: ends the events that the last run has left as good as ended.
    void TerminateEvents();

private:
    std::optional<events::EventPlayInfo> GetEventInfo(PostcardEvent& ev) override;
    bool IsConfigValid(Config config) override { return ValidatePostcard(config); }
    std::unique_ptr<PostcardEvent> CreateEventInstance(Config config) override;

    PostcardController& _controller;
};

}  // namespace quillora::postcard
