#pragma once

#include "game/model/config/BalanceConfig.h"
#include "game/model/scoring/MoveResult.h"

namespace quillora::game {

/// Every way to put the letters of a hand on open cells that want exactly them.
class MoveCombinations {
public:
    /// `letters` has 0 for an empty slot. With `emptyMovesEnabled` a letter may also stay in the hand; without it there
    /// is no way at all when one of them has no cell.
    MoveCombinations(const GridData& grid, const WordFinder& wordFinder, const RulesConfig& rules,
                     std::u16string_view letters, bool emptyMovesEnabled);

    /// Calls `judge(score)` for each until it answers true. The first letter changes its place last; each letter first
    /// stays in the hand, then goes through its cells column by column.
    template <class Judge>
    void Walk(Judge judge) {
        Walk(0, 0, judge);
    }
    /// The one that is being judged.
    std::vector<LetterMove> Moves() const;

private:
    struct Place {
        GridPosition position;
        int cell;
        std::array<int, 2> words;
    };

    template <class Judge>
    bool Walk(std::size_t slot, int score, Judge& judge) {
        if (slot == _places.size()) return judge(score);
        for (const Place& place : _places[slot]) {
            _chosen[slot] = place.position;
            const int gain = Fill(place);
            const bool isDone = Walk(slot + 1, score + gain, judge);
            Clear(place);
            if (isDone) return true;
        }
        return false;
    }
    /// Answers what the letter brings, which is nothing when an equal one lies there already.
    int Fill(const Place& place) {
        if (_lettersOnCell[place.cell]++) return 0;
        int gain = _scoreForCorrectLetter;
        for (const auto word : place.words)
            if (--_words[word].missing == 0) gain += _words[word].score;
        return gain;
    }
    void Clear(const Place& place) {
        if (--_lettersOnCell[place.cell]) return;
        for (const auto word : place.words) ++_words[word].missing;
    }

    struct OpenWord {
        int missing = 0, score = 0;
    };

    const std::u16string _letters;
    const int _scoreForCorrectLetter;
    std::vector<std::vector<Place>> _places;  // of each letter
    std::vector<GridPosition> _chosen;
    std::vector<int> _lettersOnCell;
    std::vector<OpenWord> _words;
};

}  // namespace quillora::game
