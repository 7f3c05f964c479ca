/*
 * Counts letters in a small list that is searched from the front, so the order of first adding is
 * kept.
 */
#include "game/model/letters/LetterVector.h"

#include <algorithm>

namespace quillora::game {

int LetterVector::Count(char16_t letter) const {
    const auto found = std::ranges::find(_entries, letter, &Entry::Letter);
    return found == _entries.end() ? 0 : found->Count;
}

void LetterVector::Add(char16_t letter) {
    const auto found = std::ranges::find(_entries, letter, &Entry::Letter);
    if (found == _entries.end())
        _entries.push_back({letter, 1});
    else
        ++found->Count;
}

void LetterVector::Subtract(char16_t letter, int count) {
    const auto found = std::ranges::find(_entries, letter, &Entry::Letter);
    // An entry that falls below 1 is removed, so taking 3 from a count of 2 leaves none rather
    // than -1. Unpack relies on this, as it uses the count as a length.
    if (found != _entries.end() && (found->Count -= count) < 1) _entries.erase(found);
}

void LetterVector::Subtract(const LetterVector& letters) {
    for (const auto& [letter, count] : letters._entries) Subtract(letter, count);
}

bool LetterVector::Take(char16_t letter) {
    // Has to be asked first, since Subtract doesn't tell whether it found the letter.
    const bool isThere = Contains(letter);
    Subtract(letter);
    return isThere;
}

std::u16string LetterVector::Unpack() const {
    std::u16string letters;
    for (const auto& [letter, count] : _entries) letters.append(count, letter);
    return letters;
}

}  // namespace quillora::game
