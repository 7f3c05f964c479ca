#pragma once

#include "engine/base/Reflect.h"
#include "storage/record/Record.h"

namespace quillora::stages {

/// Whose levels lead through an event. Stored, so the numbers stay.
enum class LevelsMode : std::uint8_t {
    Default,  ///< its own, in their order
    AnyLevel  ///< each of the game's ordinary levels that is won
};
ENUM_NAMES(LevelsMode, Default, AnyLevel)

/// What the levels of all balances have. A type's own level derives from it.
struct StagedLevel {
    std::string LevelId;           ///< empty where any level counts
    std::uint32_t Difficulty = 0;  ///< of the opponent
};

}  // namespace quillora::stages
