#include "LevelMaker.h"

#include <unicode/unistr.h>

#include <algorithm>
#include <future>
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

/// CAT and CATS, RAINBOW and RAIN, WRITER and WRITINGS.
bool AreRelated(const std::u16string& a, const std::u16string& b) {
    const auto& [shorter, longer] = std::minmax(a, b, [](const auto& x, const auto& y) { return x.size() < y.size(); });
    const auto common = std::ranges::mismatch(shorter, longer).in1 - shorter.begin();
    return (common > 3 && common + 2 >= std::ssize(shorter)) ||
           (shorter.size() > 2 && longer.find(shorter) != longer.npos);
}

/// Whether the clue says one of the other words of its level.
bool Tells(const std::string& clue, const std::u16string& word) {
    if (word.size() < 4) return false;
    auto text = icu::UnicodeString::fromUTF8(clue);
    text.toUpper();
    return text.indexOf(icu::UnicodeString(word.data(), static_cast<int>(word.size()))) >= 0;
}

/// A filled layout with a clue for each word.
struct Candidate {
    Candidate(const Words& words, const Past& past, const Layout& layout, const std::vector<int>& answers,
              double hardness)
        : layout(&layout), flaws(layout.flaws) {
        std::map<int, int> wordsOf;
        for (const auto& run : layout.runs) ++wordsOf[run.clueCell];
        int gaps = 0;
        for (std::size_t i = 0; i < answers.size(); ++i) {
            const auto& answer = words.answers[answers[i]];
            const int lines = wordsOf[layout.runs[i].clueCell] > 1 ? linesOfCell / 2 : linesOfCell;
            const Clue* best = nullptr;
            double fewest = 0;
            for (const auto& clue : answer.clues) {
                double clueFlaws = 3 * past.uses(clue.text) + 4 * std::max(0, LinesOf(clue.text) - lines) +
                                   4 * (clue.difficulty - 1) * (1 - hardness);
                for (const int other : answers)
                    if (Tells(clue.text, words.answers[other].letters)) clueFlaws += 15;
                if (best && clueFlaws >= fewest) continue;
                best = &clue;
                fewest = clueFlaws;
            }
            flaws += fewest + 2 * past.uses(answer.letters);
            if (best->text.find("__") != std::string::npos || best->text.find("...") != std::string::npos) ++gaps;
            for (std::size_t j = 0; j < i; ++j)
                if (AreRelated(answer.letters, words.answers[answers[j]].letters)) flaws += 25;
            chosen.push_back({answer.letters, *best, layout.runs[i]});
        }
        flaws += 3 * std::max(0, gaps - static_cast<int>(answers.size()) / 5);  // too many "Bread and ___" get dull
    }

    const Layout* layout;
    double flaws;
    std::vector<Level::Word> chosen;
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
            if (std::ranges::count_if(run.cells, [&](auto c) { return given.contains(c); }) * 2 > std::ssize(run.cells))
                given.erase(cell);
    }
    std::erase_if(cells, [&](auto cell) { return given.contains(cell); });
    std::ranges::sort(cells);
    return cells;
}

/// Runs the function for 0, 1, 2... on all cores and returns the results in that order.
auto ForEach(std::size_t count, auto&& function) {
    std::vector<std::future<decltype(function(std::size_t{}))>> running;
    for (std::size_t i = 0; i < count; ++i) running.push_back(std::async(std::launch::async, function, i));
    std::vector<decltype(function(std::size_t{}))> results;
    for (auto& result : running) results.push_back(result.get());
    return results;
}

constexpr std::size_t batch = 16;
constexpr int steps = 500;  // after which a search hardly ever succeeds

}  // namespace

const LevelMaker::Size& LevelMaker::size(int width, int height) {
    constexpr std::size_t wanted = 100, searched = 400;
    constexpr int tries = 6;
    for (const auto& size : _sizes)
        if (size.layouts.front().width == width && size.layouts.front().height == height) return size;
    const auto all = MakeLayouts(width, height, _words, searched);
    Size size{{}, std::vector<double>(_words.answers.size())};
    double fills = 0;
    for (std::size_t begin = 0; begin < all.size() && size.layouts.size() < wanted; begin += batch) {
        const auto found = ForEach(std::min(batch, all.size() - begin), [&](std::size_t i) {
            Random random(begin + i);
            std::vector<int> answers(_words.answers.size());
            std::iota(answers.begin(), answers.end(), 0);
            std::vector<std::vector<int>> fillings;
            for (int left = tries; left > 0; --left) {
                random.shuffle(answers);
                if (auto filling = Filler(_words, answers).fill(all[begin + i], steps))
                    fillings.push_back(std::move(*filling));
            }
            return fillings;
        });
        for (std::size_t i = 0; i < found.size(); ++i) {
            if (!found[i].empty()) size.layouts.push_back(all[begin + i]);
            fills += static_cast<double>(found[i].size());
            for (const auto& filling : found[i])
                for (const int answer : filling) ++size.popularity[answer];
        }
    }
    if (size.layouts.empty())
        throw std::runtime_error("no words fit into " + std::to_string(width) + " x " + std::to_string(height));
    for (auto& popularity : size.popularity) popularity /= fills;
    return _sizes.emplace_back(std::move(size));
}

Level LevelMaker::make(const Aim& aim, std::span<const std::optional<Level>> sequence, std::size_t place) {
    constexpr std::size_t wanted = 32, tries = 4800;
    const Past past(sequence, place);
    const auto& [layouts, popularity] = size(aim.width, aim.height);
    struct Offer {
        int answer;
        double unwanted;
        std::uint32_t share;  ///< of attempts that may use it, in 1000
    };
    std::vector<Offer> offers;
    for (int answer = 0; answer < std::ssize(_words.answers); ++answer) {
        const auto& letters = _words.answers[answer].letters;
        if (past.recentWords.contains(letters)) continue;
        // Words that fit nearly everywhere would soon all be used up, and then nothing fit any more.
        const double share = std::min(1., 1.5 / (popularity[answer] * wordPause + 1e-9));
        const double hard = (_words.answers[answer].easiest() - 1) * (1 - aim.hardness);
        offers.push_back({answer, past.uses(letters) * 0.4 + hard * 0.6, static_cast<std::uint32_t>(share * 1000)});
    }
    const auto fill = [&](std::size_t attempt) -> std::optional<Candidate> {
        Random random((_seed * 1000 + place) * tries + attempt);
        std::vector<std::pair<double, int>> order;
        for (const auto& offer : offers)
            if (random.below(1000) < offer.share)
                order.emplace_back(offer.unwanted + random.below(1'000'000) / 1e6, offer.answer);
        std::ranges::sort(order);
        std::vector<int> answers;
        for (const auto& [unwanted, answer] : order) answers.push_back(answer);
        const auto& layout = layouts[random.below(static_cast<std::uint32_t>(layouts.size()))];
        const auto found = Filler(_words, answers).fill(layout, steps);
        if (!found) return std::nullopt;
        return Candidate(_words, past, layout, *found, aim.hardness);
    };

    std::optional<Candidate> best;
    for (std::size_t attempt = 0, filled = 0; attempt < tries && filled < wanted; attempt += batch)
        for (auto& candidate : ForEach(batch, [&](std::size_t i) { return fill(attempt + i); })) {
            if (!candidate) continue;
            ++filled;
            if (!best || candidate->flaws < best->flaws) best = std::move(candidate);
        }
    if (!best) throw std::runtime_error("no words fit level " + std::to_string(place + 1));

    Random random(_seed * 1000 + place);
    Level level{aim.width, aim.height, std::vector<char16_t>(aim.width * aim.height), std::move(best->chosen),
                ChooseOpenCells(*best->layout, 0.45 - 0.35 * aim.hardness, random)};
    for (const auto& word : level.words)
        for (std::size_t i = 0; i < word.run.cells.size(); ++i) level.letters[word.run.cells[i]] = word.letters[i];
    return level;
}

}  // namespace quillora::tools
