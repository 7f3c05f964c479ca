#include "Layout.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <set>

#include "Random.h"

namespace quillora::tools {
namespace {

/// One bit for each cell that may hold a letter or a clue, without row 0 and column 0; set for clues.
using ClueCells = std::uint64_t;

/// Searches for clue cells that look good and leave words that can be found.
class LayoutSearch {
public:
    LayoutSearch(int width, int height, const Words& words) : _columns(width - 1), _rows(height - 1) {
        for (int length = 0; length <= longestWord; ++length) {
            const double count = std::max(words.count[length], 1);
            _choice[length] = std::log10(count * 0.55);
            _scarcity[length] = 2000 / count;
        }
    }

    /// Simulated annealing from an open grid. It ends while still warm, so that good layouts of many kinds come out.
    ClueCells run(Random& random) const {
        const int cells = _columns * _rows;
        ClueCells now = 0;
        double flaws = weigh(now);
        for (double heat = 10; heat > 3; heat *= 0.999) {
            auto next = now ^ ClueCells { 1 } << random.below(cells);
            if (random.below(2)) next ^= ClueCells{1} << random.below(cells);
            const double nextFlaws = weigh(next);
            if (nextFlaws > flaws && random.below(1'000'000) >= 1e6 * std::exp((flaws - nextFlaws) / heat)) continue;
            now = next;
            flaws = nextFlaws;
        }
        return now;
    }

    double weigh(ClueCells clues) const {
        const auto isLetter = [&](int x, int y) {
            return x < _columns && y < _rows && !(clues >> (y * _columns + x) & 1);
        };
        std::array<std::uint8_t, 64> across{}, down{};  // lengths of the runs through each letter
        double flaws = 0, choice = 0;
        const auto measure = [&](int x, int y, int stepX, int stepY, auto& lengths) {
            int length = 0;
            while (isLetter(x + length * stepX, y + length * stepY)) ++length;
            for (int i = 0; i < length; ++i)
                lengths[(y + i * stepY) * _columns + x + i * stepX] = static_cast<std::uint8_t>(length);
            if (length < 2) return;
            choice += _choice[length];
            flaws += _scarcity[length];
        };
        for (int y = 0; y < _rows; ++y)
            for (int x = 0; x < _columns; ++x) {
                if (!isLetter(x, y)) continue;
                if (!x || !isLetter(x - 1, y)) measure(x, y, 1, 0, across);
                if (!y || !isLetter(x, y - 1)) measure(x, y, 0, 1, down);
            }
        for (int y = 0; y < _rows; ++y)
            for (int x = 0; x < _columns; ++x) {
                const int cell = y * _columns + x;
                if (isLetter(x, y)) {
                    const int words = (across[cell] > 1) + (down[cell] > 1);
                    if (words == 2)
                        choice -= crossing;
                    else
                        flaws += 1;
                    // The clue cells in front of the first column and above the first row need a word each.
                    if (!words) flaws += impossible;
                    if (!x && across[cell] == 1) flaws += gap(y, _rows);
                    if (!y && down[cell] == 1) flaws += gap(x, _columns);
                    continue;
                }
                const bool leadsRight = isLetter(x + 1, y) && across[cell + 1] > 1;
                const bool leadsDown = isLetter(x, y + 1) && down[cell + _columns] > 1;
                if (!leadsRight && !leadsDown) flaws += impossible;
                if (!x) flaws += gap(y, _rows);
                if (!y) flaws += gap(x, _columns);
                if (leadsRight && leadsDown) flaws += 4;
                if (x + 1 < _columns && !isLetter(x + 1, y)) flaws += 8;
                if (y + 1 < _rows && !isLetter(x, y + 1)) flaws += 8;
            }
        return flaws + std::max(0., enough - choice) * 8;
    }

    static constexpr double impossible = 500;

private:
    static constexpr double crossing = 1.12;  // a letter fits a crossing word once in 13 times: 10 to the power of this
    static constexpr double enough = 5;       // fills to expect, as a power of ten; the search finds more

    /// In row 0 or column 0, where a clue has no word to lead to. Beside a corner it shows least.
    static double gap(int at, int end) { return at == end - 1 ? 10 : 25; }

    int _columns, _rows;
    std::array<double, longestWord + 1> _choice{};    // words of each length as a power of ten
    std::array<double, longestWord + 1> _scarcity{};  // few words of a length come back often
};

Layout Build(int width, int height, ClueCells clues, double flaws) {
    Layout layout{width, height, std::vector<bool>(width * height), {}, static_cast<int>(std::lround(flaws))};
    for (int y = 1; y < height; ++y)
        for (int x = 1; x < width; ++x)
            layout.isLetter[y * width + x] = !(clues >> ((y - 1) * (width - 1) + x - 1) & 1);
    for (int cell = width; cell < width * height; ++cell)
        for (const bool isAcross : {true, false}) {
            const int step = isAcross ? 1 : width;
            if (!layout.isLetter[cell] || layout.isLetter[cell - step]) continue;
            Run run{{}, isAcross, static_cast<std::uint8_t>(cell - step)};
            for (int at = cell; at < width * height && layout.isLetter[at]; at += step)
                run.cells.push_back(static_cast<std::uint8_t>(at));
            if (run.cells.size() > 1) layout.runs.push_back(std::move(run));
        }
    return layout;
}

}  // namespace

std::vector<Layout> MakeLayouts(int width, int height, const Words& words, std::size_t count) {
    const LayoutSearch search(width, height, words);
    Random random(width * 100 + height);
    std::set<std::pair<double, ClueCells>> found;
    for (std::size_t i = 0; i < count * 3; ++i) {
        const auto clues = search.run(random);
        if (const double flaws = search.weigh(clues); flaws < search.impossible) found.emplace(flaws, clues);
    }
    std::vector<Layout> layouts;
    for (const auto& [flaws, clues] : found)
        if (layouts.size() < count) layouts.push_back(Build(width, height, clues, flaws));
    return layouts;
}

}  // namespace quillora::tools
