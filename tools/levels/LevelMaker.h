#pragma once

#include <optional>
#include <span>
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

/// What a level should be like.
struct Aim {
    int width, height;
    double hardness;  ///< from 0, for somebody's first level, to 1
};

/// A word comes back after this many levels at the earliest.
inline constexpr std::size_t wordPause = 20;

/// Makes the level for one place of a sequence, of which some levels may still be missing.
class LevelMaker {
public:
    LevelMaker(const Words& words, std::uint64_t seed) : _words(words), _seed(seed) {}

    /// Throws when no words fit.
    Level make(const Aim& aim, std::span<const std::optional<Level>> sequence, std::size_t place);

private:
    /// What is known about the grids of one size.
    struct Size {
        std::vector<Layout> layouts;     ///< that some words fill
        std::vector<double> popularity;  ///< of each answer: the share of fillings that have it
    };
    const Size& size(int width, int height);

    const Words& _words;
    std::uint64_t _seed;
    std::vector<Size> _sizes;
};

}  // namespace quillora::tools
