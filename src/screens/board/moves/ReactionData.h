#pragma once

#include <string>
#include <vector>

#include "engine/base/Reflect.h"

namespace quillora::board {

/// What a move can be celebrated for.
enum class ReactionType {
    None = -1,
    WordCombo3x,
    WordCombo4x,
    WordCombo5x,
    WordCombo6x,
    WordCombo7x,
    WordCombo8x,
    WordCombo9x,
    WordCombo10x,
    LongestWord,
    RareLetterUsed,
    PlayerBecomeLeader_0,
    PlayerBecomeLeader_1,
    MovesWithoutMistakes2x,
    MovesWithoutMistakes3x,
    MovesWithoutMistakes4x,
    MovesWithoutMistakes5x,
    MovesWithoutMistakes6x,
    MovesWithoutMistakes7x,
    MovesWithoutMistakes8x,
    MovesWithoutMistakes9x,
    MovesWithoutMistakes10x,
    _ReactionCount,
};
ENUM_NAMES(ReactionType, None, WordCombo3x, WordCombo4x, WordCombo5x, WordCombo6x, WordCombo7x, WordCombo8x,
           WordCombo9x, WordCombo10x, LongestWord, RareLetterUsed, PlayerBecomeLeader_0, PlayerBecomeLeader_1,
           MovesWithoutMistakes2x, MovesWithoutMistakes3x, MovesWithoutMistakes4x, MovesWithoutMistakes5x,
           MovesWithoutMistakes6x, MovesWithoutMistakes7x, MovesWithoutMistakes8x, MovesWithoutMistakes9x,
           MovesWithoutMistakes10x)

/// The reaction chosen for the move that is being shown, and what it is about.
class ReactionData {
public:
    ReactionType Type() const { return _type; }
    const std::vector<std::string>& Words() const { return _words; }
    const std::u16string& Letters() const { return _letters; }
    /// The size of a combo, or the number of moves without a mistake.
    int AdditionalParameter() const { return _additionalParameter; }

    void SetType(ReactionType type) { _type = type; }
    void SetAdditionalParameter(int value) { _additionalParameter = value; }
    void AddWord(std::string word) { _words.push_back(std::move(word)); }
    void AddLetter(char16_t letter) { _letters.push_back(letter); }
    /// Keeps the additional parameter.
    void Reset() {
        _type = ReactionType::None;
        _words.clear();
        _letters.clear();
    }

private:
    ReactionType _type = ReactionType::None;
    std::vector<std::string> _words;
    std::u16string _letters;
    int _additionalParameter = 0;
};

}  // namespace quillora::board
