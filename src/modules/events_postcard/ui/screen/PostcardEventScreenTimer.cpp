/*
 * Runs the countdown of an event while its screen is shown and grants the last chance at a
 * timeout. Initialize has to come first, since the other methods use the event it stores.
 */
#include "modules/events_postcard/ui/screen/PostcardEventScreenTimer.h"

#include "core/extensions/Dates.h"
#include "modules/events_postcard/Constants.h"
#include "modules/events_postcard/event/PostcardEvent.h"
#include "modules/events_postcard/ui/TimerKeys.h"

namespace quillora::postcard {

void PostcardEventScreenTimer::Initialize(PostcardEvent& ev) {
    _ev = &ev;
    _timer->Initialize(Constants::EventTypeId, ev.EventId(), PostcardTimerKeys());
}

void PostcardEventScreenTimer::OnShow() {
    // Heard only until OnHide, so a timeout behind a hidden screen grants nothing here.
    _whileShown = {_ev->EventStateChanged.subscribe(this, &PostcardEventScreenTimer::OnEventStateChanged)};
    _timer->StartTimer({.Finish = extensions::FromUnixTimestamp(_ev->FinishDate())});
}

void PostcardEventScreenTimer::OnHide() {
    _whileShown.end();
    _timer->StopTimer(false);
}

void PostcardEventScreenTimer::OnEventStateChanged() {
    // Other changes of state arrive through the same signal and leave the countdown running.
    if (!_ev->MetaData().IsTimedOut()) return;
    _ev->Progress().IsLastChance = true;
    ManualHide();
}

}  // namespace quillora::postcard
