/*
 * Ends games under bad conditions and checks what the next start finds. Kills are played through
 * by copying the data folder while the last move is saved, and then starting from each different
 * copy. Disk trouble is made by a write function that stands before the one of the C library and
 * asks a shared state whether to refuse. Both ways compare a short text about the progress with
 * the expected one. Background tasks must be finished before a state is copied or compared, or
 * writes still under way would blur it.
 */
#include <dlfcn.h>
#include <fmt/ranges.h>

#include <fstream>
#include <mutex>
#include <set>

#include "Helps.h"
#include "engine/app/Application.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Tasks.h"
#include "game_data/profile/UserProfileManager.h"
#include "modules/tournaments/backend/SavedGamesProvider.h"
#include "player/Books.h"
#include "player/Calendar.h"
#include "player/Collection.h"
#include "player/FolderWatch.h"
#include "player/FriendsPlayer.h"
#include "player/Holidays.h"
#include "player/PaperPlanes.h"
#include "player/Postcards.h"
#include "player/Tournaments.h"

namespace fs = std::filesystem;
using namespace quillora;

namespace {

/// After so many writes into the folder the disk refuses one; a full one refuses all, until the game gives up its
/// reserve.
struct {
    // Writes can come from the threads of background tasks as well as from the test's own.
    std::mutex mutex;
    fs::path folder;  // none while there is room
    // Counts down with each write into the folder, and the one that finds 0 is refused. With 3,
    // three writes pass, the fourth fails and leaves -1; later ones pass again, and a negative
    // number tells that a refusal took place.
    int writesLeft = 0;
    bool isFull = false;

    bool refuses(int file) {
        const std::lock_guard lock(mutex);
        if (folder.empty()) return false;
        std::error_code none;
        // The link in /proc tells which file the descriptor belongs to. Sockets, pipes and files
        // elsewhere don't begin with the folder's path and pass uncounted.
        const fs::path path = fs::read_symlink("/proc/self/fd/" + std::to_string(file), none);
        if (!path.native().starts_with(folder.native())) return false;
        const fs::path reserve = folder / "reserve";
        // On a full disk everything is refused as long as the reserve exists, except writes to the
        // reserve itself. Once the game deletes it, writes pass. The countdown isn't touched in
        // this mode.
        return isFull ? path != reserve && fs::exists(reserve) : writesLeft-- == 0;
    }
} disk;

/// Without what still waits for its place, what can be had again and what the device notes down.
std::string contentOf(const fs::path& folder) {
    // Sorted by name, so equal folders give equal texts in whatever order the directory is read.
    std::map<std::string, std::string> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        const std::string name = entry.path().lexically_relative(folder);
        const auto has = [&](const char* part) { return name.find(part) != std::string::npos; };
        if (!entry.is_regular_file() || has(".~") || has("resources/") || has("native.json")) continue;
        std::ifstream file(entry.path());
        files[name].assign(std::istreambuf_iterator(file), {});
    }
    return fmt::format("{}", files);
}

}  // namespace

// The program's own calls come here first.
extern "C" ssize_t write(int file, const void* bytes, size_t count) {
    // RTLD_NEXT finds the next definition after this one. Calling write by its name would end up
    // here again.
    if (!disk.refuses(file))
        return reinterpret_cast<ssize_t (*)(int, const void*, size_t)>(dlsym(RTLD_NEXT, "write"))(file, bytes, count);
    // What a caller sees when a disk has no space left: -1 and this error number.
    errno = ENOSPC;
    return -1;
}

/// One cell is left on the board, and the player is about to fill it.
class EndingsTest : public HelpsTest {
protected:
    ~EndingsTest() override { fs::remove_all(copies); }

    /// Whatever moment of the ending a kill hits, the next start leads to what `won` tells of the ending that nobody
    /// disturbed: at once, or after the last move has been played again. A server may know that move; then nobody goes
    /// on.
    void survivesAKillAtEachStep(const std::function<std::string()>& won, const std::function<void()>& goOn) {
        int count = 0;
        const auto keep = [&] { copyData(copies / std::to_string(count++)); };
        // Copy 0 is thus the settled state before the last move.
        engine::app().tasks().finish();
        keep();
        {
            // The watch ends with this block, so that the restart below adds no copies.
            const FolderWatch watch(dataFolder(), keep);
            playToEnd();
            engine::app().tasks().finish();
        }

        restart();
        const std::string expected = look(won);
        // With hardly any copies the loop would pass without having tested anything.
        ASSERT_GT(count, 3);
        int replayed = 0;
        std::set<std::string> tried;
        for (int step = 0; step < count; ++step) {
            // Two steps that left the same content would lead to the same start, so the second is
            // skipped.
            if (!tried.insert(contentOf(copies / std::to_string(step))).second) continue;
            killAsOf(copies / std::to_string(step));
            start();
            settleInMenu();
            if (goOn && hasSavedGame()) {
                ++replayed;
                goOn();
                waitForTurn();
                // Opening the saved game may already have brought it to its end; then there is no
                // move left to play.
                if (!isGameOver()) playToEnd();
                // The result is read after one more start, so it has to be on the disk and not
                // just in memory.
                restart();
            }
            EXPECT_EQ(look(won), expected) << "killed after step " << step << " of " << count;
        }
        // With a way to go on, at least one copy must date from before the move was saved. Without
        // one, replayed stays 0 and both sides are false.
        EXPECT_EQ(replayed > 0, static_cast<bool>(goOn));
    }

    /// They must not make up for what the device forgets.
    void loseTheServices() {
        setOnline(false);
        services().spoil("/", services::Fault::Status);
    }
    /// From the menu.
    void endALevelOf(const std::function<void()>& play, const std::function<std::uint32_t()>& wonLevels) {
        // The same call starts the level here and reopens it after a kill, where the player is
        // asked whether to continue.
        play();
        waitForTurn();
        skipToLastMove(5);
        // Only now, because the level may need the services to start.
        loseTheServices();
        survivesAKillAtEachStep(
            [&] { return fmt::format("{}, {} levels, {} medals", counted(), wonLevels(), collection::eventMedals()); },
            [&] {
                play();
                tapText(text("common_button_continue_game"));
            });
    }

    std::string counted() const {
        return fmt::format("{} matches, {} hints", saves().ProgressAnalytics.TotalMatches(), hints());
    }

    void settleInMenu() {
        waitUntil("the menu", [&] { return screen() != "" && screen() != "splash_window"; });
        settle();
    }
    std::string look(const std::function<std::string()>& won) {
        settleInMenu();
        const std::string result = won();
        // A game left over makes the text differ from the expected one even when all the numbers
        // agree.
        return (hasSavedGame() ? "unfinished, " : "") + result;
    }
    bool hasSavedGame() const {
        return std::ranges::any_of(saves().GamesInProgress.Data().GameInstances,
                                   [](const auto& entry) { return entry.value.HasSavedData(); });
    }

private:
    // Beside the data folder and not in it, so that the copies neither contain each other nor wake
    // the watch.
    const fs::path copies = dataFolder().parent_path() / "copies";
};

TEST_F(EndingsTest, OfAnOrdinaryPuzzle) {
    startPastFirstLevel();
    startGame();
    skipToLastMove(5);
    survivesAKillAtEachStep([&] { return counted(); }, [&] { startGame(); });
}

TEST_F(EndingsTest, OnADiskThatRefusesAWriteAndThenHasRoom) {
    allowError("Can't write");
    startPastFirstLevel();
    startGame();
    skipToLastMove(5);
    engine::app().tasks().finish();
    const fs::path before = dataFolder().parent_path() / "before";
    fs::copy(dataFolder(), before, fs::copy_options::recursive);
    bool isRefused = true;
    // Each round lets three more writes pass, until a round needs no more than it was given. If
    // the ending writes 5 times, the round with 6 leaves 1, which isn't negative, and is the last.
    for (int write = 0; isRefused; write += 3) {  // each one was tried once
        SCOPED_TRACE(write);
        disk.writesLeft = write;
        // Set after the number of writes: a folder that isn't empty is what switches the refusals
        // on.
        disk.folder = dataFolder();
        playToEnd();
        engine::app().tasks().finish();
        disk.folder.clear();
        isRefused = disk.writesLeft < 0;
        // Leaving and coming back gives the game, which has room again, the occasion to save what
        // was refused. The kill afterwards shows whether it did.
        leave();
        comeBack();
        kill();
        start();
        EXPECT_EQ(look([&] { return counted(); }), "1 matches, 2 hints");

        // The program must have ended before its folder is replaced. Each round then starts from
        // the same last move.
        quit();
        fs::remove_all(dataFolder());
        fs::copy(before, dataFolder(), fs::copy_options::recursive);
        startGame();
    }
}

TEST_F(EndingsTest, OnAFullDiskTakesTheRoomThatIsReserved) {
    allowError("Can't write");
    startPastFirstLevel();
    startGame();
    skipToLastMove(5);
    engine::app().tasks().finish();
    // Without this file the disk would refuse nothing, and the test would prove nothing.
    ASSERT_TRUE(fs::exists(dataFolder() / "reserve"));
    disk.isFull = true;
    disk.folder = dataFolder();
    playToEnd();
    // No tasks are finished first, so what the ending has to save must be on the disk by the time
    // playToEnd returns.
    kill();
    disk.isFull = false;
    disk.folder.clear();
    start();
    EXPECT_EQ(look([&] { return counted(); }), "1 matches, 2 hints");
}

TEST_F(EndingsTest, OfTheProgramInTheMiddleOfAGameOnAFullDisk) {
    allowError("Can't write");
    startPastFirstLevel();
    startGame();
    engine::app().tasks().finish();
    disk.isFull = true;
    disk.folder = dataFolder();
    placeRightTiles(1);
    submit();
    waitForTurn();
    // A preference goes into the same full folder, and must be kept like the filled cells.
    engine::app().preferences().set("probe", "kept");
    const auto filledCells = [&] { return saves().GamesInProgress.Default.Data().GetOpenedPositions(); };
    const auto before = filledCells();
    leave();
    kill();
    disk.isFull = false;
    disk.folder.clear();
    start();
    settleInMenu();
    EXPECT_EQ(filledCells(), before);
    EXPECT_TRUE(engine::app().preferences().find("probe"));
}

TEST_F(EndingsTest, OfAGameThatIsGivenUpForAnotherLanguage) {
    allowError("Can't write");
    startPastFirstLevel();
    leaveAGameUnfinished();
    openSettings();
    go("settings_options", "settings");
    go("settings_language", "language_settings");
    engine::app().tasks().finish();
    // Refuses just the first write after the tap. The earlier tasks are finished above, so that
    // none of their writes uses up the refusal.
    disk.writesLeft = 0;
    disk.folder = dataFolder();
    tapText("Deutsch");
    kill();
    disk.folder.clear();
    start();
    settleInMenu();
    EXPECT_EQ(service<game::UserProfileManager>().Locale(), "de-DE");
    EXPECT_FALSE(hasSavedGame());
}

TEST_F(EndingsTest, OfADailyPuzzle) {
    // A fixed day, so that the progress of the day and the month can be asked for after every
    // restart.
    const core::DateTime today(2026, 3, 10);
    calendar::startOn(*this, today);
    startTodaysPuzzle();
    skipToLastMove(5);
    survivesAKillAtEachStep(
        [&] {
            auto& days = daily::Controller().DataController();
            return fmt::format("{}, progress {}, {} days done", counted(), days.GetProgressForDay(today),
                               days.GetCompletedDaysForMonth(today));
        },
        [&] { startTodaysPuzzle(); });
}

TEST_F(EndingsTest, OfALevelThatCompletesAPostcard) {
    const auto id = postcards::schedule(*this);
    startInMenu();
    postcards::waitUntilReady(*this, id);
    postcards::complete(*postcards::find(id), 8);
    endALevelOf(
        [id] { postcards::controller().Levels().RequestLevelStart.raise(postcards::nextLevel(*postcards::find(id))); },
        [&, id] { return postcards::waitUntilReady(*this, id).Progress().CurrentLevelIndexGlobal(); });
}

TEST_F(EndingsTest, OfTheLevelWithTheLastGift) {
    const auto id = holidays::start(*this);
    // Leaves exactly one level, the one whose ending is tested.
    holidays::complete(id, holidays::find(id)->LevelsCount() - 1);
    endALevelOf([id] { holidays::controller().Levels().RequestLevelStart.raise(holidays::find(id)->PlayRequest()); },
                [&, id] { return holidays::waitUntilReady(*this, id).CurrentLevelIndex(); });
}

TEST_F(EndingsTest, OfALevelThatEndsAChapter) {
    const auto id = books::begin(*this);
    books::declineInvitation(*this, id);
    books::complete(id, 5);
    endALevelOf([id] { books::controller().Levels().RequestLevelStart.raise(books::find(id)->PlayRequest()); },
                [&, id] { return books::waitUntilReady(*this, id).CurrentLevelIndex(); });
}

TEST_F(EndingsTest, OfAPuzzleThatCountsForPlanesAndATournament) {
    weekly::begin(*this);
    weekly::score(*this, 5);
    // Scoring has brought up this window, which must be closed before the sky race can be started
    // and reached.
    waitForScreen("tournaments_calibration_finished_pop_up");
    tapText(text("tournaments_ok"));
    const auto id = services().liveOps().start("sky_race", date(), 9);
    setFact("session_seconds", 1);
    nextSession();
    planes::waitUntilReady(*this, id);
    planes::declineInvitation(*this, id);
    startGame();
    skipToLastMove(5);
    loseTheServices();
    survivesAKillAtEachStep(
        [&, id] {
            // Made anew for each look, from the storage of the program that runs now.
            tournaments::TournamentsFiles files(service<storage::LocalStorage>());
            return fmt::format("{}, {} scores and {} planes for the services", counted(),
                               files.SavedGameResults()->Data().GameResults.size(),
                               planes::waitUntilReady(*this, id).Progress().GetPendingScore());
        },
        [&] { startGame(); });
}

TEST_F(EndingsTest, OfAGameWithAFriend) {
    friends::switchOn(*this);
    setServices(Services::Up);
    setConfig("tournaments_enabled", 0);  // they have popups of their own
    startPastFirstLevel();
    friends::waitForServer(*this);
    const std::string room = friends::openAtLastMove(*this);
    survivesAKillAtEachStep(
        [&] {
            const auto& hub = service<multiplayer::GameHubDataManager>();
            // Waiting for both keeps look from calling the game unfinished while its result is
            // still on the way.
            waitUntil("the result", [&] { return hub.GetFinishedGame(room) && !hasSavedGame(); });
            wait(3);  // for news of it
            const auto level = hub.GetFinishedGame(room)->LevelId;
            return fmt::format("{}, {} of its level", counted(),
                               saves().ContentProgress.GetLevelPlayCount("en-US", level));
        },
        nullptr);
}
