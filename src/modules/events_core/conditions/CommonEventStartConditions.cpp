/*
 * Starts a group of conditions and raises `Reached` once they all hold; each condition that is
 * reached makes the group check all of them again.
 */
#include "modules/events_core/conditions/CommonEventStartConditions.h"

namespace quillora::events {

void CommonEventStartConditions::Start() {
    if (std::exchange(_isStarted, true)) return;
    // No condition would ever call `Check`, so it is called here, and an empty list counts as
    // reached.
    if (_conditions.empty()) return Check();
    // A copy, as whoever hears of the last one may end this group.
    for (const auto& condition : StartConditionList(_conditions)) {
        // Subscribed before the start, as a condition may be reached within it. Of two that hold
        // already, the first finds the second unreached, and the second completes the group.
        condition->Reached.subscribe(this, &CommonEventStartConditions::Check);
        condition->Start();
    }
}

void CommonEventStartConditions::Check() {
    _isReached = std::ranges::all_of(_conditions, &EventStartConditionBase::IsReached);
    if (_isReached) Reached.raise();
}

void CommonEventStartConditions::Abort() {
    for (const auto& condition : _conditions) condition->Abort();
}

void CommonEventStartConditions::Restart(StartConditionList conditions) {
    if (_isReached) return;
    // The old conditions must stop waiting before they are replaced.
    Abort();
    _conditions = std::move(conditions);
    _isStarted = false;
    Start();
}

std::optional<core::DateTime> CommonEventStartConditions::TryGetStartDate() const {
    std::optional<core::DateTime> earliest;
    for (const auto& condition : _conditions)
        if (const auto date = condition->TryGetStartDate(); date && (!earliest || *date < *earliest)) earliest = date;
    return earliest;
}

}  // namespace quillora::events
