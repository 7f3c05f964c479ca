#include "Filler.h"

#include <algorithm>
#include <bit>
#include <stdexcept>

namespace quillora::tools {

Filler::Filler(const Words& words, std::span<const int> order) : _letters(words.alphabet.size()) {
    if (_letters > 31) throw std::runtime_error("more than 31 letters");
    for (const int answer : order) _lengths[words.answers[answer].letters.size()].answers.push_back(answer);
    for (std::size_t size = 0; size < _lengths.size(); ++size) {
        auto& length = _lengths[size];
        length.blocks = (length.answers.size() + 63) / 64;
        length.with.resize(size * _letters * length.blocks);
        length.letters.reserve(size * length.answers.size());
        for (std::size_t word = 0; word < length.answers.size(); ++word)
            for (std::size_t i = 0; i < size; ++i) {
                const auto letter = words.alphabet.find(words.answers[length.answers[word]].letters[i]);
                length.with[(i * _letters + letter) * length.blocks + word / 64] |= std::uint64_t{1} << word % 64;
                length.letters.push_back(static_cast<std::uint8_t>(letter));
            }
    }
}

/// Always fills the run with the fewest words left, after crossing out everywhere what no longer fits.
class FillSearch {
public:
    FillSearch(const Filler& filler, const Layout& layout, int steps) : _filler(filler), _stepsLeft(steps) {
        _crossings.resize(layout.isLetter.size());
        std::size_t begin = 0;
        for (const auto& run : layout.runs) {
            for (std::size_t i = 0; i < run.cells.size(); ++i) _crossings[run.cells[i]].push_back({_slots.size(), i});
            const auto& length = filler._lengths[run.cells.size()];
            _slots.push_back({&run.cells, &length, begin});
            begin += length.blocks;
        }
        _start = {std::vector<std::uint64_t>(begin),
                  std::vector<std::uint32_t>(layout.isLetter.size(), (std::uint32_t{1} << filler._letters) - 1)};
        for (const auto& slot : _slots)
            for (std::size_t word = 0; word < slot.length->answers.size(); ++word)
                _start.words[slot.begin + word / 64] |= std::uint64_t{1} << word % 64;
    }

    std::optional<std::vector<int>> run() {
        for (std::size_t slot = 0; slot < _slots.size(); ++slot)
            if (!_slots[slot].length->blocks || !narrow(_start, slot)) return std::nullopt;
        if (!search(_start)) return std::nullopt;
        return _answers;
    }

private:
    struct Slot {
        const std::vector<std::uint8_t>* cells;
        const Filler::Length* length;
        std::size_t begin;  // of its set in State::words
        bool isFilled = false;
    };
    struct State {
        std::vector<std::uint64_t> words;    // that each slot may hold, one set after the other
        std::vector<std::uint32_t> letters;  // that each cell may hold, one bit each
    };
    struct Crossing {
        std::size_t slot, position;
    };

    /// Carries what is left for the slot over to the slots that cross it. False when one has no word left.
    bool narrow(State& state, std::size_t changed) {
        _changed.assign(1, changed);
        while (!_changed.empty()) {
            const auto at = _changed.back();
            _changed.pop_back();
            const auto& slot = _slots[at];
            const auto lettersLeft = lettersOf(state, slot);
            for (std::size_t i = 0; i < slot.cells->size(); ++i) {
                auto& letters = state.letters[(*slot.cells)[i]];
                const auto left = letters & lettersLeft[i], gone = letters & ~left;
                if (!gone) continue;
                letters = left;
                for (const auto& crossing : _crossings[(*slot.cells)[i]]) {
                    if (crossing.slot == at) continue;
                    if (!keep(state, _slots[crossing.slot], crossing.position, left, gone)) return false;
                    _changed.push_back(crossing.slot);
                }
            }
        }
        return true;
    }

    /// The letters that the slot's words have at each position.
    std::array<std::uint32_t, longestWord> lettersOf(const State& state, const Slot& slot) const {
        constexpr int few = 100;
        const auto size = slot.cells->size();
        const std::span words(&state.words[slot.begin], slot.length->blocks);
        std::array<std::uint32_t, longestWord> letters{};
        int count = 0;
        for (const auto block : words) count += std::popcount(block);
        if (count < few) {
            for (std::size_t block = 0; block < words.size(); ++block)
                for (auto left = words[block]; left; left &= left - 1) {
                    const auto* word = &slot.length->letters[(block * 64 + std::countr_zero(left)) * size];
                    for (std::size_t i = 0; i < size; ++i) letters[i] |= 1u << word[i];
                }
            return letters;
        }
        for (std::size_t i = 0; i < size; ++i)
            for (auto possible = state.letters[(*slot.cells)[i]]; possible; possible &= possible - 1) {
                const int letter = std::countr_zero(possible);
                const auto* having = slot.length->having(i, letter, _filler._letters);
                for (std::size_t block = 0; block < words.size(); ++block)
                    if (words[block] & having[block]) {
                        letters[i] |= 1u << letter;
                        break;
                    }
            }
        return letters;
    }

    /// Crosses out the slot's words whose letter at the position has gone. False when none is left.
    bool keep(State& state, const Slot& slot, std::size_t position, std::uint32_t left, std::uint32_t gone) const {
        const bool isFewerLeft = std::popcount(left) < std::popcount(gone);
        const auto fewer = isFewerLeft ? left : gone;
        std::uint64_t any = 0;
        for (std::size_t i = 0; i < slot.length->blocks; ++i) {
            auto& words = state.words[slot.begin + i];
            if (!words) continue;
            std::uint64_t having = 0;
            for (auto letters = fewer; letters; letters &= letters - 1)
                having |= slot.length->having(position, std::countr_zero(letters), _filler._letters)[i];
            any |= words &= isFewerLeft ? having : ~having;
        }
        return any;
    }

    bool search(const State& state) {
        Slot* next = nullptr;
        int fewest = 0;
        for (auto& slot : _slots) {
            if (slot.isFilled) continue;
            int left = 0;
            for (std::size_t i = 0; i < slot.length->blocks; ++i) left += std::popcount(state.words[slot.begin + i]);
            if (next && left >= fewest) continue;
            next = &slot;
            fewest = left;
        }
        if (!next) {
            for (const auto& slot : _slots) _answers.push_back(slot.length->answers[firstWord(state, slot)]);
            return true;
        }
        next->isFilled = true;
        for (std::size_t word = 0; word < next->length->answers.size(); ++word) {
            if (!(state.words[next->begin + word / 64] >> word % 64 & 1)) continue;
            if (--_stepsLeft < 0) return false;
            if (State tried = state; use(tried, *next, word) && search(tried)) return true;
        }
        next->isFilled = false;
        return false;
    }

    static std::size_t firstWord(const State& state, const Slot& slot) {
        std::size_t block = 0;
        while (!state.words[slot.begin + block]) ++block;
        return block * 64 + std::countr_zero(state.words[slot.begin + block]);
    }

    bool use(State& state, const Slot& slot, std::size_t word) {
        const auto bit = std::uint64_t{1} << word % 64;
        for (const auto& other : _slots)
            if (other.length == slot.length) state.words[other.begin + word / 64] &= ~bit;
        std::fill_n(&state.words[slot.begin], slot.length->blocks, 0);
        state.words[slot.begin + word / 64] = bit;
        return narrow(state, &slot - _slots.data());
    }

    const Filler& _filler;
    int _stepsLeft;
    std::vector<Slot> _slots;
    std::vector<std::vector<Crossing>> _crossings;  // by cell
    State _start;
    std::vector<std::size_t> _changed;
    std::vector<int> _answers;
};

std::optional<std::vector<int>> Filler::fill(const Layout& layout, int steps) const {
    return FillSearch(*this, layout, steps).run();
}

}  // namespace quillora::tools
