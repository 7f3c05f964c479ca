#pragma once

#include <vector>

#include "Aim.h"
#include "History.h"

namespace quillora::tools {

/// A filled layout with the best clue for each word, and what an editor would hold against it.
struct Draft {
    /// A flaw from this size on breaks a rule.
    static constexpr double fault = 1000;

    /// Of a `former` level with the same grid it keeps the clues that it can.
    Draft(const Words& words, const History& history, const Aim& aim, const Layout& layout, std::vector<int> answers,
          const Level* former = nullptr);

    const Layout* layout;
    // One for each run.
    std::vector<int> answers;
    std::vector<const Clue*> clues;
    std::vector<double> flawsOfWords;

    int pictures = 0;
    double flaws = 0;  ///< of the words and of the whole

private:
    /// The clue fits its cell, names no other answer and goes with the clues chosen so far.
    bool admits(const Words& words, std::size_t run, const Clue& clue) const;
};

/// What speaks against a clue in any grid: that it is too hard, too easy or small, or has been seen before.
double FlawsOf(const Words& words, const History& history, const Aim& aim, int answer, std::size_t clue);

}  // namespace quillora::tools
