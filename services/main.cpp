/*
 * Runs the local services until SIGINT or SIGTERM arrives. If others already answer at the port,
 * it stays and tries every half second to take their place.
 */
#include <csignal>
#include <cstdio>

#include "core/extensions/DateOption.h"
#include "services/LocalServices.h"

namespace {

/// None while those of another window have the port.
std::unique_ptr<services::LocalServices> takePort(const std::vector<std::filesystem::path>& contentFolders, int port,
                                                  const std::string& stateFolder, const services::Clock& clock) {
    if (services::LocalServices::areAt(port)) return nullptr;
    try {
        auto taken = std::make_unique<services::LocalServices>(contentFolders, port, stateFolder);
        // The services have a clock of their own, which takes over the time of the one from
        // `main`.
        taken->clock().set(clock.now());
        return taken;
    } catch (const std::exception&) {
        if (services::LocalServices::areAt(port)) return nullptr;  // they were quicker
        throw;
    }
}

}  // namespace

int main(int count, char** arguments) try {
    std::map<std::string, std::string> options{{"--state", ""}, {"--date", ""}};
    int next = 1;
    // Options come in pairs before the port; the first argument that isn't a known name ends them.
    for (; next + 1 < count && options.contains(arguments[next]); next += 2)
        options[arguments[next]] = arguments[next + 1];
    if (count - next < 2) {
        std::fprintf(stderr, "usage: %s [--state FOLDER] [--date DATE] PORT FOLDER...\n", arguments[0]);
        return 2;
    }
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    // Blocked before the services exist, as threads inherit the mask: a signal then waits for the
    // calls below instead of ending the process.
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);

    const int port = std::stoi(arguments[next]);
    services::Clock clock;
    if (!options["--date"].empty()) clock.set(quillora::extensions::ParseDateOption(options["--date"]));
    const auto take = [&] {
        return takePort({arguments + next + 1, arguments + count}, port, options["--state"], clock);
    };
    auto services = take();
    std::puts(services ? "The services answer" : "Those of another window answer already");
    std::fflush(stdout);
    // They end with their window, and then these take their place.
    constexpr timespec Pause{.tv_sec = 0, .tv_nsec = 500'000'000};
    // The wait is the pause as well: a signal ends the program, and a timeout gives -1 and leads
    // to the next try.
    for (; !services; services = take())
        if (sigtimedwait(&ends, nullptr, &Pause) > 0) return 0;
    int signal = 0;
    sigwait(&ends, &signal);
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
