#pragma once

#include "modules/events_core/types/Features.h"

namespace quillora::stages {

class StagesController;

/// The game's ordinary levels, for the events that count them. A lost one changes nothing.
class StagesAnyLevels : public events::IEventTypeFeatureAnyLevels {
public:
    explicit StagesAnyLevels(StagesController& controller) : _controller(controller) {}

    void AnyLevelStarted(const events::AnyLevel& level) override;
    void AnyLevelCompleted(const events::AnyLevel& level, const std::any& additionalData) override;

private:
    StagesController& _controller;
};

}  // namespace quillora::stages
