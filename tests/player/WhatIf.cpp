#include "player/WhatIf.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include "FullDisk.h"
#include "engine/app/Application.h"
#include "engine/platform/Tasks.h"

namespace {

constexpr unsigned LongestCopy = 60;  // seconds

/// The answers to the game's own requests are not for its copy, which asks anew.
void leaveConnections() {
    const int nothing = open("/dev/null", O_RDWR);
    for (int each = 3; each < getdtablesize() && each < 1024; ++each)
        if (struct stat kind; fstat(each, &kind) == 0 && S_ISSOCK(kind.st_mode)) dup2(nothing, each);
}

[[noreturn]] void live(const std::function<std::string()>& deed, int listener) {
    alarm(LongestCopy);
    const FullDisk disk;  // the files are the game's
    leaveConnections();
    std::string said;
    try {
        said = deed();
    } catch (const std::exception& error) {
        said = error.what();
    }
    static_cast<void>(!write(listener, said.data(), said.size()));
    _exit(0);
}

}  // namespace

std::string whatIf(const std::function<std::string()>& deed) {
    engine::app().tasks().endThreads();  // a copy has only the one that makes it
    int ends[2];
    if (pipe(ends) != 0) throw std::runtime_error("No pipe can be made");
    const pid_t copy = fork();
    if (copy == 0) live(deed, ends[1]);
    close(ends[1]);
    std::string said;
    for (char part[4096];;) {
        const auto size = read(ends[0], part, sizeof part);
        if (size <= 0) break;
        said.append(part, static_cast<std::size_t>(size));
    }
    close(ends[0]);
    int end = 0;
    if (copy < 0 || waitpid(copy, &end, 0) != copy) throw std::runtime_error("No copy can be made");
    if (WIFSIGNALED(end)) return WTERMSIG(end) == SIGALRM ? "the program hangs" : "the program crashes";
    return said;
}
