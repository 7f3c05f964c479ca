#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "game/model/grid/GridData.h"

namespace quillora::game {

/// Letters that stand in a row. Words are equal when they stand in the same place.
struct Word {
    std::u16string Text;
    std::vector<GridPosition> CellPositions;  ///< from the first letter to the last

    friend bool operator==(const Word& a, const Word& b) { return a.CellPositions == b.CellPositions; }
};

/// The words of a grid, which stay the same for the whole game: every run of letters that can't be made longer, also
/// one of a single letter.
class WordFinder {
public:
    explicit WordFinder(const GridData& grid);

    /// The word across and the word down through a cell of the grid; without text where no letter is.
    const std::array<Word, 2>& GetWordsByPosition(GridPosition position) const {
        const std::size_t index = position.Y * _width + position.X;
        if (position.X >= _width || index >= _words.size()) position.FailOutside();
        return _words[index];
    }
    /// The words by their number of letters, each once.
    const std::map<std::size_t, std::vector<Word>>& LengthMap() const { return _lengthMap; }

private:
    int _width;
    std::vector<std::array<Word, 2>> _words;
    std::map<std::size_t, std::vector<Word>> _lengthMap;
};

}  // namespace quillora::game
