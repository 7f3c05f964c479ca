#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace quillora::game {

/// How many there are of each letter, in the order in which they were first added. None has a count below 1.
class LetterVector {
public:
    struct Entry {
        char16_t Letter;
        int Count;
    };

    LetterVector() = default;
    explicit LetterVector(std::u16string_view letters) {
        for (const char16_t letter : letters) Add(letter);
    }

    bool IsEmpty() const { return _entries.empty(); }
    const std::vector<Entry>& Entries() const { return _entries; }
    int Count(char16_t letter) const;
    bool Contains(char16_t letter) const { return Count(letter) > 0; }

    void Add(char16_t letter);
    /// What is not there stays away.
    void Subtract(char16_t letter, int count = 1);
    void Subtract(const LetterVector& letters);
    /// Subtracts one; false when there was none.
    bool Take(char16_t letter);

    /// Each letter as often as it counts, equal ones together.
    std::u16string Unpack() const;

private:
    std::vector<Entry> _entries;
};

}  // namespace quillora::game
