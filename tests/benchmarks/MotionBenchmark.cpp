/*
 * Compares what a thousand running animations add to a frame: none, single tweens, sequences and
 * routines, each started once per object by the function given to frames(). The last benchmark
 * sets the same number of alpha values through plain calls, without any application step.
 */
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "engine/app/Application.h"
#include "engine/motion/Routine.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"

namespace {

using namespace engine;

constexpr int Count = 1000;

template <class Start>
void frames(benchmark::State& state, Start&& start) {
    Application application;
    for (int i = 0; i < Count; ++i) start(Object::create("Object").add<CanvasGroup>());
    for (int i = 0; i < 3; ++i) application.step();
    const std::uint64_t before = allocations();
    // Steps of a hundred-thousandth of a second against fades of a million seconds: none comes to
    // its end while it is measured, so the load stays the same.
    for (auto _ : state) application.step(1e-5f);
    state.counters["allocations"] =
        benchmark::Counter(double(allocations() - before), benchmark::Counter::kAvgIterations);
}

void nothing(benchmark::State& state) {
    frames(state, [](CanvasGroup&) {});
}
void tweens(benchmark::State& state) {
    frames(state,
           [](CanvasGroup& group) { fade(&group, 0.f).over(1e6f).ease(bezier(0.25f, 0.1f, 0.25f, 1)).playUnowned(); });
}
void sequencesOfThree(benchmark::State& state) {
    frames(state, [](CanvasGroup& group) {
        // Makes a new fade at each call, so every sequence has three of its own, all running
        // together.
        const auto all = [&] { return fade(&group, 0.f).over(1e6f); };
        sequence().append(all()).join(all()).join(all()).of(&group).playUnowned();
    });
}
void routines(benchmark::State& state) {
    frames(state, [](CanvasGroup& group) {
        // The lambda captures nothing, so the routine needs nothing from it after this call.
        group.start([]() -> Routine {
            for (;;) co_await nextFrame();
        });
    });
}
BENCHMARK(nothing)->Unit(benchmark::kMicrosecond);
BENCHMARK(tweens)->Unit(benchmark::kMicrosecond);
BENCHMARK(sequencesOfThree)->Unit(benchmark::kMicrosecond);
BENCHMARK(routines)->Unit(benchmark::kMicrosecond);

/// What the same thousand fades cost as bare calls.
void bareCalls(benchmark::State& state) {
    Application application;
    std::vector<std::function<void(float)>> calls;
    for (int i = 0; i < Count; ++i)
        calls.push_back(
            [group = &Object::create("Object").add<CanvasGroup>()](float alpha) { group->setAlpha(alpha); });
    // Rises with each call, by about 0.001 per round of a thousand, so that successive calls bring
    // a new value.
    float alpha = 0;
    for (auto _ : state)
        for (const auto& call : calls) call(alpha += 1e-6f);
}
BENCHMARK(bareCalls)->Unit(benchmark::kMicrosecond);

}  // namespace
