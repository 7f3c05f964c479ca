/*
 * Checks how a level is built from stored cells, a size and a list of encoded positions. The cells
 * run row by row but leave out the corner, so index i in storage is cell i + 1 of the grid. A
 * level that breaks a rule is refused in the constructor with std::invalid_argument, whose text
 * names the reason.
 */
#include "TestGame.h"

using namespace quillora;
using namespace quillora::game;
using test::LevelData;

namespace {

constexpr kelda::vexa::VexaLevel level{7, 1, 0};

TEST(LevelTest, CellsFollowEachOtherRowByRowAfterTheCorner) {
    auto data = LevelData({u"#####", u"#CaT.", u"#OX##", u"#####"});
    // Index 4 is cell 5 of the grid, which in rows of five is (0, 1); index 3 is (4, 0).
    data.Cells[4] = {.Direction = HintDirection::Both, .Text = "pet", .TextOfBelow = "sound"};  // under the corner
    data.Cells[3] = {.Direction = HintDirection::Bottom, .Text = "down"};
    // The clue's own position is listed too, yet the count below stays 4: C, T, O and X.
    data.PrefilledVariants[0].PrefilledCells.push_back(GridPosition(0, 1).Encoded());
    const LevelConfig config(level, 1, {5, 4}, data, "seven");

    EXPECT_EQ(config.Cells().front().Position, GridPosition(1, 0));
    EXPECT_EQ(config.Cells().back().Position, GridPosition(4, 3));
    const auto& clues = *config.GetCell({0, 1});
    EXPECT_TRUE(clues.IsDoubleTextHint());
    EXPECT_EQ(clues.TextHint1 + clues.TextHint2, "petsound");
    EXPECT_EQ(clues.Hint1Direction, 0);
    EXPECT_EQ(config.GetCell({4, 0})->Hint1Direction, 1);
    EXPECT_EQ(config.OpenCellsCount(), 4);
    EXPECT_TRUE(config.GetCell({2, 1})->IsPreFilled);
    EXPECT_EQ(config.GetCell({0, 0}), nullptr);
    // As an index, column 5 of row 1 would be 10, which is the cell (0, 2), so the column has to
    // be checked on its own.
    EXPECT_EQ(config.GetCell({5, 1}), nullptr);
}

TEST(LevelTest, LevelsThatCannotBePlayedToTheirEndAreRefused) {
    // Two negative sides multiply to 9 just as 3 by 3 does, so the product alone isn't enough, and
    // 300 columns don't fit the byte a stored column has. The listed positions 0, 3 and 3 * 256
    // are the corner, the first column past the right and the first row past the bottom.
    const std::vector<std::pair<const char*, std::function<void(LevelBundleDataRecord&, engine::Vec2i&)>>> faults{
        {"size", [](auto&, auto& size) { size = {0, 0}; }},
        {"size", [](auto&, auto& size) { size = {-3, -3}; }},
        {"size", [](auto&, auto& size) { size = {300, 3}; }},
        {"number", [](auto&, auto& size) { size = {3, 4}; }},
        {"number", [](auto& data, auto&) { data.Cells.pop_back(); }},
        {"open", [](auto& data, auto&) { data.PrefilledVariants.clear(); }},
        {"open", [](auto& data, auto&) { data.PrefilledVariants[0].PrefilledCells.clear(); }},
        {"outside", [](auto& data, auto&) { data.PrefilledVariants[0].PrefilledCells.push_back(0); }},
        {"outside", [](auto& data, auto&) { data.PrefilledVariants[0].PrefilledCells.push_back(3); }},
        {"outside", [](auto& data, auto&) { data.PrefilledVariants[0].PrefilledCells.push_back(3 * 256); }},
        {"edge",
         [](auto& data, auto&) {
             // Position 1 is (1, 0), the cell of Cells[0], so this puts a letter into the top row.
             data.Cells[0].Letter = u'A';
             data.PrefilledVariants[0].PrefilledCells.push_back(1);
         }},
        {"picture", [](auto& data, auto&) { data.Cells[0].Icon = "tree"; }},
    };
    for (const auto& [reason, spoil] : faults) {
        auto data = LevelData({u"###", u"#AB", u"#C#"});
        engine::Vec2i size{3, 3};
        // Shows that the level is sound before it is spoiled, so the refusal comes from the fault.
        EXPECT_NO_THROW(LevelConfig(level, 1, size, data, ""));
        spoil(data, size);
        try {
            LevelConfig(level, 1, size, data, "");
            ADD_FAILURE() << reason;
        } catch (const std::invalid_argument& error) {
            EXPECT_NE(std::string(error.what()).find(reason), std::string::npos) << error.what();
        }
    }
}

TEST(LevelTest, PositionsAreStoredWithTheColumnInTheLowByte) {
    // 2 * 256 + 3 = 515.
    EXPECT_EQ(GridPosition(3, 2).Encoded(), 515);
    EXPECT_EQ(GridPosition(std::uint16_t{515}), GridPosition(3, 2));
    EXPECT_EQ(GridPosition(3, 2).ToString(), "(X:3,Y:2)");
}

}  // namespace
