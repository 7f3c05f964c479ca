// Plays through every screen and popup, and names what is wrong with them:
//
//   tour [--pictures <folder>] [--device <name>] [--language <code>] [--impatient] [leg]

#include <cstdio>
#include <ranges>

#include "Tour.h"
#include "engine/platform/Device.h"

namespace {

/// Whether all was well.
bool walk(const Tour::Settings& settings, const std::string& name, const std::function<void(Tour&)>& leg) {
    // Each leg gets its own tour, so neither its flaws nor its count of stops reach the next one.
    Tour tour(settings, name);
    bool arrived = true;
    // A step that fails throws and ends this leg alone; the caller goes on with the next. Quitting
    // is part of the attempt, so an error there fails the leg too.
    try {
        leg(tour);
        tour.quit();
    } catch (const std::exception& error) {
        fmt::print("{}: {}\n", name, error.what());
        // Shows where the leg got stuck, which needs a game that still runs.
        if (tour.isRunning()) tour.glimpse("lost");
        arrived = false;
    }
    for (const std::string& flaw : tour.flaws()) fmt::print("{}\n", flaw);
    const bool isWell = arrived && tour.flaws().empty() && tour.errors().empty();
    fmt::print("{} {}: {} screens\n", isWell ? "ok    " : "FAILED", name, tour.stops());
    return isWell;
}

}  // namespace

int main(int argc, char** argv) try {
    // Line buffering lets each result appear as soon as its leg ends, even when the output goes to
    // a pipe or a file.
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    Tour::Settings settings;
    Impatience impatience;
    std::string wanted;
    for (int i = 1; i < argc; ++i) {
        const std::string_view argument = argv[i];
        // An option without its value falls through to the leg name: with "--device" as the last
        // argument, the check below doesn't know such a leg and prints the usage.
        const bool hasValue = i + 1 < argc;
        if (argument == "--pictures" && hasValue)
            settings.pictures = argv[++i];
        else if (argument == "--device" && hasValue)
            settings.device = argv[++i];
        else if (argument == "--language" && hasValue)
            settings.language = argv[++i];
        else if (argument == "--impatient")
            settings.impatience = &impatience;
        else
            wanted = argument;
    }
    if (!wanted.empty() && !Leg::all().contains(wanted)) {
        fmt::print(stderr, "tour [--pictures <folder>] [--device <name>] [--language <code>] [--impatient] [{}]\n",
                   fmt::join(std::views::keys(Leg::all()), " | "));
        return 2;
    }
    engine::DeviceProfile::named(settings.device);  // says here if there is none, and not on every leg
    if (!settings.pictures.empty()) std::filesystem::create_directories(settings.pictures);
    bool isWell = true;
    // Legs run in the order of their names, as the map sorts them. The &= still calls walk after a
    // failure, so one bad leg doesn't hide the results of the others.
    for (const auto& [name, leg] : Leg::all())
        if (wanted.empty() || name == wanted) isWell &= walk(settings, name, leg);
    // 1 means that a leg failed, 2 that the tour couldn't be run as asked.
    return isWell ? 0 : 1;
} catch (const std::exception& error) {
    fmt::print(stderr, "{}\n", error.what());
    return 2;
}
