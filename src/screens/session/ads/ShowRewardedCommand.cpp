/*
 * Requests a rewarded advertisement and reduces the states it reports to a yes or no for the
 * caller.
 */
#include "screens/session/ads/ShowRewardedCommand.h"

#include "core/di/ProjectContext.h"
#include "shell/ads/RewardedInitializer.h"
#include "ui/kit/layout/UISorting.h"

namespace quillora::session {

void ShowRewardedCommand::Execute(const std::string& rewardKey, std::function<void(bool)> onComplete) {
    // Shared with the handler, which may run after Execute has returned. Completion is only noted
    // here and answered at FinallyDone or Error, so an error after completion still yields true.
    const auto isRewarded = std::make_shared<bool>(false);
    const auto follow = [isRewarded, onComplete = std::move(onComplete)](widgets::RewardedState state, auto...) {
        using enum widgets::RewardedState;
        if (state == CompletedAd) *isRewarded = true;
        if (state == FinallyDone || state == Error) onComplete(*isRewarded);
    };
    core::ProjectContext::GetInstance<shell::RewardedInitializer>()->Manager()->GetReward(
        rewardKey, follow, true, kit::UISortingLayerConstants::Overlay);
}

}  // namespace quillora::session
