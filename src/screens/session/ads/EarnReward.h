#pragma once

#include <string>

#include "engine/motion/Routine.h"

namespace quillora::session {

class GameInstanceDependencies;

/// Offers the advertisement for a hint or a swap, and lets the player's eyes come back to the board afterwards. The
/// screen's buttons are deaf meanwhile, so that the reward can't arrive in the middle of a turn.
engine::Routine EarnReward(engine::Ref<GameInstanceDependencies> dependencies, std::string rewardKey, bool* isEarned);

}  // namespace quillora::session
