/*
 * Checks the balance and the saved progress of the book event: how a flat list of levels falls
 * into chapters and stages, which faults are named, which bytes a record becomes and how an old
 * save is carried over. Levels builds a balance from a string with one letter for each level, and
 * calls Prepare once the list is complete.
 */
#include <gtest/gtest.h>

#include "modules/events_book_story/data/BookRecords.h"
#include "storage/record/GeneratedContainer.h"

using namespace quillora;
using namespace quillora::book;

namespace {

/// A level a letter: "p" uncovers a piece, "c" also ends the chapter, "x" only does that, "-" does neither.
SegmentBalance Levels(std::string_view plan) {
    SegmentBalance balance;
    for (const char kind : plan) {
        LevelBalance level;
        // Ids start at \"1\" while positions in the list start at 0.
        level.LevelId = std::to_string(balance.Levels.size() + 1);
        level.OpenPiece = kind == 'p' || kind == 'c';
        level.OpenChapter = kind == 'c' || kind == 'x';
        balance.Levels.push_back(level);
    }
    balance.Prepare();
    return balance;
}

TEST(BookBalanceTest, EverythingThatIsWrongIsNamed) {
    // The accepted chapter has six levels that uncover five pieces. Chapters in the messages count
    // from 1 but levels from 0, so the x of \"-ppppx\" is level_5. An empty number of chapters
    // leaves that number out of the errors.
    const struct {
        std::string_view plan;
        std::optional<int> chapters;
        const char* errors;
    } cases[] = {{"-ppppc-ppppc", 2, ""},
                 {"-ppppc-ppppc", 4, "wrong_chapters_number"},
                 {"", {}, "levels_null"},
                 {"ppppc", {}, "wrong_levels_number_in_chapter_1"},
                 {"--pppc-ppppc", {}, "wrong_pieces_number_in_chapter_1"},
                 {"-ppppx", {}, "level_5_open_piece_false,wrong_pieces_number_in_chapter_1"},
                 {"-ppppc-p", {}, "last_level_open_chapter_false"}};
    for (const auto& [plan, chapters, errors] : cases)
        EXPECT_EQ(Levels(plan).FindErrors(false, chapters), errors) << plan;

    SegmentBalance balance = Levels("-ppppc");
    balance.Levels[2].LevelId.clear();
    balance.Rewards = {{1, 5}, {1, 0}};
    // With true the cleared level id is tolerated; with false it is reported, as the next check
    // shows.
    EXPECT_EQ(balance.FindErrors(true), "reward_1_reward_amount_zero,rewards_have_duplicate_type");
    EXPECT_NE(balance.FindErrors(false).find("level_2_level_id_null"), std::string::npos);
    // Both plans have six levels and five pieces; the order of the first two levels alone makes
    // the structure differ.
    EXPECT_EQ(Levels("-ppppc").CompareStructure(Levels("p-pppc")), "wrong_structure");
}

TEST(BookBalanceTest, LevelsKnowTheirPlaceInTheBook) {
    const SegmentBalance balance = Levels("-pp-ppc-ppppc");
    std::vector<std::uint32_t> stages;
    for (const LevelBalance& level : balance.Levels) stages.push_back(level.Stage);
    // A stage is one more than the pieces already uncovered in the chapter. The second \"-\"
    // follows two pieces, so it gets 3 and shares it with the next \"p\"; after \"c\" the count
    // starts again at 1.
    EXPECT_EQ(stages, (std::vector<std::uint32_t>{1, 1, 2, 3, 3, 4, 5, 1, 1, 2, 3, 4, 5}));
    EXPECT_EQ(balance.Levels[7].Chapter, 2);
    // Index 7 opens the second chapter, which is Chapter 2 but 1 in the place, where both numbers
    // start at 0. The 13 levels end at index 12, so 13 has no place.
    EXPECT_EQ(balance.GetLevelInChapterInfo(7), (LevelPlace{1, 0}));
    EXPECT_EQ(balance.GetLevelInChapterInfo(13), std::nullopt);
}

TEST(BookBalanceTest, RecordsStayReadable) {
    const Bytes bytes = storage::GeneratedContainer<EventBalance>::SerializeContainer({stages::LevelsMode::AnyLevel});
    std::string text;
    for (const std::byte each : bytes) text += fmt::format("{:02X}", static_cast<int>(each));
    EXPECT_EQ(text,
              "010A0001001300000004001700000001000000"  // the header
              "0A0102C90A01");

    // A save from when there was one balance.
    EventProgressModel old;
    old.CurrentLevelId = "7";
    old.CurrentChapter = 2;
    old.LastAwardedLevelIndex = 5;
    old.Repair();
    EXPECT_EQ(old.VariantProgress[0].CurrentLevelId, "7");
    EXPECT_EQ(old.VariantProgress[0].CurrentChapter, 2);
    // The old save knew its level by id and not by index, so the index stays at -1.
    EXPECT_EQ(old.VariantProgress[0].CurrentLevelIndex, -1);
    old.VariantProgress[0].CurrentLevelId = "9";
    // Repair may run again on a save that has moved on, and must not put the old \"7\" back over
    // \"9\".
    old.Repair();
    EXPECT_EQ(old.VariantProgress[0].CurrentLevelId, "9");
}

}  // namespace
