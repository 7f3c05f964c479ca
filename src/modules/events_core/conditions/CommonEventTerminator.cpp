/*
 * Waits on a timer for the finish date plus a delay, then marks the event as terminated and tells
 * its owner.
 */
#include "modules/events_core/conditions/CommonEventTerminator.h"

namespace quillora::events {

bool CommonEventTerminator::Launch(std::uint32_t finishDate) {
    Stop();
    if (finishDate == 0) return false;
    _finishDateTime = extensions::FromUnixTimestamp(finishDate).AddSeconds(_terminateAfter);
    // Here only the result tells the caller; `_onTerminated` isn't called. With a delay of 60, a
    // finish date of 1000 is past from 1060 on.
    if (ForceCheck()) return true;
    _timer.Start(_finishDateTime, [this] { OnElapsed(); }, _clock);
    return false;
}

void CommonEventTerminator::OnElapsed() {
    _isTerminated = true;
    if (const auto onTerminated = _onTerminated) onTerminated();  // a copy: it may destroy the terminator
}

bool CommonEventTerminator::ForceCheck() {
    const bool isPast = _clock.Now() >= _finishDateTime;
    // Once set it stays, even after a launch with a later date.
    _isTerminated |= isPast;
    return isPast;
}

}  // namespace quillora::events
