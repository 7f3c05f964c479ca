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
    Room room = Room::Cell;  ///< for its clue

    bool crosses(const Run& other) const;
};

/// Which cells of a grid hold letters and which clues. Row 0 and column 0 hold no letters, as none there could
/// be played, and each of their cells needs an answer. So the first two rows and columns of letters would be whole
/// words side by side, which few words can do. A clue cell in the second relieves them; the letter between it and the
/// edge is then an answer of its own.
struct Layout {
    Layout(int width, int height, std::vector<bool> isLetter);

    int width, height;
    std::vector<bool> isLetter;  ///< row by row
    std::vector<Run> runs;

    int letters() const;
    /// How many words lead through each cell.
    std::vector<int> runsThrough() const;
};

struct Shape {
    int width, height;
    int singleLetters;  ///< at most so many answers are one letter

    auto operator<=>(const Shape&) const = default;
};

/// Of all answers, at most this many in a hundred have three letters or fewer.
inline constexpr int shortWordsInHundred = 30;
/// What an answer of that length adds to the short ones beyond that, in hundredths of a word.
int SurplusOfShortWords(std::size_t length);

/// Up to `count` good-looking layouts that the words are likely to fill; always the same ones. Every cell without a
/// letter leads to an answer on its right, below it, or both.
std::vector<Layout> MakeLayouts(Shape shape, const Words& words, std::size_t count);

}  // namespace quillora::tools
