/*
 * Finds the words across and down through each cell once, when the game's grid is set up, and
 * files them by cell and by length.
 */
#include "game/model/grid/WordFinder.h"

#include "core/extensions/Collections.h"

namespace quillora::game {

namespace {

Word GetWordByCellPosition(const GridData& grid, GridPosition position, bool isHorizontal) {
    const auto isLetter = [&](GridPosition at) { return grid.Contains(at) && grid[at].State != CellState::Inactive; };
    if (!isLetter(position)) return {{}, {position}};

    GridPosition at = position;
    // Steps back past the first letter, then collects forward. From x = 3 in a word at 2 to 4, it
    // stops at 1 and gathers 2, 3 and 4.
    std::uint8_t& coordinate = isHorizontal ? at.X : at.Y;
    // Below 0 the coordinate becomes 255, which no grid contains.
    do --coordinate;
    while (isLetter(at));
    Word word;
    for (++coordinate; isLetter(at); ++coordinate) {
        word.Text += grid[at].CorrectLetter;
        word.CellPositions.push_back(at);
    }
    return word;
}

}  // namespace

WordFinder::WordFinder(const GridData& grid) : _width(grid.Width()) {
    for (int y = 0; y < grid.Height(); ++y)
        for (int x = 0; x < _width; ++x) {
            const GridPosition position(x, y);
            const auto& words = _words.emplace_back(
                std::array{GetWordByCellPosition(grid, position, true), GetWordByCellPosition(grid, position, false)});
            // A word of five letters is found from each of its five cells, but AddOnce keeps one,
            // since words are equal by position.
            for (const Word& word : words)
                if (!word.Text.empty()) extensions::AddOnce(_lengthMap[word.CellPositions.size()], word);
        }
}

}  // namespace quillora::game
