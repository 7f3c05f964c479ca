#include <dlfcn.h>

#include <mutex>

#include "Helps.h"
#include "engine/app/Application.h"
#include "engine/platform/Tasks.h"
#include "modules/tournaments/backend/SavedGamesProvider.h"
#include "player/Books.h"
#include "player/Calendar.h"
#include "player/Collection.h"
#include "player/Holidays.h"
#include "player/PaperPlanes.h"
#include "player/Postcards.h"
#include "player/Tournaments.h"

namespace fs = std::filesystem;
using namespace quillora;

namespace {

/// Watches each step by which this program changes the names in a folder: between two of them a kill may come.
struct Steps {
    std::recursive_mutex mutex;
    fs::path folder, copies;  // none while nobody watches
    int count = 0;

    void take(const char* path) {
        const std::lock_guard lock(mutex);
        if (folder.empty() || !std::string_view(path).starts_with(folder.native())) return;
        const fs::path watched = std::exchange(folder, {});  // a copy is no step
        fs::copy(watched, copies / std::to_string(count++), fs::copy_options::recursive);
        folder = watched;
    }
} steps;

template <class Function>
Function* systems(const char* name) {
    return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name));
}

}  // namespace

// The program's own calls come here first.
extern "C" int rename(const char* from, const char* to) noexcept {
    const std::lock_guard lock(steps.mutex);
    const int result = systems<int(const char*, const char*)>("rename")(from, to);
    steps.take(to);
    return result;
}
extern "C" int remove(const char* path) noexcept {
    const std::lock_guard lock(steps.mutex);
    const int result = systems<int(const char*)>("remove")(path);
    steps.take(path);
    return result;
}

/// One cell is left on the board, and the player is about to fill it.
class EndingsTest : public HelpsTest {
protected:
    ~EndingsTest() override { fs::remove_all(copies); }

    /// Whatever moment of the ending a kill hits, the next start leads to what `won` tells of the ending that nobody
    /// disturbed: at once, or after the last move has been played again.
    void survivesAKillAtEachStep(const std::function<std::string()>& won, const std::function<void()>& goOn) {
        setOnline(false);  // the services must not make up for what the device forgets
        engine::app().tasks().finish();
        fs::remove_all(copies);
        fs::create_directories(copies / "0");
        fs::copy(dataFolder(), copies / "0", fs::copy_options::recursive);
        steps.count = 1;
        steps.copies = copies;
        steps.folder = dataFolder();
        playToEnd();
        engine::app().tasks().finish();
        steps.folder.clear();

        restart();
        const std::string expected = look(won);
        ASSERT_GT(steps.count, 3);
        int replayed = 0;
        for (int step = 0; step < steps.count; ++step) {
            quit();
            fs::remove_all(dataFolder());
            fs::rename(copies / std::to_string(step), dataFolder());
            start();
            settleInMenu();
            if (hasSavedGame()) {
                ++replayed;
                goOn();
                waitForTurn();
                if (!isGameOver()) playToEnd();
                restart();
            }
            EXPECT_EQ(look(won), expected) << "killed after step " << step << " of " << steps.count;
        }
        std::cout << expected << ", " << steps.count << " steps, " << replayed << " times the last move again\n";
    }

    std::string counted() const {
        return fmt::format("{} matches, {} hints", saves().ProgressAnalytics.TotalMatches(), hints());
    }

private:
    void settleInMenu() {
        waitUntil("the menu", [&] { return screen() != "" && screen() != "splash_window"; });
        settle();
    }
    std::string look(const std::function<std::string()>& won) {
        settleInMenu();
        return (hasSavedGame() ? "unfinished, " : "") + won();
    }
    bool hasSavedGame() const {
        return std::ranges::any_of(saves().GamesInProgress.Data().GameInstances,
                                   [](const auto& entry) { return entry.value.HasSavedData(); });
    }

    const fs::path copies = dataFolder().parent_path() / "copies";
};

TEST_F(EndingsTest, OfAnOrdinaryPuzzle) {
    startPastFirstLevel();
    startGame();
    skipToLastMove(5);
    survivesAKillAtEachStep([&] { return counted(); }, [&] { startGame(); });
}
