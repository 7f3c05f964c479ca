/*
 * Picks a clue for each word of a filled grid and adds up what is wrong with the result. The
 * constructor goes through the runs in order, rates each clue with FlawsOf, raises the rating to a
 * fault where the history or admits objects, and takes the lowest. Earlier choices bind later
 * ones, as clues, looks and pictures grow on the way. Flaws of the whole grid, such as missing
 * pictures, come last.
 */
#include "Draft.h"

#include <algorithm>
#include <cmath>

namespace quillora::tools {
namespace {

constexpr double missingPicture = 6, furtherGap = 3;
constexpr double picture = -1, formerClue = -2;  // better than any other clue
constexpr int cluesForOneGap = 6;

/// Such as "Bread and ...". Too many of them get dull.
bool IsGap(const Clue& clue) {
    return std::ranges::any_of(std::array{"_", "...", "…"},
                               [&](const char* gap) { return clue.text.find(gap) != std::string::npos; });
}

}  // namespace

double FlawsOf(const Words& words, const History& history, const Aim& aim, int answer, std::size_t clue) {
    constexpr std::array<double, 3> whenEasiest = {0, 4, 14}, whenHardest = {1.5, 0, 0};
    constexpr double wordAgain = 0.4, clueAgain = 0.8, smallPrint = 5;
    const Clue& chosen = words.answers[answer].clues[clue];
    if (chosen.isPicture) return 0;
    if (chosen.difficulty > aim.hardest) return Draft::fault;
    const bool isShort = words.answers[answer].letters.size() <= longestShortWord;  // there is no avoiding those
    // Hardness shifts the cost from hard clues to easy ones: at 0.5, difficulty 1 costs 0.75, 2
    // costs 2 and 3 costs 7.
    return std::lerp(whenEasiest[chosen.difficulty - 1], whenHardest[chosen.difficulty - 1], aim.hardness) +
           (chosen.fit.isSmall ? smallPrint : 0) + clueAgain * history.uses(answer, clue) +
           (isShort ? 0 : wordAgain * history.uses(answer));
}

Draft::Draft(const Words& words, const History& history, const Aim& aim, const Layout& layout, std::vector<int> filling,
             const Level* former)
    : layout(&layout), answers(std::move(filling)) {
    std::vector<int> looks;
    const auto flawsHere = [&](std::size_t run, std::size_t at) {
        const int answer = answers[run];
        const Clue& clue = words.answers[answer].clues[at];
        const double flawsOfClue = FlawsOf(words, history, aim, answer, at);
        if (flawsOfClue >= fault || !history.isFree(answer, at) ||
            std::ranges::count(looks, history.look(answer, at)) || !admits(words, run, clue))
            return fault;
        // This comes after the rules, so that a former clue that breaks one still costs a fault.
        if (former && former->words[run].clue.look() == clue.look()) return formerClue;
        return clue.isPicture ? picture : flawsOfClue;
    };

    const auto overshared = history.overshared(answers);
    for (std::size_t run = 0; run < answers.size(); ++run) {
        const Answer& answer = words.answers[answers[run]];
        std::vector<double> ofClues;
        for (std::size_t clue = 0; clue < answer.clues.size(); ++clue) ofClues.push_back(flawsHere(run, clue));
        // When every clue breaks a rule the first is taken all the same, so that each run has one
        // and the word bears the fault.
        const std::size_t best = std::ranges::min_element(ofClues) - ofClues.begin();
        clues.push_back(&answer.clues[best]);
        looks.push_back(history.look(answers[run], best));
        pictures += clues.back()->isPicture;

        const bool hasRelative = std::ranges::any_of(answers, [&](int other) {
            return other != answers[run] && AreRelated(answer.letters, words.answers[other].letters);
        });
        const bool isOutOfPlace = hasRelative || overshared[run] || !history.isFree(answers[run]);
        // The negative ratings only decide the choice; cut off at 0, they cannot make up for flaws
        // elsewhere.
        flaws += flawsOfWords.emplace_back(std::max(0., ofClues[best]) + (isOutOfPlace ? fault : 0));
    }
    const auto gaps = std::ranges::count_if(clues, [](const Clue* clue) { return IsGap(*clue); });
    // One gap for every six clues is free, rounded down: 4 gaps among 13 clues cost (4 - 2) * 3 =
    // 6.
    flaws += furtherGap * static_cast<double>(std::max<std::ptrdiff_t>(0, gaps - std::ssize(clues) / cluesForOneGap));
    // With two pictures wanted, one adds 6 and none adds 12 + 1000.
    flaws += missingPicture * std::max(0, aim.pictures - pictures) + (aim.pictures && !pictures ? fault : 0);
}

bool Draft::admits(const Words& words, std::size_t run, const Clue& clue) const {
    if (clue.fit.room > layout->runs[run].room || (clue.isPicture && pictures == mostPictures)) return false;
    const auto clashes = [&](const Clue* other) {
        return (clue.fit.isSmall && other->fit.isSmall) || clue.isLike(*other);
    };
    // This looks at all answers, later runs included, while clashes are only sought among the
    // clues chosen so far.
    const auto isTold = [&](int other) { return other != answers[run] && clue.tells(words.answers[other]); };
    return std::ranges::none_of(clues, clashes) && std::ranges::none_of(answers, isTold);
}

}  // namespace quillora::tools
