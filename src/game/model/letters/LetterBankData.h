#pragma once

#include <memory>

#include "game/model/GameTypes.h"
#include "game/model/LetterHandData.h"
#include "game/model/letters/LettersProviders.h"

namespace quillora::game {

/// The letters that can still be drawn: those of the open cells that nobody holds. So every letter in a hand has a cell
/// that wants it.
class LetterBankData {
public:
    LetterBankData(const GridData& gridData, const PerPlayer<LetterHandData>& letterHands,
                   const WordFinder& wordFinder);

    /// Fewer than needed when the bank runs out.
    std::u16string GetRandomLetters(std::size_t neededLetters, PlayerType player, LettersProviderType provider) const;

    /// Equal ones together.
    std::u16string AvailableLettersNotInHands() const;
    bool IsEmpty() const { return AvailableLettersNotInHands().empty(); }
    LetterVector GetLettersInHand(PlayerType player) const { return LetterVector(_letterHands[player].Letters()); }

private:
    const GridData& _gridData;
    const PerPlayer<LetterHandData>& _letterHands;
    std::array<std::unique_ptr<const ILettersProvider>, 4> _providers;  // by their type
};

}  // namespace quillora::game
