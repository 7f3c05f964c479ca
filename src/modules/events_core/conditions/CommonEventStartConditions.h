#pragma once

#include "modules/events_core/conditions/EventStartConditions.h"

namespace quillora::events {

/// Waits until all conditions of an event are reached.
class CommonEventStartConditions : public engine::Tracked {
public:
    explicit CommonEventStartConditions(StartConditionList conditions) : _conditions(std::move(conditions)) {}

    /// Once. Without conditions, or with only such as hold already, it is reached before this returns.
    void Start();
    /// With other conditions, unless it is reached already.
    void Restart(StartConditionList conditions);
    void Abort();

    bool IsStarted() const { return _isStarted; }
    bool IsReached() const { return _isReached; }
    /// The earliest of its dates, once started.
    std::optional<core::DateTime> TryGetStartDate() const;

    engine::Event<> Reached;

private:
    void Check();

    StartConditionList _conditions;
    bool _isStarted = false, _isReached = false;
};

}  // namespace quillora::events
