#pragma once

#include <functional>
#include <string>

#include "engine/motion/Routine.h"

namespace quillora::session {

/// Offers an advertisement for a reward. The back key does nothing until it is over.
struct ShowRewardedCommand {
    /// `onComplete` hears whether the reward was earned; it may be none.
    static void Execute(const std::string& rewardKey, std::function<void(bool)> onComplete);
    /// The same for a routine, which waits for the end: `co_await ShowRewardedCommand::Run(key, &isRewarded)`.
    static engine::Routine Run(std::string rewardKey, bool* isRewarded);
};

}  // namespace quillora::session
