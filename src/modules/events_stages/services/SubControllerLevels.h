#pragma once

#include "modules/events_core/types/Providers.h"

namespace quillora::stages {

class SubControllerProcessor;

/// Asks the game for the events' levels, and hears how they went. What is about no running event is ignored.
class SubControllerLevels : public events::IEventTypeProviderLevels {
public:
    using Request = const events::EventPlayRequest&;

    explicit SubControllerLevels(const SubControllerProcessor& processor) : _processor(processor) {}

    std::vector<std::byte> GetBytesFromLevelPack(std::uint32_t eventId, std::uint32_t fileHash) override;
    void EventLevelStarted(Request request) override;
    void EventLevelCompleted(Request request, std::uint32_t timeSec, const events::Boosters& boosters,
                             const std::any& additionalData) override;
    void EventLevelLose(Request request, std::uint32_t timeSec, const events::Boosters& boosters,
                        const std::any& additionalData) override;
    void EventLevelProgressChanged(Request request, float progress) override;
    void ClearEventsLevelsProgress(bool onlyLevelsInProgress) override;

private:
    const SubControllerProcessor& _processor;
};

}  // namespace quillora::stages
