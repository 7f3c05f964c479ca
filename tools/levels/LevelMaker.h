#pragma once

#include <map>
#include <optional>
#include <vector>

#include "Draft.h"
#include "Filler.h"

namespace quillora::tools {

/// Makes the levels of one locale, each with regard to all the others that it has made or been told of.
class LevelMaker {
public:
    struct Place {
        int list, index;
    };

    LevelMaker(const Words& words, std::uint64_t seed) : _words(words), _history(words), _random(seed) {}

    /// Tells of a level that was made elsewhere.
    void add(Place place, const Level& level);
    /// Throws when no words fit.
    Level make(Place place, const Aim& aim);
    /// For a level that has been added at that place: the same, as long as the words and the rules allow it; else its
    /// grid with other clues; else a new one.
    Level mend(Place place, const Aim& aim, const Level& former);

private:
    /// A layout and how it has fared.
    struct Form {
        Layout layout;
        int surplusOfShortWords = 0;
        double fills = 0, steps = 0;
        int lastUsed = -1000;
    };

    void goTo(Place place);
    std::optional<Level> withCurrentClues(const Level& former, Aim aim) const;
    Level invent(const Aim& aim);
    std::optional<Level> attempt(const Aim& aim, int patience);
    std::vector<Form>& formsOf(Shape shape);
    double chanceOf(const Form& form, const Aim& aim) const;
    std::vector<Offer> offersFor(const Aim& aim) const;
    std::optional<Draft> search(const Filler& filler, const Aim& aim, std::vector<Form>& forms, int steps);
    bool wishForPicture(const Filler& filler, const Layout& layout, std::vector<Wish>& wishes);
    void polish(Draft& draft, const Filler& filler, const Aim& aim, int rounds);
    Level finish(const Draft& draft, const Aim& aim);

    const Words& _words;
    History _history;
    Random _random;
    std::map<Shape, std::vector<Form>> _forms;
    std::map<int, int> _shortWordsToSpare;  // by list, in hundredths
    int _now = 0;                           // the place in the history
    int _mostSurplusOfShortWords = 0;       // of the level there
};

}  // namespace quillora::tools
