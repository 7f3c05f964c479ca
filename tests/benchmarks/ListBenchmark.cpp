/*
 * Times one frame of a scrolled list with 10, 100 or 10,000 rows, to show whether the cost depends
 * on their number. The list asks Rows for the count, the size and the filled view of a row, so the
 * source must be set before Reload().
 */
#include <benchmark/benchmark.h>

#include "engine/app/Application.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "ui/framework/lists/VirtualList.h"

namespace {

using namespace engine;
using namespace quillora::ui;

struct Rows : Tracked, IVirtualListSource {
    int GetNumberOfCells() const override { return count; }
    float GetCellViewSize(int) const override { return 72; }
    VirtualListCell& GetCellView(VirtualList& list, int dataIndex) override {
        VirtualListCell& view = list.GetCellView(app().assets().get<Template>("gallery/list_row"));
        view.getInChildren<Label>()->setText(std::to_string(dataIndex));
        return view;
    }
    int count = 0;
};

/// A frame in which a list of that many rows is scrolled, to and fro about its middle.
void scrollAList(benchmark::State& state) {
    Application application;
    Object& screen = Object::create("Screen");
    screen.add<Canvas>();
    auto& list = app().assets().get<Template>("gallery/list").instantiate<VirtualList>(&screen);
    Rows rows;
    rows.count = static_cast<int>(state.range(0));
    list.SetSource(&rows);
    list.Reload();
    float phase = 0;
    for (auto _ : state) {
        // Swings up to 180 about the middle, which is two and a half rows of 72, and comes round
        // after about 31 frames.
        list.SetScrollPosition(list.ScrollSize() / 2 + 180 * std::sin(phase += 0.2f));
        application.step();
    }
    // Set beside the number of rows, this tells how many of them have a view.
    state.counters["views"] = static_cast<double>(list.ScrollView().content()->object().childCount());
}
BENCHMARK(scrollAList)->Arg(10)->Arg(100)->Arg(10'000)->Unit(benchmark::kMicrosecond);

}  // namespace
