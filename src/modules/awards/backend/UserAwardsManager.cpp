/*
 * Turns awards that still need synchronising into claim records and posts them in a single
 * request.
 */
#include "modules/awards/backend/UserAwardsManager.h"

namespace quillora::awards {

void UserAwardsManager::OnUserClaimedAwards(const std::vector<AwardPtr>& awards, OnConfirmed onSuccess) {
    std::vector<UserClaimedAwardModel> claimed;
    for (const AwardPtr& award : awards) {
        if (!award->IsSyncRequired) continue;
        // Only an `AwardEventModel` carries additional parameters; other awards are sent with
        // empty ones. The pointers in the list must not be null.
        const auto* medal = dynamic_cast<const AwardEventModel*>(award.get());
        claimed.push_back({award->AwardId, award->ReceivedTimestamp, medal ? medal->AdditionalParams : AwardParams()});
    }
    if (!claimed.empty()) _backend.PostUserClaimedAwards(std::move(claimed), std::move(onSuccess));
}

}  // namespace quillora::awards
