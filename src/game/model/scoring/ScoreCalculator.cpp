/*
 * Works out the points of a move by trying it on the real grid. `GetScore` fills the cell of each
 * right letter in turn, has `CalculateWordScore` look for words that are complete by then, and
 * empties those cells at the end. `GetDeckBonus` needs only the finished results.
 */
#include "game/model/scoring/ScoreCalculator.h"

#include <algorithm>

#include "game/model/GameInstanceSetup.h"
#include "game/model/scoring/RightLetter.h"

namespace quillora::game {

std::vector<MoveResult> ScoreCalculator::GetScore(std::span<const LetterMove> moves) {
    std::vector<MoveResult> results;
    std::vector<GridPosition> filled;
    for (const LetterMove& move : moves) {
        MoveResult& result = results.emplace_back(MoveResult{.Move = move});
        CellData& cell = _grid[move.Position];
        // The result stays at 0 but is kept, so results and moves match by index.
        if (cell.State != CellState::Unfilled) continue;
        if (!IsRightLetter(move.Letter, cell)) {
            result.CellScore = _rules.ScoreForIncorrectLetter;
            continue;
        }
        result.CellScore = _rules.ScoreForCorrectLetter;
        // Has to come before the word check, which expects this cell to be filled as well.
        cell.State = CellState::Filled;
        filled.push_back(move.Position);
        std::ranges::transform(_wordFinder.GetWordsByPosition(move.Position), result.Words.begin(),
                               [this](const Word& word) { return CalculateWordScore(word); });
    }
    // Lists only what this call filled, so letters placed earlier stay.
    for (const GridPosition position : filled) _grid[position].State = CellState::Unfilled;
    return results;
}

WordScore ScoreCalculator::CalculateWordScore(const Word& word) const {
    const auto isFilled = [this](GridPosition position) { return _grid[position].State == CellState::Filled; };
    const int score = static_cast<int>(word.CellPositions.size()) * _rules.ScoreForEachLetterInWord;
    if (score <= 0 || !std::ranges::all_of(word.CellPositions, isFilled)) return {};
    return {word, score};
}

int GetDeckBonus(std::span<const MoveResult> results, const GameInstanceSetup& setup) {
    const int placed = static_cast<int>(results.size());
    // With a hand of 5, five right letters bring 5 points and four bring 0.
    return setup.DeckBonusEnabled && placed >= setup.LetterHandSize && !HasMistake(results) ? placed : 0;
}

}  // namespace quillora::game
