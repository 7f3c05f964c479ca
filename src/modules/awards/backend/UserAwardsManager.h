#pragma once

#include "modules/awards/backend/AwardsBackendController.h"

namespace quillora::awards {

/// Posts the awards that need synchronising. Without any, nothing is sent and nobody is called.
class UserAwardsManager {
public:
    using OnConfirmed = AwardsBackendController::OnList<UserClaimedAwardModel>;

    explicit UserAwardsManager(AwardsBackendController& backend) : _backend(backend) {}

    void OnUserClaimedAward(const AwardPtr& award, OnConfirmed onSuccess) {
        OnUserClaimedAwards({award}, std::move(onSuccess));
    }
    void OnUserClaimedAwards(const std::vector<AwardPtr>& awards, OnConfirmed onSuccess);

private:
    AwardsBackendController& _backend;
};

}  // namespace quillora::awards
