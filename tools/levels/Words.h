#pragma once

#include <array>
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace quillora::tools {

/// How much of a cell a clue needs to be legible.
enum class Room { HalfCell, Cell, TooMuch };
struct Fit {
    Room room = Room::Cell;
    bool isSmall = false;  ///< even there it is only just legible

    bool operator==(const Fit&) const = default;
};
using Measure = std::function<Fit(const std::string& clue)>;

/// A number for the beginning of a word, which is mostly the same in all its forms.
using Stem = std::size_t;
/// Short words such as "the" say nothing and have none, unless one is the whole clue.
std::vector<Stem> StemsOf(const std::string& clue);

/// Two forms of one word, or a word and its compound: CAT and CATS, NOTE and NOTING, RAIN and RAINBOW.
bool AreRelated(const std::u16string& a, const std::u16string& b);

struct Answer;

struct Clue {
    std::string text;    ///< or the name of the picture
    int difficulty = 1;  ///< from 1, easy, to 3
    Fit fit;
    bool isPicture = false;
    std::vector<Stem> stems;       ///< of the words of its text; for a picture, of the things that it may be taken for
    std::vector<Stem> shortWords;  ///< of two or three letters: clues may share one, but it may not be an answer

    /// Equal for clues that look the same on the board, but for a closing "!" or "?".
    std::u16string look() const;
    /// "Pause sound" and "Pause filler"; the pictures of a duck and a swan.
    bool isLike(const Clue& other) const;
    bool tells(const Answer& answer) const;
};

/// A word with everything that may stand for it.
struct Answer {
    std::u16string letters;
    std::vector<Clue> clues;  ///< at least one
    Stem stem = 0;
};

inline constexpr int longestWord = 9, longestShortWord = 3;

/// The words of one language as the players of one region write and use them.
struct Words {
    /// Reads <language>.tsv, letters/<language>.tsv, pictures.tsv and lookalikes.txt, without the clues that fit no
    /// cell. Without a region only what every region shares is taken.
    Words(const std::filesystem::path& folder, const std::string& language, std::string_view region,
          const Measure& measure);

    /// Its position in the answers.
    std::optional<int> find(const std::u16string& letters) const;

    std::vector<Answer> answers;  ///< in the order of the alphabet
    std::u16string alphabet;
};

std::vector<std::string> Split(std::string_view text, char separator);
std::vector<std::string> LinesOf(const std::filesystem::path& file);
std::u16string Capitals(const std::string& text);

}  // namespace quillora::tools
