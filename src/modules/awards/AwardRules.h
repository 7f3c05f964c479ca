#pragma once

// How awards come about. These only change the data; the manager saves, posts and tells.

#include "modules/awards/AwardModels.h"

namespace quillora::awards {

/// Adds a medal as earned or a cup as begun, or gives a medal more parameters. Answers the award that has changed.
AwardPtr ApplyClaim(AwardsDataModel& data, const ClaimAwardModel& claim);

/// Equal values earn the cup. It is news to the player unless `keepWatched`, or it has never shown any progress. False
/// without a cup, and for one that was complete before.
bool ApplyCupProgress(const CupPtr& cup, std::int32_t current, std::int32_t required, bool keepWatched);
/// For a cup that was earned on another device, of which the days aren't known.
inline bool CompleteCupQuietly(const CupPtr& cup) {
    return ApplyCupProgress(cup, 1, 1, true);
}

}  // namespace quillora::awards
