#pragma once

#include "game/model/scoring/ScoreCalculator.h"

namespace quillora::game {

/// What a move brings, and which moves a hand has. The best one and the first of equals are found for certain: all
/// combinations are looked at, in an order that never changes.
class MoveScoreCalculator {
public:
    MoveScoreCalculator(GridData& grid, const WordFinder& wordFinder, const RulesConfig& rules)
        : _grid(grid), _wordFinder(wordFinder), _rules(rules), _scoreCalculator(grid, wordFinder, rules) {}

    MoveResult GetScore(const LetterMove& move) { return _scoreCalculator.GetScore({&move, 1}).front(); }
    /// The best move, with what each letter brings. A full hand has one only when all of its letters have a cell; two
    /// equal letters may then share one.
    std::vector<MoveResult> GetMaxScore(std::u16string_view availableLetters);
    /// The first move that scores from `min` to `max`, else the one that comes closest to the middle.
    std::vector<LetterMove> GetMovesForScore(std::u16string_view availableLetters, int min, int max) const;

private:
    const GridData& _grid;
    const WordFinder& _wordFinder;
    const RulesConfig _rules;
    ScoreCalculator _scoreCalculator;
};

}  // namespace quillora::game
