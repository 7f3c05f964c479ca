#pragma once

#include <span>

#include "game/model/config/BalanceConfig.h"
#include "game/model/scoring/MoveResult.h"

namespace quillora::game {

struct GameInstanceSetup;

/// Tells what letters are worth before anybody places them.
class ScoreCalculator {
public:
    ScoreCalculator(GridData& grid, const WordFinder& wordFinder, const RulesConfig& rules)
        : _grid(grid), _wordFinder(wordFinder), _rules(rules) {}

    /// One result for each letter. A word that several of them complete together counts for the last.
    std::vector<MoveResult> GetScore(std::span<const LetterMove> moves);

private:
    WordScore CalculateWordScore(const Word& word) const;

    GridData& _grid;  // filled while a move is tried, and cleared again
    const WordFinder& _wordFinder;
    const RulesConfig _rules;
};

/// For placing all letters of the hand rightly, where the game gives points for that.
int GetDeckBonus(std::span<const MoveResult> results, const GameInstanceSetup& setup);

}  // namespace quillora::game
