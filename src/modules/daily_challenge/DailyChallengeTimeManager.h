#pragma once

#include "core/time/VTime.h"

namespace quillora::daily {

/// The clock of every decision about days: the player's own calendar.
struct DailyChallengeTimeManager {
    static core::DateTime Now() { return core::VTime::Now(); }
    static core::DateTime Today() { return Now().Date(); }
    /// Positive when the first lies in a later month.
    static int MonthDifference(core::DateTime date1, core::DateTime date2) {
        return (date1.Year() - date2.Year()) * 12 + date1.Month() - date2.Month();
    }
    /// Whole seconds since then.
    static int GetTime1S(core::DateTime startTime) { return static_cast<int>((Now() - startTime).TotalSeconds()); }
};

}  // namespace quillora::daily
