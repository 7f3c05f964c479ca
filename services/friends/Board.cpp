/*
 * Turns a level bundle into a grid of letters and applies the rules to it: opens cells, deals
 * hands and scores moves. A Board doesn't change once it is built; the state of a game lives in
 * the cells string and the hands, which callers pass in and get back changed. That string must
 * have the length of newCells, one character for each cell, row by row.
 */
#include "services/friends/Board.h"

#include "engine/assets/Bundle.h"
#include "game/model/config/BalanceConfig.h"
#include "game/model/level/LevelConfig.h"
#include "game/model/scoring/ScoreCalculator.h"
#include "storage/record/GeneratedContainer.h"

namespace services {

using namespace quillora;
using game::CellState;
using game::GridPosition;

namespace {

template <class Record>
Record read(const engine::Bundle& file, const std::string& name) {
    return storage::GeneratedContainer<Record>::DeserializeContainer(file.read(name).value()).value();
}

game::LevelConfig loadLevel(const Content& content, std::uint32_t id, std::uint32_t version) {
    const auto bytes = content.read(fmt::format("levels/1/{}/{}/level.bundle", id, version)).value();
    const auto all = std::as_bytes(std::span(bytes));
    const auto file = engine::Bundle::fromMemory({all.begin(), all.end()});
    // The description has to be read first, as it names the entry that holds the cells.
    const auto description = read<game::LevelBundleRecord>(*file, game::levelBundleName);
    auto data = read<game::LevelBundleDataRecord>(*file, description.LevelBundleDataPath);
    for (auto& cell : data.Cells) cell.Icon.clear();  // nobody looks at the clues here
    return {{id, version, 0}, 1, {description.Width, description.Height}, data, ""};
}

game::GridData gridOf(const game::LevelConfig& level) {
    game::GridData grid(level.Size.x, level.Size.y);
    for (const game::CellConfigData& cell : level.Cells())
        grid[cell.Position] = {cell.Letter, !cell.Letter       ? CellState::Inactive
                                            : cell.IsPreFilled ? CellState::Filled
                                                               : CellState::Unfilled};
    return grid;
}

}  // namespace

// _grid must stay declared before _newCells, whose length comes from the finished grid. Prefilled
// cells keep their '#', so open refuses them.
Board::Board(const Content& content, std::uint32_t levelId, std::uint32_t version)
    : _grid(gridOf(loadLevel(content, levelId, version))), _newCells(std::size_t(width()) * height(), '#') {
    for (int y = 0; y < height(); ++y)
        for (int x = 0; x < width(); ++x)
            if (_grid[GridPosition(x, y)].State == CellState::Unfilled) _newCells[indexOf({x, y})] = '0';
}

bool Board::open(std::string& cells, int column, int row) const {
    if (column >= width() || row >= height()) return false;
    char& cell = cells[indexOf({column, row})];
    // The old character decides, so a cell opens once: '0' turns into '1' and answers true, and
    // the next call finds '1' and answers false.
    return std::exchange(cell, cell == '0' ? '1' : cell) == '0';
}

void Board::refill(Hand& hand, const Hand& otherHand, const std::string& cells, std::mt19937& random) const {
    std::vector<std::int32_t> free;
    for (int y = 0; y < height(); ++y)
        for (int x = 0; x < width(); ++x)
            if (cells[indexOf({x, y})] == '0') free.push_back(_grid[GridPosition(x, y)].CorrectLetter);
    // Each held letter takes out one equal letter, not all: with A, A and B open, and A and B
    // held, one A is left to draw. Empty places are 0 and match nothing.
    for (const Hand* held : {&std::as_const(hand), &otherHand})
        for (const std::int32_t letter : *held)
            if (const auto found = std::ranges::find(free, letter); found != free.end()) free.erase(found);
    std::ranges::shuffle(free, random);
    hand.resize(HandSize);
    for (std::int32_t& place : hand) {
        if (place || free.empty()) continue;
        place = free.back();
        free.pop_back();
    }
}

int Board::play(std::string& cells, Hand& hand, int letters) const {
    game::GridData grid = _grid;
    // Found cells must be filled in before the words and the calculator are built from the grid.
    for (int y = 0; y < height(); ++y)
        for (int x = 0; x < width(); ++x)
            if (cells[indexOf({x, y})] == '1') grid[GridPosition(x, y)].State = CellState::Filled;
    const game::WordFinder words(grid);
    game::ScoreCalculator calculator(grid, words, game::RulesConfig::CreateDefault());

    int score = 0;
    for (std::int32_t& letter : hand) {
        if (!letter || letters <= 0) continue;
        // The first open cell with this letter takes it; at width 5, index 17 is column 2 of row
        // 3. A letter that finds no cell stays in the hand and doesn't use up one of the letters
        // allowed.
        for (std::size_t i = 0; i < cells.size(); ++i) {
            const GridPosition cell(static_cast<int>(i) % width(), static_cast<int>(i) / width());
            if (cells[i] != '0' || grid[cell].CorrectLetter != letter) continue;
            const game::LetterMove move{static_cast<char16_t>(letter), -1, cell};
            score += calculator.GetScore({&move, 1}).front().TotalScore();
            grid[cell].State = CellState::Filled;
            cells[i] = '1';
            letter = 0;
            --letters;
            break;
        }
    }
    return score;
}

}  // namespace services
