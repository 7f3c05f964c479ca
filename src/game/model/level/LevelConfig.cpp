/*
 * Turns the cell records of a level file into the grid that is played, and refuses a level that
 * fails its checks. The constructor checks the size and the number of records first, then
 * configures the cells row by row, and only then marks the open letters among them. The corner has
 * no entry in `_cells`, so a cell's index is row * width + column - 1, both here and in `GetCell`.
 */
#include "game/model/level/LevelConfig.h"

#include "engine/assets/Assets.h"

namespace quillora::game {

namespace {

void Require(bool isRight, std::string_view reason) {
    if (!isRight) throw std::invalid_argument(std::string(reason));
}

CellConfigData Configure(const LevelCellRecord& cell, GridPosition position, engine::AssetSource* file) {
    CellConfigData config{.Position = position, .Letter = cell.Letter};
    // A letter wins over clues: texts and picture of the same record are ignored.
    if (config.Letter) return config;
    config.TextHint1 = cell.Text;
    config.TextHint2 = cell.TextOfBelow;
    if (!cell.Icon.empty()) {
        Require(file != nullptr, "a clue has no picture");
        config.ImageHint = dynamic_cast<engine::Sprite*>(&file->resolve(cell.Icon, engine::typeOf<engine::Sprite>()));
    }
    const bool runsRight = cell.Direction == HintDirection::Right || cell.Direction == HintDirection::Both;
    // Stays 0 for `Both`, because the first of two clues is the one that runs right.
    config.Hint1Direction = config.IsHint() && !runsRight;
    return config;
}

}  // namespace

LevelConfig::LevelConfig(const kelda::vexa::VexaLevel& vexaData, std::uint8_t quality, engine::Vec2i size,
                         const LevelBundleDataRecord& levelData, std::string analyticsId, engine::AssetSource* file)
    : VexaData(vexaData), Quality(quality), Size(size), AnalyticsId(std::move(analyticsId)) {
    constexpr int maxSide = 255;  // positions are stored in a byte for each side
    Require(std::min(size.x, size.y) > 1 && std::max(size.x, size.y) <= maxSide, "the grid has no such size");
    // A grid of 5 by 4 needs 19 records.
    const auto count = static_cast<std::size_t>(size.x * size.y - 1);
    Require(levelData.Cells.size() == count, "the number of cells doesn't fit the grid");
    Require(!levelData.PrefilledVariants.empty(), "no letters are open");

    _cells.reserve(count);
    for (const auto& cell : levelData.Cells) {
        // Counts from 1 to skip the corner: at width 5 the fifth record has index 5 and lands on X
        // 0, Y 1.
        const int index = static_cast<int>(_cells.size()) + 1;
        _cells.push_back(Configure(cell, GridPosition(index % size.x, index / size.x), file));
    }
    // Only the first variant is played, whatever its difficulty.
    for (const auto encoded : levelData.PrefilledVariants.front().PrefilledCells) {
        // 515 is 2 * 256 + 3, so X 3, Y 2; at width 5 that is entry 12.
        const GridPosition position(encoded);
        Require(position != GridPosition::Zero && position.X < size.x && position.Y < size.y,
                "an open letter lies outside the grid");
        auto& cell = _cells[position.Y * size.x + position.X - 1];
        // Such a letter is never dealt, so the game would never end.
        Require(!cell.Letter || (position.X && position.Y), "an open letter lies on the edge where only clues may be");
        cell.IsPreFilled = false;
    }
    // The list may be empty or name only cells without a letter, which `OpenCellsCount` doesn't
    // count.
    Require(OpenCellsCount() > 0, "no letters are open");
}

const CellConfigData* LevelConfig::GetCell(GridPosition position) const {
    if (position == GridPosition::Zero || position.X >= Size.x || position.Y >= Size.y) return nullptr;
    return &_cells[position.Y * Size.x + position.X - 1];
}

int LevelConfig::OpenCellsCount() const {
    return static_cast<int>(
        std::ranges::count_if(_cells, [](const auto& cell) { return cell.Letter && !cell.IsPreFilled; }));
}

}  // namespace quillora::game
