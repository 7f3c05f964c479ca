/*
 * Works out which letters can still be drawn and lets one of four providers choose among them. The
 * bank stores no letters of its own: each call counts the grid and the hands afresh, so nothing
 * has to be kept in step. The grid, the hands and the word finder are held by reference and must
 * outlive it.
 */
#include "game/model/letters/LetterBankData.h"

#include "core/di/ProjectContext.h"
#include "game/model/letters/PseudorandomConfig.h"

namespace quillora::game {

LetterBankData::LetterBankData(const GridData& gridData, const PerPlayer<LetterHandData>& letterHands,
                               const WordFinder& wordFinder)
    : _gridData(gridData), _letterHands(letterHands) {
    const auto lettersCount = [](LettersProviderType type) {
        engine::Ref<platform::IConfigController> config;
        // With a count of 0 the refill providers choose nothing by words and draw at random.
        return core::ProjectContext::TryGetInstance(config) ? GetPseudorandomLettersCount(*config, type) : 0;
    };
    // The order must follow the values of LettersProviderType, which GetRandomLetters uses as the
    // index.
    _providers = {std::make_unique<DefaultLettersProvider>(),
                  std::make_unique<SmartSwapLettersProvider>(wordFinder, gridData),
                  std::make_unique<PseudorandomRefillEasyLettersProvider>(
                      wordFinder, gridData, lettersCount(LettersProviderType::PseudorandomRefillEasy)),
                  std::make_unique<PseudorandomRefillHardLettersProvider>(
                      wordFinder, gridData, lettersCount(LettersProviderType::PseudorandomRefillHard))};
}

std::u16string LetterBankData::GetRandomLetters(std::size_t neededLetters, PlayerType player,
                                                LettersProviderType provider) const {
    auto available = AvailableLettersNotInHands();
    // Providers rely on having at least as many letters as they are asked for: 7 needed with 4
    // available becomes 4.
    const auto count = std::min(neededLetters, available.size());
    return _providers.at(static_cast<std::size_t>(provider))
        ->GetRandomLetters(count, std::move(available), GetLettersInHand(player));
}

std::u16string LetterBankData::AvailableLettersNotInHands() const {
    LetterVector letters;
    for (int x = 1; x < _gridData.Width(); ++x)
        for (int y = 1; y < _gridData.Height(); ++y)
            if (const auto& cell = _gridData[GridPosition(x, y)]; cell.State == CellState::Unfilled)
                letters.Add(cell.CorrectLetter);
    // Three open cells with E and two E's in the hands leave one E to draw.
    for (const auto& hand : _letterHands) letters.Subtract(LetterVector(hand.Letters()));
    return letters.Unpack();
}

}  // namespace quillora::game
