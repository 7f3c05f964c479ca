#include <csignal>
#include <cstdio>

#include "core/extensions/DateOption.h"
#include "services/LocalServices.h"

int main(int count, char** arguments) try {
    std::map<std::string, std::string> options{{"--state", ""}, {"--date", ""}};
    int next = 1;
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
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);

    const int port = std::stoi(arguments[next]);
    if (services::LocalServices::areAt(port)) {
        std::puts("Those of another window answer already");
        return 0;
    }
    services::LocalServices services({arguments + next + 1, arguments + count}, port, options["--state"]);
    if (!options["--date"].empty()) services.clock().set(quillora::extensions::ParseDateOption(options["--date"]));
    std::printf("The services answer at %s\n", services.url().c_str());
    std::fflush(stdout);
    int signal = 0;
    sigwait(&ends, &signal);
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
