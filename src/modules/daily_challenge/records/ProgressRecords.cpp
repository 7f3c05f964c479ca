/*
 * Judges a month by its stored day list alone, not by its completion flag.
 */
#include "modules/daily_challenge/records/ProgressRecords.h"

#include <algorithm>

#include "modules/daily_challenge/Constants.h"

namespace quillora::daily {

int DailyChallengeMonthDataModel::CountCompleteDays(int lastDay) const {
    // The default of 31 is cut to the list's length, so 30 stored days end at 30.
    const auto end = Days.begin() + std::min<std::ptrdiff_t>(lastDay, std::ssize(Days));
    return static_cast<int>(std::count_if(Days.begin(), end, IsDayComplete));
}

// True for an empty list, so the list needs its full length first.
bool DailyChallengeMonthDataModel::IsEveryDayFull() const {
    return std::ranges::all_of(Days, [](float progress) { return progress >= 1; });
}

}  // namespace quillora::daily
