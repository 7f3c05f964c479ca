/*
 * Searches the combinations of a hand for the best move or for one near a wanted score. Both
 * searches let MoveCombinations walk and copy its moves inside the callback, while they belong to
 * the score being judged.
 */
#include "game/model/bots/MoveScoreCalculator.h"

#include <cmath>

#include "game/model/bots/MoveCombinations.h"

namespace quillora::game {

std::vector<MoveResult> MoveScoreCalculator::GetMaxScore(std::u16string_view availableLetters) {
    const bool hasEmptyLetters = availableLetters.find(u'\0') != std::u16string_view::npos;
    MoveCombinations combinations(_grid, _wordFinder, _rules, availableLetters, hasEmptyLetters);
    std::vector<LetterMove> best;
    int bestScore = 0;
    bool isFirst = true;
    combinations.Walk([&](int score) {
        // The first combination is kept even if it scores 0; later ones must score strictly more,
        // so the earliest of equals wins.
        if (std::exchange(isFirst, false) || score > bestScore) {
            bestScore = std::max(score, 0);
            best = combinations.Moves();
        }
        return false;
    });
    return _scoreCalculator.GetScore(best);
}

std::vector<LetterMove> MoveScoreCalculator::GetMovesForScore(std::u16string_view availableLetters, int min,
                                                              int max) const {
    MoveCombinations combinations(_grid, _wordFinder, _rules, availableLetters, true);
    const float middle = static_cast<float>(min + max) * 0.5f;
    std::vector<LetterMove> closest;
    float smallestDistance = std::numeric_limits<float>::infinity();
    combinations.Walk([&](int score) {
        // Skips the combination that leaves all letters in the hand, so the result is empty when
        // nothing scores.
        if (score <= 0) return false;
        const bool isInside = min <= score && score <= max;
        const float distance = std::abs(static_cast<float>(score) - middle);
        // For 5 to 7 the middle is 6: a 4 is replaced by a 7, which also ends the walk, though a 6
        // might follow.
        if (isInside || distance < smallestDistance) {
            smallestDistance = distance;
            closest = combinations.Moves();
        }
        return isInside;
    });
    return closest;
}

}  // namespace quillora::game
