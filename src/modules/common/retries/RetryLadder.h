#pragma once

#include <optional>
#include <vector>

#include "core/extensions/Collections.h"
#include "core/time/DateTime.h"

namespace quillora::modules {

/// The waits after failures in a row: each longer than the one before, and drawn, so that not all players come back
/// at once when a service has recovered.
class RetryLadder {
public:
    /// From the shortest to the longest, in whole steps of a unit.
    struct Step {
        int Shortest, Longest;
        core::TimeSpan Unit = core::TimeSpan::FromSeconds(1);
    };

    explicit RetryLadder(std::vector<Step> steps) : _steps(std::move(steps)) {}

    /// The next wait; none once the longest has been given.
    std::optional<core::TimeSpan> Climb() {
        if (_climbed == _steps.size()) return std::nullopt;
        return Draw(_steps[_climbed++]);
    }
    /// So that the next wait is the longest.
    void GoToLast() { _climbed = _steps.size() - 1; }
    void Reset() { _climbed = 0; }

private:
    static core::TimeSpan Draw(const Step& step) {
        return {extensions::SharedRandom().between(step.Shortest, step.Longest) * step.Unit.ticks};
    }

    const std::vector<Step> _steps;
    std::size_t _climbed = 0;
};

}  // namespace quillora::modules
