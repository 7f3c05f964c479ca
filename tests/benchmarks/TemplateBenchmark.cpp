/*
 * Times two costs of a large object tree written as JSON: parsing the text, and building live
 * objects from a template loaded from it. Both benchmarks use the same generated text. The second
 * one writes it to a temporary directory, lets an Application load it as an asset, and deletes the
 * directory at the end.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <fstream>

#include "engine/app/Application.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/base/Value.h"

namespace {

using namespace engine;

/// A window of 1,000 objects, as one is written by hand.
std::string window() {
    std::string text = R"({ "name": "Window", "Canvas": {}, "children": [)";
    // One root and 333 rows of three objects each make 1 + 333 * 3 = 1,000. Each row but the first
    // brings the comma before it.
    for (int i = 0; i < 333; ++i)
        text += fmt::format(
            R"({}{{ "name": "Row{}", "rect": {{ "stretch": "top", "height": 48 }}, "Image": {{ "color": "#ffffff" }}, "Button": {{ "targetGraphic": "Icon" }},
  "children": [ {{ "name": "Icon", "rect": {{ "at": "left", "size": [24, 24] }}, "Image": {{ "color": "#3a7bd5", "raycastTarget": false }} }},
                {{ "name": "Text", "rect": {{ "stretch": "all", "margin": [32, 0] }}, "Label": {{ "text": "A line of text", "fontSize": 16 }} }} ] }})",
            i ? "," : "", i);
    return text + "] }";
}

void parseTheText(benchmark::State& state) {
    const std::string text = window();
    for (auto _ : state) benchmark::DoNotOptimize(Value::parse(text));
}
BENCHMARK(parseTheText)->Unit(benchmark::kMillisecond);

void instantiateTheTemplate(benchmark::State& state) {
    ApplicationSettings settings;
    // The process id keeps two runs at the same time out of each other's files.
    settings.data = std::filesystem::temp_directory_path() / fmt::format("quillora-template-{}", getpid());
    std::filesystem::create_directories(settings.data / "assets");
    settings.assets.insert(settings.assets.begin(), settings.data / "assets");
    // The temporary stream closes at the end of this statement, so the file is complete before the
    // Application starts.
    std::ofstream(settings.data / "assets/window.json") << window();
    {
        Application app(settings);
        const auto& asset = app.assets().get<Template>("window");
        // What only the first copy costs falls outside the timed loop.
        asset.instantiate().destroy();
        app.step();
        for (auto _ : state) {
            Object& copy = asset.instantiate();
            // Destroying the copy and stepping the application aren't timed, but they stop copies
            // from piling up between rounds.
            state.PauseTiming();
            copy.destroy();
            app.step();
            state.ResumeTiming();
        }
    }
    std::filesystem::remove_all(settings.data);
}
BENCHMARK(instantiateTheTemplate)->Unit(benchmark::kMillisecond);

}  // namespace
