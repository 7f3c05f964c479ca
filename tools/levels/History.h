#pragma once

#include <span>
#include <string>
#include <unordered_map>
#include <vector>

#include "Level.h"

namespace quillora::tools {

/// So many other levels lie between two with the same word, and between two with the same clue or picture.
inline constexpr int wordPause = 20, shortWordPause = 10, cluePause = 100;
/// Of any two levels, however far apart.
inline constexpr int mostSharedAnswers = 4;

/// What the other levels use, earlier and later ones, and what the level at the current place may use therefore.
/// Answers are positions in the words, and clues positions in their answer.
class History {
public:
    explicit History(const Words& words);

    void add(int place, const Level& level);
    void remove(int place);
    void goTo(int place) { _now = place; }

    bool isFree(int answer) const;
    bool isFree(int answer, std::size_t clue) const { return isFar(_placesOfLooks[look(answer, clue)], cluePause); }
    int uses(int answer) const { return static_cast<int>(_placesOfAnswers[answer].size()); }
    int uses(int answer, std::size_t clue) const { return static_cast<int>(_placesOfLooks[look(answer, clue)].size()); }
    /// Equal for clues that look the same.
    int look(int answer, std::size_t clue) const { return _looksOfAnswers[answer][clue]; }
    /// For each of these answers, whether it is one of too many that another level has too.
    std::vector<bool> overshared(std::span<const int> answers) const;

private:
    using Places = std::vector<int>;

    bool isFar(const Places& places, int pause) const;

    const Words& _words;
    int _now = 0, _end = 0;
    std::unordered_map<std::u16string, int> _looks;
    std::vector<std::vector<int>> _looksOfAnswers;
    std::vector<Places> _placesOfAnswers, _placesOfLooks;
};

}  // namespace quillora::tools
