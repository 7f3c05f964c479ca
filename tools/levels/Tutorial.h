#pragma once

#include "LevelMaker.h"

namespace quillora::tools {

/// The script of somebody's first game, as a TutorialSettings asset: what both players hold, what the computer plays,
/// and the two words that the player is led to complete. It opens other letters of the level, one in each of these
/// words.
std::string MakeTutorial(Level& level);

}  // namespace quillora::tools
