#pragma once

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/app/Application.h"
#include "engine/draw/Renderer.h"

/// Another program, which runs silently until this ends.
class Process {
public:
    explicit Process(std::vector<const char*> command) {
        command.push_back(nullptr);
        posix_spawn_file_actions_t quiet;
        posix_spawn_file_actions_init(&quiet);
        for (const int output : {1, 2}) posix_spawn_file_actions_addopen(&quiet, output, "/dev/null", O_WRONLY, 0);
        const int error = posix_spawnp(&_id, command[0], &quiet, nullptr, const_cast<char**>(command.data()), environ);
        posix_spawn_file_actions_destroy(&quiet);
        if (error) throw std::runtime_error(fmt::format("{} is missing: see tools/test_packages.txt", command[0]));
    }
    ~Process() {
        kill(_id, SIGTERM);
        waitpid(_id, nullptr, 0);
    }
    Process(const Process&) = delete;

private:
    pid_t _id = 0;
};

/// A display in memory, on which windows open from now on.
class Display {
public:
    Display() {
        int ends[2];
        if (pipe(ends) != 0) throw std::runtime_error("No pipe can be made");
        const std::string number = std::to_string(ends[1]);
        _server.emplace(std::vector{"Xvfb", "-displayfd", number.c_str(), "-screen", "0", "1280x800x24", "-noreset"});
        close(ends[1]);
        // The server gives up when the pipe closes before it has written its whole line.
        std::string line;
        for (char next; read(ends[0], &next, 1) == 1 && next != '\n';) line += next;
        close(ends[0]);
        // A picture in memory keeps the graphics driver loaded, so that the leak check knows what it leaves behind.
        engine::Application().renderer().capture();
        setenv("DISPLAY", (":" + line).c_str(), 1);
        setenv("SDL_VIDEODRIVER", "x11", 1);
    }
    ~Display() { unsetenv("DISPLAY"); }

private:
    std::optional<Process> _server;
};
