#pragma once

#include <cstdint>
#include <vector>

#include "Words.h"

namespace quillora::tools {

/// A row of letter cells that is one word. Its clue stands in the cell before its first letter.
struct Run {
    std::vector<std::uint8_t> cells;
    bool isAcross;
    std::uint8_t clueCell;
};

/// Which cells of a grid hold letters and which clues. Row 0 and column 0 hold no letters, as none there could
/// be played. A clue cell leads to a word on its right, below it, or both; only in row 0 and column 0 a few lead
/// nowhere and stay empty.
struct Layout {
    int width, height;
    std::vector<bool> isLetter;  ///< row by row
    std::vector<Run> runs;
    int flaws;  ///< double clues, short words and the like, weighed; the fewer, the better it looks
};

/// Good-looking layouts of that size that the words can fill, the best first; always the same ones.
std::vector<Layout> MakeLayouts(int width, int height, const Words& words, std::size_t count);

}  // namespace quillora::tools
