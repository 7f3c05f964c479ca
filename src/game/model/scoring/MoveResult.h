#pragma once

#include <array>
#include <span>

#include "game/model/grid/WordFinder.h"

namespace quillora::game {

/// A letter that a player puts on the grid.
struct LetterMove {
    char16_t Letter = 0;
    int LetterIndexInHand = -1;  ///< -1 when it comes from no hand on this device
    GridPosition Position;

    std::string ToString() const;
};

struct WordScore {
    game::Word Word;
    int Score = 0;

    std::string ToString() const;
};

/// What one letter of a move has brought.
struct MoveResult {
    LetterMove Move;
    int CellScore = 0;  ///< for the letter itself: below 0 for a wrong one
    int BonusScore = 0;
    std::array<WordScore, 2> Words;  ///< that it completed, across and down; a score of 0 where it didn't

    bool IsRight() const { return CellScore > 0; }
    bool CostsPoints() const { return CellScore < 0; }
    int WordsScore() const { return Words[0].Score + Words[1].Score; }
    int TotalScore() const { return CellScore + BonusScore + WordsScore(); }
    std::string ToString() const;
};

/// A wrong letter among them.
bool HasMistake(std::span<const MoveResult> results);

}  // namespace quillora::game
