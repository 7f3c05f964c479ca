/*
 * Drives saved records through a real folder: the rotation of numbered files, falling back to
 * older ones, full disks, deeds that succeed or fail as a whole, and the death of the process. The
 * fixture owns the application and the storage under test. Tests write and read through wrappers,
 * damage the folder with put() and age(), and judge by the files left, the value read and the
 * reports sent. Part of the work runs in the background, so a test has to finish the tasks before
 * it looks at the folder directly. The journal only grows; `seen` marks what a test has already
 * looked at.
 */
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>
#include <random>

#include "FullDisk.h"
#include "core/app/ApplicationUtils.h"
#include "core/di/ProjectContext.h"
#include "engine/platform/Files.h"
#include "engine/platform/Preferences.h"
#include "platform/config/IConfigController.h"
#include "platform/standin/Journal.h"
#include "storage/LocalStorage.h"
#include "storage/SavedGame.h"

using namespace quillora;
using namespace quillora::storage;
namespace fs = std::filesystem;

namespace {

struct Score {
    std::uint32_t value = 0;
    std::vector<std::uint32_t> moves;  ///< as many as it takes to make a file of some size
    static constexpr auto record =
        describe(ContainerId{1}, ClassId{1}, "Score", field<1>(&Score::value), field<2>(&Score::moves));
};
using ScoreWrapper = LazyDataWrapper<Score>;

// Lets a test choose how much free space the storage is told about. This doesn't limit the real
// disk, so tests that need failing writes have to cause them as well.
struct Utils : platform::NimboUtils {
    std::int64_t GetAvailableDiskMemoryBytes() override { return free; }
    std::int64_t free = 1 << 30;
};

class Saves : public testing::Test {
protected:
    Saves() { fs::create_directories(folder); }

    /// The files of the record, by the numbers in their names.
    std::string files() {
        // Surplus files may still be waiting for deletion in the background, so counting before
        // the tasks are done would give varying results.
        app.tasks().finish();
        std::set<std::string> names;
        for (const auto& file : fs::directory_iterator(folder)) names.insert(file.path().filename());
        std::string numbers;
        // "Score_back02" gives "02". Names without "_back" don't belong in the folder when this is
        // called: npos + 5 wraps to 4 and would cut them anywhere.
        for (const auto& name : names) numbers += (numbers.empty() ? "" : " ") + name.substr(name.find("_back") + 5);
        return numbers;
    }
    fs::path file(int number) const { return folder / Backups::GetBackupName("Score", number); }
    // Writes straight to the folder, past the rotation and its bookkeeping; the temporary stream
    // closes the file at the end of the statement.
    void put(int number, std::string_view content) const { std::ofstream(file(number)) << content; }
    void put(int number, std::uint32_t value) const {
        const auto bytes = GeneratedContainer<Score>::SerializeContainer({value, {}});
        put(number, std::string_view(reinterpret_cast<const char*>(bytes.data()), bytes.size()));
    }
    void age(int number, int seconds) const {
        // Positive seconds lie in the past, negative ones in the future.
        fs::last_write_time(file(number), fs::file_time_type::clock::now() - std::chrono::seconds(seconds));
    }
    // A new wrapper for each call, as an older one would answer from its cached record instead of
    // the disk.
    std::uint32_t saved() { return wrapper()->Data().value; }
    std::shared_ptr<ScoreWrapper> wrapper() { return storage.CreateDataWrapper<ScoreWrapper>(folder, "Score"); }
    void write(std::uint32_t value) {
        const auto score = wrapper();
        score->Data().value = value;
        // In a helper, a failed ASSERT leaves only the helper; the calling test goes on.
        ASSERT_TRUE(score->Write().IsSuccess());
    }
    /// The events since the last call.
    std::vector<engine::Value> sent() {
        app.step();
        app.step();
        auto events = platform::standin::Journal::Events("game_handled_exception");
        // exchange() returns the old count and stores the new one, so exactly the events returned
        // earlier are cut off the front.
        events.erase(events.begin(), events.begin() + std::exchange(seen, events.size()));
        return events;
    }
    std::string events() {
        std::string reasons;
        for (const auto& event : sent()) reasons += (reasons.empty() ? "" : ", ") + event.at("reason").asString();
        return reasons;
    }

    // The order of the members matters: the save folder is asked for while the application exists,
    // and storage is handed utils.
    engine::Application app;
    const fs::path folder = quillora::utils::ApplicationUtils::SaveDirectory();
    Utils utils;
    LocalStorage storage{{}, utils};
    std::size_t seen = 0;
};

TEST_F(Saves, KeepThreeFilesAndReadTheNewest) {
    EXPECT_EQ(saved(), 0u);
    // Three files are kept but four numbers are in use, so a write never lands on a file that
    // still counts. The fourth write takes 03 and gives up 00, the fifth takes 00 again and gives
    // up 01, and after the eighth the same three numbers as after the fourth remain.
    const char* expected[] = {"00", "00 01", "00 01 02", "01 02 03", "00 02 03", "00 01 03", "00 01 02", "01 02 03"};
    for (std::uint32_t i = 0; i < 8; ++i) {
        write(i + 1);
        EXPECT_EQ(files(), expected[i]);
        EXPECT_EQ(saved(), i + 1);
    }
    wrapper()->Delete();
    EXPECT_EQ(files(), "");
    EXPECT_EQ(saved(), 0u);
    // Normal use, including the first read with no file at all, reports nothing.
    EXPECT_EQ(events(), "");
}

TEST_F(Saves, FindTheirOrderInWhateverFilesThereAre) {
    const struct {
        std::vector<int> present;  // from the earliest write to the latest
        int kept;
        std::vector<int> sorted;
        // The number that the next write has to take. It follows the newest file and starts again
        // at 0: with three kept, 2 is followed by 3, and 3 by 0.
        int next;
    } cases[] = {
        {{7}, 3, {7}, 0},
        {{2, 0}, 3, {2, 0}, 1},
        {{2, 3, 0}, 3, {2, 3, 0}, 1},
        {{2, 5, 0}, 9, {2, 5, 0}, 1},
        {{0, 1, 2, 3, 4, 5}, 3, {3, 4, 5}, 0},
        {{0}, 1, {0}, 1},
        {{1, 2, 3, 0}, 3, {2, 3, 0}, 1},  // the program ended before it deleted the earliest
        {{2, 1, 0}, 3, {0, 1, 2}, 3},     // copied without their times
    };
    auto analytic = std::make_shared<AnalyticEvents>(std::make_shared<Disk>(utils));
    for (const auto& test : cases) {
        for (std::size_t i = 0; i < test.present.size(); ++i) {
            put(test.present[i], "x");
            // The first file is 100 seconds old, the next 99 and so on, so the order of the list
            // is the order of the write times.
            age(test.present[i], 100 - static_cast<int>(i));
        }
        PathData path;
        ASSERT_TRUE(PathData::TryCreate(folder / "Score", path));
        Backups backups(path, test.kept, *analytic);
        // Has to come first, as the list and the plan below are expected without the surplus: of
        // the files 0 to 5 only 3, 4 and 5 stay.
        backups.DeleteSurplus(*analytic);
        std::vector<std::string> sorted;
        for (int number : test.sorted) sorted.push_back(file(number));
        EXPECT_EQ(backups.SortedBackups(), sorted);
        EXPECT_EQ(backups.PlanWrite().Path, file(test.next));
        fs::remove_all(folder);
        fs::create_directories(folder);
    }
}

TEST_F(Saves, AreReadBackWhateverHappenedToTheFolderBefore) {
    // A fixed seed, so each run meets the same sequence and a failure can be repeated.
    std::mt19937 random(1);
    const auto score = wrapper();
    for (std::uint32_t value = 1; value <= 10000; ++value) {
        const int number = random() % 6, other = random() % 6;
        std::error_code missing;
        // Four of the twelve outcomes disturb the folder; in the others the write follows
        // undisturbed.
        switch (random() % 12) {
            case 0:
                put(number, "rubbish");
                break;
            case 1:
                fs::remove(file(number));
                break;
            case 2:
                // With the error code, a source that doesn't exist is simply passed over instead
                // of throwing.
                fs::copy_file(file(number), file(other), fs::copy_options::overwrite_existing, missing);
                break;
            case 3:
                // Gives an age from -1000 to 999 seconds, so about half of these files seem to
                // come from the future, newer than the write that follows.
                if (fs::exists(file(number))) age(number, int(random() % 2000) - 1000);
                break;
        }
        score->Data().value = value;
        ASSERT_TRUE(score->Write().IsSuccess());
        // Whatever lies in the folder, the write just made has to win over files with later times
        // or damaged content.
        ASSERT_EQ(saved(), value) << files();
    }
}

TEST_F(Saves, KeepAsManyBackupsAsTheSettingsSay) {
    // The setting counts backups beside the current file, so 10 keeps 11 files. Values outside 0
    // to 10 fall back to the default, which keeps 3.
    const std::pair<int, int> cases[] = {{0, 1}, {1, 2}, {10, 11}, {11, 3}, {-1, 3}};
    for (const auto& [backups, kept] : cases) {
        const LocalStorage other(LocalStorageConfig::Create(backups), utils);
        const auto score = other.CreateDataWrapper<ScoreWrapper>(folder / std::to_string(backups), "Score");
        // More writes than the largest number of files kept, so that the limit is reached in each
        // case.
        for (int i = 0; i < 20; ++i) score->Write();
        app.tasks().finish();
        EXPECT_EQ(std::ranges::distance(fs::directory_iterator(folder / std::to_string(backups))), kept) << backups;
    }
}

TEST_F(Saves, OfAnotherRecordLeaveTheCachedOne) {
    const auto score = wrapper();
    score->Data().value = 1;
    // Writes the record given here and not the one in the wrapper, which still answers with 1 at
    // the end.
    EXPECT_TRUE(score->Write({7, {}}).IsSuccess());
    EXPECT_EQ(saved(), 7u);
    EXPECT_TRUE(score->WriteAsync({8, {}}).get().IsSuccess());
    EXPECT_EQ(saved(), 8u);
    EXPECT_EQ(score->Data().value, 1u);
}

TEST_F(Saves, MayBeTriedAgainByWhoeverHearsThatOneFailed) {
    struct Stubborn : ScoreWrapper {
        // Writes again from within the notice of failure, which would wait for itself if the
        // failed write still held its place in the queue.
        void OnWriteFailed(const WriteResult&) override { retried = Write().IsSuccess(); }
        bool retried = false;
    };
    const auto score = storage.CreateDataWrapper<Stubborn>(folder, "Score");
    score->Data().value = 5;
    // The write goes first to a name with this suffix, and the link leads it to /dev/full, where
    // writing fails for lack of space. The failed write clears the link away, so the second try
    // succeeds.
    fs::create_symlink("/dev/full", file(0).native() + engine::NewFile::Suffix);
    const auto failed = score->WriteAsync();
    // Linux lists the threads of a process here, one entry for each.
    const auto threads = [] { return std::ranges::distance(fs::directory_iterator("/proc/self/task")); };
    const auto before = threads();
    // The returned tasks are dropped at once; this must neither cancel the writes nor wait for
    // each of them.
    for (int i = 0; i < 200; ++i) score->WriteAsync();
    EXPECT_TRUE(score->Write().IsSuccess());
    // The first result stays a failure although the second try went through.
    EXPECT_FALSE(failed.get().IsSuccess());
    EXPECT_TRUE(score->retried);
    // 200 writes may not start 200 threads; a few more than before are allowed for.
    EXPECT_LT(threads(), before + 8);
}

TEST_F(Saves, SurviveAClockThatIsSetBack) {
    for (std::uint32_t i = 1; i <= 3; ++i) write(i);
    // Moves the newest file about eleven and a half days into the future, as if the clock had been
    // set back after it was written.
    age(2, -1000000);
    put(3, 4);  // as if the program had ended before it deleted the earliest
    // One second later still, so this fourth file is the newest and the following writes have to
    // rank above it in spite of their earlier times.
    age(3, -1000001);
    for (std::uint32_t i = 5; i < 20; ++i) {
        write(i);
        EXPECT_EQ(saved(), i);
    }
}

TEST_F(Saves, FallBackToOlderFiles) {
    const struct {
        std::vector<std::string_view> files;  // from the newest to the earliest; a number is a good one
        std::uint32_t value;
        std::string events;
    } cases[] = {
        {{"rubbish", "7"}, 7, "deserialization_failure, restore_backup_success"},
        {{"", "7", "8"}, 7, "read_failure, restore_backup_success"},
        {{"folder", "rubbish", "7"},
         7,
         "read_failure, restore_backup_success, deserialization_failure, restore_backup_success"},
        {{"rubbish", "", "x"},
         0,
         "deserialization_failure, restore_backup_failure, restore_backup_failure, all_backups_restore_failure"},
        {{"", ""}, 0, "read_failure, restore_backup_failure, all_backups_restore_failure"},
    };
    for (const auto& test : cases) {
        for (std::size_t i = 0; i < test.files.size(); ++i) {
            // The first in the list gets the highest number and the age 0, so numbers and times
            // agree: three files become 2, 1 and 0, aged 0, 1 and 2 seconds.
            const int number = static_cast<int>(test.files.size() - 1 - i);
            const auto content = test.files[i];
            // A folder under the name of a file can't be read, which gives a read failure instead
            // of damaged content.
            if (content == "folder")
                fs::create_directories(file(number));
            else if (!content.empty() && std::isdigit(content[0]))
                put(number, std::uint32_t(content[0] - '0'));
            else
                put(number, content);
            age(number, static_cast<int>(i));
        }
        EXPECT_EQ(saved(), test.value) << test.events;
        // The order counts: the first failure names its cause, each older file tried then adds its
        // outcome, and a last event follows if none was good. The value is then the default.
        EXPECT_EQ(events(), test.events);
        fs::remove_all(folder);
        fs::create_directories(folder);
    }
}

struct TolerantScore {
    std::uint32_t value = 0;
    static constexpr auto record =
        describe(ContainerId{1}, ClassId{1}, "TolerantScore", field<1>(&TolerantScore::value)).tolerant();
};

TEST_F(Saves, TryOlderFilesWhenTheNewestHoldsNoRecord) {
    put(0, 7);
    // A header of 19 bytes with an empty description, and the marker. For a tolerant record
    // reading this succeeds without a record, so success alone must not end the search. The length
    // is given because the text contains zeros.
    put(1, std::string_view("\1\1\0\1\0\x13\0\0\0\0\0\0\0\0\0\0\0\0\0\1", 20));
    EXPECT_EQ(storage.CreateDataWrapper<LazyDataWrapper<TolerantScore>>(folder, "Score")->Data().value, 7u);
}

TEST_F(Saves, HappenInTheOrderOfTheCalls) {
    const auto score = wrapper();
    std::vector<engine::Task<WriteResult>> writes;
    for (std::uint32_t i = 1; i <= 20; ++i) {
        score->Data().value = i;
        writes.push_back(score->WriteAsync());
        if (i % 5 == 0) {
            EXPECT_EQ(saved(), i) << "a read waits for the writes before it";
        }
    }
    // Deleting has to wait for all writes called before it; one that came later would bring the
    // record back.
    score->Delete();
    EXPECT_EQ(files(), "");
    // The writes count as successful although their files are gone by now.
    for (const auto& write : writes) EXPECT_TRUE(write.get().IsSuccess());
    EXPECT_EQ(events(), "");
}

TEST_F(Saves, ThatFailTellWhyAndLoseNothing) {
    write(1);
    write(2);
    auto& io = storage.IO();
    const Bytes bytes(5000);
    const std::string path = folder / "Score";

    std::stop_source stop;
    stop.request_stop();
    // Cancelling is returned as a result like any other failure, not thrown by get().
    EXPECT_EQ(io.WriteAsync(path, bytes, stop.get_token()).get().FailureReason, WriteFailureReason::OperationCanceled);
    EXPECT_EQ(io.Write(path, {}).FailureReason, WriteFailureReason::DataIsEmpty);
    EXPECT_EQ(io.Write("", bytes).FailureReason, WriteFailureReason::IncorrectPath);
    EXPECT_EQ(io.Read("").FailureReason, ReadFailureReason::IncorrectPath);
    EXPECT_EQ(io.Read(folder / "Other").FailureReason, ReadFailureReason::FileNotFound);
    // Five calls failed but only four reports arrive, as one of the three writes sends none. The
    // reads come before the writes here, so the order isn't that of the calls.
    EXPECT_EQ(events(), "read_failure, read_failure, write_failure, write_failure");

    // The disk is full from now on.
    int told = 0;
    io.OutOfDiskSpace.subscribe([&] { ++told; });
    // Less than the 5000 bytes to be written, but more than the 100 further down. Both fail in the
    // same way, and only the comparison with the free space tells a full disk from an undefined
    // failure.
    utils.free = 4096;
    // Number 2 is the next in the rotation after 00 and 01. The link has to be made anew each
    // time, as a failed write removes it.
    const auto fill = [&] { fs::create_symlink("/dev/full", file(2).native() + engine::NewFile::Suffix); };
    fill();
    EXPECT_EQ(io.Write(path, bytes).FailureReason, WriteFailureReason::OutOfDiskSpace);
    fill();
    EXPECT_EQ(io.WriteAsync(path, bytes).get().FailureReason, WriteFailureReason::OutOfDiskSpace);
    fill();
    EXPECT_EQ(io.Write(path, Bytes(100)).FailureReason, WriteFailureReason::Undefined);
    // Both writes that found the disk full notify the subscriber, whereas only one of them is
    // reported.
    EXPECT_EQ(told, 2);
    EXPECT_EQ(events(), "write_failure, write_failure") << "a full disk is reported once";
    EXPECT_EQ(files(), "00 01");
    // The newest good record is untouched, as the failed writes never got beyond their temporary
    // name.
    EXPECT_EQ(saved(), 2u);
}

TEST_F(Saves, OfOneDeedEndWithTheLastOne) {
    // Up to seven earlier writes start the deed at each point of the rotation, and up to four
    // writes within it exceed the three files kept.
    for (std::uint32_t before = 0; before < 8; ++before) {
        for (std::uint32_t writes = 1; writes < 5; ++writes) {
            SCOPED_TRACE(fmt::format("{} writes after {}", writes, before));
            wrapper()->Delete();
            for (std::uint32_t i = 0; i < before; ++i) write(1);
            {
                const auto deed = app.saves().together();
                for (std::uint32_t i = 0; i < writes; ++i) write(10 + i);
            }
            // The last value written is 10 + writes - 1.
            EXPECT_EQ(saved(), 9 + writes);
        }
    }
}

// Covers a deletion after a write in one deed, and one whose deed is first refused and then
// repeated.
TEST_F(Saves, ThatAreDeletedAsPartOfADeedGoWithItAlsoWhenAFullDiskDelaysIt) {
    {
        const auto deed = app.saves().together();
        write(1);
        wrapper()->Delete();
    }
    EXPECT_EQ(files(), "");

    write(1);
    {
        const FullDisk disk;
        // Declared after disk and so destroyed before it: the deed ends while the disk is still
        // full.
        const auto deed = app.saves().together();
        // Gives the deed something to write. A deletion alone needs no space, so this is what
        // makes the disk refuse the whole.
        storage.CreateDataWrapper<ScoreWrapper>(folder / "others", "Score")->Write();
        const auto score = wrapper();
        score->Delete();
        // The wrapper shows the deletion at once, although the disk doesn't have it yet.
        EXPECT_EQ(score->Data().value, 0u);
    }
    // The deed was refused as a whole, so the old record is still there until the deed is
    // repeated.
    EXPECT_EQ(saved(), 1u);
    app.saves().repeatFailed();
    EXPECT_EQ(saved(), 0u);
}

TEST_F(Saves, OfOtherThreadsOutliveADeedThatTheDiskRefuses) {
    write(1);
    // Optional, so that the disk can fill up in the middle of the deed and stay full beyond its
    // end.
    std::optional<FullDisk> disk;
    {
        const auto deed = app.saves().together();
        // Runs on another thread while the deed is open, so its file isn't part of the deed. The
        // wait ensures that it is written before the disk is full.
        app.tasks().run([&] { engine::replaceFile(folder / "other", Bytes(1)); }).wait();
        wrapper()->Delete();
        disk.emplace();
        storage.CreateDataWrapper<ScoreWrapper>(folder / "others", "Score")->Write();
    }
    EXPECT_EQ(saved(), 1u);
    EXPECT_TRUE(fs::exists(folder / "other"));
}

TEST_F(Saves, ThatDontFitKeepNoOthersOffTheDisk) {
    const auto large = storage.CreateDataWrapper<ScoreWrapper>(folder / "others", "Large");
    // 10000 moves of four bytes make about 40,000 bytes, far more than the 5000 given to the disk
    // below.
    large->Data().moves.resize(10000);
    const FullDisk disk(5000);
    EXPECT_FALSE(large->Write().IsSuccess());
    {
        const auto deed = app.saves().together();
        write(1);
        storage.CreateDataWrapper<ScoreWrapper>(folder / "others", "Small")->Write();
    }
    // The large record that failed before must not hold back or fail the small ones of the later
    // deed.
    EXPECT_EQ(saved(), 1u);
}

TEST_F(Saves, OfADeedThatTheDiskRefusesStayTogether) {
    const auto score = wrapper();
    const auto preference = [&] {
        // Reads the file anew each time, as the preferences in memory would show the new value in
        // any case.
        const engine::Preferences saved(app.settings().data / "preferences");
        const std::string* text = saved.find("value");
        return text ? *text : "none";
    };
    for (int i = 1; i <= 50; ++i) {
        engine::replaceFile(folder / "removed", Bytes(1));
        // Even values are written outside the deed and odd ones within it, so the value read tells
        // which of them arrived.
        score->Data().value = 2 * i;
        score->WriteAsync();  // may still be under way
        std::optional<FullDisk> disk;
        {
            const auto deed = app.saves().together();
            score->Data().value = 2 * i + 1;
            score->Write();
            app.saves().removeFile(folder / "removed");
            app.preferences().set("value", std::to_string(i));
            app.preferences().save();
            // Filled only now, so that the record, the removal and the preference have been
            // accepted and just the end of the deed fails.
            disk.emplace();
            storage.CreateDataWrapper<ScoreWrapper>(folder / "others", "Score")->Write();
        }
        app.tasks().finish();
        // Until the deed is repeated, none of its three parts may show: neither the record, nor
        // the removal, nor the preference.
        ASSERT_NE(saved(), 2u * i + 1);
        ASSERT_TRUE(fs::exists(folder / "removed"));
        ASSERT_NE(preference(), std::to_string(i));

        disk.reset();
        app.saves().repeatFailed();
        ASSERT_EQ(saved(), 2u * i + 1);
        ASSERT_FALSE(fs::exists(folder / "removed"));
        ASSERT_EQ(preference(), std::to_string(i));
    }
}

TEST_F(Saves, ReportTheNamesTheyCannotRead) {
    put(0, 1);
    // Starts like a backup of Score, but "up" is no number. It has to be reported and passed over,
    // with the good file still read.
    std::ofstream(folder / "Score_backup");
    EXPECT_EQ(saved(), 1u);
    const auto first = sent();
    ASSERT_FALSE(first.empty());
    EXPECT_EQ(first[0].at("source").asString(), "save/Score_backup");
    for (int i = 0; i < 30; ++i) saved();
    // 31 reads find the wrong name, but reports stop at 20, so a bad file can't flood them.
    EXPECT_EQ(first.size() + sent().size(), 20u);
}

// After the test of the names, as it uses up the reports of a wrong name that one run may send.
TEST_F(Saves, KeepTheLastFlushedFileUntilNewerOnesAreOnTheDisk) {
    for (std::uint32_t i = 1; i <= 3; ++i) write(i);
    ASSERT_EQ(files(), "00 01 02");
    // A file that can't be flushed, so that the disk never catches up.
    fs::create_symlink("nowhere", folder / "Score_backxx");
    for (std::uint32_t i = 4; i <= 9; ++i) write(i);
    app.tasks().finish();

    // The power fails: of what was not flushed, only the names are left.
    for (int number = 0; number < 4; ++number)
        if (fs::exists(file(number))) fs::resize_file(file(number), 0);
    EXPECT_EQ(saved(), 1u);

    // Without the link flushing succeeds again, so the next write can clear up and the folder
    // returns to three files.
    fs::remove(folder / "Score_backxx");
    write(10);
    EXPECT_EQ(files(), "00 01 03");
    EXPECT_EQ(saved(), 10u);
}

TEST_F(Saves, OfADeedLeaveTheLastGoodFileUntilItEnds) {
    write(1);
    // Both are written after the good file 00, so a reader has to go back past them to find record
    // 1.
    for (const int number : {1, 2}) put(number, "damaged");
    const auto deed = app.saves().together();
    write(2);
    app.tasks().finish();
    // The write of 2 belongs to the open deed, so the folder still has to offer 1. Clearing up
    // during the deed by count alone could have removed 00, the only good file.
    EXPECT_EQ(saved(), 1u) << "after a kill";
}

// A configuration that knows a single key. For others it returns false and doesn't call the
// reader, so their defaults stay in force.
struct Config : core::VInitializeBase, platform::IConfigController {
    void OnInitialize() override {}
    engine::Event<>& ConfigUpdated() override { return updated; }
    bool IsConfigLoaded() const override { return true; }
    std::string GetParamDictionaryJson() const override { return {}; }
    bool Read(const std::string& key, const Reader& reader) const override {
        if (key != "lds_limit_logs") return false;
        reader(engine::Value(0));
        return true;
    }
    engine::Event<> updated;
};

TEST_F(Saves, CutTheirReportsUntilTheConfigurationSaysOtherwise) {
    const auto length = [&] {
        // Reading fails in the same way at each call, as the folder stays in place; so the lengths
        // before and after the change can be compared.
        fs::create_directories(file(0));  // can't be read as a file
        storage.IO().Read(folder / "Score");
        const std::string message = sent().at(0).at("message").asString();
        EXPECT_TRUE(message.starts_with("failure: Undefined | backups: 1 | ")) << message;
        // The path of the data folder must not end up in a report.
        EXPECT_EQ(message.find(app.settings().data), std::string::npos);
        return message.size();
    };
    // By default a message is cut to 128 characters; the 0 from the configuration lifts this
    // limit.
    EXPECT_EQ(length(), 128u);
    core::ContextBase services;
    services.Bind<platform::IConfigController>(std::make_shared<Config>());
    core::ProjectContext::GetGlobalContext().RegisterContext(services);
    EXPECT_GT(length(), 128u);
    // The global context outlives this test, while services ends with it, so it has to be taken
    // out again.
    core::ProjectContext::GetGlobalContext().UnregisterContext(services);
}

TEST_F(Saves, TakeOverOlderFiles) {
    // Writes a valid record under number 99 and renames it, which gives a file in the current
    // format under a name that isn't part of the rotation.
    const auto legacy = [&](const char* name, std::uint32_t value) {
        put(99, value);
        fs::rename(file(99), folder / name);
        return (folder / name).string();
    };
    const auto& migration = storage.Migration();
    EXPECT_TRUE(migration.TryMigrate({"Score", folder, {legacy("Score", 7)}}));
    EXPECT_EQ(saved(), 7u);
    // Data that is already there is never replaced by older files. The two calls after it fail for
    // a relative target folder and for a source that doesn't exist.
    EXPECT_FALSE(migration.TryMigrate({"Score", folder, {legacy("Score", 8)}}));
    EXPECT_FALSE(migration.TryMigrate({"Score", "save", {folder / "Score"}}));
    EXPECT_FALSE(migration.TryMigrate({"Gone", folder, {folder / "Gone"}}));
    EXPECT_EQ(saved(), 7u);
    const auto refusals = sent();
    ASSERT_EQ(refusals.size(), 3u);
    EXPECT_TRUE(refusals[0].at("message").asString().starts_with("failure: DataAlreadyExists\u041EnDisk | "));

    wrapper()->Delete();
    // One more than the three files kept. The last of the list was also written last, and its
    // value has to win.
    const std::vector<std::string> four{legacy("a", 1), legacy("b", 2), legacy("c", 3), legacy("d", 4)};
    EXPECT_TRUE(migration.TryMigrate({"Score", folder, four}));
    EXPECT_EQ(saved(), 4u);
}

// The script knows only the format, so it would show what reading and writing have wrong in common.
TEST_F(Saves, AreReadByAScriptThatSharesNoCode) {
    const auto game = storage.CreateDataWrapper<LazyDataWrapper<test::SavedGame>>(folder, "Game");
    game->Data() = test::SavedGame::withMatches(1);
    ASSERT_TRUE(game->Write().IsSuccess());
    // A relative path, so the test has to run from the root of the repository. The first write of
    // a new record always gets the number 00.
    const std::string command = "tools/read_save.py " + (folder / "Game_back00").string();
    // The deleter closes the pipe, also when parsing throws.
    const std::unique_ptr<FILE, int (*)(FILE*)> script(popen(command.c_str(), "r"), pclose);
    // The largest output that fits; anything beyond it would be cut and fail to parse.
    std::string json(100000, '\0');
    json.resize(fread(json.data(), 1, json.size(), script.get()));
    const auto read = engine::Value::parse(json);
    EXPECT_EQ(read.at("container").asInteger(), 8);
    // The script names members by their field numbers: 1 is Matches, then comes the key of the
    // dictionary, and within the match 5 is UserHand and 6 OpenedPositions.
    const auto& match = read.at("record").at("1").at("classic_level_1000");
    EXPECT_EQ(match.at("5").asString(), "AERTÉSL");
    EXPECT_EQ(match.at("6").items().size(), 60u);
    EXPECT_EQ(match.at("9").at("8").asInteger(), 421);
    // Counters, LastMoveData, SwappedTiles, then the letter as a key of the dictionary.
    EXPECT_EQ(match.at("9").at("10").at("4").at("É").asInteger(), 2);
    EXPECT_EQ(match.at("12").asInteger(), 3);
}

TEST_F(Saves, NeedAFolderAndAName) {
    EXPECT_THROW(storage.CreateDataWrapper<ScoreWrapper>(folder, ""), std::invalid_argument);
    EXPECT_EQ(events(), "incorrect_path_on_data_wrapper_creation");
}

TEST_F(Saves, AreReadAheadByTheAsyncWrapper) {
    write(5);
    // Has the same result as the lazy wrapper, also for a record without files, which gives the
    // default.
    EXPECT_EQ(storage.CreateDataWrapper<AsyncDataWrapper<Score>>(folder, "Score")->Data().value, 5u);
    EXPECT_EQ(storage.CreateDataWrapper<AsyncDataWrapper<Score>>(folder, "Other")->Data().value, 0u);
    const auto deleted = storage.CreateDataWrapper<AsyncDataWrapper<Score>>(folder, "Score");
    // The read started by the constructor may still be under way; its result must not bring the
    // deleted record back.
    deleted->Delete();
    EXPECT_EQ(deleted->Data().value, 0u);
    storage.CreateDataWrapper<AsyncDataWrapper<Score>>(folder, "Score");  // gone before it has read
}

// A child process saves without pause and is killed after a random time; the parent then checks
// that no reported save is lost and that nothing damaged is read.
TEST_F(Saves, SurviveTheEndOfTheProgramAtAnyMoment) {
    std::mt19937 random(1);
    std::uint32_t reported = 0;
    for (int run = 0; run < 1000; ++run) {
        int pipe[2];
        ASSERT_EQ(::pipe(pipe), 0);
        const pid_t saver = fork();
        if (saver == 0) {
            // Goes on from the record that the last child left, so the value rises through all the
            // runs.
            const auto score = wrapper();
            while (true) {
                ++score->Data().value;
                // Changes the size from save to save, so that a mix of two files would be noticed:
                // value 1 gives 7919 moves, value 2 gives 5838.
                score->Data().moves.resize(score->Data().value * 7919 % 10000);
                // Reported only after the save succeeded, so each value in the pipe has to be on
                // the disk. _exit skips the destructors and the rest of the test run, which belong
                // to the parent.
                if (!score->Write().IsSuccess() || ::write(pipe[1], &score->Data().value, 4) != 4) _exit(1);
            }
        }
        // While the parent held this end open, the loop that drains the pipe would never see its
        // end.
        close(pipe[1]);
        if (run % 2) read(pipe[0], &reported, 4);  // else it may end before or during its first save
        usleep(random() % 3000);
        kill(saver, SIGKILL);
        int status = 0;
        waitpid(saver, &status, 0);
        // A child that ended through _exit(1) had a failed save and doesn't count as killed.
        EXPECT_TRUE(WIFSIGNALED(status));
        while (read(pipe[0], &reported, 4) == 4) continue;
        close(pipe[0]);
        const auto value = saved();
        ASSERT_GE(value, reported) << "in run " << run;
        // The child may die between a save and its report, so one more than reported is right, but
        // not two.
        ASSERT_LE(value, reported + 1);
        reported = value;
    }
    // In each of the 500 odd runs the parent waits for a first save, so the value rises by at
    // least one in each.
    EXPECT_GE(reported, 500u);
    EXPECT_EQ(events(), "");
}

TEST_F(Saves, TheListingNamesEachFileWithItsWriteTime) {
    put(0, 1u);
    std::ofstream(folder / "notes.txt") << "x";
    // 25 hours after the start of 1970 in UTC, which the listing has to show as 01:00 on the
    // second of January.
    fs::last_write_time(file(0), std::chrono::file_clock::from_sys(std::chrono::sys_seconds(std::chrono::hours(25))));
    std::string listing;
    auto listening = engine::Log::onEntry().subscribe([&](const engine::LogEntry& entry) { listing = entry.message; });
    IO(2, std::make_shared<AnalyticEvents>(nullptr), nullptr).DebugLogFilesInfo();
    // Ends before the checks, so that a later log entry can't overwrite the text.
    listening.end();
    EXPECT_TRUE(
        listing.starts_with("Captured Files: \n\nfile: Score - backups from early to late:\n"
                            " -- Score_back00 - last write time: 01/02/1970 01:00:00\nOther Files: \n"))
        << listing;
    EXPECT_NE(listing.find(" - notes.txt\n"), std::string::npos);
}

}  // namespace
