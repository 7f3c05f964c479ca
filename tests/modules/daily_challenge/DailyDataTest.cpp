/*
 * Takes the daily challenge's stored state through its life: progress per day, the cache of
 * packages, synchronisation, the service's answers and the migration of earlier data. The fixture
 * holds a data controller and the cache built on it, with the clock set to noon on 15 May 2024.
 * Tests report progress or save packages, often call restart() to build both anew from what was
 * stored, and then question the new pair. Events are observed through subscriptions on the
 * controller or through the journal.
 */
#include <fstream>

#include "FullDisk.h"
#include "Player.h"
#include "core/data/PlayerPrefsDataProvider.h"
#include "engine/platform/Files.h"
#include "modules/daily_challenge/DailyChallengeController.h"
#include "modules/daily_challenge/content/DailyChallengeCacheManager.h"
#include "modules/daily_challenge/content/Validator.h"
#include "modules/daily_challenge/legacy/DailyChallengeMigrator.h"
#include "modules/daily_challenge/progress/DailyChallengeCalendarDataController.h"
#include "modules/daily_challenge/progress/DailyChallengeDataProvider.h"
#include "modules/daily_challenge/progress/DailyChallengeSyncController.h"
#include "modules/daily_challenge/records/DailyChallengeSerializer.h"
#include "platform/standin/Journal.h"
#include "storage/files/CrcCalculator.h"

namespace {

namespace fs = std::filesystem;
using namespace quillora;
using namespace quillora::daily;
using core::DateTime;
using platform::standin::Journal;
using Cache = DailyChallengeCacheManager;
using Texts = std::vector<std::string>;

const DateTime Today(2024, 5, 15), April(2024, 4, 1);
const std::uint32_t AprilKey = ToUnixTimestamp(April);

void put(const fs::path& file, const std::string& content) {
    fs::create_directories(file.parent_path());
    std::ofstream(file) << content;
}
std::span<const std::byte> bytesOf(std::string_view text) {
    return std::as_bytes(std::span(text));
}

class DailyDataTest : public PlayerTest {
protected:
    DailyDataTest() {
        engine::app().clock().setZoneOffsetSeconds(0);
        // Ticks are 100 ns long, so ten make a microsecond. The clock is set before restart(), and
        // without a zone offset the local day is the UTC one.
        engine::app().clock().setUtcMicroseconds((Today.AddHours(12).Ticks() - DateTime::UnixEpochTicks) / 10);
        restart();
    }
    void restart() {
        // The cache is given the data controller, so it is built anew after it. Only the settings
        // and what was stored carry over.
        data.emplace().Initialize(settings);
        cache.emplace(*data);
    }
    void complete(DateTime month, int days) {
        for (int day = 0; day < days; ++day) data->UpdateProgressForDay(month.AddDays(day), 1);
    }
    /// A package whose content is its name.
    static Cache::File package(std::uint32_t id, std::string name, std::uint32_t updatedAt = 1) {
        return {id, name, data_management::CrcCalculator::GetCrc(bytesOf(name)), updatedAt};
    }
    bool save(const Cache::File& file) { return cache->SaveFile(bytesOf(file.Url), file); }
    std::string packageFor(DateTime date) const {
        const auto* file = data->GetFileByDateWithRepeatableReplacement(date);
        return cache->IsFileAndDataExists(file) ? file->Url : "none";
    }
    static Texts reported(const char* event, const char* parameter) {
        Texts values;
        for (const auto& each : Journal::Events(event)) values.push_back(each.at(parameter).asString());
        return values;
    }

    DailyChallengeSettings settings;
    std::optional<DailyChallengeDataController> data;
    std::optional<Cache> cache;
};

TEST_F(DailyDataTest, ADayFollowsItsReportsUntilItIsComplete) {
    int changes = 0;
    data->LevelComplete.subscribe([&](DateTime, float) { ++changes; });
    // 0.4000005 counts as no change, so neither the value nor the number of events moves; -0.3 and
    // 1.7 are brought to 0 and 1. After that the report of 0 is ignored: a completed day stays
    // complete.
    const struct {
        float reported, stored;
        int changes;
    } steps[] = {{0.4f, 0.4f, 1}, {0.4000005f, 0.4f, 1}, {-0.3f, 0, 2}, {1.7f, 1, 3}, {0, 1, 3}};
    for (const auto& step : steps) {
        data->UpdateProgressForDay(Today, step.reported);
        EXPECT_EQ(data->GetProgressForDay(Today), step.stored) << step.reported;
        EXPECT_EQ(changes, step.changes) << step.reported;
    }
    data->UpdateProgressForDay(Today.AddDays(1), 1);
    restart();
    EXPECT_EQ(data->GetCompletedDaysForMonth(Today), 1);
    EXPECT_EQ(data->GetAvailableDays(), 14);
}

TEST_F(DailyDataTest, AShortMonthIsRepairedAndCompleteOnlyWithAllItsDays) {
    // April is stored with two days instead of 30. Completing the second must not complete the
    // month, which only the report for 30 April does; the second round of reports raises no
    // further event.
    data->Data().Months[AprilKey] = {.Key = AprilKey, .Days = {1, 0.5f}};
    std::vector<DateTime> completedBy;
    data->CompletedMonth.subscribe([&](DateTime day) { completedBy.push_back(day); });
    data->UpdateProgressForDay(April.AddDays(1), 1);
    EXPECT_EQ(data->GetCompletedDaysForMonth(April), 2);
    complete(April, 30);
    complete(April, 30);
    EXPECT_EQ(completedBy, std::vector{DateTime(2024, 4, 30)});
    EXPECT_EQ(data->GetCompletedMonthsDates(), std::vector{April});
}

TEST_F(DailyDataTest, DamagedProgressIsPutAsideAndReportedAndCostsNoWonDay) {
    const fs::path file = DailyChallengeDataProvider().Path() / "ModuleData";
    complete(April, 3);
    // Only the main file is spoilt. The three days must then come from elsewhere, from the copy
    // that the next test names.
    put(file, "no record");
    restart();
    EXPECT_EQ(data->GetCompletedDaysForMonth(April), 3);
    EXPECT_EQ(reported("game_handled_exception", "reason"), Texts{"parse_error"});
    EXPECT_EQ(fs::file_size(file.string() + ".damaged"), 9u);
    EXPECT_EQ(data->Data().FirstMonthDateTime(), DateTime(2024, 2, 15, 12));
}

TEST_F(DailyDataTest, NoFlippedBitCostsAStar) {
    const fs::path file = DailyChallengeDataProvider().Path() / "ModuleData", copy = file.string() + "Copy";
    complete(April, 30);
    complete(GetMonthDate(Today), 14);
    const Bytes whole = engine::loadFile(file);
    for (std::size_t i = 0; i < whole.size(); ++i) {
        Bytes damaged = whole;
        // One bit in each byte, moving on by one: bit 0 of byte 0, bit 1 of byte 1, and bit 0
        // again in byte 8.
        damaged[i] ^= std::byte{1} << i % 8;
        engine::replaceFile(file, damaged);
        // Both files are written in each round, so that nothing a restart wrote carries over into
        // the next.
        engine::replaceFile(copy, whole);
        restart();
        EXPECT_EQ(data->GetCompletedDaysForMonth(April), 30) << i;
        EXPECT_EQ(data->GetCompletedDaysForMonth(Today), 14) << i;
    }
}

TEST_F(DailyDataTest, TheCalendarOpensOnTheNewestMonthWithSomethingToDo) {
    DailyChallengeCalendarDataController calendar;
    calendar.Initialize(*data, screen.add<DailyChallengeController>());
    // February to May: the first month lies three before the clock's, so index 3 is May and 2 is
    // April.
    ASSERT_EQ(calendar.GetMonthsData().size(), 4u);
    EXPECT_EQ(calendar.OpeningMonthIndex, 3);

    // May is done up to today, the 15th, and April entirely. April opens first, with its last day
    // (index 29) held back for the animation; after the reset March, index 1, is the newest with
    // open days. April stays listed until its award state is set.
    complete(GetMonthDate(Today), 15);
    complete(April, 30);
    EXPECT_EQ(calendar.OpeningMonthIndex, 2);  // where the star is to land
    EXPECT_TRUE(calendar.GetMonthByIndex(2)->Days[29]->IgnoreProgressForAnimation);
    calendar.ResetCalendarSelectedMonth();
    EXPECT_FALSE(calendar.GetMonthByIndex(2)->Days[29]->IgnoreProgressForAnimation);
    EXPECT_EQ(calendar.OpeningMonthIndex, 1);
    EXPECT_EQ(calendar.MonthIndicesForAnimation, std::vector{2});

    data->UpdateAwardStateForMonth(April, true);
    calendar.UpdatedOpeningMonthIndex();
    EXPECT_EQ(calendar.MonthIndicesForAnimation, std::vector<int>());
    calendar.SetCalendarSelectedMonth(April.AddDays(1));
    EXPECT_EQ(calendar.OpeningMonthIndex, 3);

    data->SetModuleData({.FirstMonthDate = ToUnixTimestamp(Today.AddMonths(2))});  // as after setting the clock back
    EXPECT_EQ(calendar.GetMonthsData().size(), 1u);
}

TEST_F(DailyDataTest, OfTwoCopiesTheBetterOfEachDayCounts) {
    DailyChallengeSyncController sync(*data, settings);
    // This copy wins on the second day (1 against 0.5), the local one on the first (1 against
    // 0.2), which gives two completed days. The earlier first month wins as well: 1 is less than
    // AprilKey.
    data->Data().Months[AprilKey] = {.Key = AprilKey, .Days = {0.2f, 1, 0}};
    data->Data().FirstMonthDate = 1;
    const Bytes other = *sync.GetSyncData();
    data->Data() = {.FirstMonthDate = AprilKey};
    data->UpdateProgressForDay(April, 1);
    data->UpdateProgressForDay(April.AddDays(1), 0.5f);

    EXPECT_FALSE(sync.SetSyncData(std::span(other).first(other.size() - 1)));
    EXPECT_TRUE(sync.SetSyncData(other));
    EXPECT_EQ(data->GetCompletedDaysForMonth(April), 2);
    EXPECT_FALSE(data->GetProgressForMonth(April).IsCompletedMonth);
    EXPECT_EQ(data->Data().FirstMonthDate, 1u);
}

TEST_F(DailyDataTest, ContainersHaveTheShapeThatTheServiceAndOlderVersionsRead) {
    const auto shapeOf = [](const auto& record) {
        Bytes bytes;
        DailyChallengeSerializer::TrySerialize(record, bytes);
        // A single byte is enough while contents start before byte 256. Were nothing serialized,
        // at() would throw and fail the test.
        const int contentStart = static_cast<int>(bytes.at(11));
        return std::vector{static_cast<int>(bytes.at(1)), contentStart, static_cast<int>(bytes.at(contentStart))};
    };
    EXPECT_EQ(shapeOf(DailyChallengeModuleDataModel()), (std::vector{1, 42, 2}));
    EXPECT_EQ(shapeOf(DailyChallengeBackendDataModel()), (std::vector{4, 60, 5}));
    EXPECT_EQ(shapeOf(DailyChallengeCacheManagerDataModel()), (std::vector{6, 53, 7}));
    EXPECT_EQ(shapeOf(DailyChallengeBackendResponseModel()), (std::vector{100, 52, 101}));
}

TEST_F(DailyDataTest, AnAnswerKeepsOnlyMonthsThatCanBePlayed) {
    DailyChallengeBackendResponseModel answer{
        .Content = {{0, 1, 1}, {AprilKey, 0, 1}, {AprilKey, 1, 0}}, .Files = {package(1, "a")}, .Cdn = {"host"}};
    EXPECT_TRUE(Validator::ValidateBackendResponse(answer, false));
    EXPECT_EQ(answer.Content.size(), 1u);
    // Three complaints but one entry left, so a complaint alone does not remove an entry. Without
    // a host the whole answer is refused.
    EXPECT_EQ(reported("dc_error", "message"), (Texts{"5:Date=0", "5:FileId=0", "5:AwardId=0"}));
    answer.Cdn.clear();
    EXPECT_FALSE(Validator::ValidateBackendResponse(answer, false));
}

TEST_F(DailyDataTest, AMonthPlaysItsOldPackageUntilAGoodNewOneHasArrived) {
    const auto old = package(1, "old"), corrected = package(1, "corrected", 2), other = package(2, "other", 2);
    auto& answer = data->BackendData().Response;
    save(old);
    cache->UpdateContent({AprilKey, 1, 7, 1});

    EXPECT_FALSE(cache->SaveFile(bytesOf("cut o"), corrected));
    // The comma makes the full disk exist before save() runs and, as a temporary, until the
    // expression ends; the inner parentheses keep the macro from seeing two arguments.
    EXPECT_FALSE((FullDisk(), save(corrected)));
    FileCheckFailReason reason;
    EXPECT_TRUE(cache->IsSameOrNewerFileExists(&old, reason));
    EXPECT_FALSE(cache->IsSameOrNewerFileExists(&corrected, reason));
    EXPECT_EQ(reason, FileCheckFailReason::UpdatedAt);

    answer.Files = {other};
    // April now names package 2, which has not arrived. The clean-up has to spare package 1, as it
    // is still what the month plays.
    cache->UpdateContent({AprilKey, 2, 7, 2});
    cache->DeleteUnusedFiles();
    EXPECT_EQ(packageFor(April), "old");
    ASSERT_EQ(cache->CollectFilesToFetch().size(), 1u);

    save(cache->CollectFilesToFetch()[0]);
    // Only after this switch is package 1 unused, so the clean-up that follows may delete it.
    cache->ApplyUpdates(other);
    cache->DeleteUnusedFiles();
    restart();
    EXPECT_EQ(packageFor(April), "other");
    EXPECT_FALSE(fs::exists(Cache::GetPath(1)));

    DailyChallengeController::ClearCacheManagerData();
    EXPECT_TRUE(fs::is_empty(Cache::GetFolder()));
}

TEST_F(DailyDataTest, AnotherYearsMonthStandsInOnlyWhenTheServiceAllowsIt) {
    save(package(1, "last year"));
    cache->UpdateContent({ToUnixTimestamp(April.AddMonths(-12)), 1});
    cache->UpdateContent({AprilKey, 2});
    // April 2024 names package 2, which is not saved yet. Package 1 belongs to April 2023 and can
    // stand in for an April alone, so May stays without; once package 2 is there, it goes first.
    EXPECT_EQ(packageFor(April), "none");
    data->BackendData().Response.IsRepeatable = true;
    EXPECT_EQ(packageFor(April.AddDays(29)), "last year");
    EXPECT_EQ(packageFor(Today), "none");
    save(package(2, "own"));
    EXPECT_EQ(packageFor(April), "own");
}

TEST_F(DailyDataTest, DataOfEarlierVersionsBecomesTodaysAndNothingElseIsDeleted) {
    data_management::PlayerPrefsDataProvider store(std::make_shared<json::CorvaneJsonProvider>());
    const fs::path root = utils::ApplicationUtils::PersistentDataPath(), foreign = root / "foreign";
    const fs::path old = root / "Quillora/com.quillora.dailychallenge";
    for (const char* name : {"5_2023", "12_2023", "pending"}) put(old / name, name);
    put(foreign, "stays");
    // FirstMonthRaw is 1 May 2023 in ticks; it, not the later install date, becomes the first
    // month. Of the three entries only "5_2023" has a key of the form month_year with a month up
    // to 12.
    store.SetValue("DailyChallenge_Data",
                   R"({ "InstallDateRaw": "638212032000000000", "FirstMonthRaw": "638184960000000000",
        "IsTutorialShown": true, "Months": { "5_2023": { "Days": [1, 0.5] }, "13_2023": {}, "5-2023": {} } })");
    store.SetValue("DailyChallengeCacheManager.Data", R"({
        "DailyChallengeContents": { "5_2023": { "dc_path": "may" }, "12_2023": { "dc_path": "december" } },
        "CacheManagerContentsToUpdate": { "5_2023": { "CurrentPackPath": "pending" },
            "6_2023": { "CurrentPackPath": "../../../../foreign" }, "7_2023": { "CurrentPackPath": ")" +
                                                          foreign.string() + "\" } } }");
    store.SetValue("DailyChallengeResourceManager.Data", R"({ "Content": [
        { "date": "12_2023" }, { "date": "5_2023", "award_id": 9, "updated_at": "2023-05-01T00:00:10Z" } ] })");

    DailyChallengeMigrator migrator(store, settings);
    EXPECT_TRUE(migrator.Migrate());
    // The migrator was given the store and the settings, not the controller, so its result shows
    // only after a restart.
    restart();
    const DateTime may(2023, 5, 1);
    EXPECT_EQ(data->Data().FirstMonthDateTime(), may);
    EXPECT_EQ(data->Data().Months.size(), 1u);
    EXPECT_EQ(data->GetProgressForDay(may.AddDays(1)), 0.5f);
    EXPECT_EQ(packageFor(may), "may");
    EXPECT_EQ(data->GetFileByDate(may)->FileId, 1u);
    EXPECT_EQ(data->GetContentByDate(may)->UpdatedAt, ToUnixTimestamp(may) + 10);
    EXPECT_FALSE(fs::exists(Cache::GetFolder() / "pending"));
    EXPECT_TRUE(fs::exists(foreign));

    // A second run must not put the old data over progress made since.
    data->UpdateProgressForDay(Today, 1);
    EXPECT_TRUE(migrator.Migrate());
    restart();
    EXPECT_EQ(data->GetProgressForDay(Today), 1);
}

TEST_F(DailyDataTest, AMigrationThatCouldNotBeWrittenRunsAgain) {
    data_management::PlayerPrefsDataProvider store(std::make_shared<json::CorvaneJsonProvider>());
    store.SetValue("DailyChallenge_Data", R"({ "InstallDateRaw": "abc", "IsTutorialShown": true })");
    DailyChallengeMigrator migrator(store, settings);
    // The failed run has to leave the old data where the second can find it. The unreadable
    // install date costs only itself: the tutorial flag is kept, and the first month falls back to
    // three months before the clock.
    EXPECT_FALSE((FullDisk(), migrator.Migrate()));
    EXPECT_TRUE(migrator.Migrate());
    restart();
    EXPECT_TRUE(data->Data().IsTutorialShown);
    EXPECT_EQ(data->Data().FirstMonthDateTime(), DateTime(2024, 2, 15, 12));
}

}  // namespace
