/*
 * Keeps, for each answer and each look of a clue, the places of the levels that use it, and judges
 * by the distance to the current place whether it may be used again. goTo has to set that place
 * before isFree is asked. A level that is to be made anew has to be removed first, as its own
 * place, at distance 0, would block its own words.
 */
#include "History.h"

#include <algorithm>

namespace quillora::tools {

History::History(const Words& words) : _words(words), _placesOfAnswers(words.answers.size()) {
    for (const auto& answer : words.answers) {
        auto& looks = _looksOfAnswers.emplace_back();
        // emplace leaves a known look as it is and returns its number, so clues that look alike
        // share one list of places, even across answers.
        for (const auto& clue : answer.clues) looks.push_back(_looks.emplace(clue.look(), _looks.size()).first->second);
    }
    _placesOfLooks.resize(_looks.size());
}

void History::add(int place, const Level& level) {
    // A level made by hand, or before the lists were mended, may have words and clues that they lack.
    for (const auto& word : level.words) {
        if (const auto answer = _words.find(word.letters)) _placesOfAnswers[*answer].push_back(place);
        if (const auto look = _looks.find(word.clue.look()); look != _looks.end())
            _placesOfLooks[look->second].push_back(place);
    }
    _end = std::max(_end, place + 1);
}

void History::remove(int place) {
    for (auto& places : _placesOfAnswers) std::erase(places, place);
    for (auto& places : _placesOfLooks) std::erase(places, place);
}

bool History::isFree(int answer) const {
    const auto length = _words.answers[answer].letters.size();
    return length == 1 || isFar(_placesOfAnswers[answer], length > longestShortWord ? wordPause : shortWordPause);
}

bool History::isFar(const Places& places, int pause) const {
    // With a pause of 20, a use at place 100 blocks place 120 but not 121, which has 20 levels in
    // between.
    return std::ranges::all_of(places, [&](int place) { return std::abs(place - _now) > pause; });
}

std::vector<bool> History::overshared(std::span<const int> answers) const {
    // One counter for each place. If five of the answers are also at place 7, its counter is 5,
    // above 4, and all five are marked.
    std::vector<std::int8_t> shared(_end);
    for (const int answer : answers)
        for (const int place : _placesOfAnswers[answer]) ++shared[place];
    const auto sharesTooMany = [&](int place) { return shared[place] > mostSharedAnswers; };
    std::vector<bool> result;
    for (const int answer : answers) result.push_back(std::ranges::any_of(_placesOfAnswers[answer], sharesTooMany));
    return result;
}

}  // namespace quillora::tools
