#include "screens/session/ads/EarnReward.h"

#include "screens/board/input/GameWindowButtonsContainer.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/ads/ShowRewardedCommand.h"

namespace quillora::session {

engine::Routine EarnReward(engine::Ref<GameInstanceDependencies> dependencies, std::string rewardKey, bool* isEarned) {
    constexpr float PauseAfterAd = 0.4f;
    dependencies->ButtonsContainer->LockButtons(isEarned);
    co_await ShowRewardedCommand::Run(rewardKey, isEarned);
    co_await engine::seconds(PauseAfterAd);
    dependencies->ButtonsContainer->UnlockButtons(isEarned);
}

}  // namespace quillora::session
