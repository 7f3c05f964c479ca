/*
 * Checks the clue cells of a crossword board: their colours, texts, arrows, enlargement and line
 * breaks. Most tests deal the small German level that the fixture builds, then look at the views
 * that the grid's builders made of it. Time moves only through `step()`, so what is animated is
 * checked after a step long enough for it. The last test leaves that level behind and puts the
 * clues of all shipped level bundles through two of its views.
 */
#include "engine/assets/Bundle.h"
#include "screens/board/Table.h"
#include "screens/board/clues/GridArrowsBuilder.h"
#include "screens/board/clues/GridStaticCellsBuilder.h"
#include "screens/board/clues/HintsEnlarger.h"
#include "storage/record/GeneratedContainer.h"

namespace quillora::board::test {
namespace {

using engine::Color;
using game::GridPosition;
using game::HintDirection;

// In the first case the top row counts 0 1 2 0, and the left column goes on from its start index 1
// with 2 and 0. The inner clue at (2, 1) has 2 both above it and to its left, so it gets 0; the
// one at (1, 2) has 1 and 0, so it gets 2. The next two cases differ only in the order of the
// inner clues, which changes the result once two colours can't keep all of them apart.
TEST(ClueColorsTest, EdgesWalkThePaletteAndInnerCluesAvoidTheirLines) {
    const struct {
        int colors, columnStart;
        engine::Vec2i size;
        std::vector<GridPosition> inner;
        std::string expected;  // row by row
    } cases[] = {
        {3, 1, {4, 3}, {{2, 1}, {1, 2}}, "0120 2.0. 02.. "},
        {2, 0, {3, 3}, {{1, 1}, {2, 1}}, "010 101 0.. "},
        {2, 0, {3, 3}, {{2, 1}, {1, 1}}, "010 110 0.. "},
        {1, 0, {2, 2}, {{1, 1}}, "00 00 "},
        {0, 0, {2, 2}, {{1, 1}}, "99 99 "},
    };
    for (const auto& [count, columnStart, size, inner, expected] : cases) {
        HintBackgroundStyleSettings settings{.DefaultColor = {9}, .FirstColumnStartIndex = columnStart};
        // The red channel carries the index in the palette, so that each colour can be drawn as
        // one digit; 9 is the default, for an empty palette.
        for (int i = 0; i < count; ++i) settings.ColorsPool.push_back({float(i)});
        const auto colors = GridHintsBackgroundColorProvider(settings, size).GetColors(inner);
        std::string drawn;
        for (int y = 0; y < size.y; ++y, drawn += ' ')
            for (int x = 0; x < size.x; ++x) {
                const auto found = colors.find(GridPosition(x, y).Encoded());
                drawn += found == colors.end() ? '.' : char('0' + found->second.r);
            }
        EXPECT_EQ(drawn, expected);
    }
}

class CluesTest : public TableTest {
protected:
    CluesTest() {
        auto data = game::test::LevelData({u"####", u"#CAt", u"##OX", u"#WET"});
        // The corner (0, 0) has no entry, which shifts every index by one: (1, 0) is entry 0 and
        // (0, 1) is entry 3.
        const auto at = [&](int x, int y) -> auto& { return data.Cells[y * 4 + x - 1]; };
        at(1, 0) = {.Direction = HintDirection::Bottom, .Text = "Gruß"};
        at(3, 0) = {.Direction = HintDirection::Bottom, .Icon = "board/sand/starfish"};
        at(0, 1) = {.Direction = HintDirection::Right, .Text = "Pet"};
        at(1, 2) = {.Direction = HintDirection::Both, .Text = "Bull", .TextOfBelow = "West"};
        setup.LevelConfig = std::make_shared<game::LevelConfig>(kelda::vexa::VexaLevel{1, 1, 0}, 1, engine::Vec2i{4, 4},
                                                                data, "1", &engine::app().assets().files());
        setup.Locale = "de-DE";
    }

    AbstractHintView& Clue(int x, int y) const {
        for (IHintView* clue : Part<GridStaticCellsBuilder>().HintViews())
            if (clue->GridPosition() == GridPosition(x, y)) return dynamic_cast<AbstractHintView&>(*clue);
        throw std::logic_error("No clue there");
    }
    // Also checks that each arrow lies within the slot it is listed for, so a right type in a
    // wrong place fails too.
    std::vector<GridArrowType> ArrowsAt(int x, int y) const {
        std::vector<GridArrowType> types;
        for (const GridHintArrow& arrow : board.GridView->GridArrowsBuilder().GetArrowsForLetter({x, y})) {
            EXPECT_TRUE(Slot(x, y).IsScreenPointInside(Spot(arrow.Image)));
            types.push_back(arrow.ArrowType);
        }
        return types;
    }
};

TEST_F(CluesTest, EachKindShowsItsContentAndItsArrowsAlsoAfterARebuild) {
    Deal();
    // The slots are built a second time before anything is checked, so clues or arrows that were
    // lost or doubled by it would show.
    board.GridView->RebuildLetterSlots();

    EXPECT_EQ(Part<GridStaticCellsBuilder>().HintViews().size(), 5u);
    // Capitals follow the locale of the setup, and the one letter ß becomes two.
    EXPECT_EQ(Clue(1, 0).getInChildren<engine::Label>()->text(), "GRUSS");
    EXPECT_EQ(Clue(1, 2).object().allInChildren<engine::Label>().at(1)->text(), "WEST");
    EXPECT_EQ(Clue(3, 0).object().allInChildren<engine::Image>().back()->sprite()->name(), "board/sand/starfish");
    using enum GridArrowType;
    // The clue above and the clue to the left both start their word in this cell, so it has two
    // arrows.
    EXPECT_EQ(ArrowsAt(1, 1), (std::vector{Bottom, Right}));
    EXPECT_EQ(ArrowsAt(3, 1), std::vector{Bottom});
    // The clue at (1, 2) serves two words: the one to its right starts here, the one below it
    // starts at (1, 3).
    EXPECT_EQ(ArrowsAt(2, 2), std::vector{TopRight});
    EXPECT_EQ(ArrowsAt(1, 3), std::vector{Bottom});
    EXPECT_TRUE(ArrowsAt(2, 1).empty());
}

TEST_F(CluesTest, APressEnlargesOneClueAtATimeWithinTheScreen) {
    Deal();
    auto& enlarger = Part<HintsEnlarger>();
    enlarger.Initialize(board);
    enlarger.Enable();
    auto &left = Clue(0, 1), &right = Clue(3, 0);
    // The faces and their places are taken before the first tap, because an enlarged face is moved
    // out of its clue and `child(0)` would no longer find it.
    auto &leftFace = left.object().child(0).rect(), &rightFace = right.object().child(0).rect();
    const engine::Rect leftCell = leftFace.worldRectangle(), rightCell = rightFace.worldRectangle();
    const auto tapAndWait = [&](Spot spot) { tap(spot), step(0.4f); };

    tapAndWait(left);
    EXPECT_NEAR(leftFace.worldRectangle().width, 2 * leftCell.width, 0.1f);
    EXPECT_NEAR(leftFace.worldRectangle().x, leftCell.x, 0.1f);
    tapAndWait(right);
    EXPECT_TRUE(IsAt(leftFace, left));
    // A clue in the last column grows to the left, so its left edge moves by one cell width; the
    // one in the first column kept its left edge.
    EXPECT_NEAR(rightFace.worldRectangle().x, rightCell.x - rightCell.width, 0.1f);
    tapAndWait(right);
    EXPECT_EQ(rightFace.parent(), &right.rect());

    // Taps that interrupt the growth must not leave the face at a size or place in between, so the
    // comparison below is exact.
    for (int i = 0; i < 3; ++i) tap(left);  // faster than it grows
    tapAndWait(Slot(3, 3));
    EXPECT_EQ(leftFace.worldRectangle(), leftCell);

    tapAndWait(left);
    enlarger.Disable();
    tapAndWait(right);
    // Both scales are 1 again: disabling put back the clue that was open, and the later tap opened
    // none.
    EXPECT_EQ(leftFace.scale().x + rightFace.scale().x, 2);
}

TEST_F(CluesTest, InClassicBlueAHintColoursTheArrowsToItsCellForAsLongAsItIsSeen) {
    setup.Style = GameWindowStyle::ClassicBlue;
    Deal();
    const engine::Image& arrow = *board.GridView->GridArrowsBuilder().GetArrowsForLetter({1, 1}).front().Image;
    const engine::Color32 plain = arrow.color();
    // Each call lets 0.7 seconds pass before it compares, so a change of colour has come to its
    // end.
    const auto isPlain = [&] { return step(0.7f), engine::Color32(arrow.color()) == plain; };

    Slot(1, 1).CellView().AppearAsHint(true);
    EXPECT_FALSE(isPlain());
    Place(0, {1, 1});
    EXPECT_TRUE(isPlain());
    // Tapping the tile takes it off the cell, and the hint that it covered is seen again.
    tap(Tile(0));
    EXPECT_FALSE(isPlain());
    Slot(1, 1).CellView().ApplyFilledState("C", false);
    EXPECT_TRUE(isPlain());
}

TEST_F(CluesTest, NoClueIsEnlargedWhereTheGridZooms) {
    Deal(R"({"zoom_enabled": true})");
    Part<HintsEnlarger>().Initialize(board);
    Part<HintsEnlarger>().Enable();
    tap(Clue(0, 1));
    step(0.4f);
    // The face is still a child of its clue. Once enlarged it would be gone from there, and the
    // count would be 0 as in the next test.
    EXPECT_EQ(Clue(0, 1).object().childCount(), 1u);
}

TEST_F(CluesTest, AStyleWithoutZoomEnlargesItsCluesAlsoWhereOthersZoom) {
    setup.Style = GameWindowStyle::ClassicBlue;
    Deal(R"({"zoom_enabled": true})");
    Part<HintsEnlarger>().Initialize(board);
    Part<HintsEnlarger>().Enable();
    tap(Clue(0, 1));
    step(0.4f);
    EXPECT_EQ(Clue(0, 1).object().childCount(), 0u);
}

TEST_F(CluesTest, AScrapOfAWordNeverBeginsALine) {
    auto& object = engine::Object::create("Clue");
    auto& label = object.add<engine::Label>();
    label.setFontSize(10);
    // Just wide enough for SHEPHERD at size 10. SHEPHERD'S doesn't fit at that size and would be
    // broken before its apostrophe unless the text shrinks.
    object.rect().setWidth(label.preferredSize("SHEPHERD").x + 0.5f);
    auto& adjuster = object.add<TextFontSizeAdjuster>();

    adjuster.Show("SHEPHERD'S DOG");
    // SHEPHERD'S and the space take the characters 0 to 10, so the second line has to start with
    // the D at 11.
    EXPECT_EQ(label.lines().at(1).first, 11);
    adjuster.Show("SHEPHERD DOG");
    // The label is the same one, so this also shows that the smaller size of the text before isn't
    // kept.
    EXPECT_EQ(label.fontSize(), 10);
}

TEST_F(CluesTest, EveryShippedClueFitsWithWholeWordsAtALegibleSize) {
    constexpr float Cells[] = {42, 32}, Smallest = 6.4f;  // on most phones, and on one that is 320 wide
    Deal();
    const HintViewSetup place{board, {}, {4, 4}};
    auto& single = dynamic_cast<TextHintCellView&>(Clue(1, 0));
    auto& both = dynamic_cast<DoubleTextHintCellView&>(Clue(1, 2));
    std::set<std::pair<std::string, std::string>> clues;
    auto& files = engine::app().assets().files();
    for (const std::string& name : files.files()) {
        if (!name.ends_with("level.bundle")) continue;
        const auto bytes = engine::Bundle::fromMemory(*files.read(name))->read("assets/data/leveldata.asset");
        const auto level = storage::GeneratedContainer<game::LevelBundleDataRecord>::DeserializeContainer(*bytes);
        for (const auto& cell : level->Cells)
            if (!cell.Text.empty()) clues.emplace(cell.Text, cell.TextOfBelow);
    }
    // Without this, a bundle name that no longer matches would leave nothing to check, and the
    // test would pass.
    ASSERT_GT(clues.size(), 1000u);

    for (const float cell : Cells)
        for (const auto& [first, second] : clues) {
            // Two views serve all clues, chosen by whether there is a second text, and are
            // initialized anew for each.
            AbstractHintView& view = second.empty() ? static_cast<AbstractHintView&>(single) : both;
            view.rect().setSizeDelta({cell, cell});
            second.empty() ? single.Initialize(place, first) : both.Initialize(place, first, second);
            for (const auto* label : view.object().allInChildren<engine::Label>()) {
                // Sizes count in proportion to the cell: on one of 42 the label needs at least
                // 6.4, on one of 32 at least 6.4 * 42 / 32 = 8.4.
                EXPECT_GE(label->fontSize() * cell / Cells[0], Smallest) << label->text();
                for (const auto& line : label->lines()) {
                    // The first line begins the text and has no character before it to look at.
                    if (line.first == 0) continue;
                    const char32_t before = label->characters()[line.first - 1].code,
                                   start = label->characters()[line.first].code;
                    EXPECT_TRUE(before == U' ' || before == U'-' || before == U'/') << label->text();
                    // A mark that belongs to the word before must not begin a line, even where the
                    // break itself would be allowed.
                    EXPECT_EQ(std::u32string_view(U"'’!?:;,").find(start), std::u32string_view::npos) << label->text();
                }
            }
        }
}

}  // namespace
}  // namespace quillora::board::test
