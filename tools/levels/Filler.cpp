/*
 * Fills the runs of a layout with words so that crossing runs agree on their letter and no word
 * comes twice. The constructor sorts the offers by length and notes in bit sets which of them have
 * a letter at a position, so that many words can be crossed out at once. For each fill a
 * FillSearch turns the wishes into a first state, and narrow spreads every loss from slot to slot
 * through passOn, keep and forbidElsewhere. Then search guesses a letter, copies the state one
 * level deeper and narrows again, until finish names the words or the steps run out.
 */
#include "Filler.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <deque>
#include <stdexcept>

namespace quillora::tools {

// The offers have to come sorted by answer: each length keeps their order, and a wished answer is
// looked up by binary search. Each letter of an answer has to be in the alphabet, as its position
// there serves as an index.
Filler::Filler(const Words& words, std::span<const Offer> offers) {
    if (words.alphabet.size() > Length::alphabet) throw std::runtime_error("too many letters in the alphabet");
    for (const auto& offer : offers) _lengths[words.answers[offer.answer].letters.size()].offers.push_back(offer);
    for (std::size_t size = 0; size < _lengths.size(); ++size) {
        auto& length = _lengths[size];
        // There is at least one block even without offers, and 64 offers get two.
        length.blocks = length.offers.size() / 64 + 1;
        length.with.resize(size * Length::alphabet * length.blocks);
        for (std::size_t word = 0; word < length.offers.size(); ++word)
            for (std::size_t i = 0; i < size; ++i) {
                const auto letter = words.alphabet.find(words.answers[length.offers[word].answer].letters[i]);
                // The sets lie by position, then letter, then block: with two blocks, word 70 with
                // letter 3 at position 2 is bit 6 of entry (2 * alphabet + 3) * 2 + 1.
                length.with[(i * Length::alphabet + letter) * length.blocks + word / 64] |= 1ull << word % 64;
                length.letters.push_back(static_cast<std::uint8_t>(letter));
            }
    }
}

int Filler::pictures(std::size_t length) const {
    return static_cast<int>(std::ranges::count_if(_lengths[length].offers, &Offer::hasPicture));
}

/// Decides one crossing after the other, always the one with the fewest pairs of words left, and after each crosses out
/// everywhere what no longer fits. Runs that have often been left without a word come earlier.
class FillSearch {
public:
    FillSearch(const Filler& filler, const Layout& layout, int& steps, Random& random)
        : _steps(steps), _random(random) {
        std::vector<std::optional<Place>> firstAt(layout.isLetter.size());
        std::size_t blocks = 0, tallies = 0;
        for (const auto& run : layout.runs) {
            const std::size_t slot = _slots.size();
            _slots.push_back({&run, &filler._lengths[run.cells.size()], blocks, tallies});
            for (std::size_t i = 0; i < run.cells.size(); ++i) {
                auto& first = firstAt[run.cells[i]];
                // The second run to reach a cell makes the crossing, and both slots learn its
                // index. Cells of a single run have none.
                if (first) {
                    _slots[slot].crossings[i] = _slots[first->slot].crossings[first->position] = _crossings.size();
                    _crossings.push_back({*first, {slot, i}});
                }
                first = Place{slot, i};
            }
            blocks += _slots.back().length->blocks;
            tallies += run.cells.size();
            _left.resize(std::max(_left.size(), _slots.back().length->offers.size()));
        }
        // No slot has a word yet, as offer puts them in, and every letter is still possible at
        // each crossing.
        _states.push_back({std::vector<std::uint64_t>(blocks), std::vector<int>(_slots.size()),
                           std::vector<Tally>(tallies), std::vector<Letters>(_crossings.size(), ~Letters{})});
    }

    // Wishes and answers follow the order of the layout's runs. The first state is narrowed in
    // place, so one object serves for one run.
    std::optional<std::vector<int>> run(std::span<const Wish> wishes) {
        State& start = _states.front();
        for (std::size_t slot = 0; slot < _slots.size(); ++slot)
            if (!offer(start, slot, wishes[slot])) return std::nullopt;
        // Every slot starts as changed and untallied, so that the first narrow leaves search with
        // tallies for all undecided crossings. The shift needs fewer than 64 runs.
        _changed = _untallied = (Slots{1} << _slots.size()) - 1;
        if (!narrow(start) || !search(0)) return std::nullopt;
        return _answers;
    }

private:
    using Letters = std::uint32_t;  // one bit for each
    using Slots = std::uint64_t;    // likewise
    /// The weights of a slot's words, added up by their letter at one position.
    using Tally = std::array<std::uint32_t, Filler::Length::alphabet>;

    struct Slot {
        const Run* run;
        const Filler::Length* length;
        std::size_t firstBlock, firstTally;  // in the state
        std::array<std::optional<std::size_t>, longestWord> crossings{};
        // Kept outside State, so that it outlives a dead end and steers the choices after it.
        float failures = 1;
    };
    struct Place {
        std::size_t slot, position;
    };
    struct Crossing {
        Place a, b;
    };
    struct State {
        std::vector<std::uint64_t> words;  // that each slot may hold, one set after the other
        std::vector<int> counts;           // of these
        std::vector<Tally> tallies;
        std::vector<Letters> letters;  // that each crossing may hold
    };

    // Puts the words that the wish allows into the slot's set, which has to be empty before. False
    // when there are none.
    bool offer(State& state, std::size_t at, const Wish& wish) const {
        const Slot& slot = _slots[at];
        const auto& offers = slot.length->offers;
        const auto [first, last] = wish.answer ? std::ranges::equal_range(offers, *wish.answer, {}, &Offer::answer)
                                               : std::ranges::subrange(offers);
        for (auto offer = first; offer != last; ++offer) {
            if (offer->answer == wish.anyBut || (wish.picture && !offer->hasPicture)) continue;
            if (slot.run->room == Room::HalfCell && !offer->hasHalfCellClue) continue;
            const auto word = offer - offers.begin();
            state.words[slot.firstBlock + word / 64] |= 1ull << word % 64;
            ++state.counts[at];
        }
        return state.counts[at];
    }

    // Clearing the lowest bit each time visits the words in rising order; bit 6 of block 1 is word
    // 70.
    void forEachWord(const State& state, const Slot& slot, auto action) const {
        for (std::size_t block = 0; block < slot.length->blocks; ++block)
            for (auto left = state.words[slot.firstBlock + block]; left; left &= left - 1)
                action(block * 64 + std::countr_zero(left));
    }

    /// Carries what is left in the changed slots over to those that cross them. False when one has no word left.
    bool narrow(State& state) {
        constexpr int tooManyToTell = 400;  // so many words hardly ever rule out a letter
        // This comes to an end because a slot is only marked again when it has lost a word.
        while (_changed) {
            std::size_t at = std::countr_zero(_changed);
            for (auto others = _changed; others; others &= others - 1)
                if (state.counts[std::countr_zero(others)] < state.counts[at]) at = std::countr_zero(others);
            const Slots bit = Slots{1} << at;
            _changed &= ~bit;
            // A slot skipped here keeps older tallies. They may be too high, but they only guide
            // the choices in search; the word sets themselves are up to date.
            if (state.counts[at] > tooManyToTell && !(_untallied & bit)) continue;
            _untallied &= ~bit;
            if (passOn(state, at) && (state.counts[at] > 1 || forbidElsewhere(state, at))) continue;
            ++_slots[at].failures;
            return false;
        }
        return true;
    }

    /// Tallies the slot's letters at its undecided crossings, and rules out there what none of its words has.
    bool passOn(State& state, std::size_t at) {
        const Slot& slot = _slots[at];
        const std::size_t size = slot.run->cells.size();
        std::size_t count = 0;
        // The bits are walked once, and the loop over the positions then reads plain spellings.
        forEachWord(state, slot, [&](std::size_t word) {
            _left[count++] = {&slot.length->letters[word * size], slot.length->offers[word].weight};
        });
        for (std::size_t i = 0; i < size; ++i) {
            if (!slot.crossings[i]) continue;
            Letters& possible = state.letters[*slot.crossings[i]];
            // Such a crossing is decided, and both of its slots hold only words with that letter.
            if (std::has_single_bit(possible)) continue;
            // Emptied first, because the state was copied together with its old tallies.
            Tally& tally = state.tallies[slot.firstTally + i] = {};
            Letters letters = 0;
            for (const auto& [spelling, weight] : std::span(_left).first(count)) {
                tally[spelling[i]] += weight;
                letters |= Letters{1} << spelling[i];
            }
            const Letters gone = possible & ~letters;
            if (!gone) continue;
            possible &= letters;
            const auto& [a, b] = _crossings[*slot.crossings[i]];
            if (!keep(state, a.slot == at ? b : a, possible, gone)) return false;
        }
        return true;
    }

    /// The slot has one word left, which no other may have then.
    bool forbidElsewhere(State& state, std::size_t at) {
        std::size_t word = 0;
        forEachWord(state, _slots[at], [&](std::size_t only) { word = only; });
        for (std::size_t other = 0; other < _slots.size(); ++other) {
            // The same length means the same list of offers, so that a word has the same bit in
            // both slots.
            if (other == at || _slots[other].length != _slots[at].length) continue;
            auto& block = state.words[_slots[other].firstBlock + word / 64];
            if (!(block >> word % 64 & 1)) continue;
            block ^= 1ull << word % 64;
            _changed |= Slots{1} << other;
            if (!--state.counts[other]) return false;
        }
        return true;
    }

    /// Crosses out the words whose letter at the place has gone. False when none is left.
    bool keep(State& state, Place place, Letters left, Letters gone) {
        Slot& slot = _slots[place.slot];
        // Each word has exactly one letter at the place, so keeping those in left comes to the
        // same as removing those in gone, and the smaller set needs fewer lookups. With 2 letters
        // left and 9 gone, two bit sets are joined and kept; the other way round, two are joined
        // and removed.
        const bool isFewerLeft = std::popcount(left) < std::popcount(gone);
        const Letters fewer = isFewerLeft ? left : gone;
        int count = 0;
        for (std::size_t i = 0; i < slot.length->blocks; ++i) {
            auto& words = state.words[slot.firstBlock + i];
            if (!words) continue;
            std::uint64_t having = 0;
            for (auto letters = fewer; letters; letters &= letters - 1)
                having |= slot.length->having(place.position, std::countr_zero(letters))[i];
            count += std::popcount(words &= isFewerLeft ? having : ~having);
        }
        if (count < state.counts[place.slot]) _changed |= Slots{1} << place.slot;
        if (!count) ++slot.failures;
        return (state.counts[place.slot] = count);
    }

    float pairs(const State& state, const Crossing& crossing, int letter) const {
        const auto weight = [&](Place place) {
            return static_cast<float>(state.tallies[_slots[place.slot].firstTally + place.position][letter]);
        };
        // The pairs of words that share the letter, by weight: 30 on one side and 20 on the other
        // make 600. These are floats because the product of two tallies may not fit into 32 bits.
        return weight(crossing.a) * weight(crossing.b);
    }

    /// None when all have their letter.
    std::optional<std::size_t> nextCrossing(const State& state) const {
        std::optional<std::size_t> next;
        float fewest = 0;
        for (std::size_t at = 0; at < _crossings.size(); ++at) {
            if (std::has_single_bit(state.letters[at])) continue;
            const Crossing& crossing = _crossings[at];
            float choice = 0;
            for (auto letters = state.letters[at]; letters; letters &= letters - 1)
                choice += pairs(state, crossing, std::countr_zero(letters));
            const float failures = _slots[crossing.a.slot].failures + _slots[crossing.b.slot].failures;
            // Cubed, so that trouble soon outweighs size: 800 pairs count as 100 between two slots
            // without failures, as 2 cubed is 8, but as 12.5 once their sum is 4.
            choice /= failures * failures * failures;
            if (next && choice >= fewest) continue;
            next = at;
            fewest = choice;
        }
        return next;
    }

    bool search(std::size_t depth) {
        // The reference survives the emplace_back below, since a deque does not move its elements
        // when it grows at the end.
        const State& state = _states[depth];
        const auto at = nextCrossing(state);
        if (!at) return finish(state);
        const Crossing& crossing = _crossings[*at];
        std::array<double, Filler::Length::alphabet> chances{};
        for (auto letters = state.letters[*at]; letters; letters &= letters - 1)
            chances[std::countr_zero(letters)] = pairs(state, crossing, std::countr_zero(letters));

        if (_states.size() == depth + 1) _states.emplace_back();
        while (const auto letter = _random.pick(chances)) {
            // Without steps the loop ends at every depth, so false can also mean that the search
            // gave up.
            if (_steps <= 0) return false;
            --_steps;
            chances[*letter] = 0;
            // A fresh copy undoes all that the letter before has crossed out.
            State& tried = _states[depth + 1] = state;
            const Letters chosen = tried.letters[*at] = Letters{1} << *letter, gone = state.letters[*at] & ~chosen;
            // A failed attempt may have left marks that belong to the state given up.
            _changed = 0;
            if (keep(tried, crossing.a, chosen, gone) && keep(tried, crossing.b, chosen, gone) && narrow(tried) &&
                search(depth + 1))
                return true;
        }
        return false;
    }

    /// What choice is left lies in letters that nothing crosses.
    bool finish(const State& state) {
        // An earlier attempt may have stopped halfway and left its answers here.
        _answers.clear();
        for (const Slot& slot : _slots) {
            const Offer* best = nullptr;
            // The heaviest word not yet used wins, and the first among equals. A slot with one
            // word left cannot lose it to an earlier slot, since forbidElsewhere has struck it
            // there.
            forEachWord(state, slot, [&](std::size_t word) {
                const Offer& offer = slot.length->offers[word];
                if ((!best || offer.weight > best->weight) && !std::ranges::count(_answers, offer.answer))
                    best = &offer;
            });
            // Earlier slots have taken all that was left for this one, and search goes on with
            // another letter.
            if (!best) return false;
            _answers.push_back(best->answer);
        }
        return true;
    }

    int& _steps;
    Random& _random;
    std::vector<Slot> _slots;
    std::vector<Crossing> _crossings;
    std::deque<State> _states;  // one for each depth of the search
    Slots _changed = 0, _untallied = 0;
    std::vector<std::pair<const std::uint8_t*, int>> _left;  // room for the spellings and weights of one slot's words
    std::vector<int> _answers;
};

std::optional<std::vector<int>> Filler::fill(const Layout& layout, std::span<const Wish> wishes, int& steps,
                                             Random& random) const {
    // The steps are counted down in the caller's variable, so that a further call goes on with
    // what is left.
    return FillSearch(*this, layout, steps, random).run(wishes);
}

}  // namespace quillora::tools
