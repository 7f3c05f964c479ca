// The computer's turns against the player's patience: on the largest level, with the largest hand.
#include <benchmark/benchmark.h>
#include <time.h>

#include "whole_games/WholeGame.h"

namespace {

using namespace quillora;

// Processor time of this thread alone, so waiting and other threads' work don't count.
double ProcessorSeconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return time.tv_sec + time.tv_nsec * 1e-9;
}

void OpponentTurn(benchmark::State& state) {
    engine::Application app;
    // A fixed seed, so that chance plays out the same way in each run.
    app.random() = engine::Random(1);
    const auto level = test::ShippedLevel(67140);

    std::vector<double> times;
    std::optional<test::WholeGame> game;
    for (auto _ : state) {
        // A finished game is replaced before the clock starts, so setting up a new one isn't part
        // of a turn.
        if (!game || game->Game().IsGameCompleted()) game.emplace(level, game::BotType::Hard, 6);
        const double start = ProcessorSeconds();
        game->PlayOpponent();
        times.push_back(ProcessorSeconds() - start);
        state.SetIterationTime(times.back());
        // The player's answer only keeps the game going; it comes after the time was handed over
        // and isn't counted.
        game->PlayUser();
    }
    std::ranges::sort(times);
    state.counters["median_ms"] = times[times.size() / 2] * 1000;
    state.counters["slowest_ms"] = times.back() * 1000;
}
// Manual time, so the benchmark's own figure is also made up of the opponent's turns alone.
BENCHMARK(OpponentTurn)->UseManualTime()->Iterations(10000)->Unit(benchmark::kMillisecond);

}  // namespace
