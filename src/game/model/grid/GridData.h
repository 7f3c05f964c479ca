#pragma once

#include <string>
#include <vector>

#include "game/model/level/GridPosition.h"

namespace quillora::game {

enum class CellState {
    Inactive = 0,  ///< a clue, an unused cell or the corner
    Unfilled = 1,  ///< a letter that nobody has found yet
    Filled = 3
};

struct CellData {
    char16_t CorrectLetter = 0;  ///< 0 for none
    CellState State = CellState::Inactive;

    std::string ToString() const;
};

/// The cells of a running game. Looping over a grid visits them column by column, without the corner.
class GridData {
public:
    GridData(int width, int height) : _width(width), _height(height), _cells(width * height) {}

    int Width() const { return _width; }
    int Height() const { return _height; }
    bool Contains(GridPosition position) const { return position.X < _width && position.Y < _height; }

    /// Both throw a std::out_of_range outside the grid.
    CellData& operator[](GridPosition position) { return _cells[IndexOf(position)]; }
    const CellData& operator[](GridPosition position) const { return _cells[IndexOf(position)]; }
    auto begin() { return _cells.begin() + 1; }
    auto begin() const { return _cells.begin() + 1; }
    auto end() { return _cells.end(); }
    auto end() const { return _cells.end(); }

    /// Found letters among all letters, from 0 to 1; 0 without letters.
    float FilledPercent() const;
    /// Takes over the cells of an earlier copy. Throws when that has another size.
    void FillFrom(const GridData& source);

    /// A line for each row.
    std::string ToString() const;

private:
    std::size_t IndexOf(GridPosition position) const {
        if (!Contains(position)) [[unlikely]]
            position.FailOutside();
        return position.X * _height + position.Y;
    }

    int _width, _height;
    std::vector<CellData> _cells;
};

}  // namespace quillora::game
