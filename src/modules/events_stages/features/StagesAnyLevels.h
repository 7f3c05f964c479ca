#pragma once

#include "modules/events_core/types/Features.h"

namespace quillora::stages {

class StagesEvent;
class SubControllerProcessor;

/// The game's ordinary levels, for the events that count them. A lost one changes nothing.
class StagesAnyLevels : public events::IEventTypeFeatureAnyLevels {
public:
    /// Of those game modes. Analytics may hear of each level that counts, too.
    StagesAnyLevels(const SubControllerProcessor& processor, std::vector<int> gameModes, bool isReported)
        : _processor(processor), _gameModes(std::move(gameModes)), _isReported(isReported) {}

    void AnyLevelStarted(const events::AnyLevel& level) override;
    void AnyLevelCompleted(const events::AnyLevel& level, const std::any& additionalData) override;

private:
    std::vector<StagesEvent*> EventsThatCount(const events::AnyLevel& level) const;

    const SubControllerProcessor& _processor;
    const std::vector<int> _gameModes;
    const bool _isReported;
};

}  // namespace quillora::stages
