#include "modules/events_core/conditions/CommonEventTerminator.h"

#include "core/extensions/Dates.h"
#include "core/time/VTime.h"

namespace quillora::events {

bool CommonEventTerminator::Launch(std::uint32_t finishDate) {
    Stop();
    if (finishDate == 0) return false;
    _finishDateTime = extensions::FromUnixTimestamp(finishDate).AddSeconds(_terminateAfter);
    if (ForceCheck()) return true;
    _timerData = EventsTimerBehaviour::Instance()->SetupTimer(_finishDateTime, [this] {
        _isTerminated = true;
        if (const auto onTerminated = _onTerminated) onTerminated();  // a copy: it may destroy the terminator
    });
    return false;
}

bool CommonEventTerminator::ForceCheck() {
    const bool isPast = core::VTime::Now() >= _finishDateTime;
    _isTerminated |= isPast;
    return isPast;
}

}  // namespace quillora::events
