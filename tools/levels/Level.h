#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Layout.h"
#include "Words.h"

namespace quillora::tools {

/// A finished crossword.
struct Level {
    struct Word {
        std::u16string letters;
        Clue clue;
        Run run;
    };
    int width, height;
    std::vector<char16_t> letters;  ///< row by row; 0 where there is none
    std::vector<Word> words;
    std::vector<std::uint8_t> openCells;  ///< that the players fill; the other letters are given
};

Layout LayoutOf(const Level& level);
/// Fills in the words of a level that has its letters.
void AddWords(Level& level, const std::function<Clue(const std::u16string& letters, const Run& run)>& clueOf);

/// A level made by hand. The file holds the grid, with "#" for clue cells, capitals for open letters and small ones for
/// those that are given; then an empty line; then a line for each word, "CAT: Pet" or "CAT: [cat]" for a picture.
Level ReadLevel(const std::filesystem::path& file);

}  // namespace quillora::tools
