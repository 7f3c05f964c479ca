#include <csignal>
#include <cstdio>

#include "services/LocalServices.h"

/// usage: local_services PORT FOLDER...
int main(int count, char** arguments) try {
    if (count < 3) {
        std::fprintf(stderr, "usage: %s PORT FOLDER...\n", arguments[0]);
        return 2;
    }
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);

    const services::LocalServices services({arguments + 2, arguments + count}, std::stoi(arguments[1]));
    std::printf("The services answer at %s\n", services.url().c_str());
    std::fflush(stdout);
    int signal = 0;
    sigwait(&ends, &signal);
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
