/*
 * Chooses the letters that a player draws. Every provider ends in Draw, which fills up to the
 * needed number and limits copies of a letter in the hand; they differ in what they choose before
 * or during it. The refill providers first deal letters that words of the grid miss, and leave the
 * rest to Draw. Pool and hand are copies belonging to the call, so that they can be used up on the
 * way.
 */
#include "game/model/letters/LettersProviders.h"

#include <algorithm>
#include <set>

#include "core/extensions/Collections.h"
#include "engine/app/Application.h"

namespace quillora::game {

namespace {

constexpr int MaxSameLettersInHandCount = 2;

engine::Random& random() {
    return engine::app().random();
}

// Changes the hand only on success; a third copy of a letter is refused.
bool TryAddLetterToHand(LetterVector& lettersInHand, char16_t letter) {
    if (lettersInHand.Count(letter) >= MaxSameLettersInHandCount) return false;
    lettersInHand.Add(letter);
    return true;
}

/// Chooses letters until there are enough. Those that the hand refuses are gone, and the last ones are taken unasked,
/// so there always are.
template <class Choose>
void Draw(std::u16string& letters, std::size_t neededLetters, std::u16string& available, LetterVector& lettersInHand,
          Choose choose) {
    // The pool must never be smaller than what is still missing. Each choice removes at most one
    // letter from it, and the test for equality comes first, so that holds in every round.
    // Example: 3 needed from "EEEA" with two E's in the hand. If an E is chosen, it is refused and
    // gone, and the remaining three letters are taken as they are.
    while (letters.size() < neededLetters) {
        if (available.size() == neededLetters - letters.size()) {
            letters += available;
            return;
        }
        const char16_t letter = choose(available);
        if (TryAddLetterToHand(lettersInHand, letter)) letters += letter;
    }
}

char16_t TakeAny(std::u16string& available) {
    return extensions::GetRandomElementAndRemove(available, random());
}

// Reads the cells as they are now, because the words themselves stay fixed during the game. A
// letter missing twice appears twice.
std::u16string UnfilledLettersOf(const Word& word, const GridData& grid) {
    std::u16string letters;
    for (std::size_t i = 0; i < word.Text.size(); ++i)
        if (grid[word.CellPositions[i]].State == CellState::Unfilled) letters += word.Text[i];
    return letters;
}

}  // namespace

std::u16string DefaultLettersProvider::GetRandomLetters(std::size_t neededLetters, std::u16string availableLetters,
                                                        LetterVector lettersInHand) const {
    std::u16string letters;
    Draw(letters, neededLetters, availableLetters, lettersInHand, TakeAny);
    return letters;
}

LetterVector SmartSwapLettersProvider::GetSmartUnfilledLetters() const {
    constexpr std::size_t SmartLetterThreshold = 2, SmartLetterWordLengthMin = 7, SmartLetterWordLengthMax = 9;
    LetterVector smart;
    for (const auto& [length, words] : _wordFinder.LengthMap()) {
        if (length < SmartLetterWordLengthMin || length > SmartLetterWordLengthMax) continue;
        // An eight-letter word with two open cells adds both letters, one with three open cells
        // adds none. An open cell where two such words cross is counted for each.
        for (const Word& word : words)
            if (const auto letters = UnfilledLettersOf(word, _gridData); letters.size() <= SmartLetterThreshold)
                for (const char16_t letter : letters) smart.Add(letter);
    }
    return smart;
}

std::u16string SmartSwapLettersProvider::GetRandomLetters(std::size_t neededLetters, std::u16string availableLetters,
                                                          LetterVector lettersInHand) const {
    constexpr float SmartLetterProbability = 0.8f;
    LetterVector smart = GetSmartUnfilledLetters();
    std::u16string letters;
    Draw(letters, neededLetters, availableLetters, lettersInHand, [&](std::u16string& available) {
        if (smart.IsEmpty() || random().between(0.f, 1.f) >= SmartLetterProbability) return TakeAny(available);
        const auto distinct = static_cast<std::uint32_t>(smart.Entries().size());
        const char16_t letter = smart.Entries()[random().below(distinct)].Letter;
        // Given up even when the hand then refuses it, so the smart letters run out and the
        // drawing comes to an end.
        smart.Subtract(letter);
        // The letter may not be in the pool, and then the pool keeps its size.
        if (const auto copy = available.find(letter); copy != std::u16string::npos) available.erase(copy, 1);
        return letter;
    });
    return letters;
}

std::u16string PseudorandomRefillLettersProvider::GetRandomLetters(std::size_t neededLetters,
                                                                   std::u16string availableLetters,
                                                                   LetterVector lettersInHand) const {
    // A negative count is raised to 0 before it becomes unsigned, where it would turn into a huge
    // number. The refill refers to this call's pool and hand, so Draw goes on with what the
    // dealing left: with a count of 3 and 7 needed, up to 3 letters are dealt by words and Draw
    // adds the others.
    Refill refill{std::min<std::size_t>(std::max(_lettersCount, 0), neededLetters), availableLetters, lettersInHand};
    FillLettersPseudorandomly(refill);
    Draw(refill.letters, neededLetters, availableLetters, lettersInHand, TakeAny);
    // Mixes the letters chosen by words with the random ones, which would otherwise stand behind
    // them.
    extensions::Shuffle(refill.letters, random());
    return refill.letters;
}

void PseudorandomRefillLettersProvider::Refill::Deal(char16_t letter) {
    // If the hand holds one E, the first E that a word misses is covered by it and the second can
    // be dealt. Fullness is tested first, so that no held letter is used up for nothing.
    if (IsFull() || held.Take(letter)) return;
    const auto copy = available.find(letter);
    // The pool is checked before the hand, since TryAddLetterToHand would count a letter that
    // can't be dealt.
    if (copy == std::u16string::npos || !TryAddLetterToHand(inHand, letter)) return;
    available.erase(copy, 1);
    letters += letter;
}

std::u16string PseudorandomRefillLettersProvider::UnfilledLetters(const Word& word) const {
    return UnfilledLettersOf(word, _gridData);
}

void PseudorandomRefillEasyLettersProvider::FillLettersPseudorandomly(Refill& refill) const {
    const auto& words = _wordFinder.LengthMap();
    // The map ascends by length, so going backwards starts with the longest words and ends at
    // those of three letters.
    for (auto length = words.rbegin(); length != words.rend() && length->first >= MinWordLength; ++length) {
        std::vector<std::u16string> missing;
        for (const Word& word : length->second)
            if (auto letters = UnfilledLetters(word); !letters.empty() && letters.size() <= MaxUnfilledLetters)
                missing.push_back(std::move(letters));
        // Words of one length come in random order, and all missing letters of one are offered
        // before the next. Once the refill is full, Deal ignores the rest of a word that was
        // begun.
        while (!missing.empty() && !refill.IsFull())
            for (auto letters = extensions::GetRandomElementAndRemove(missing, random()); !letters.empty();)
                refill.Deal(TakeAny(letters));
    }
}

void PseudorandomRefillHardLettersProvider::FillLettersPseudorandomly(Refill& refill) const {
    if (refill.IsFull()) return;
    const auto isNearlyComplete = [](const Word& word, const std::u16string& missing) {
        // Words of three letters never count as nearly complete, so their letters aren't banned on
        // their own account.
        return word.Text.size() > MinWordLength && missing.size() <= MaxUnfilledLetters;
    };
    // The first pass judges each letter over the whole grid, before any is dealt. A five-letter
    // word that misses two letters bans both, even where a short word misses them too.
    std::set<char16_t> banned;
    std::map<char16_t, std::size_t> longestWord;  // among those that the letter doesn't nearly complete
    for (const auto& [length, words] : _wordFinder.LengthMap())
        for (const Word& word : words) {
            const auto missing = UnfilledLetters(word);
            for (const char16_t letter : missing)
                if (isNearlyComplete(word, missing))
                    banned.insert(letter);
                else
                    longestWord[letter] = length;  // they come in ascending order
        }

    // Deals from short words to long ones, so short words come first when the number is limited.
    for (const auto& [length, words] : _wordFinder.LengthMap())
        for (const Word& word : words) {
            auto missing = UnfilledLetters(word);
            if (isNearlyComplete(word, missing)) continue;
            // Keeps a letter just for the longest length noted for it: one missing in a
            // three-letter word and in a six-letter word that lacks four is offered for the
            // latter.
            std::erase_if(missing, [&, length = length](char16_t letter) {
                return banned.contains(letter) || longestWord[letter] != length;
            });
            while (!missing.empty()) refill.Deal(TakeAny(missing));
        }
}

}  // namespace quillora::game
