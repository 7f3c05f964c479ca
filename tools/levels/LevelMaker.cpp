#include "LevelMaker.h"

#include <unicode/unistr.h>

#include <algorithm>
#include <map>
#include <numeric>
#include <set>
#include <stdexcept>

#include "Filler.h"
#include "Random.h"

namespace quillora::tools {
namespace {

constexpr int charactersInLine = 10;  // of a clue in its cell
constexpr int linesOfCell = 5;

int LinesOf(const std::string& clue) {
    int lines = 1, used = 0;
    const auto text = icu::UnicodeString::fromUTF8(clue);
    for (int start = 0; start < text.length();) {
        int end = text.indexOf(u' ', start);
        if (end < 0) end = text.length();
        const int length = end - start;
        if (used && used + 1 + length > charactersInLine) {
            ++lines;
            used = 0;
        }
        used += length + (used ? 1 : 0);
        start = end + 1;
    }
    return lines;
}

/// How often words and clues were used before, and which words it is too early for.
struct Past {
    std::map<std::u16string, int> words;
    std::map<std::string, int> clues;
    std::set<std::u16string> recentWords;

    Past(std::span<const std::optional<Level>> sequence, std::size_t place) {
        for (std::size_t i = 0; i < sequence.size(); ++i) {
            if (!sequence[i]) continue;
            for (const auto& word : sequence[i]->words) {
                ++words[word.letters];
                ++clues[word.clue.text];
                if (std::max(i, place) - std::min(i, place) <= wordPause) recentWords.insert(word.letters);
            }
        }
    }
    int uses(const std::u16string& word) const { return find(words, word); }
    int uses(const std::string& clue) const { return find(clues, clue); }

private:
    static int find(const auto& map, const auto& key) {
        const auto at = map.find(key);
        return at == map.end() ? 0 : at->second;
    }
};

/// CAT and CATS, or RAIN and RAINBOW.
bool AreRelated(const std::u16string& a, const std::u16string& b) {
    const auto& [shorter, longer] = std::minmax(a, b, [](const auto& x, const auto& y) { return x.size() < y.size(); });
    return shorter.size() > 2 && longer.find(shorter) != longer.npos;
}

/// Whether the clue says one of the other words of its level.
bool Tells(const std::string& clue, const std::u16string& word) {
    if (word.size() < 4) return false;
    auto text = icu::UnicodeString::fromUTF8(clue);
    text.toUpper();
    return text.indexOf(icu::UnicodeString(word.data(), static_cast<int>(word.size()))) >= 0;
}

/// Chooses a clue for each word and weighs how much the level leaves to wish for.
class Candidate {
public:
    Candidate(const Words& words, const Past& past, const Layout& layout, const std::vector<int>& answers, int hardest)
        : _past(past), _layout(layout) {
        flaws = layout.flaws;
        std::map<int, int> words_from;
        for (const auto& run : layout.runs) ++words_from[run.clueCell];
        for (std::size_t i = 0; i < answers.size(); ++i) {
            const auto& answer = words.answers[answers[i]];
            const int lines = words_from[layout.runs[i].clueCell] > 1 ? linesOfCell / 2 : linesOfCell;
            const Clue* best = nullptr;
            int fewest = 0;
            for (const auto& clue : answer.clues) {
                int clueFlaws = 3 * past.uses(clue.text) + 4 * std::max(0, LinesOf(clue.text) - lines) + 20 * (clue.difficulty > hardest);
                for (const int other : answers)
                    if (Tells(clue.text, words.answers[other].letters)) clueFlaws += 15;
                if (best && clueFlaws >= fewest) continue;
                best = &clue;
                fewest = clueFlaws;
            }
            flaws += fewest + 2 * past.uses(answer.letters);
            if (best->text.find("__") != std::string::npos || best->text.find("...") != std::string::npos) ++gaps;
            for (std::size_t j = 0; j < i; ++j)
                if (AreRelated(answer.letters, words.answers[answers[j]].letters)) flaws += 15;
            chosen.push_back({answer.letters, *best, layout.runs[i]});
        }
        flaws += 3 * std::max(0, gaps - static_cast<int>(answers.size()) / 5);  // too many "Bread and ___" get dull
    }

    int flaws, gaps = 0;
    std::vector<Level::Word> chosen;

private:
    const Past& _past;
    const Layout& _layout;
};

/// Gives some letters away: first those that only one word leads to, and never most of a word.
std::vector<std::uint8_t> ChooseOpenCells(const Layout& layout, double givenShare, Random& random) {
    std::vector<int> runsThrough(layout.isLetter.size());
    for (const auto& run : layout.runs)
        for (const auto cell : run.cells) ++runsThrough[cell];
    std::vector<std::uint8_t> cells;
    for (std::size_t cell = 0; cell < layout.isLetter.size(); ++cell)
        if (layout.isLetter[cell]) cells.push_back(static_cast<std::uint8_t>(cell));
    std::size_t left = static_cast<std::size_t>(static_cast<double>(cells.size()) * givenShare);
    random.shuffle(cells);
    std::ranges::stable_sort(cells, {}, [&](auto cell) { return runsThrough[cell]; });

    std::set<std::uint8_t> given;
    for (const auto cell : cells) {
        if (given.size() == left) break;
        given.insert(cell);
        for (const auto& run : layout.runs)
            if (std::ranges::count_if(run.cells, [&](auto c) { return given.contains(c); }) * 2 > std::ssize(run.cells)) given.erase(cell);
    }
    std::erase_if(cells, [&](auto cell) { return given.contains(cell); });
    std::ranges::sort(cells);
    return cells;
}

}  // namespace

const std::vector<Layout>& LevelMaker::layouts(int width, int height) {
    for (const auto& layouts : _layouts)
        if (layouts.front().width == width && layouts.front().height == height) return layouts;
    return _layouts.emplace_back(MakeLayouts(width, height, _words, 200));
}

Level LevelMaker::make(const Aim& aim, std::span<const std::optional<Level>> sequence, std::size_t place) {
    constexpr int fills = 60, steps = 1000, tries = 2000;
    const Past past(sequence, place);
    const int hardest = aim.hardness < 0.4 ? 2 : 3;
    Random random(_seed * 1000 + place);
    const auto& layouts = this->layouts(aim.width, aim.height);

    std::optional<Candidate> best;
    const Layout* bestLayout = nullptr;
    for (int i = 0, filled = 0; i < tries && filled < fills; ++i) {
        std::vector<std::pair<double, int>> order;
        for (int answer = 0; answer < std::ssize(_words.answers); ++answer) {
            const auto& [letters, clues] = _words.answers[answer];
            const int difficulty = _words.answers[answer].easiest();
            if (difficulty > hardest || past.recentWords.contains(letters)) continue;
            const double unwanted = past.uses(letters) * 0.4 + (difficulty - 1) * (1 - aim.hardness) * 0.8;
            order.emplace_back(unwanted + random.below(1'000'000) / 1e6, answer);
        }
        std::ranges::sort(order);
        std::vector<int> answers;
        for (const auto& [unwanted, answer] : order) answers.push_back(answer);

        const auto& layout = layouts[random.below(static_cast<std::uint32_t>(layouts.size()))];
        const auto found = Filler(_words, answers).fill(layout, steps);
        if (!found) continue;
        ++filled;
        Candidate candidate(_words, past, layout, *found, hardest);
        if (best && candidate.flaws >= best->flaws) continue;
        best.emplace(std::move(candidate));
        bestLayout = &layout;
    }
    if (!best) throw std::runtime_error("no words fit level " + std::to_string(place + 1));

    Level level{aim.width, aim.height, std::vector<char16_t>(aim.width * aim.height), std::move(best->chosen),
                ChooseOpenCells(*bestLayout, 0.45 - 0.35 * aim.hardness, random)};
    for (const auto& word : level.words)
        for (std::size_t i = 0; i < word.run.cells.size(); ++i) level.letters[word.run.cells[i]] = word.letters[i];
    return level;
}

std::string Level::text() const {
    icu::UnicodeString grid;
    for (int cell = 0; cell < width * height; ++cell) {
        icu::UnicodeString letter(letters[cell] ? letters[cell] : u'#');
        if (!std::ranges::binary_search(openCells, cell)) letter.toLower();
        grid += letter + (cell % width == width - 1 ? u'\n' : u' ');
    }
    std::string text;
    grid.toUTF8String(text);
    for (const auto& word : words) {
        icu::UnicodeString(word.letters.data(), static_cast<int>(word.letters.size())).toUTF8String(text);
        text += ": " + word.clue.text + "\n";
    }
    return text;
}

}  // namespace quillora::tools
