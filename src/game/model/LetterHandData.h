#pragma once

#include <string>

#include "engine/base/Event.h"

namespace quillora::game {

/// The letters that a player holds, in a fixed number of slots; 0 stands for an empty one.
class LetterHandData {
public:
    explicit LetterHandData(int handSize) : _letters(handSize, u'\0') {}

    int Length() const { return static_cast<int>(_letters.size()); }
    const std::u16string& Letters() const { return _letters; }
    bool IsEmpty() const { return _letters.find_first_not_of(u'\0') == std::u16string::npos; }

    /// 0 outside the hand.
    char16_t operator[](int slot) const { return Has(slot) ? _letters[slot] : u'\0'; }
    /// Does nothing outside the hand.
    void Set(int slot, char16_t letter) {
        if (!Has(slot)) return;
        _letters[slot] = letter;
        LetterChanged.raise(slot, letter);
    }
    std::string ToString() const;

    engine::Event<int, char16_t> LetterChanged;  ///< of every write, also of the same letter

private:
    bool Has(int slot) const { return slot >= 0 && slot < Length(); }

    std::u16string _letters;
};

}  // namespace quillora::game
