/*
 * Runs each deed in a forked child and collects its answer through a pipe. Worker threads end
 * first, then the copies are started and read back oldest first, so the answers keep the order of
 * the deeds. A child killed by a signal is answered for by how it ended.
 */
#include "player/WhatIf.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <deque>
#include <thread>

#include "FullDisk.h"
#include "engine/app/Application.h"
#include "engine/platform/Tasks.h"

namespace {

constexpr unsigned LongestCopy = 60;  // seconds

/// The answers to the game's own requests are not for its copy, which asks anew.
void leaveConnections() {
    const int nothing = open("/dev/null", O_RDWR);
    // Replacing keeps the descriptor numbers valid in the copy, where a read now ends at once, and
    // leaves the game's own sockets open.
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
    // Skips destructors and exit handlers, and doesn't write out buffers inherited from the game a
    // second time.
    _exit(0);
}

class Copy {
public:
    explicit Copy(const std::function<std::string()>& deed) {
        int ends[2];
        if (pipe2(ends, O_CLOEXEC) != 0) throw std::runtime_error("No pipe can be made");
        _process = fork();
        if (_process == 0) live(deed, ends[1]);
        // While this end stayed open here, the reading in `finish()` would never come to an end.
        close(ends[1]);
        _said = ends[0];
    }

    std::string finish() {
        std::string said;
        // Reading comes before waiting, since a copy with more to say than the pipe holds would
        // block and never exit.
        for (char part[4096];;) {
            const auto size = read(_said, part, sizeof part);
            if (size <= 0) break;
            said.append(part, static_cast<std::size_t>(size));
        }
        close(_said);
        int end = 0;
        if (_process < 0 || waitpid(_process, &end, 0) != _process) throw std::runtime_error("No copy can be made");
        if (WIFSIGNALED(end)) return WTERMSIG(end) == SIGALRM ? "the program hangs" : "the program crashes";
        return said;
    }

private:
    pid_t _process;
    int _said;
};

}  // namespace

std::vector<std::string> whatIf(const std::vector<std::function<std::string()>>& deeds) {
    engine::app().tasks().endThreads();  // a copy has only the one that makes it
    std::vector<std::string> said;
    std::deque<Copy> running;
    for (const auto& deed : deeds) {
        if (running.size() == std::max(std::thread::hardware_concurrency(), 1u)) {
            said.push_back(running.front().finish());
            running.pop_front();
        }
        running.emplace_back(deed);
    }
    for (Copy& copy : running) said.push_back(copy.finish());
    return said;
}
