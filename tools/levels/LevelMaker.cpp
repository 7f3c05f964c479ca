/*
 * Makes the level for a place in a list, or renews one. Both ways set the current place and the
 * allowance of short words first, because the choice of offers and layouts depends on them, and
 * end with add, so that later levels see what was used. In between, attempt goes through grid
 * shapes, search draws layouts and fills them, polish exchanges weak words, and finish turns the
 * best draft into a level.
 */
#include "LevelMaker.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "OpenCells.h"

namespace quillora::tools {
namespace {

constexpr std::size_t layoutsOfShape = 150;
constexpr int layoutPause = 6;  // levels

// A step is one letter tried, some microseconds.
constexpr int stepsOfAttempt = 200, stepsOfRepair = 80;
// Counted with every attempt, so one that fails at its first letter still uses up part of the
// budget, and search comes to an end.
constexpr int stepsToSetUp = 40;  // what an attempt costs before its first letter

/// Grids with hardly a hard word are rare, so these get a longer search.
bool IsGentle(const Aim& aim) {
    return aim.hardness < 0.2;
}

struct Try {
    Shape shape;
    int steps;
};

/// The best kind of grid first. A column less is better than a single letter, and much easier to fill; a row less is
/// the last resort.
std::vector<Try> TriesFor(const Aim& aim) {
    // For an aim of 9 by 10 the order is 9 by 10 and 8 by 9 without single letters, both again
    // with up to one, two and three, and then 9 by 9, 9 by 8 and 9 by 7.
    constexpr int mostSingleLetters = 3, rowsWhenNarrower = 9, fewestRows = 7;
    std::vector<Try> tries;
    for (int singles = 0; singles <= mostSingleLetters; ++singles) {
        tries.push_back({{aim.width, aim.height, singles}, 60'000});
        tries.push_back({{aim.width - 1, rowsWhenNarrower, singles}, 40'000});
    }
    for (int height = aim.height - 1; height >= fewestRows; --height)
        tries.push_back({{aim.width, height, mostSingleLetters}, 40'000});
    return tries;
}

/// Lists lie so far apart in the history that no pause reaches from one to the next.
int InHistory(LevelMaker::Place place) {
    // List 1, index 5 is place 2005. An index has to stay more than the longest pause below 2000,
    // or the end of one list would block words at the start of the next.
    constexpr int placesOfList = 2000;
    return place.list * placesOfList + place.index;
}

int SurplusOf(const Level& level) {
    int surplus = 0;
    for (const auto& word : level.words) surplus += SurplusOfShortWords(word.letters.size());
    return surplus;
}

}  // namespace

void LevelMaker::add(Place place, const Level& level) {
    _history.add(InHistory(place), level);
    // A level with 3 short words among 12 has a surplus of 3 * 70 - 9 * 30 = -60, so it leaves 60
    // more for the others of its list.
    _shortWordsToSpare[place.list] -= SurplusOf(level);
}

Level LevelMaker::make(Place place, const Aim& aim) {
    goTo(place);
    // Even when the list has used up its share, a level that is balanced in itself remains
    // possible.
    _mostSurplusOfShortWords = std::max(0, _shortWordsToSpare[place.list]);
    Level level = invent(aim);
    add(place, level);
    return level;
}

Level LevelMaker::mend(Place place, const Aim& aim, const Level& former) {
    goTo(place);
    // Without this the former level would stand in the way of its own words.
    _history.remove(_now);
    // Gives back what the former level took from the list, and allows the new one at least as
    // much. With -50 to spare and a former surplus of 100, the list has 50 again, but the level
    // may use 100.
    _mostSurplusOfShortWords = std::max(SurplusOf(former), _shortWordsToSpare[place.list] += SurplusOf(former));
    auto level = withCurrentClues(former, aim);
    if (!level) level = invent(aim);
    add(place, *level);
    return *level;
}

void LevelMaker::goTo(Place place) {
    _history.goTo(_now = InHistory(place));
}

std::optional<Level> LevelMaker::withCurrentClues(const Level& former, Aim aim) const {
    // One that is narrower may well have a row more.
    if (former.width * former.height > aim.width * aim.height) return std::nullopt;
    const Layout layout = LayoutOf(former);
    const auto given = layout.letters() - std::ssize(former.openCells);
    // An easy level needs its share of given letters; a former one with fewer is invented anew.
    if (aim.given >= givenWhenEasy && given < layout.letters() * givenWhenEasy) return std::nullopt;
    std::vector<int> answers;
    for (const auto& word : former.words) {
        const auto answer = _words.find(word.letters);
        if (!answer) return std::nullopt;
        answers.push_back(*answer);
    }
    // The words are fixed here, so no picture is demanded of them; `aim` is a copy for this
    // reason.
    aim.pictures = 0;
    const Draft draft(_words, _history, aim, layout, answers, &former);
    if (draft.flaws >= Draft::fault) return std::nullopt;
    Level level = former;
    // Words, answers and the draft's clues all follow the order of the layout's runs. Only the
    // clues change; letters and open cells stay as they were.
    for (std::size_t run = 0; run < answers.size(); ++run) level.words[run].clue = *draft.clues[run];
    return level;
}

Level LevelMaker::invent(const Aim& aim) {
    Aim withoutPictures = aim;
    withoutPictures.pictures = 0;
    // The picture is given up before the level is: first a normal search with it, then one without
    // it and with ten times the steps, 600,000 instead of 60,000 for the first shape.
    auto level = attempt(aim, 1);
    if (!level) level = attempt(withoutPictures, 10);
    if (!level) throw std::runtime_error("no words fit the level at " + std::to_string(_now));
    return *level;
}

std::optional<Level> LevelMaker::attempt(const Aim& aim, int patience) {
    // Serves all shapes, as the offers depend only on the place and the aim.
    const Filler filler(_words, offersFor(aim));
    for (const auto& [shape, steps] : TriesFor(aim)) {
        auto& forms = formsOf(shape);
        auto draft = search(filler, aim, forms, steps * patience);
        if (!draft) continue;
        polish(*draft, filler, aim, IsGentle(aim) ? 300 : 60);
        // Found by address: a draft points to the layout inside its form, and polish keeps that
        // layout. The forms must therefore not move while a draft exists.
        std::ranges::find(forms, draft->layout, [](Form& form) { return &form.layout; })->lastUsed = _now;
        return finish(*draft, aim);
    }
    return std::nullopt;
}

std::vector<LevelMaker::Form>& LevelMaker::formsOf(Shape shape) {
    auto& forms = _forms[shape];
    // Layouts are made once for each shape, and what is learnt about them carries over to later
    // levels.
    if (!forms.empty()) return forms;
    for (auto& layout : MakeLayouts(shape, _words, layoutsOfShape)) {
        Form& form = forms.emplace_back(Form{std::move(layout)});
        for (const auto& run : form.layout.runs) form.surplusOfShortWords += SurplusOfShortWords(run.cells.size());
    }
    return forms;
}

/// Layouts that have been filled quickly are tried more often, and so are those that nothing is known about.
double LevelMaker::chanceOf(const Form& form, const Aim& aim) const {
    const Layout& layout = form.layout;
    // A layout used at place 10 is out until 16 and can return at 17.
    if (form.surplusOfShortWords > _mostSurplusOfShortWords || _now - form.lastUsed <= layoutPause) return 0;
    if (layout.letters() - GivenLetters(layout, aim) < fewestOpenCells) return 0;
    // An untried layout has 0.5 / 2000 = 0.00025. One fill in 240 steps raises that to 1.5 / 2240
    // = 0.00067, while ten failures of 240 steps lower it to 0.5 / 4400 = 0.00011, so none drops
    // to 0.
    return (form.fills + 0.5) / (form.steps + 10 * stepsOfAttempt);
}

std::vector<Offer> LevelMaker::offersFor(const Aim& aim) const {
    std::vector<Offer> offers;
    for (int answer = 0; answer < std::ssize(_words.answers); ++answer) {
        if (!_history.isFree(answer)) continue;
        const auto& clues = _words.answers[answer].clues;
        Offer offer{answer};
        for (std::size_t clue = 0; clue < clues.size(); ++clue) {
            if (!_history.isFree(answer, clue)) continue;
            // The best free clue sets the weight: 16 without flaws, 6 with four of them. Rounding
            // up keeps a poor clue at 1 instead of losing it.
            const double weight = Offer::mostWeight * std::exp(-FlawsOf(_words, _history, aim, answer, clue) / 4);
            offer.weight = std::max(offer.weight, static_cast<int>(std::ceil(weight)));
            offer.hasHalfCellClue |= clues[clue].fit.room == Room::HalfCell;
            offer.hasPicture |= clues[clue].isPicture;
        }
        // Still 0 if every clue was used too recently; such a word cannot be offered although the
        // word itself is free.
        if (offer.weight) offers.push_back(offer);
    }
    return offers;
}

/// The best of the first few drafts that break no rule.
std::optional<Draft> LevelMaker::search(const Filler& filler, const Aim& aim, std::vector<Form>& forms, int steps) {
    const int draftsWanted = IsGentle(aim) ? 8 : 2;
    std::vector<double> chances;
    for (const auto& form : forms) chances.push_back(chanceOf(form, aim));
    std::optional<Draft> best;
    for (int drafts = 0; steps > 0 && drafts < draftsWanted;) {
        // There is nothing to choose when each layout is used too recently, has too many short
        // words or leaves too few open cells.
        const auto chosen = _random.pick(chances);
        if (!chosen) break;
        Form& form = forms[*chosen];
        std::vector<Wish> wishes(form.layout.runs.size());
        if (aim.pictures) wishForPicture(filler, form.layout, wishes);
        int left = stepsOfAttempt;
        const auto answers = filler.fill(form.layout, wishes, left, _random);
        // With 50 steps left, 40 + 200 - 50 = 190 are charged, to the search as well as to the
        // layout, whether or not it was filled.
        const int spent = stepsToSetUp + stepsOfAttempt - left;
        steps -= spent;
        form.steps += spent;
        chances[*chosen] = chanceOf(form, aim);
        if (!answers) continue;

        Draft draft(_words, _history, aim, form.layout, *answers);
        // A short polish first, as it may remove a fault that would otherwise cost the whole
        // draft. Only drafts without one count as fills.
        polish(draft, filler, aim, 20);
        if (draft.flaws >= Draft::fault) continue;
        ++form.fills;
        ++drafts;
        if (!best || draft.flaws < best->flaws) best = std::move(draft);
    }
    return best;
}

/// In one of the runs that are still free; rather in one that few others cross.
bool LevelMaker::wishForPicture(const Filler& filler, const Layout& layout, std::vector<Wish>& wishes) {
    std::vector<double> chances;
    for (std::size_t at = 0; at < wishes.size(); ++at) {
        const Run& run = layout.runs[at];
        const auto crossed = std::ranges::count_if(layout.runs, [&](const Run& other) { return run.crosses(other); });
        const bool isFree = run.room == Room::Cell && !wishes[at].answer;
        // Each letter that no other run crosses doubles the chance: six letters with three
        // crossings weigh 8, with six crossings 1, times the number of pictures of that length. A
        // half cell is left out.
        chances.push_back(isFree ? filler.pictures(run.cells.size()) * std::pow(2., std::ssize(run.cells) - crossed)
                                 : 0);
    }
    const auto chosen = _random.pick(chances);
    if (chosen) wishes[*chosen].picture = true;
    return chosen.has_value();
}

/// Takes out a weak word and some around it, fills the gap anew and keeps the better of the two.
void LevelMaker::polish(Draft& draft, const Filler& filler, const Aim& aim, int rounds) {
    // Stays valid when `draft` is replaced below, as the layout lies outside the draft and the new
    // one shares it.
    const auto& runs = draft.layout->runs;
    for (; rounds > 0; --rounds) {
        // Words with more flaws are picked more often; when there is none to pick, the draft is as
        // good as this can make it.
        const auto weak = _random.pick(draft.flawsOfWords);
        if (!weak) return;
        std::vector<Wish> wishes;
        // Every word is held in place at first. The weak one must change, while those taken out
        // below may come back.
        for (const int answer : draft.answers) wishes.push_back({answer});
        wishes[*weak] = {.anyBut = draft.answers[*weak]};
        // With 20 runs, fewer than 15 further words are taken out, often far fewer, so small and
        // large gaps both get tried.
        for (auto left = _random.below(static_cast<std::uint32_t>(runs.size() * 3 / 4)); left > 0; --left) {
            // Only words that cross the gap can join it, so it stays in one piece. One that
            // crosses the weak word and one other taken word weighs 4 + 1 = 5.
            std::vector<double> chances(runs.size());
            for (std::size_t kept = 0; kept < runs.size(); ++kept)
                for (std::size_t taken = 0; taken < runs.size(); ++taken)
                    if (wishes[kept].answer && !wishes[taken].answer && runs[kept].crosses(runs[taken]))
                        chances[kept] += taken == *weak ? 4 : 1;
            // A word with a picture may only give way to another with a picture, so that the draft
            // does not lose it.
            if (const auto next = _random.pick(chances)) wishes[*next] = {.picture = draft.clues[*next]->isPicture};
        }
        if (draft.pictures < aim.pictures && _random.below(2)) wishForPicture(filler, *draft.layout, wishes);

        int steps = stepsOfRepair;
        const auto answers = filler.fill(*draft.layout, wishes, steps, _random);
        if (!answers) continue;
        // Only a strict gain is accepted, so the flaws never rise from round to round, and a
        // failed fill changes nothing.
        if (Draft other(_words, _history, aim, *draft.layout, *answers); other.flaws < draft.flaws)
            draft = std::move(other);
    }
}

Level LevelMaker::finish(const Draft& draft, const Aim& aim) {
    const Layout& layout = *draft.layout;
    Level level{layout.width, layout.height, std::vector<char16_t>(layout.isLetter.size())};
    for (std::size_t at = 0; at < layout.runs.size(); ++at) {
        const auto& letters = _words.answers[draft.answers[at]].letters;
        level.words.push_back({letters, *draft.clues[at], layout.runs[at]});
        // Where runs cross, the cell is written twice with the same letter.
        for (std::size_t i = 0; i < letters.size(); ++i) level.letters[layout.runs[at].cells[i]] = letters[i];
    }
    // Comes last, as the choice depends on the finished words and their clues.
    level.openCells = ChooseOpenCells(layout, level.words, aim, _random);
    return level;
}

}  // namespace quillora::tools
