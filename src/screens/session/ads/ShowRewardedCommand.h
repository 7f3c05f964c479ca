#pragma once

#include <functional>
#include <string>

namespace quillora::session {

/// Offers an advertisement for a reward.
struct ShowRewardedCommand {
    /// `onComplete` hears whether the reward was earned.
    static void Execute(const std::string& rewardKey, std::function<void(bool)> onComplete);
};

}  // namespace quillora::session
