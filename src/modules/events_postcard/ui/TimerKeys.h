/*
 * Supplies the four text keys for a countdown; they are passed by position, so their order
 * matters.
 */
#pragma once

#include "modules/events_core/time/TimerFormatter.h"

namespace quillora::postcard {

inline events::TimerKeys PostcardTimerKeys() {
    return {"um_postcard_timer_d", "um_postcard_timer_h", "um_postcard_timer_m", "um_postcard_timer_s"};
}

}  // namespace quillora::postcard
