/*
 * Writes saved records in older layouts, runs the migration over them and checks what the game's
 * services then read. A test fills the folder through the Put helpers, calls Migrate, which first
 * starts the program anew, and looks at the outcome through Saves or in the files themselves. The
 * files in _folder outlive a restart, while _program is replaced. Several tests upset the disk
 * before a run to show that a migration cut short is taken up again by a later one.
 */
#include "FullDisk.h"
#include "Program.h"
#include "engine/platform/Files.h"
#include "game_data/catalogs/VexaCatalogDataProvider.h"
#include "game_data/migrations/ObsoleteRecords.h"
#include "game_data/migrations/SavedDataMigration.h"
#include "game_data/saves/Converters.h"

using namespace quillora;
using namespace quillora::game;
using namespace quillora::game::test;
using kelda::vexa::VexaCatalogDataProvider;

namespace {

class MigrationTest : public testing::Test {
protected:
    MigrationTest() { Restart(); }
    // The old program is destroyed first, because assigning alone would build the second while the
    // first is still registered in the global context.
    void Restart() {
        _program.reset();
        _program = std::make_unique<Program>(_folder.path);
    }
    // The migration works on the storage alone, before StartSaves, so the services later read
    // records that are already migrated.
    void Migrate() {
        Restart();
        {
            MigrationFlagsManager flags(*_program->storage);
            SavedDataMigration(*_program->storage, flags).Migrate();
        }
        // Tasks still queued end here, so that a test can look at the files straight afterwards.
        _program->App().tasks().finish();
    }
    template <class T>
    void Put(const T& record) {
        Put(*OpenObsolete<T>(*_program->storage), record);
    }
    template <class T>
    void Put(const char* name, const T& record) {
        Put(*OpenSave<storage::LazyDataWrapper<T>>(*_program->storage, name), record);
    }
    // The other two overloads end here. A failed ASSERT leaves only this function, so the test
    // itself runs on.
    template <class T>
    void Put(storage::LazyDataWrapper<T>& wrapper, const T& record) {
        wrapper.Data() = record;
        ASSERT_TRUE(wrapper.Write().IsSuccess());
    }
    // The migration takes a game's version from these levels: {6, 8, 0} is why the game on level 6
    // arrives with version 8.
    void PutCatalog(const std::string& locale, std::vector<kelda::vexa::VexaLevel> levels) {
        const auto catalogs = VexaCatalogDataProvider::CreateDataWrapper(*_program->storage);
        catalogs->Data().Catalogs[locale].Catalog.VexaContentLevels.Sequence = std::move(levels);
        ASSERT_TRUE(catalogs->Write().IsSuccess());
    }
    void PutProfile(const std::string& locale) {
        UserProfileData profile;
        profile.Locale = locale;
        Put("UserProfileData", profile);
    }
    /// The records that there are.
    std::string Records() {
        // A record may lie in several numbered files, such as ConsumableItems_back00 and
        // ConsumableItems_back01; the set names it once. Without "_back" in the name, find gives
        // npos and the whole name stays.
        std::set<std::string> names;
        for (const auto& [name, content] : Files(utils::ApplicationUtils::SaveDirectory()))
            names.insert(name.substr(0, name.find("_back")));
        return fmt::format("{}", fmt::join(names, " "));
    }
    // The services start with the first call after a restart, so changes to the files have to come
    // before it.
    SaveDataManager& Saves() {
        if (!_program->saves->IsInitialized()) _program->StartSaves();
        return *_program->saves;
    }

    void PutFirstVersion() {
        GameProfileData old;
        // None isn't counted as a match, so these three results arrive as two matches.
        old.EncodedMatchResults = MatchResultsConverter::EncodeMatchResults(
            std::vector{MatchResult::Win, MatchResult::None, MatchResult::Loss});
        old.IsTutorialCompleted = old.IsHintButtonTutorialCompleted = true;
        old.HintsLeft = 300;
        old.TotalLevelAttempts = 9;
        old.CurrentGameData.LevelName = "Level07";
        Put(old);
    }
    // ExpectSecondVersionArrived checks these very numbers, so the two have to change together.
    void PutSecondVersion() {
        PutProfile("en-GB");
        PutCatalog("en-GB", {{5, 7, 0}, {6, 8, 0}});
        UserProgressData old;
        auto& british = old.LevelsProgressByLocale["en-GB"];
        british.LevelPlayCounts = {{5, 2}, {1, 1}, {99, 4}};
        // Three wins raise the opponent one step during the migration, here from Medium to Hard.
        british.EncodedMatchResults = MatchResultsConverter::EncodeMatchResults(std::vector(3, MatchResult::Win));
        british.CurrentBotType = BotType::Medium;
        old.LevelsProgressByLocale["fr-FR"].CurrentBotType = BotType::Hard;
        old.IsTutorialCompleted = true;
        old.HintsLeft = 7;
        old.SwapsLeft = 3;
        old.TotalLevelAttempts = 12;
        Put(old);
        Put(GameInProgressData{"config_default", 6, 11, 9, "ABC", {0x0101, 0x0102}, true, {0x0102}});
        AnalyticsProfileData analytics;
        analytics.Moves = 4;
        analytics.Time1S = 70;
        analytics.UserMovesAmount = 80;
        analytics.TotalMatches = 7;
        Put(analytics);
    }
    void ExpectSecondVersionArrived() {
        auto& saves = Saves();
        const auto& game = saves.GamesInProgress.Default.Data();
        EXPECT_EQ(game.LevelId, 6u);
        EXPECT_EQ(game.LevelVersion, 8u);
        EXPECT_EQ(game.UserHand, "ABC");
        // The low byte becomes the first coordinate and the high byte the second: 0x0102 arrives
        // as {2, 1}.
        EXPECT_EQ(game.GetOpenedPositions(), (std::vector<GridPosition>{{1, 1}, {2, 1}}));
        EXPECT_EQ(game.BotType, BotType::Hard) << "three wins";
        EXPECT_EQ(game.AnalyticsData.Time1S, 70u);
        EXPECT_EQ(saves.ConsumableItems.Data().ToString(), "ConsumableItemsData(Hints=7, Swaps=3)");
        // Moves and matches come from the analytics record, the 12 attempts from the progress
        // record. The three encoded wins don't replace the 7 matches.
        EXPECT_EQ(saves.ProgressAnalytics.Data().ToString(),
                  "GameProgressAnalyticsData(FirstMoveAfterTutorialMade=false, UserMovesAmount=80, TotalMatches=7, "
                  "TotalLevelAttempts=12)");
        EXPECT_TRUE(saves.TutorialProgress.IsTutorialCompleted());
        EXPECT_EQ(saves.ContentProgress.CurrentBotType(), BotType::Hard);
        EXPECT_EQ(saves.ContentProgress.GetUserProgressData("fr-FR").CurrentBotType, BotType::Hard);
        const auto& british = saves.ContentProgress.LevelsProgressData();
        // Levels 5 and 1 make 2 + 1 = 3 plays, and the 4 of level 99 are kept apart.
        EXPECT_EQ(british.GetTotalPlaysCount(GameMode::Default), 3);
        EXPECT_EQ(british.GetTotalPlaysCount(GameMode::Unknown), 4) << "of a level that the catalog lacks";
        // Three plays and the game in progress.
        EXPECT_EQ(british.GetLevelRating(68362), 1);
        EXPECT_EQ(british.GetLevelRating(48523), 0);
    }

    // Declared before the program, so the folder is removed only after the program has gone.
    TemporaryFolder _folder;
    std::unique_ptr<Program> _program;
};

TEST_F(MigrationTest, ANewInstallationBeginsWithItsRecords) {
    Migrate();
    // A new player has no game in progress, so no file appears for one.
    EXPECT_EQ(Records(), "ConsumableItems ContentProgress MigrationFlagsData ProgressAnalytics TutorialProgress");
    EXPECT_TRUE(_program->Reports().empty());
}

TEST_F(MigrationTest, TheFirstVersionArrivesWhole) {
    PutFirstVersion();
    Migrate();
    // Names count as well as contents, so even the same data written again under another number
    // would fail the comparison.
    const auto files = Files(_folder.path);
    Migrate();
    EXPECT_EQ(Files(_folder.path), files) << "a second start changes nothing";
    EXPECT_EQ(CountFiles("GameProfileData") + CountFiles("AnalyticsProfileData"), 0u);
    EXPECT_EQ(Saves().ConsumableItems.Hints(), 255) << "as many as fit";
    EXPECT_TRUE(Saves().TutorialProgress.IsTutorialCompleted());
    EXPECT_TRUE(Saves().TutorialProgress.IsHintButtonTutorialCompleted());
    EXPECT_EQ(Saves().ProgressAnalytics.TotalMatches(), 2u);
    EXPECT_EQ(Saves().ProgressAnalytics.TotalLevelAttempts(), 9u);
}

TEST_F(MigrationTest, TheSecondVersionArrivesWhole) {
    PutSecondVersion();
    Migrate();
    const auto files = Files(_folder.path);
    Migrate();
    EXPECT_EQ(Files(_folder.path), files) << "a second start changes nothing";
    EXPECT_EQ(CountFiles("GameInProgressData") + CountFiles("AnalyticsProfileData"), 0u);
    ExpectSecondVersionArrived();
}

// The rounds share one folder, so each begins with whatever the earlier ones managed to write, and
// the last Migrate has to complete the work without a limit.
TEST_F(MigrationTest, AFullDiskLosesNothing) {
    PutSecondVersion();
    // Each size lets other records through, from none to all but the largest.
    for (const int room : {0, 30, 60, 110, 150, 200}) {
        // These are the steps of Migrate, taken singly because the limit must begin after the
        // restart and last until the tasks are finished.
        Restart();
        FullDisk disk(static_cast<rlim_t>(room));
        MigrationFlagsManager flags(*_program->storage);
        SavedDataMigration(*_program->storage, flags).Migrate();
        _program->App().tasks().finish();
        // A migration marked as done too early would leave the remaining records behind for good.
        // For the larger sizes the flag is left open.
        if (room < 100) {
            EXPECT_FALSE(flags.SavedDataOptimisationMigrated()) << room;
        }
    }
    Migrate();
    ExpectSecondVersionArrived();
}

TEST_F(MigrationTest, AnUnreadableFileStaysAndArrivesLaterThoughThePlayerHasPlayedOn) {
    PutSecondVersion();
    const auto file = utils::ApplicationUtils::SaveDirectory() / "UserProgressData_back00";
    fs::rename(file, _folder.path / "aside");
    // A directory under the file's name is there but can't be read as a file, even by root, whom
    // permissions wouldn't stop.
    fs::create_directory(file);
    Migrate();
    // True only if something was removed, so the migration must have left the directory in its
    // place.
    ASSERT_TRUE(fs::remove(file));
    fs::rename(_folder.path / "aside", file);

    // The late record meets newer play: 2 hints give way to the old 7 and level 1 to the old level
    // 6, while the play of level 77 is kept beside the old counts. Its mode leaves the expected 3
    // default plays as they are.
    Saves().ConsumableItems.SetHints(2);
    Saves().ContentProgress.IncrementLevelPlayCount(77, GameMode::DailyChallenge);
    Saves().ConsumableItems.Save(true);
    Saves().ContentProgress.Save(true);
    Saves().TutorialProgress.Save(true);
    Saves().GamesInProgress.Default.Data().LevelId = 1;  // the lesson with which a new player begins
    Saves().GamesInProgress.Save();
    Migrate();
    ExpectSecondVersionArrived();
    EXPECT_EQ(Saves().ContentProgress.GetLevelRating(77), 1);
}

TEST_F(MigrationTest, WhatIsOfNoUseIsPutAsideAndTheRestArrives) {
    PutSecondVersion();
    const fs::path saves = utils::ApplicationUtils::SaveDirectory();
    // The shortened file can still be read but not decoded, so a single start puts it aside.
    fs::resize_file(saves / "AnalyticsProfileData_back00", 20);
    Migrate();
    EXPECT_TRUE(fs::exists(saves / "AnalyticsProfileData_back00.damaged"));
    EXPECT_EQ(Saves().ConsumableItems.Hints(), 7);
    EXPECT_EQ(Saves().GamesInProgress.Default.Data().LevelId, 6u);
    EXPECT_TRUE(Saves().TutorialProgress.IsTutorialCompleted());
}

TEST_F(MigrationTest, WhatCantEvenBeReadIsWaitedForThreeStarts) {
    PutSecondVersion();
    const fs::path progress = utils::ApplicationUtils::SaveDirectory() / "UserProgressData_back00";
    fs::remove(progress);
    fs::create_directory(progress);
    // Two starts leave the path alone and the third moves it, so the number of tries has to
    // survive the restarts.
    for (const bool isThere : {true, true, false}) {
        Migrate();
        EXPECT_EQ(fs::exists(progress), isThere);
    }
    EXPECT_TRUE(fs::exists(progress.native() + ".damaged"));
    EXPECT_FALSE(Saves().TutorialProgress.IsTutorialCompleted());
}

TEST_F(MigrationTest, ASecondTryRaisesTheOpponentOnlyOnce) {
    PutSecondVersion();
    UserProgressData old = OpenObsolete<UserProgressData>(*_program->storage)->Data();
    // From Easy, one raise gives Medium and a repeated one would give Hard.
    old.LevelsProgressByLocale["en-GB"].CurrentBotType = BotType::Easy;
    Put(old);
    const auto games = utils::ApplicationUtils::SaveDirectory() / "GameInProgressDataCollection_back00";
    // Linux fails every write to /dev/full for lack of space. The link stands where the collection
    // is first written, so this record fails and a second run is needed.
    fs::create_symlink("/dev/full", games.native() + engine::NewFile::Suffix);
    Migrate();
    ASSERT_FALSE(fs::exists(games));
    Migrate();
    EXPECT_EQ(Saves().ContentProgress.CurrentBotType(), BotType::Medium);
}

TEST_F(MigrationTest, OnlyAnUnfinishedFirstGameBeginsAnew) {
    for (const bool isTutorialCompleted : {false, true}) {
        GameInstancesStorageData games;
        games.GameInstances["Default"].LevelId = 1;
        Put("GameInProgressDataCollection", games);
        Put("TutorialProgress", TutorialProgressData{.IsTutorialCompleted = isTutorialCompleted});
        Migrate();
        EXPECT_EQ(Saves().GamesInProgress.Default.Data().HasSavedData(), isTutorialCompleted);
        // The program goes before its files do, and the second round must not find the first one's
        // records.
        _program.reset();
        fs::remove_all(_folder.path / "files");
        Restart();
    }
}

}  // namespace
