// The real game, played with fingers. Times are the main thread's own work; no pixel is painted unless it says so.
#include <benchmark/benchmark.h>
#include <malloc.h>
#include <unistd.h>

#include <fstream>
#include <numeric>

#include "Allocations.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Texture.h"
#include "engine/motion/Routine.h"
#include "engine/platform/Device.h"
#include "player/BoardPlayer.h"
#include "player/Books.h"
#include "player/Holidays.h"
#include "player/Postcards.h"
#include "screens/board/tiles/DraggableLetter.h"
#include "screens/session/tutorial/GameplayTutorial.h"

namespace {

// Two seconds and 500,000,000 nanoseconds give 2500. Both clocks used with it count processor
// time, so sleeping adds nothing.
double milliseconds(clockid_t clock) {
    timespec time;
    clock_gettime(clock, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}
double threadMilliseconds() {
    return milliseconds(CLOCK_THREAD_CPUTIME_ID);
}

/// Notes what each frame takes, and so leaves out what the player does between them.
struct TimedPlayer : BoardPlayer {
    struct Frame {
        double milliseconds;
        std::uint64_t allocations;
    };
    std::vector<Frame> frames;
    // Read at each step, so it can be switched on once the setup is over.
    bool paints = false;

    // Both differences are taken before push_back runs, so the memory that the list of frames
    // needs as it grows isn't charged to any frame.
    void step(float seconds) override {
        const Frame start{threadMilliseconds(), allocations()};
        BoardPlayer::step(seconds);
        if (paints) engine::app().renderer().paint(engine::app().device().screenSize());
        frames.push_back({threadMilliseconds() - start.milliseconds, allocations() - start.allocations});
    }
    // The sum of the frames since the last clear(), and 0 if there were none.
    double allTogether() const {
        return std::accumulate(frames.begin(), frames.end(), 0.,
                               [](double sum, const Frame& frame) { return sum + frame.milliseconds; });
    }
};

/// In the menu, with the first level behind it.
struct Regular : TimedPlayer {
    explicit Regular(int style = 0) {
        // Set before the start, so that the values are there from the first frame on.
        setConfig("gsui2_style", style);
        setConfig("rate_us_enabled", 0);
        startPastFirstLevel();
    }
    /// Past whatever asks for the player's attention at the end of a game.
    void startNextGame() {
        // Each try does one thing and then waits. A top whose name doesn't end in "_screen" is
        // left with back(); on a real screen the key picture is tapped if it can be reached, and
        // otherwise only time passes. After 40 tries the loop gives up, and the wait below it has
        // to settle whether the game came.
        for (int tries = 0; tries < 40 && screen() != "game_screen"; ++tries) {
            closeAdvertisement();
            // Asked for after the advertisement is closed, since that may change what is on top.
            const std::string top = screen();
            const engine::Image* next = findPicture("kit/key");
            if (!top.ends_with("_screen"))
                back();
            else if (next && sight::isReachable(*next))
                tap(next);
            wait(1);
        }
        waitForScreen("game_screen");
    }
};

void FramesOfAWholeGame(benchmark::State& state) {
    for (auto _ : state) {
        Regular player(static_cast<int>(state.range(0)));
        player.startGame();
        // Drops the frames of the start and the opening, so that only the game itself is judged.
        player.frames.clear();
        player.playToEnd(3);
        auto& frames = player.frames;
        // From here on the frames are in order of cost and no longer of time, which the three
        // picks below rely on. With 101 frames the median is at index 50, the second worst at 99
        // and the worst at 100. The second worst needs at least two frames; beside the worst it
        // tells whether that one stood alone.
        std::ranges::sort(frames, {}, &Regular::Frame::milliseconds);
        state.counters["frames"] = static_cast<double>(frames.size());
        state.counters["median_ms"] = frames[frames.size() / 2].milliseconds;
        state.counters["second_worst_ms"] = frames[frames.size() - 2].milliseconds;
        state.counters["worst_ms"] = frames.back().milliseconds;
    }
}
// One iteration, as each is a whole game; the argument is the style, 0 to 3.
BENCHMARK(FramesOfAWholeGame)->ArgName("style")->DenseRange(0, 3)->Iterations(1);

void StillBoard(benchmark::State& state) {
    for (auto _ : state) {
        Regular player;
        player.startGame();
        // Lets the board come to rest first, so that the frames counted afterwards are of a board
        // on which nobody does anything.
        player.wait(2);
        player.frames.clear();
        player.wait(10);
        for (const auto& frame : player.frames) state.counters["allocations"] += static_cast<double>(frame.allocations);
        state.counters["frames"] = static_cast<double>(player.frames.size());
    }
}
BENCHMARK(StillBoard)->Iterations(1);

void FromPlayToTheBoard(benchmark::State& state) {
    for (auto _ : state) {
        Regular player;
        player.setFact("interstitial_pause_seconds", 1000000);
        // The same way is taken twice in one run of the program, so what is needed only the first
        // time shows as the difference between the two figures.
        for (const char* game : {"first_ms", "later_ms"}) {
            player.wait(2);
            player.frames.clear();
            player.tap(player.findPicture("kit/key"));
            player.waitForScreen("game_screen");
            // Taken as soon as the game's screen is there, so the wait for the turn and the way
            // back aren't in it. The list is cleared again before the next tap.
            state.counters[game] = player.allTogether();
            player.waitForTurn();
            player.back();
            player.waitForScreen("main_screen");
        }
    }
}
BENCHMARK(FromPlayToTheBoard)->Iterations(1);

// What it takes to visit an event: begin() returns the id that tapBanner() must be given, and the
// tap should lead to the named screen.
struct LiveEvent {
    const char *name, *screen;
    std::uint32_t (*begin)(GamePlayer& player);  ///< in the menu, where nothing stands over its banner
    void (*tapBanner)(GamePlayer& player, std::uint32_t id);
};
// The order matters: the benchmark's first argument is an index into this table, and the motions
// further down take entry 0 for the postcards.
const LiveEvent LiveEvents[] = {
    {"postcards", "ge_screen",
     [](GamePlayer& player) {
         const std::uint32_t id = beginEvent(player, "owl_post", 14);
         postcards::complete(postcards::waitUntilReady(player, id), 3);
         postcards::skipTutorial();
         return id;
     },
     [](GamePlayer& player, std::uint32_t) { postcards::tapBanner(player); }},
    {"treehouse", "ge_screen",
     [](GamePlayer& player) {
         const std::uint32_t id = holidays::start(player);
         holidays::complete(id, 3);
         return id;
     },
     holidays::tapBanner},
    {"book", "events_bookstory",
     [](GamePlayer& player) {
         const std::uint32_t id = books::begin(player);
         books::skipTutorial();
         books::declineInvitation(player, id);
         books::complete(id, 3);
         return id;
     },
     [](GamePlayer& player, std::uint32_t id) { books::tapBanner(player, id); }},
};

/// Opening its screen may take 100 ms in all, and from then on no frame more than 16.7, also when pictures are painted.
/// The program's size, for which this must run alone, should stay below 250 MB; without a graphics card it holds that
/// one's memory too.
void OpeningAnEvent(benchmark::State& state) {
    const LiveEvent& event = LiveEvents[state.range(0)];
    state.SetLabel(event.name);
    // Blocks from this size on get a mapping of their own, which goes back to the system when they
    // are freed. Fixing the threshold also stops the C library from raising it by itself, which
    // would change the memory figures below. It holds for the whole process.
    mallopt(M_MMAP_THRESHOLD, 256 * 1024);  // as the program does
    for (auto _ : state) {
        TimedPlayer player;
        const std::uint32_t id = event.begin(player);
        // Only now, so that the way to the event isn't painted.
        player.paints = state.range(1) != 0;
        for (const char* visit : {"first", "second"}) {
            player.wait(2);
            player.frames.clear();  // the menu's own pictures don't count
            event.tapBanner(player, id);
            // The opening is all the frames from the tap until the screen has its name, and those
            // of the 0.2 seconds after it.
            player.waitForScreen(event.screen);
            player.wait(0.2f);
            state.counters[fmt::format("{}_opening_ms", visit)] = player.allTogether();
            // Parts the two figures: the opening is judged by its sum, what follows by its worst
            // single frame. The wait below must give at least one frame, as the largest of none
            // isn't defined.
            player.frames.clear();
            player.wait(10);  // while it shows what was won
            state.counters[fmt::format("{}_worst_ms", visit)] =
                std::ranges::max(player.frames, {}, &TimedPlayer::Frame::milliseconds).milliseconds;
            std::size_t pages = 0;
            // The first number in this file is the whole address space and the second the pages in
            // memory. Reading both into one variable keeps the second: 50,000 pages of 4,096 bytes
            // are reported as 204.8 MB.
            std::ifstream("/proc/self/statm") >> pages >> pages;
            state.counters[fmt::format("{}_mb", visit)] = static_cast<double>(pages * getpagesize()) / 1e6;
            // The second visit must begin in the menu too, where the banner is.
            player.back();
            player.waitForScreen("main_screen");
        }
    }
}
BENCHMARK(OpeningAnEvent)->ArgNames({"event", "painted"})->ArgsProduct({{0, 1, 2}, {0, 1}})->Iterations(1);

// begin() brings the game to where the motion can start and isn't measured; go() makes the motion
// while the frames are watched.
struct Motion {
    const char* name;
    void (*begin)(BoardPlayer& player);
    void (*go)(BoardPlayer& player);
};
const Motion Motions[] = {
    {"lesson",
     [](BoardPlayer& player) {
         player.start();
         const auto isShown = [&] {
             const auto* lesson = player.find<quillora::session::GameplayTutorial>();
             // The lesson may not exist yet, so it is looked up anew at each check and may be
             // null.
             return lesson && lesson->IsShown();
         };
         player.waitUntil("the lesson", isShown, 20);
         player.wait(1.5f);
     },
     [](BoardPlayer& player) { player.wait(2); }},
    {"board",
     [](BoardPlayer& player) {
         player.startPastFirstLevel();
         player.startGame();
         // The finger goes down here and isn't lifted, so the moves that are measured drag the
         // tile.
         player.press(&player.tile(0));
         player.moveTo(player.middleOf(*player.cellFor(player.tile(0))));
     },
     [](BoardPlayer& player) {
         // The four ways add up to zero, so the finger ends where it began.
         for (const engine::Vec2 way : {engine::Vec2{-300, 0}, {300, 300}, {300, 0}, {-300, -300}})
             player.moveBy(way, 0, 30);
     }},
    {"menu",
     [](BoardPlayer& player) {
         LiveEvents[0].begin(player);
         // Pressed and held, so that the moves below drag the menu with the same finger, twice to
         // and fro.
         player.press(player.waitForText(player.text("um_postcard_banner_play")));
     },
     [](BoardPlayer& player) {
         for (const float way : {-300.f, 300.f, -300.f, 300.f}) player.moveBy({way, 0}, 0, 30);
     }},
    {"event",
     [](BoardPlayer& player) {
         LiveEvents[0].tapBanner(player, LiveEvents[0].begin(player));
         player.waitForScreen(LiveEvents[0].screen);
     },
     [](BoardPlayer& player) { player.wait(2); }},
};

/// What all threads together need for the pixels of a frame in which something moves, when there is no graphics card:
/// for what has changed, and for everything. Once at the size at which a small window is painted, once at the device's.
void PixelsOfAFrame(benchmark::State& state) {
    constexpr double Nothing = 0.1;  // ms, for a frame like the one before
    const Motion& motion = Motions[state.range(0)];
    state.SetLabel(motion.name);
    for (auto _ : state) {
        BoardPlayer player;
        motion.begin(player);
        auto& renderer = engine::app().renderer();
        const engine::Vec2i size = state.range(1) ? engine::app().device().screenSize() : engine::Vec2i{898, 1946};
        const auto paint = [&] {
            // The clock of the whole process, since the painting may be spread over several
            // threads.
            const double start = milliseconds(CLOCK_PROCESS_CPUTIME_ID);
            renderer.paint(size);
            return milliseconds(CLOCK_PROCESS_CPUTIME_ID) - start;
        };
        const std::byte pixel[4] = {};
        // Belongs to nothing in the game. It is there to be updated, which makes the renderer take
        // everything as changed.
        const auto texture = engine::Texture::create({1, 1}, engine::Texture::Format::Rgba8, pixel);
        double changed = 0, whole = 0, frames = 0;
        // The routine reaches the local variables through this closure, so the closure needs a
        // name and has to outlive the routine.
        const auto watch = [&]() -> engine::Routine {
            // The first paint brings the picture up to date and isn't timed, so the next one finds
            // only what changed since. The wait for the end of the frame is in the loop's head, so
            // the skipped frames pass through it too.
            for (paint();; co_await engine::endOfFrame()) {
                const double time = paint();
                // A frame of 0.04 ms is left out of both sums, while one of 3 ms is counted and
                // then painted again in full. Both averages are therefore over the same frames.
                if (time < Nothing) continue;
                ++frames;
                changed += time;
                texture->update({0, 0}, {1, 1}, pixel);  // it might be shown anywhere
                renderer.draw();
                whole += paint();
            }
        };
        engine::RoutineHandle watching = engine::app().routines().start(watch());
        motion.go(player);
        // Stopped while the texture and the sums it refers to still exist.
        watching.stop();
        state.counters["frames"] = frames;
        state.counters["changed_ms"] = changed / frames;
        state.counters["whole_ms"] = whole / frames;
    }
}
BENCHMARK(PixelsOfAFrame)->ArgNames({"motion", "device_pixels"})->ArgsProduct({{0, 1, 2, 3}, {0, 1}})->Iterations(1);

// Counts the object itself and everything below it, so one without children gives 1.
std::size_t countObjects(const engine::Object& object) {
    std::size_t count = 1;
    for (std::size_t i = 0; i < object.childCount(); ++i) count += countObjects(object.child(i));
    return count;
}

void ManyGames(benchmark::State& state) {
    for (auto _ : state) {
        Regular player;
        player.startGame();
        for (int games = 1; games <= state.range(0); ++games) {
            // The first game was already begun above; each later one is reached from wherever the
            // last one ended.
            if (games > 1) player.startNextGame();
            player.playToEnd();
            // Measured after the tenth game and after the last, so with 200 there are two sets of
            // figures. The tenth is the base, with the first loading behind it: what has grown by
            // the last was kept from game to game.
            if (games != 10 && games != state.range(0)) continue;
            // In the menu, where the size of a level doesn't count.
            player.startNextGame();
            player.waitForTurn();
            player.back();
            player.waitForScreen("main_screen");
            player.wait(2);
            const std::string when = fmt::format("_after_{}", games);
            // There may be several roots, so their counts are added up under one name.
            for (const engine::Object* root : sight::roots())
                state.counters["objects" + when] += static_cast<double>(countObjects(*root));
            // Bytes in use within the heap plus those in blocks mapped on their own; large blocks
            // are missing from the first number.
            state.counters["heap_mb" + when] = static_cast<double>(mallinfo2().uordblks + mallinfo2().hblkhd) / 1e6;
        }
    }
}
BENCHMARK(ManyGames)->Arg(200)->Iterations(1);

}  // namespace
