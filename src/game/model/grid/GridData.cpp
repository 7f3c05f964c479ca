/*
 * Prints the cells of a running game, measures its progress and restores them from an earlier
 * copy.
 */
#include "game/model/grid/GridData.h"

#include <algorithm>
#include <stdexcept>

#include "core/extensions/Unicode.h"

namespace quillora::game {

std::string CellData::ToString() const {
    if (State == CellState::Inactive) return " # ";
    if (State == CellState::Unfilled) return " _ ";
    return " " + extensions::ToUtf8(CorrectLetter) + " ";
}

float GridData::FilledPercent() const {
    const auto count = [this](CellState state) {
        return static_cast<float>(std::ranges::count(_cells, state, &CellData::State));
    };
    // Inactive cells count on neither side: 3 filled and 9 unfilled letters give 0.25.
    const float filled = count(CellState::Filled), all = filled + count(CellState::Unfilled);
    return all ? filled / all : 0;
}

// Equal sizes matter because a cell's index is X * height + Y; with another height, the copied
// cells would land at other positions.
void GridData::FillFrom(const GridData& source) {
    if (source._width != _width || source._height != _height)
        throw std::invalid_argument("Source grid dimensions do not match the current grid.");
    _cells = source._cells;
}

std::string GridData::ToString() const {
    std::string text;
    for (int y = 0; y < _height; ++y) {
        for (int x = 0; x < _width; ++x) text += (*this)[GridPosition(x, y)].ToString();
        text += '\n';
    }
    return text;
}

}  // namespace quillora::game
