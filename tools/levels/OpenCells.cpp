/*
 * Gives letters away one by one and returns the cells still open. Each round weighs the open
 * letters by their crossings and by the need of their words, then draws one at random. The weights
 * are rebuilt every time, since a given letter lowers the need of its words.
 */
#include "OpenCells.h"

#include <algorithm>
#include <cmath>

namespace quillora::tools {

int GivenLetters(const Layout& layout, const Aim& aim) {
    return static_cast<int>(std::ceil(layout.letters() * aim.given));
}

std::vector<std::uint8_t> ChooseOpenCells(const Layout& layout, std::span<const Level::Word> words, const Aim& aim,
                                          Random& random) {
    const auto runsThrough = layout.runsThrough();
    const double atCrossings = aim.given >= givenWhenEasy ? 4 : 0.1;  // against 1 where only one clue leads to a letter
    std::vector<bool> isOpen = layout.isLetter;
    for (int left = GivenLetters(layout, aim); left > 0; --left) {
        std::vector<double> chances;
        for (std::size_t cell = 0; cell < isOpen.size(); ++cell)
            chances.push_back(!isOpen[cell] ? 0 : runsThrough[cell] > 1 ? atCrossings : 1);
        for (const auto& [letters, clue, run] : words) {
            const auto given = std::ranges::count_if(run.cells, [&](auto cell) { return !isOpen[cell]; });
            // A word of five takes two letters but no third, as 3 * 2 > 5. Its factor of 0 then
            // rules out its crossings with other words too.
            const bool hasEnough = (given + 1) * 2 > std::ssize(letters);
            const double need = hasEnough ? 0 : clue.difficulty * std::pow(0.2, given);
            for (const auto cell : run.cells) chances[cell] *= need;
        }
        // Once all the weights are 0 nothing is picked, and fewer letters are given than asked.
        if (const auto cell = random.pick(chances)) isOpen[*cell] = false;
    }
    std::vector<std::uint8_t> cells;
    for (std::size_t cell = 0; cell < isOpen.size(); ++cell)
        if (isOpen[cell]) cells.push_back(static_cast<std::uint8_t>(cell));
    return cells;
}

}  // namespace quillora::tools
