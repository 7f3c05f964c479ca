/*
 * Prepares the tables that let Walk score each placement step by step instead of from scratch. The
 * constructor lists the cells that fit each letter and counts the open cells of each word; Walk
 * lowers and restores these counts as it places and removes letters. Moves turns the current
 * choice into a list.
 */
#include "game/model/bots/MoveCombinations.h"

#include "game/model/scoring/RightLetter.h"

namespace quillora::game {

MoveCombinations::MoveCombinations(const GridData& grid, const WordFinder& wordFinder, const RulesConfig& rules,
                                   std::u16string_view letters, bool emptyMovesEnabled)
    : _letters(letters),
      _scoreForCorrectLetter(rules.ScoreForCorrectLetter),
      _places(letters.size()),
      _chosen(letters.size()),
      _lettersOnCell(grid.Width() * grid.Height()),
      _words(_lettersOnCell.size() * 2) {
    // A letter that stays in the hand lies on the corner, which is taken by another: so it brings nothing.
    _lettersOnCell[0] = 1;
    if (emptyMovesEnabled)
        for (auto& places : _places) places.push_back({GridPosition::Zero, 0, {}});

    for (int x = 0; x < grid.Width(); ++x)
        for (int y = 0; y < grid.Height(); ++y) {
            const GridPosition position(x, y);
            if (grid[position].State != CellState::Unfilled) continue;

            // A word has the number of its first cell.
            const auto numberOf = [&](GridPosition cell) { return cell.Y * grid.Width() + cell.X; };
            Place place{position, numberOf(position), {}};
            for (const int direction : {0, 1}) {
                const auto& cells = wordFinder.GetWordsByPosition(position)[direction].CellPositions;
                // In a grid 10 wide, a word starting at X 3, Y 2 has cell number 23, so it gets 46
                // or 47 depending on its direction.
                place.words[direction] = numberOf(cells.front()) * 2 + direction;
                auto& word = _words[place.words[direction]];
                // Each open cell adds one to both of its words, so after the loops this is the
                // number of letters still needed.
                ++word.missing;
                word.score = static_cast<int>(cells.size()) * rules.ScoreForEachLetterInWord;
            }
            // A cell is offered to every slot with the right letter, so two equal letters can land
            // on it together; Fill pays only for the first.
            for (std::size_t slot = 0; slot < letters.size(); ++slot)
                if (IsRightLetter(letters[slot], grid[position])) _places[slot].push_back(place);
        }
}

std::vector<LetterMove> MoveCombinations::Moves() const {
    std::vector<LetterMove> moves;
    for (std::size_t slot = 0; slot < _chosen.size(); ++slot)
        if (_chosen[slot] != GridPosition::Zero)
            moves.push_back({_letters[slot], static_cast<int>(slot), _chosen[slot]});
    return moves;
}

}  // namespace quillora::game
