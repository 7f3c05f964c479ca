/*
 * Times whole application frames over one scene of 1,000 tiles that each carry one child. The
 * three frame benchmarks hand a change to frames(), which applies it before each step: nothing, a
 * turn of every tile, or one tile switched on or off. Pixels are painted only if the benchmark's
 * argument isn't zero. Memory requests per frame are counted over the same loop that is timed. The
 * plain copy at the end shares nothing with the scene and serves as a yardstick for the painted
 * runs.
 */
#include <benchmark/benchmark.h>

#include <chrono>
#include <cstring>

#include "Allocations.h"
#include "engine/app/Application.h"
#include "engine/draw/Image.h"
#include "engine/draw/Renderer.h"
#include "engine/object/RectTransform.h"
#include "engine/platform/Device.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"

namespace {

using namespace engine;

constexpr double FramesPerSecond = 60;

/// A full phone screen of 2,000 things: a grid of tiles, each with an icon or a letter.
class Scene {
public:
    Scene() {
        Object& canvas = Object::create("Canvas");
        canvas.add<Canvas>();
        std::vector<std::byte> pixels(64 * 64 * 4, std::byte{200});
        _texture = Texture::create({64, 64}, Texture::Format::Rgba8, pixels);
        _sprite = Sprite::create(_texture.get(), {0, 0, 64, 64}, {16, 16, 16, 16});
        for (int i = 0; i < 1000; ++i) {
            Image& tile = image(canvas, 46);
            // Twenty columns and fifty rows, with whole-number division choosing the row. Tile 21
            // is in column 1 and row 1, so at (81, 69); the last, 999, is at (1053, 2277).
            tile.rect().setPosition(Vec2{27.f + 54 * float(i % 20), 23.f + 46 * float(i / 20)});
            if (i % 2) {
                Label& letter = Object::create("Letter", &tile.object()).add<Label>();
                letter.rect().fillParent();
                letter.setFontSize(30);
                letter.setAlignment({Label::Horizontal::Center, Label::Vertical::Middle});
                letter.setColor(Color::black());
                // Only odd i come here and 26 is even, so the letters are B, D, F and so on to Z:
                // 1 and 27 both give B.
                letter.setText(std::string(1, static_cast<char>('A' + i % 26)));
            } else {
                Image& icon = image(tile.object(), 30);
                icon.rect().setAnchoredPosition({});
                icon.setSprite(_sprite.get());
                icon.setColor({0.2f, 0.4f, 0.8f, 1});
            }
            tiles.push_back(&tile);
        }
    }
    std::vector<Image*> tiles;

private:
    static Image& image(Object& parent, float size) {
        Image& image = Object::create("Image", &parent).add<Image>();
        image.rect().setSize({size, size});
        return image;
    }
    // Declared before the sprite that points to it, so it is destroyed after it.
    std::unique_ptr<Texture> _texture;
    std::unique_ptr<Sprite> _sprite;
};

template <class F>
void frames(benchmark::State& state, F&& change) {
    // The application comes first, so that it still exists when the scene's texture and sprite are
    // destroyed.
    Application application;
    Scene scene;
    const bool withPixels = state.range(0);
    const auto frame = [&] {
        change(scene);
        application.step();
        if (withPixels) application.renderer().paint(application.device().screenSize());
    };
    // These frames go uncounted, so that what happens only at the start isn't taken for the cost
    // of a steady frame.
    for (int i = 0; i < 3; ++i) frame();
    const std::uint64_t before = allocations();
    const auto start = std::chrono::steady_clock::now();
    for (auto _ : state) frame();
    const std::chrono::duration<double> time = std::chrono::steady_clock::now() - start;
    state.counters["allocations"] =
        benchmark::Counter(double(allocations() - before), benchmark::Counter::kAvgIterations);
    // Seconds per frame times 60: a frame of 4 ms gives 0.24, and more than 1 means that 60 frames
    // a second can't be kept.
    state.counters["share of a frame"] = time.count() / double(state.iterations()) * FramesPerSecond;
}

void steadyFrame(benchmark::State& state) {
    frames(state, [](Scene&) {});
}

/// Everything turns at once.
void movingFrame(benchmark::State& state) {
    frames(state, [](Scene& scene) {
        for (Image* tile : scene.tiles) tile->rect().setRotation(tile->rect().rotation().z + 1);
    });
}

/// One object comes or goes, so all are looked through.
void switchingFrame(benchmark::State& state) {
    frames(state, [](Scene& scene) { scene.tiles[500]->object().setActive(!scene.tiles[500]->object().active()); });
}

// Without a graphics card the pixels are the processor's work, so the engine's own part is shown by itself too.
BENCHMARK(steadyFrame)
    ->ArgName("pixels")
    ->Arg(0)
    ->Arg(1)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();
BENCHMARK(movingFrame)
    ->ArgName("pixels")
    ->Arg(0)
    ->Arg(1)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();
BENCHMARK(switchingFrame)->ArgName("pixels")->Arg(0)->Unit(benchmark::kMillisecond)->UseRealTime();

/// What the machine needs for the bare pixels of one screen.
void memoryCopy(benchmark::State& state) {
    // Both buffers are filled here, so their memory has been touched before the first timed copy
    // of 10,108,800 bytes.
    std::vector<char> from(1080 * 2340 * 4, 1), to(from.size());
    for (auto _ : state) {
        std::memcpy(to.data(), from.data(), from.size());
        benchmark::DoNotOptimize(to.data());
    }
}
BENCHMARK(memoryCopy)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
