#pragma once

#include <string>
#include <unordered_map>

#include "Words.h"
#include "engine/base/Ref.h"

namespace quillora::board {
class TextFontSizeAdjuster;
}

namespace quillora::tools {

/// Font sizes in a cell of 42 units.
inline constexpr float goodSize = 8, smallestSize = 7;

/// Measures clues in the board's own clue cells. It needs an application and its thread.
class ClueGauge {
public:
    ClueGauge();

    /// The font size at which the board shows the clue; 0 when it breaks a word.
    float sizeOf(const std::string& clue, Room room);
    /// What fits by a hair here may not with another version of the typeface, and counts as too much.
    Fit fitOf(const std::string& clue);

private:
    engine::Ref<board::TextFontSizeAdjuster> _whole, _half;
    std::unordered_map<std::string, Fit> _fits;
};

}  // namespace quillora::tools
