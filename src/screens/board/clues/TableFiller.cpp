/*
 * Colours a set of cells one at a time, choosing first the cell and then its colour. The next cell
 * is the one whose row and column already show the most different colours, before its choice
 * shrinks further. Its colour is then ranked by clashes in line, by clashes across corners and by
 * how often it has been used. A colour once given is never changed, so the order of the choices
 * shapes the result.
 */
#include "screens/board/clues/TableFiller.h"

#include <algorithm>
#include <optional>
#include <stdexcept>
#include <utility>

namespace quillora::board {

namespace {

// A cell shares a line with itself too. That adds one to every cell's inLine, and nothing to
// NeighbourColors, which is asked about cells without a colour.
bool ShareLine(TableCell a, TableCell b) {
    return a.R == b.R || a.C == b.C;
}

bool TouchDiagonally(TableCell a, TableCell b) {
    return std::abs(a.R - b.R) == 1 && std::abs(a.C - b.C) == 1;
}

/// Greedy: always the cell with the least choice left.
class Colouring {
public:
    explicit Colouring(const TableFillerSetup& setup)
        : _setup(setup), _colors(setup.Cells.size()), _usage(setup.ColorCount) {}

    std::vector<TableFillerResult> Run() {
        for (std::size_t done = 0; done < _colors.size(); ++done) {
            const std::size_t cell = MostConstrainedCell();
            _colors[cell] = BestColor(cell);
            ++_usage[*_colors[cell]];
        }
        std::vector<TableFillerResult> results;
        // Each round of the loop above colours one more cell, so by now all of them have a value.
        for (std::size_t i = 0; i < _colors.size(); ++i)
            results.push_back({_setup.Cells[i].R, _setup.Cells[i].C, *_colors[i]});
        return results;
    }

private:
    /// For each colour, how many of the cell's neighbours have it.
    std::vector<int> NeighbourColors(std::size_t cell, bool (*areNeighbours)(TableCell, TableCell)) const {
        std::vector<int> counts(_setup.ColorCount);
        for (std::size_t other = 0; other < _colors.size(); ++other)
            if (_colors[other] && areNeighbours(_setup.Cells[cell], _setup.Cells[other])) ++counts[*_colors[other]];
        return counts;
    }

    std::size_t MostConstrainedCell() const {
        std::size_t best = 0;
        // Below any real rank, so the first uncoloured cell is always taken.
        std::pair<long, long> bestRank{-1, -1};
        for (std::size_t cell = 0; cell < _colors.size(); ++cell) {
            if (_colors[cell]) continue;
            // The number of different colours in its lines: with 5 colours and counts of 2, 0, 1,
            // 0, 0 it is 5 - 3 = 2.
            const long saturation = _setup.ColorCount - std::ranges::count(NeighbourColors(cell, ShareLine), 0);
            const long inLine = std::ranges::count_if(
                _setup.Cells, [&](TableCell other) { return ShareLine(_setup.Cells[cell], other); });
            // On a tie the earlier cell stays, which keeps the result repeatable.
            if (std::pair(saturation, inLine) <= bestRank) continue;
            best = cell;
            bestRank = {saturation, inLine};
        }
        return best;
    }

    bool IsAtHeadOfLine(TableCell cell, int color) const {
        // FirstRow needs an entry for each cell's column and FirstCol one for its row; `at` throws
        // otherwise.
        if (_setup.FirstRow.at(cell.C) == color || _setup.FirstCol.at(cell.R) == color) return true;
        // A cell in row 0 or column 0 is in line with all the colours of that first row or column,
        // not just one head.
        return (cell.R == 0 && std::ranges::count(_setup.FirstRow, color) > 0) ||
               (cell.C == 0 && std::ranges::count(_setup.FirstCol, color) > 0);
    }

    int BestColor(std::size_t cell) const {
        const auto inLine = NeighbourColors(cell, ShareLine), diagonal = NeighbourColors(cell, TouchDiagonally);
        const auto rank = [&](int color) {
            const bool forbidden = inLine[color] > 0 || IsAtHeadOfLine(_setup.Cells[cell], color);
            // Tuples compare from the left, and false comes before true. An allowed colour with no
            // diagonal match and 4 uses, (false, 0, 4), beats one with a match and no uses,
            // (false, 1, 0). If all are forbidden, the one least repeated in line wins.
            return std::tuple(forbidden, forbidden ? inLine[color] : diagonal[color], _usage[color]);
        };
        int best = 0;
        for (int color = 1; color < _setup.ColorCount; ++color)
            if (rank(color) < rank(best)) best = color;
        return best;
    }

    const TableFillerSetup& _setup;
    std::vector<std::optional<int>> _colors;  // of each cell
    std::vector<int> _usage;                  // of each colour
};

}  // namespace

TableFillerSetup::TableFillerSetup(std::vector<TableCell> cells, std::vector<int> firstRow, std::vector<int> firstCol,
                                   int colorCount)
    : Cells(std::move(cells)), FirstRow(std::move(firstRow)), FirstCol(std::move(firstCol)), ColorCount(colorCount) {
    // BestColor starts from colour 0 unchecked, so there must be at least one.
    if (colorCount <= 0) throw std::out_of_range("colorCount");
}

std::vector<TableFillerResult> TableFiller::FillSelectedCells(const TableFillerSetup& setup) {
    return Colouring(setup).Run();
}

}  // namespace quillora::board
