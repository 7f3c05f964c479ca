#pragma once

#include <random>

#include "game/model/GameTypes.h"
#include "game/model/grid/WordFinder.h"
#include "services/Content.h"

namespace services {

/// A level as the game server sees it: its letters, and what a move of somebody who knows them is worth.
class Board {
public:
    using Hand = std::vector<std::int32_t>;  ///< a letter for each place, 0 for an empty one
    static constexpr std::size_t HandSize = 5;

    /// One that ships with the game. Throws when there is none.
    Board(const Content& content, std::uint32_t levelId, std::uint32_t version);

    int width() const { return _grid.Width(); }
    int height() const { return _grid.Height(); }
    /// Cells as they are stored: '0' for a letter that nobody has found, '1' for a found one, '#' for all others.
    const std::string& newCells() const { return _newCells; }
    /// False for a cell that isn't open, or not there.
    bool open(std::string& cells, int column, int row) const;
    static bool isFull(const std::string& cells) { return cells.find('0') == cells.npos; }

    /// Draws letters that no hand holds yet into the empty places.
    void refill(Hand& hand, const Hand& otherHand, const std::string& cells, std::mt19937& random) const;
    /// Places so many letters of the hand rightly, at most, and answers what that scores.
    int play(std::string& cells, Hand& hand, int letters) const;

private:
    std::size_t indexOf(quillora::game::GridPosition cell) const { return cell.X + std::size_t(cell.Y) * width(); }

    quillora::game::GridData _grid;
    std::string _newCells;
};

}  // namespace services
