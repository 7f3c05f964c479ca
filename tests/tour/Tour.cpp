/*
 * Turns a game player into an inspector that collects flaws and pictures under the name of its
 * leg. Flaws come from three sources, the stops, missing texts and the impatience checks, and end
 * up in one list that the caller reads afterwards.
 */
#include "Tour.h"

#include "player/Flaws.h"

Tour::Tour(const Settings& settings, std::string leg)
    : _pictures(settings.pictures), _leg(std::move(leg)), _impatience(settings.impatience) {
    setDevice(settings.device);
    setLanguage(settings.language);
    _warnings = sight::onMissingText([this](const std::string& flaw) { _flaws.push_back(_leg + ": " + flaw); });
}

void Tour::look(const std::string& name, float restSeconds) {
    wait(restSeconds);
    check(name);
    glimpse(name);
}

void Tour::check(const std::string& name) {
    ++_stops;
    for (const std::string& flaw : sight::flaws()) _flaws.push_back(fmt::format("{}-{}: {}", _leg, name, flaw));
}

void Tour::watch() {
    if (!_impatience) return;
    for (const std::string& flaw : _impatience->tryNewWindow(*this)) _flaws.push_back(_leg + ": " + flaw);
}

void Tour::glimpse(const std::string& name) {
    if (!_pictures.empty()) savePicture(_pictures / fmt::format("{}-{}.png", _leg, name));
}

// The map is made on first use, because legs are constants in several files whose order of
// construction isn't fixed. Names must be unique: emplace keeps the first leg of a name and drops
// later ones.
std::map<std::string, std::function<void(Tour&)>>& Leg::all() {
    static std::map<std::string, std::function<void(Tour&)>> legs;
    return legs;
}
