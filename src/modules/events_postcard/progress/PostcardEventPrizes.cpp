/*
 * Finds the ids of awards and avatars by their configured values, and passes awards on to the
 * shared service for caching and claiming. A value that isn't configured gives 0.
 */
#include "modules/events_postcard/progress/PostcardEventPrizes.h"

#include "modules/events_core/services/GameServices.h"

namespace quillora::postcard {

void PostcardEventAwardsController::Cache() const {
    _service.CacheAwards(_awards);
}

void PostcardEventAwardsController::UseNewAwards(std::vector<events::MasterConfigEventAward> configAwards) {
    _awards = std::move(configAwards);
    Cache();
}

// If a value occurs twice, the first entry in the list wins.
std::uint32_t PostcardEventAwardsController::GetAwardId(std::uint32_t value) const {
    const auto found = std::ranges::find(_awards, value, &events::MasterConfigEventAward::Value);
    return found == _awards.end() ? 0 : found->AwardId;
}

void PostcardEventAwardsController::TryClaimAward(std::uint32_t stage) const {
    // The stage serves as the award's value; without a matching award nothing is claimed.
    if (const std::uint32_t awardId = GetAwardId(stage)) _service.ClaimAward(awardId);
}

std::uint32_t PostcardEventAvatarsController::GetAvatarId(std::uint32_t value) const {
    const auto found = std::ranges::find(_avatars, value, &events::MasterConfigEventAvatar::Value);
    return found == _avatars.end() ? 0 : found->AvatarId;
}

}  // namespace quillora::postcard
