/*
 * Compares the cost of laying out short wrapped texts with the engine's Label and with Pango. Both
 * benchmarks prepare 500 reusable layouts outside the timing, then give each of them a text from
 * one set and later one from the other, asking for bounds and line count each time. Both report
 * the lines of one round, which shows whether they wrap alike.
 */
#include <benchmark/benchmark.h>
#include <pango/pangoft2.h>

#include "engine/app/Application.h"
#include "engine/object/RectTransform.h"
#include "engine/text/Label.h"

namespace {

using namespace engine;

constexpr int Texts = 500;
constexpr float Size = 14, Width = 120;

/// Clues of two to five words. Two sets take turns, a thousand texts in all, so that nobody can answer from memory.
std::vector<std::string> clues(int set) {
    static const char* const words[] = {"river",     "through",  "Paris", "FRÜHER", "Name",   "von",
                                        "Oslo",      "capitale", "de la", "France", "raw",    "short",
                                        "Gegenteil", "AVATAR",   "être",  "small",  "island", "5 letters"};
    std::vector<std::string> texts;
    for (int i = 0; i < Texts; ++i) {
        std::string text;
        // The index and the set fix the words, so each run and both benchmarks get the same texts.
        // For i = 0 in set 0 there are two words: seed 0 picks "river", then 0 / 3 + 5 * 1 = 5
        // picks "von". The step uses left after it has been lowered.
        for (int seed = i + set * 7919, left = 2 + i % 4; left > 0; --left, seed = seed / 3 + 5 * left)
            text += (text.empty() ? "" : " ") + std::string(words[seed % std::size(words)]);
        texts.push_back(text);
    }
    return texts;
}

void layOutTextsWithLabels(benchmark::State& state) {
    Application application;
    std::vector<Label*> labels;
    for (int i = 0; i < Texts; ++i) {
        Label& label = Object::create("Label").add<Label>();
        label.rect().setSize({Width, 60});
        label.setFontSize(Size);
        labels.push_back(&label);
    }
    const std::vector<std::string> texts[] = {clues(0), clues(1)};
    std::size_t lines = 0;
    for (auto _ : state) {
        // Starting again in each round makes the counter the total of one round, however many
        // rounds are run.
        lines = 0;
        for (const auto& set : texts)
            for (int i = 0; i < Texts; ++i) {
                labels[i]->setText(set[i]);
                benchmark::DoNotOptimize(labels[i]->renderedBounds());
                lines += labels[i]->lines().size();
            }
    }
    state.counters["lines"] = static_cast<double>(lines);
}
BENCHMARK(layOutTextsWithLabels)->Unit(benchmark::kMillisecond);

void layOutTextsWithPango(benchmark::State& state) {
    PangoFontMap* fonts = pango_ft2_font_map_new();
    // At 72 dots per inch a point is one pixel, so "Lato 14" matches the 14 of Size. The number in
    // that string must be changed together with Size.
    pango_ft2_font_map_set_resolution(PANGO_FT2_FONT_MAP(fonts), 72, 72);
    PangoContext* context = pango_font_map_create_context(fonts);
    PangoFontDescription* font = pango_font_description_from_string("Lato 14");
    std::vector<PangoLayout*> layouts;
    for (int i = 0; i < Texts; ++i) {
        PangoLayout* layout = pango_layout_new(context);
        pango_layout_set_font_description(layout, font);
        // Pango measures in units of 1 / PANGO_SCALE, so the width has to be scaled.
        pango_layout_set_width(layout, static_cast<int>(Width) * PANGO_SCALE);
        // Breaks inside a word only if the word doesn't fit on a line by itself.
        pango_layout_set_wrap(layout, PANGO_WRAP_WORD_CHAR);
        layouts.push_back(layout);
    }
    const std::vector<std::string> texts[] = {clues(0), clues(1)};
    int lines = 0;
    for (auto _ : state) {
        lines = 0;
        for (const auto& set : texts)
            for (int i = 0; i < Texts; ++i) {
                pango_layout_set_text(layouts[i], set[i].c_str(), -1);
                PangoRectangle bounds;
                // The null pointer leaves out the ink rectangle; bounds receives the logical one.
                pango_layout_get_extents(layouts[i], nullptr, &bounds);
                benchmark::DoNotOptimize(bounds);
                lines += pango_layout_get_line_count(layouts[i]);
            }
    }
    state.counters["lines"] = lines;
    for (PangoLayout* layout : layouts) g_object_unref(layout);
    pango_font_description_free(font);
    g_object_unref(context);
    g_object_unref(fonts);
}
BENCHMARK(layOutTextsWithPango)->Unit(benchmark::kMillisecond);

}  // namespace
