#pragma once

#include <vector>

namespace quillora::board {

struct TableCell {
    int R = 0, C = 0;  ///< row and column
};

/// Colours are numbers from 0.
struct TableFillerSetup {
    /// Throws a std::out_of_range without colours.
    TableFillerSetup(std::vector<TableCell> cells, std::vector<int> firstRow, std::vector<int> firstCol,
                     int colorCount);

    std::vector<TableCell> Cells;
    std::vector<int> FirstRow, FirstCol;  ///< the colour at the head of each column, and of each row
    int ColorCount;
};

struct TableFillerResult {
    int R = 0, C = 0, Value = 0;
};

namespace TableFiller {
/// Colours the cells so that, as far as the colours reach, none repeats in a row or column or across a corner, and all
/// are used about equally. In the order of the cells, on which the result depends.
std::vector<TableFillerResult> FillSelectedCells(const TableFillerSetup& setup);
}  // namespace TableFiller

}  // namespace quillora::board
