#include "screens/session/ads/ShowRewardedCommand.h"

#include <memory>
#include <optional>

#include "core/di/ProjectContext.h"
#include "shell/ads/RewardedInitializer.h"
#include "ui/framework/windows/WindowsManager.h"
#include "ui/kit/BackKeyOverride.h"
#include "ui/kit/layout/UISorting.h"

namespace quillora::session {

using core::ProjectContext;

void ShowRewardedCommand::Execute(const std::string& rewardKey, std::function<void(bool)> onComplete) {
    struct Request {
        kit::BackKeyOverride BackKey;
        bool IsRewarded = false;
    };
    const auto request = std::make_shared<Request>();
    request->BackKey.Take(*ProjectContext::GetInstance<ui::WindowsManager>());

    const auto follow = [request, onComplete = std::move(onComplete)](widgets::RewardedState state, auto...) {
        using enum widgets::RewardedState;
        if (state == CompletedAd) request->IsRewarded = true;
        if (state != FinallyDone && state != Error) return;
        request->BackKey.Release();  // first, so that what the caller does with the key holds
        if (onComplete) onComplete(request->IsRewarded);
    };
    ProjectContext::GetInstance<shell::RewardedInitializer>()->Manager()->GetReward(
        rewardKey, follow, true, kit::UISortingLayerConstants::Overlay);
}

engine::Routine ShowRewardedCommand::Run(std::string rewardKey, bool* isRewarded) {
    const auto answer = std::make_shared<std::optional<bool>>();  // it may come after the routine was stopped
    Execute(rewardKey, [answer](bool isEarned) { *answer = isEarned; });
    co_await engine::until([&] { return answer->has_value(); });
    *isRewarded = **answer;
}

}  // namespace quillora::session
