/*
 * Finds good grids by a random walk over sets of clue cells and turns each into a Layout, whose
 * constructor derives the runs from the letter cells. MakeLayouts drives it: one LayoutSearch
 * turns the word list into tables of logarithms, then each run starts from an open grid, lets
 * weigh judge every change, and yields a grid or nothing. The clue cells of a grid are bits of one
 * integer, which makes changes cheap and duplicates easy to find.
 */
#include "Layout.h"

#include <algorithm>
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
    // The grid without row 0 and column 0 may have at most 64 cells, as a cell's number, y *
    // _columns + x, is also its bit. The walk starts with runs that span the whole grid, so
    // neither side may exceed longestWord.
    LayoutSearch(Shape shape, const Words& words)
        : _columns(shape.width - 1), _rows(shape.height - 1), _singleLetters(shape.singleLetters) {
        std::array<double, longestWord + 1> count{};
        std::vector<std::vector<double>> shares(places, std::vector<double>(words.alphabet.size()));
        for (const auto& answer : words.answers) ++count[answer.letters.size()];
        // Each word adds 1 / count, so the shares of the letters at one position add up to 1,
        // whatever the number of words.
        for (const auto& [letters, clues, stem] : words.answers)
            for (std::size_t i = 0; i < letters.size(); ++i)
                shares[placeOf(letters.size(), i)][words.alphabet.find(letters[i])] += 1 / count[letters.size()];
        for (int length = 2; length <= longestWord; ++length)
            _choice[length] = std::log10(std::max(count[length], 1.) * (length > longestShortWord ? 0.7 : 0.4));
        // The product of two such lists is the chance that two words picked at random agree in the
        // crossing cell. The 1e-9 keeps the logarithm finite, at -9, where they have no letter in
        // common.
        for (int a = 0; a < places; ++a)
            for (int b = 0; b < places; ++b)
                _crossing[a][b] =
                    std::log10(std::inner_product(shares[a].begin(), shares[a].end(), shares[b].begin(), 1e-9));
    }

    /// Simulated annealing from an open grid. It ends while still warm, so that good layouts of many kinds come out.
    std::optional<ClueCells> run(Random& random) const {
        // Starting at 2 leaves at least two letters between a clue cell and the edge, so no answer
        // of one letter can arise there. Starting at 1 permits them.
        const auto anyCell = [&] {
            const int first = _singleLetters ? 1 : 2;
            const int y = first + random.below(_rows - first), x = first + random.below(_columns - first);
            return ClueCells{1} << (y * _columns + x);
        };
        ClueCells now = 0;
        double flaws = weigh(now).total();
        // Some 1240 rounds. A change that adds 8 flaws is taken with a chance of 0.61 at heat 16,
        // but only 0.04 at 2.5.
        for (double heat = 16; heat > 2.5; heat *= 0.9985) {
            auto next = now ^ anyCell();
            // Two flips in one round can move a clue cell without passing through the worse grid
            // in between.
            if (random.below(2)) next ^= anyCell();
            const double nextFlaws = weigh(next).total();
            if (nextFlaws > flaws && random.share() >= std::exp((flaws - nextFlaws) / heat)) continue;
            now = next;
            flaws = nextFlaws;
        }
        // Faults are only costly during the walk, so that it can cross bad grids; here they rule
        // the result out.
        return weigh(now).faults ? std::nullopt : std::optional(now);
    }

    Layout build(ClueCells clues) const {
        const int width = _columns + 1, height = _rows + 1;
        std::vector<bool> letters(width * height);
        for (int y = 0; y < _rows; ++y)
            for (int x = 0; x < _columns; ++x) letters[(y + 1) * width + x + 1] = isLetter(clues, x, y);
        return {width, height, std::move(letters)};
    }

private:
    struct Weight {
        int faults = 0;  // that no layout may have
        double flaws = 0;

        double total() const { return 30 * faults + flaws; }
    };
    static constexpr double uncrossedLetter = 2, doubleClue = 2, adjacentClues = 4, twoLetterWord = 6;
    static constexpr double furtherShortWord = 20;
    // Negative, since more ways to fill a grid make up for flaws: each power of ten takes 8 off.
    static constexpr double tenTimesTheFills = -8;

    /// A position in the words of one length.
    static constexpr int places = (longestWord + 1) * longestWord;
    // Used for words of two letters or more, so it is never 0, which weigh takes for "no word". It
    // also has to fit the bytes there.
    static int placeOf(std::size_t length, std::size_t i) { return static_cast<int>(length * longestWord + i); }

    bool isLetter(ClueCells clues, int x, int y) const {
        return x >= 0 && y >= 0 && x < _columns && y < _rows && !(clues >> (y * _columns + x) & 1);
    }

    Weight weigh(ClueCells clues) const {
        std::array<std::uint8_t, 64> across{}, down{};  // the place of each letter in its word; 0 without one
        double flaws = 0, fills = 0;
        int faults = 0, singleLetters = 0, shortWords = 0;
        const auto measure = [&](int x, int y, int stepX, int stepY, auto& placesOfCells) {
            // A run is measured only from its first cell, so each counts once. A clue cell gives
            // length 0 and adds nothing.
            if (isLetter(clues, x - stepX, y - stepY)) return;
            int length = 0;
            while (isLetter(clues, x + length * stepX, y + length * stepY)) ++length;
            // A lone letter is an answer only if it touches the edge in the direction of the run;
            // elsewhere it is just a letter of the crossing word.
            const bool isSingleLetter = length == 1 && !(stepX ? x : y);
            singleLetters += isSingleLetter;
            if (isSingleLetter || length > 1) shortWords += SurplusOfShortWords(length);
            if (length < 2) return;
            for (int i = 0; i < length; ++i)
                placesOfCells[(y + i * stepY) * _columns + x + i * stepX] =
                    static_cast<std::uint8_t>(placeOf(length, i));
            fills += _choice[length];
            if (length == 2) flaws += twoLetterWord;
        };
        for (int y = 0; y < _rows; ++y)
            for (int x = 0; x < _columns; ++x) {
                measure(x, y, 1, 0, across);
                measure(x, y, 0, 1, down);
            }
        // Needs a pass of its own, as it looks at cells to the right and below, whose words have
        // to be measured already.
        for (int y = 0; y < _rows; ++y)
            for (int x = 0; x < _columns; ++x) {
                const int cell = y * _columns + x;
                if (across[cell] && down[cell]) {
                    // Adds a negative number, so `fills` becomes the logarithm of the number of
                    // fills to expect: the choices of all runs, times the chance that every
                    // crossing agrees.
                    fills += _crossing[across[cell]][down[cell]];
                } else if (isLetter(clues, x, y)) {
                    flaws += uncrossedLetter;
                    faults += !across[cell] && !down[cell];
                } else {
                    // As this cell holds no letter, a word through the next cell must begin there.
                    // One that leads to no word of at least two letters is a fault.
                    const bool leadsRight = x + 1 < _columns && across[cell + 1];
                    const bool leadsDown = y + 1 < _rows && down[cell + _columns];
                    faults += !leadsRight && !leadsDown;
                    if (leadsRight && leadsDown) flaws += doubleClue;
                    // Looks only left and up, so two neighbours are counted once, not twice.
                    flaws += adjacentClues * (!isLetter(clues, x - 1, y) + !isLetter(clues, x, y - 1));
                }
            }
        // Four short words among ten give 4 * 70 - 6 * 30 = 100, one word too many, which costs
        // 20.
        return {faults + std::max(0, singleLetters - _singleLetters),
                flaws + std::max(0, shortWords) / 100. * furtherShortWord + fills * tenTimesTheFills};
    }

    int _columns, _rows, _singleLetters;
    // As powers of ten: how many words a run may choose from, and the chance that two words agree where they cross.
    std::array<double, longestWord + 1> _choice{};
    std::array<std::array<double, places>, places> _crossing{};
};

}  // namespace

bool Run::crosses(const Run& other) const {
    return isAcross != other.isAcross && std::ranges::find_first_of(cells, other.cells) != cells.end();
}

Layout::Layout(int width, int height, std::vector<bool> letters)
    : width(width), height(height), isLetter(std::move(letters)) {
    // Starting at the second row keeps cell - width in range. Column 0 must hold no letters: that
    // ends a run across at the end of its row and keeps cell - 1 in the same row.
    for (int cell = width; cell < width * height; ++cell)
        for (const bool isAcross : {true, false}) {
            const int step = isAcross ? 1 : width;
            if (!isLetter[cell] || isLetter[cell - step]) continue;
            Run run{{}, isAcross, static_cast<std::uint8_t>(cell - step)};
            for (int at = cell; at < width * height && isLetter[at]; at += step)
                run.cells.push_back(static_cast<std::uint8_t>(at));
            const bool isFromEdge = isAcross ? run.clueCell % width == 0 : run.clueCell < width;
            if (run.cells.size() > 1 || isFromEdge) runs.push_back(std::move(run));
        }
    // Only possible once all runs are known: two that start from the same clue cell get half of it
    // each.
    for (auto& run : runs)
        if (std::ranges::count(runs, run.clueCell, &Run::clueCell) > 1) run.room = Room::HalfCell;
}

int Layout::letters() const {
    return static_cast<int>(std::count(isLetter.begin(), isLetter.end(), true));
}

std::vector<int> Layout::runsThrough() const {
    std::vector<int> count(isLetter.size());
    for (const auto& run : runs)
        for (const auto cell : run.cells) ++count[cell];
    return count;
}

int SurplusOfShortWords(std::size_t length) {
    // 70 for a short answer and -30 for any other, so the sum over a level is above 0 just when
    // more than 30 in a hundred are short.
    return (length <= longestShortWord ? 100 : 0) - shortWordsInHundred;
}

std::vector<Layout> MakeLayouts(Shape shape, const Words& words, std::size_t count) {
    const LayoutSearch search(shape, words);
    // A fixed seed for each size makes the result repeatable with the same words.
    Random random(shape.width * 100 + shape.height);
    std::set<ClueCells> found;
    std::vector<Layout> layouts;
    // Runs may fail or find a grid again, so there are up to three for each layout wanted, and the
    // list may still end up shorter than `count`.
    for (std::size_t i = 0; i < count * 3 && layouts.size() < count; ++i)
        if (const auto clues = search.run(random); clues && found.insert(*clues).second)
            layouts.push_back(search.build(*clues));
    return layouts;
}

}  // namespace quillora::tools
