#pragma once

#include <array>
#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace quillora::tools {

struct Clue {
    std::string text;
    int difficulty;  ///< from 1, easy, to 3
};

/// A word with everything that may stand for it.
struct Answer {
    std::u16string letters;
    std::vector<Clue> clues;  ///< at least one

    int easiest() const;
};

inline constexpr int longestWord = 9;

/// The words of one language as the players of one region write and use them.
struct Words {
    /// Reads assets/words/<language>.tsv. Without a region only what every region shares is taken.
    Words(const std::filesystem::path& file, std::string_view region);

    std::vector<Answer> answers;
    std::u16string alphabet;
    std::array<int, longestWord + 1> count{};  ///< of words by length
};

}  // namespace quillora::tools
