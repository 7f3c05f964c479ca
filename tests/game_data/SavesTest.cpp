/*
 * Checks that the services write what they should, when they should, and read it back after a
 * restart. Each test changes values through Saves or Profile, calls Start to replace the program
 * on the same folder, and then asks the new services. The profile writes itself with a change,
 * while the other progress waits for Save. The last tests leave the services aside and pin down
 * the packed bytes and the sizes of the file format.
 */
#include "Program.h"
#include "game_data/profile/MigrationFlagsManager.h"
#include "game_data/saves/Converters.h"
#include "game_data/saves/GameDataSerializer.h"

using namespace quillora;
using namespace quillora::game;
using namespace quillora::game::test;

namespace {

class SavesTest : public testing::Test {
protected:
    SavesTest() { Start(); }
    // Only what has reached the files survives this. References and subscriptions taken from the
    // old services end with them, so a test has to fetch them again.
    void Start() {
        _program.reset();
        _program = std::make_unique<Program>(_folder.path);
        _program->StartSaves();
    }
    SaveDataManager& Saves() { return *_program->saves; }
    UserProfileManager& Profile() { return *_program->profile; }

    TemporaryFolder _folder;
    std::unique_ptr<Program> _program;
};

TEST_F(SavesTest, ProfileIsWrittenWithEveryChange) {
    EXPECT_EQ(Profile().Locale(), "en-US");
    EXPECT_TRUE(Profile().IsSound() && Profile().IsMusic() && Profile().IsVibration() &&
                Profile().IsAnimatedReactions());
    EXPECT_FALSE(Profile().IsAutolock());

    std::vector<std::string> events;
    Profile().OnVibrationChanged.subscribe([&](bool on) { events.push_back(on ? "on" : "off"); });
    Profile().OnLocaleChanged.subscribe([&] { events.push_back(Profile().Locale()); });
    // Vibration is already on, so this raises no event, nor does the second SetLocale with the
    // same value. Four calls thus leave two events.
    Profile().SetVibration(true);
    Profile().SetVibration(false);
    Profile().SetLocale("de-DE");
    Profile().SetLocale("de-DE");
    EXPECT_EQ(events, (std::vector<std::string>{"off", "de-DE"}));
    Start();
    EXPECT_EQ(Profile().Locale(), "de-DE");
    EXPECT_FALSE(Profile().IsVibration());
    const auto stored = UserProfileManager::CreateDataWrapper(*_program->storage);
    // 2024-07-05 12:00 UTC in steps of 100 ns, and the mark for UTC above them.
    EXPECT_EQ(stored->Data().InstallData, std::to_string(638557776000000000 + (1ll << 62)));

    int answers = 0;
    Profile().OnLocaleChanged.subscribe([&] { events.push_back(Profile().Locale()); });
    // The removal is answered through the callback, and by then the files are gone and the profile
    // is back at its defaults.
    _program->appController->RemoveUserData().raise([&] { ++answers; });
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(CountFiles("UserProfileData"), 0u);
    EXPECT_EQ(Profile().Locale(), "en-US") << "a new profile speaks the player's language at once";
    EXPECT_EQ(events.back(), "en-US");
    EXPECT_TRUE(Profile().IsVibration());
}

TEST_F(SavesTest, ProgressIsWrittenOnceWhenItIsSaved) {
    auto& items = Saves().ConsumableItems;
    // Nothing has changed yet, so a save that isn't forced writes no file.
    items.Save(false);
    EXPECT_EQ(CountFiles("ConsumableItems"), 0u);
    items.SetHints(2);
    items.SetSwaps(255);
    items.Save(false);
    // Setting the value that is already there isn't a change, so the next save leaves the count at
    // one file.
    items.SetHints(2);
    items.Save(false);
    EXPECT_EQ(CountFiles("ConsumableItems"), 1u);
    // true writes even without a change, and the write goes to a further file instead of over the
    // first.
    items.Save(true);
    EXPECT_EQ(CountFiles("ConsumableItems"), 2u);

    int completions = 0;
    auto& tutorial = Saves().TutorialProgress;
    tutorial.OnTutorialCompleted.subscribe([&] { ++completions; });
    // Only a step from false to true is announced: the first call and the last, so two in all.
    for (const bool completed : {true, true, false, true}) tutorial.SetTutorialCompleted(completed);
    EXPECT_EQ(completions, 2);
    tutorial.Save(false);
    Saves().ProgressAnalytics.SetTotalMatches(70000);

    Start();
    EXPECT_EQ(Saves().ConsumableItems.Data().ToString(), "ConsumableItemsData(Hints=2, Swaps=255)");
    EXPECT_TRUE(Saves().TutorialProgress.IsTutorialCompleted());
    EXPECT_EQ(Saves().ProgressAnalytics.TotalMatches(), 0u) << "nobody saved it";
}

TEST_F(SavesTest, AFailedWriteIsTriedAgain) {
    // Work still queued is finished before the folder is moved from under it.
    _program->App().tasks().finish();
    Saves().ConsumableItems.SetHints(7);
    const auto folder = utils::ApplicationUtils::SaveDirectory();
    fs::rename(folder, folder.string() + ".away");
    // A plain file under the folder's name makes the save fail, as nothing can be created below
    // it.
    std::ofstream(folder) << "in the way";
    Saves().ConsumableItems.Save(false);
    fs::remove(folder);
    fs::rename(folder.string() + ".away", folder);
    // The hints haven't been set again, so this writes only if the failed save left the change
    // marked as unsaved.
    Saves().ConsumableItems.Save(false);
    Start();
    EXPECT_EQ(Saves().ConsumableItems.Hints(), 7);
}

TEST_F(SavesTest, ProgressIsKeptForEachLanguage) {
    auto& progress = Saves().ContentProgress;
    progress.IncrementLevelPlayCount(1, GameMode::Default);
    progress.IncrementLevelPlayCount(5, GameMode::Default);
    // A level has one count and one mode. Level 5 goes to 2 plays and its mode turns to
    // DailyChallenge, so both plays move there and only level 1 remains under Default.
    progress.IncrementLevelPlayCount(5, GameMode::DailyChallenge);
    for (const auto result :
         {MatchResult::Win, MatchResult::Loss, MatchResult::Draw, MatchResult::Win, MatchResult::Loss})
        progress.AddMatchResult(result);
    progress.SetCurrentBotType(BotType::Hard);
    Profile().SetLocale("en-GB");
    EXPECT_TRUE(progress.IsTutorialLevelCompletedForLocale()) << "in another locale of the language";
    // The tutorial counts across the language group, but the rating is that of the locale alone.
    EXPECT_EQ(progress.GetLevelRating(5), 0);
    progress.AddMatchResult(MatchResult::Win);
    Profile().SetLocale("de-DE");
    EXPECT_FALSE(progress.IsTutorialLevelCompletedForLocale());
    progress.Save(false);

    Start();
    auto& read = Saves().ContentProgress;
    // The profile kept de-DE, for which nothing was set, so the opponent is the default and not
    // the Hard of en-US.
    EXPECT_EQ(read.CurrentBotType(), BotType::Easy);
    // Plays are added up over the locales: 1 of level 1 and 2 of level 5 give 3, though de-DE has
    // none.
    EXPECT_EQ(read.GetCompletedLevelsCount(), 3);
    // Two wins in en-US and one in en-GB.
    EXPECT_EQ(read.GetMatchesResultInfoForAllLocales().Wins, 3);
    const auto& english = read.GetUserProgressData("en-US");
    EXPECT_EQ(english.GetTotalPlaysCount(GameMode::DailyChallenge), 2) << "the latest mode counts for the level";
    EXPECT_EQ(english.GetTotalPlaysCount(GameMode::Default), 1);
    EXPECT_EQ(english.ToString(),
              "LevelsProgressData:\n  MatchResults: [Win, Loss, Draw, Win, Loss]\n  CurrentBotType: Hard\n"
              "  CompletedLevelsData: 1→CompletedLevelData(PlaysCount=1, GameMode=Default), "
              "5→CompletedLevelData(PlaysCount=2, GameMode=DailyChallenge)");
}

TEST_F(SavesTest, RemindersTakeTurnsAndFlagsStay) {
    auto& notifications = *_program->notifications;
    EXPECT_EQ(notifications.GetCurrentNotificationIndexByGroup(3), 0);
    // Asking for an index creates no record; only the increment does.
    EXPECT_EQ(CountFiles("NotificationsProfileData"), 0u);
    notifications.IncrementCurrentNotificationIndexInGroup(3);
    notifications.IncrementCurrentNotificationIndexInGroup(7);
    // The setter stores the flag by itself, with no save to call, and the manager is gone at the
    // end of the line.
    MigrationFlagsManager(*_program->storage).SetEnCatalogsTo7x9Migrated(true);
    Start();
    EXPECT_EQ(_program->notifications->GetCurrentNotificationIndexByGroup(3), 1);
    const MigrationFlagsManager flags(*_program->storage);
    EXPECT_TRUE(flags.EnCatalogsTo7x9Migrated());
    EXPECT_FALSE(flags.SavedDataOptimisationMigrated());
}

TEST_F(SavesTest, AnOlderFileTakesThePlaceOfADamagedOne) {
    // Two saves make two files, _back00 with 1 hint and _back01 with 2. The newer is then
    // overwritten, so the older has to answer.
    for (const std::uint8_t hints : {1, 2}) {
        Saves().ConsumableItems.SetHints(hints);
        Saves().ConsumableItems.Save(false);
    }
    std::ofstream(utils::ApplicationUtils::SaveDirectory() / "ConsumableItems_back01") << "noise, and nothing else";
    Start();
    // Earlier failures stay in the journal, so only the difference between the two counts belongs
    // to this read.
    const auto before = _program->Reports();
    EXPECT_EQ(Saves().ConsumableItems.Hints(), 1);
    const auto after = _program->Reports();
    EXPECT_EQ(std::ranges::count(after, "T read_exception") - std::ranges::count(before, "T read_exception"), 1);
}

// Two bits hold a result, the first in the highest place: None 0, Win 1, Loss 2, Draw 3. Win,
// Loss, Draw, Win is 01 10 11 01, or 0x6D, and a fifth result, Loss, opens a new byte as 10 00 00
// 00, or 0x80. Unused places are zero like None, so None at the end is lost in decoding, while
// None before another result stays.
TEST(ConverterTest, ResultsArePackedFourToAByte) {
    using enum MatchResult;
    const struct {
        std::vector<MatchResult> results;
        std::vector<std::uint8_t> bytes;
        std::size_t decoded;  // how many come back
    } cases[] = {
        {{}, {}, 0},
        {{Win, Loss, Draw, Win, Loss}, {0x6D, 0x80}, 5},
        {{Win, Loss, Draw, Win}, {0x6D}, 4},
        {{None, None, None, None, Win}, {0x00, 0x40}, 5},
        {{Win, None}, {0x40}, 1},
    };
    // Taken by value, because the results are cut to the length that decoding can give back.
    for (auto [results, bytes, decoded] : cases) {
        EXPECT_EQ(MatchResultsConverter::EncodeMatchResults(results), bytes);
        results.resize(decoded);
        EXPECT_EQ(MatchResultsConverter::DecodeMatchResults(bytes), results);
    }
    // The first coordinate takes the high four bits and the second the low four, 3 * 16 + 5 =
    // 0x35, so neither may exceed 15.
    EXPECT_EQ(Vector2IntConverter::Vector2IntToBytes({3, 5}), 0x35);
    EXPECT_EQ(Vector2IntConverter::ByteToVector2Int(0x35), engine::Vec2i(3, 5));
}

/// Of the file's format: its first bytes, the description, the root's mark and the content.
template <class T>
std::vector<int> SizesOf(const T& record) {
    // The description depends on the type alone, the content on the values. Wherever all four
    // sizes are checked, the whole is 20 bytes more than the two together: 6 + 2 + 20 = 28 for
    // ConsumableItemsData.
    const auto bytes = storage::GeneratedContainer<T>::SerializeContainer(record);
    storage::ByteReader data(bytes);
    const auto header = storage::SerializationHeader::Deserialize(data);
    return {T::record.container.value, header.DescriptionLength, static_cast<int>(header.ContentLength),
            static_cast<int>(bytes.size())};
}

TEST(FormatTest, FilesHaveTheSizesThatEarlierVersionsRead) {
    using Sizes = std::vector<int>;
    GameInstancesStorageData games;
    EXPECT_EQ(SizesOf(games), (Sizes{8, 78, 2, 100}));
    // Keys of one letter give each entry the same 64 bytes, so the content is 2 + 3 * 64 = 194 and
    // the file 78 + 194 + 20 = 292.
    for (const std::string key : {"a", "b", "c"}) games.GameInstances[key] = {};
    // A key, the fixed fields, two texts and three lists, and the counts with their two collections.
    EXPECT_EQ(SizesOf(games), (Sizes{8, 78, 2 + 3 * (3 + 15 + 10 + 22 + 10 + 4), 292}));
    EXPECT_EQ(SizesOf(BalanceConfig::CreateDefault()), (Sizes{5, 39, 39, 98}));
    // For the obsolete records only the length of the description is held fast.
    EXPECT_EQ(SizesOf(GameProfileData())[1], 44);
    EXPECT_EQ(SizesOf(AnalyticsProfileData())[1], 28);
    EXPECT_EQ(SizesOf(GameInProgressData())[1], 20);
    EXPECT_EQ(SizesOf(UserProgressData())[1], 51);
    EXPECT_EQ(SizesOf(ConsumableItemsData()), (Sizes{12, 6, 2, 28}));

    Bytes bytes;
    std::string error;
    EXPECT_FALSE(GameDataSerializer::TrySerialize(BalanceConfig(), bytes, &error));
    EXPECT_EQ(error, "Type 'BalanceConfig' is not supported by 'GameDataSerializer' facade");
    std::optional<ConsumableItemsData> items;
    ASSERT_TRUE(GameDataSerializer::TrySerialize(ConsumableItemsData{3, 4}, bytes));
    // Has to hold before items is used, since a failed read may leave the optional empty.
    ASSERT_TRUE(GameDataSerializer::TryDeserialize(bytes, items));
    EXPECT_EQ(items->Swaps, 4);
}

}  // namespace
