#pragma once

#include "modules/events_core/toolkit/CommonEventsProcessorBase.h"
#include "modules/events_postcard/event/PostcardEvent.h"

namespace quillora::postcard {

/// Whether it has awards and all four packages. What it lacks is reported.
bool ValidatePostcard(const events::MasterConfigEvent& config);

/// The running postcard events.
class SubControllerProcessor : public events::CommonEventsProcessorBase<PostcardEvent> {
public:
    explicit SubControllerProcessor(PostcardController& controller);

    std::uint32_t GetFinishedEventsCount(events::EventFinishFilter filter) override;
    /// At the start: ends the events that the last run has left as good as ended.
    void TerminateEvents();

private:
    using Config = const events::MasterConfigEvent&;

    std::optional<events::EventPlayInfo> GetEventInfo(PostcardEvent& ev) override;
    void MarkEventsFinishedAsRemoved() override;
    void MarkEventsFinishedAsRemoved(const std::vector<events::MasterConfigEvent>& presentedConfigs) override;
    bool IsConfigValid(Config config) override { return ValidatePostcard(config); }
    events::EventFinish IsEventFinished(Config config) override;
    void RestoreRemovedEvent(Config config) override;
    std::unique_ptr<PostcardEvent> CreateEventInstance(Config config) override;
    void MoveEventToFullyFinished(PostcardEvent& ev) override;
    void RemovePackages(const PostcardEventMetaData& record) const;

    PostcardController& _controller;
};

}  // namespace quillora::postcard
