/*
 * Checks how a player's balance and levels are picked from named files, how a place is found again
 * in a changed list of levels, and how ended events are counted. Balance and Segment are minimal
 * records with one field and the FindErrors that the reader consults. File access and error
 * reports reach the reader as callbacks, so the tests keep the files in a map and compare the
 * reports as text.
 */
#include <gtest/gtest.h>

#include "modules/events_stages/balance/BalanceReader.h"
#include "modules/events_stages/balance/FoundPlace.h"

using namespace quillora;
using namespace quillora::stages;

namespace {

// The smallest records that a type may have.
struct Balance {
    // The field has the name of its type and hides it inside the struct, hence the qualified name.
    stages::LevelsMode LevelsMode = stages::LevelsMode::Default;

    std::string FindErrors() const { return LevelsMode > stages::LevelsMode::AnyLevel ? "wrong_mode" : ""; }

    static constexpr auto record =
        describe(storage::ContainerId{1}, storage::ClassId{1}, "Balance", storage::field<1>(&Balance::LevelsMode));
};

struct Segment {
    std::string FirstLevel;

    // The flag follows the mode of the balance: the table expects an empty level to pass with
    // AnyLevel and to be reported otherwise.
    std::string FindErrors(bool canLevelIdBeEmpty) const {
        return FirstLevel.empty() && !canLevelIdBeEmpty ? "no_level" : "";
    }

    static constexpr auto record =
        describe(storage::ContainerId{2}, storage::ClassId{2}, "Segment", storage::field<1>(&Segment::FirstLevel));
};

template <class Record>
Bytes Pack(const Record& record) {
    return storage::GeneratedContainer<Record>::SerializeContainer(record);
}

TEST(BalanceReaderTest, ReadsThePlayersLevelsOrSaysWhatIsWrong) {
    // broken is thirty bytes long and not empty, so it is a file that exists but cannot be read,
    // unlike a missing one.
    const Bytes balance = Pack(Balance()), anyLevels = Pack(Balance{LevelsMode::AnyLevel}), broken(30);
    const Bytes one = Pack(Segment{"one"}), two = Pack(Segment{"two"}), empty = Pack(Segment());
    // Variant 3 reads \"segment_3_2\" where variant 0 reads \"segment2\". A missing segment is
    // reported and replaced by segment 0 of the same variant, or by the plain \"segment0\" when
    // the default levels are shared. \"none\" stands for no result at all, unlike an empty first
    // level.
    const struct {
        std::map<std::string, Bytes> files;
        BalancePlayer player;
        const char *firstLevel, *reports;
    } cases[] = {
        {{{"balance", balance}, {"segment0", one}, {"segment2", two}}, {.Segment = 2}, "two", ""},
        {{{"balance_3", balance}, {"segment_3_0", one}, {"segment0", two}},
         {.Variant = 3, .Segment = 2},
         "one",
         "invalid_value segment_3_2 (event_id: 7, variant: 3, error: 'missing segment')"},
        {{{"balance_3", balance}, {"segment_3_0", one}, {"segment0", two}},
         {.Variant = 3, .Segment = 2, .SharesDefaultLevels = true},
         "two",
         "invalid_value segment_3_2 (event_id: 7, variant: 3, error: 'missing segment')"},
        {{{"balance", balance}},
         {.Segment = 1},
         "none",
         "invalid_value segment1 (event_id: 7, variant: 0, error: 'missing segment')"
         "no_data segment0 (event_id:7, variant: 0, error: 'missing default segment')"},
        {{{"segment0", one}}, {}, "none", "no_data balance (event_id: 7, variant: 0)"},
        {{{"balance", balance}, {"segment0", empty}},
         {},
         "none",
         "invalid_value segment0 (event_id: 7, variant: 0, error: 'no_level')"},
        {{{"balance", anyLevels}, {"segment0", empty}}, {}, "", ""},
    };
    // Each row is copied, because loading adds entries to the map and the second half of the loop
    // spoils a file.
    for (auto [files, player, firstLevel, expected] : cases) {
        player.EventId = 7;
        std::string reports;
        const BalanceReader<Balance, Segment> reader(
            {.Load = [&](const std::string& name) { return files[name]; },
             .Report =
                 [&](events::ExceptionReason reason, const std::string& name, const std::string& message) {
                     reports += fmt::format("{} {} ({})", engine::enumName(reason), name, message);
                 }});
        const auto read = reader.Read(player);
        EXPECT_EQ(read ? read->Segment.FirstLevel : "none", firstLevel);
        EXPECT_EQ(reports, expected);

        // The map is sorted, so its first entry is the balance. In the row without one, the read
        // above has already added an empty \"balance\".
        files.begin()->second = broken;
        reports.clear();
        EXPECT_FALSE(reader.Read(player));
        EXPECT_FALSE(reports.empty());
    }
}

TEST(FindPlaceTest, APlayerKeepsTheirPlaceInAListThatHasChanged) {
    const std::vector<std::string> levels{"a", "b", "c"};
    // The level's id outweighs the index: \"c\" with index 5 is found at 2, and 5 is noted as past
    // the end of three levels. If the id is gone the index is kept, as for \"x\" with 1, and -1
    // falls back to 0.
    const struct {
        const char* level;
        int index;
        FoundPlace expected;
    } cases[] = {{"b", 1, {.Index = 1, .IsSameLevel = true}},
                 {"c", -1, {.Index = 2, .IsSameLevel = true}},  // an old save has only the level's id
                 {"x", -1, {.Index = 0}},
                 {"", -1, {.Index = 0}},
                 {"x", 1, {.Index = 1}},
                 {"c", 5, {.Index = 2, .IsSameLevel = true, .WasPastEnd = true}}};
    for (const auto& [level, index, expected] : cases) {
        const FoundPlace place = FindPlace({.CurrentLevelId = level, .CurrentLevelIndex = index}, levels);
        EXPECT_EQ(place.Index, expected.Index) << level << index;
        EXPECT_EQ(place.IsSameLevel, expected.IsSameLevel) << level << index;
        EXPECT_EQ(place.WasPastEnd, expected.WasPastEnd) << level << index;
    }
}

TEST(SavedTypeTest, CountsTheEventsThatHaveEnded) {
    SavedType saved;
    using enum RunState;
    // The number of the state also serves as the event's id, so the six states make six separate
    // events.
    for (const RunState state : {Wait, Active, Completed, Finished, Disappeared, DisappearedFromConfig})
        saved.FindOrAdd(static_cast<std::uint32_t>(state)).State = state;
    EXPECT_EQ(saved.CountEnded(), 3u);

    // Event 1 is already there, so the list stays at six while the count of ended events rises
    // from 3 to 4.
    saved.FindOrAdd(1).State = Disappeared;
    EXPECT_EQ(saved.CachedEvents.size(), 6u);
    EXPECT_EQ(saved.CountEnded(), 4u);
    EXPECT_FALSE(saved.Find(99));
}

}  // namespace
