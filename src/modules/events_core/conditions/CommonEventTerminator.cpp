#include "modules/events_core/conditions/CommonEventTerminator.h"

namespace quillora::events {

bool CommonEventTerminator::Launch(std::uint32_t finishDate) {
    Stop();
    if (finishDate == 0) return false;
    _finishDateTime = extensions::FromUnixTimestamp(finishDate).AddSeconds(_terminateAfter);
    if (ForceCheck()) return true;
    const auto terminate = [this] {
        _isTerminated = true;
        if (const auto onTerminated = _onTerminated) onTerminated();  // a copy: it may destroy the terminator
    };
    _timer.Start(_finishDateTime, terminate, _clock);
    return false;
}

bool CommonEventTerminator::ForceCheck() {
    const bool isPast = _clock.Now() >= _finishDateTime;
    _isTerminated |= isPast;
    return isPast;
}

}  // namespace quillora::events
