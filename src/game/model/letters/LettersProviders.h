#pragma once

#include "game/model/grid/WordFinder.h"
#include "game/model/letters/LetterVector.h"

namespace quillora::game {

/// One way to choose the letters that a player draws.
class ILettersProvider {
public:
    virtual ~ILettersProvider() = default;
    /// Answers exactly `neededLetters` of the available ones, which are at least as many.
    virtual std::u16string GetRandomLetters(std::size_t neededLetters, std::u16string availableLetters,
                                            LetterVector lettersInHand) const = 0;
};

/// Any letters. A hand gets a third copy of one only when there is nothing else.
class DefaultLettersProvider : public ILettersProvider {
public:
    std::u16string GetRandomLetters(std::size_t neededLetters, std::u16string availableLetters,
                                    LetterVector lettersInHand) const override;
};

/// Mostly letters that finish a long word. They may come from outside the available ones.
class SmartSwapLettersProvider : public ILettersProvider {
public:
    SmartSwapLettersProvider(const WordFinder& wordFinder, const GridData& gridData)
        : _wordFinder(wordFinder), _gridData(gridData) {}
    std::u16string GetRandomLetters(std::size_t neededLetters, std::u16string availableLetters,
                                    LetterVector lettersInHand) const override;

private:
    LetterVector GetSmartUnfilledLetters() const;

    const WordFinder& _wordFinder;
    const GridData& _gridData;
};

/// The first letters are chosen by the words of the grid, the others at random.
class PseudorandomRefillLettersProvider : public ILettersProvider {
public:
    /// `lettersCount`: how many letters are chosen at most.
    PseudorandomRefillLettersProvider(const WordFinder& wordFinder, const GridData& gridData, int lettersCount)
        : _wordFinder(wordFinder), _gridData(gridData), _lettersCount(lettersCount) {}
    std::u16string GetRandomLetters(std::size_t neededLetters, std::u16string availableLetters,
                                    LetterVector lettersInHand) const final;

protected:
    static constexpr std::size_t MinWordLength = 3, MaxUnfilledLetters = 2;

    /// A refill under way.
    struct Refill {
        std::size_t lettersToFill;  ///< by the words of the grid
        std::u16string& available;
        LetterVector& inHand;
        LetterVector held = inHand;  ///< each of the hand's own letters covers one that a word misses
        std::u16string letters = {};

        bool IsFull() const { return letters.size() >= lettersToFill; }
        /// Deals the letter unless the hand covers it or can't take it.
        void Deal(char16_t letter);
    };
    virtual void FillLettersPseudorandomly(Refill& refill) const = 0;
    std::u16string UnfilledLetters(const Word& word) const;

    const WordFinder& _wordFinder;
    const GridData& _gridData;

private:
    const int _lettersCount;
};

/// Chooses letters that finish words which miss one or two, long words first.
class PseudorandomRefillEasyLettersProvider : public PseudorandomRefillLettersProvider {
    using PseudorandomRefillLettersProvider::PseudorandomRefillLettersProvider;
    void FillLettersPseudorandomly(Refill& refill) const override;
};

/// Chooses letters of short words and of words that miss many, and none that would finish a longer one.
class PseudorandomRefillHardLettersProvider : public PseudorandomRefillLettersProvider {
    using PseudorandomRefillLettersProvider::PseudorandomRefillLettersProvider;
    void FillLettersPseudorandomly(Refill& refill) const override;
};

}  // namespace quillora::game
