/*
 * Checks the saved records of the preparation event and its balance: the bytes that are written,
 * the flag bits that survive a change, the items that stand on the field after a level and the
 * faults that are named. HexOf turns a record into text for comparison, and Level builds one level
 * from a short string. Level indexes start at 0, and -1 asks for the field before the first level.
 */
#include <gtest/gtest.h>

#include "modules/events_preparation/data/PreparationRecords.h"

using namespace quillora;
using namespace quillora::preparation;

namespace {

using Names = std::vector<std::string>;

template <class Record>
std::string HexOf(const Record& record) {
    std::string text;
    for (const std::byte byte : storage::GeneratedContainer<Record>::SerializeContainer(record))
        text += fmt::format("{:02X}", static_cast<int>(byte));
    return text;
}

TEST(PreparationFiles, AreWrittenAsOlderVersionsDid) {
    EventsPersistantData common;
    common.Version = "2.6.3";
    EXPECT_EQ(HexOf(common),
              "01020001001300000013002600000013000000"      // the header
              "020501C802D20403C804D005CF040201CD02C9"      // its classes
              "02000000000500322E362E330000000000000000");  // the values

    const std::string event = HexOf(EventPersistantData());
    // Two hex digits make a byte: this skips the 19 bytes of the header and takes the 51 bytes
    // that describe the classes, leaving the values out.
    EXPECT_EQ(event.substr(2 * 19, 2 * 51),
              "031201C902CD03CD04C805D506D007D008CD09CD0AC80BC80CCC0DCC0ECF0FD2CD10CD11CD12D3CD05"
              "050401D003CC04CC05D5");
}

TEST(PreparationFiles, KeepTheBitsThatNobodyKnows) {
    EventPersistantData event;
    event.Flags = 32 + 2048 + 8;
    stages::ReadBits(event);
    EXPECT_TRUE(event.IsWon && event.IsSegmentSet);
    event.IsWon = false;
    event.IsWidgetShown = true;
    stages::WriteBits(event);
    // The 8 goes with IsWon and the 1024 comes with IsWidgetShown. 32 and 2048 stay, so WriteBits
    // must not build the flags from nothing.
    EXPECT_EQ(event.Flags, 32u + 2048 + 1024);
}

/// "a+ b- c!": shows a, hides b, and hides c at the end.
LevelBalance Level(const std::string& id, const std::string& items = "") {
    LevelBalance level;
    level.LevelId = id;
    // Each item takes three characters: a letter, its sign and a space. \"b- c+\" is read at 0 and
    // 3, and the last item needs no space after it.
    for (std::size_t at = 0; at + 1 < items.size(); at += 3) {
        auto& list = items[at + 1] == '+'   ? level.ShowItemIds
                     : items[at + 1] == '-' ? level.HideItemIds
                                            : level.FinalHideItemIds;
        // An underscore gives an empty id, for the rows that test missing ones.
        list.push_back(items[at] == '_' ? "" : items.substr(at, 1));
    }
    return level;
}

TEST(PreparationBalance, DecoratesTheFieldLevelByLevel) {
    SegmentBalance balance;
    balance.StartItemIds = {"a"};
    balance.Levels = {Level("1", "b- c+"), Level("2"), Level("3", "c- d!"), Level("4")};
    // b and d are hidden later without having been shown, so they must stand there from the start;
    // c is shown first and therefore does not.
    EXPECT_EQ(balance.ItemsAfter(-1), (Names{"a", "b", "d"}));
    EXPECT_EQ(balance.ItemsAfter(1), (Names{"a", "d", "c"}));
    // An index past the end counts as the end, where c and d are gone too.
    EXPECT_EQ(balance.ItemsAfter(9), (Names{"a"}));

    const auto stageOf = [&](int level) { return balance.GetRewardInfoByLevelIndex(level)->Index; };
    // A stage ends at a level that changes items, here 0 and 2. Levels 1 and 2 form stage 1, and
    // whatever comes after belongs to that last stage.
    EXPECT_EQ((std::vector{stageOf(0), stageOf(1), stageOf(2), stageOf(7)}), (std::vector{0, 1, 1, 1}));
    EXPECT_TRUE(balance.IsLastReward(*balance.GetRewardInfoByLevelIndex(3)));
    EXPECT_EQ(balance.GetRewardInfoByLevelIndex(2)->LevelsCount(), 2);
    EXPECT_FALSE(SegmentBalance().GetRewardInfoByLevelIndex(0));
}

TEST(PreparationBalance, NamesAllThatIsWrongWithIt) {
    // In the any-level mode missing and repeated level ids are accepted, while faults in the items
    // are still named. A last level that merely hides items at the end counts as having none.
    const struct {
        std::vector<LevelBalance> levels;
        Names start;
        const char *error, *errorInAnyLevelMode;
    } cases[] = {
        {{Level("1"), Level("2", "a+")}, {}, "", ""},
        {{}, {""}, "balances_null,start_item_id_0_empty", "balances_null,start_item_id_0_empty"},
        {{Level("1", "a!")}, {}, "balance_0_last_level_no_items", "balance_0_last_level_no_items"},
        {{Level("", "_+"), Level("", "a+")},
         {},
         "balance_0_level_id_null,show_item_0_id_null,balance_same_level_id_0_1,balance_1_level_id_null",
         "balance_0_show_item_0_id_null"},
    };
    for (const auto& each : cases) {
        const SegmentBalance balance{each.levels, each.start};
        EXPECT_EQ(balance.FindErrors(false), each.error);
        EXPECT_EQ(balance.FindErrors(true), each.errorInAnyLevelMode);
    }

    EventBalance event{{SegmentBalance()}, stages::LevelsMode(2), FinishEventMode(3)};
    EXPECT_EQ(event.FindErrors(), "wrong_levels_mode,wrong_finish_event_mode,segment_0_balances_null");
    const SegmentBalance balance{{Level("1", "a- b+"), Level("2", "x+ a!")}, {}};
    EXPECT_EQ(balance.FindErrorsOnField([](const std::string& id) { return id != "x" && id != "b"; }),
              "balance_0_show_item_0_id_invalid,balance_1_show_item_0_id_invalid");
}

}  // namespace
