/*
 * Waits for the outcome of a rewarded advertisement and then for a short pause. `buttons` lives
 * until the coroutine ends, so the hold covers the pause too.
 */
#include "screens/session/ads/EarnReward.h"

#include "engine/motion/Answer.h"
#include "screens/board/input/GameWindowButtonsContainer.h"
#include "screens/session/GameInstanceDependencies.h"
#include "screens/session/ads/ShowRewardedCommand.h"

namespace quillora::session {

// `isEarned` is written after a wait, so its target must live until then.
engine::Routine EarnReward(engine::Ref<GameInstanceDependencies> dependencies, std::string rewardKey, bool* isEarned) {
    constexpr float PauseAfterAd = 0.4f;
    const auto buttons = dependencies->ButtonsContainer->Hold();
    const engine::Answer<bool> answer;
    ShowRewardedCommand::Execute(rewardKey, answer.callback());
    co_await answer.wait();
    *isEarned = *answer;
    co_await engine::seconds(PauseAfterAd);
}

}  // namespace quillora::session
