#pragma once

#include <sys/resource.h>

#include <csignal>

/// While it exists, no file of this process grows beyond so many bytes.
class FullDisk {
public:
    explicit FullDisk(rlim_t bytes = 0) {
        getrlimit(RLIMIT_FSIZE, &_before);
        const rlimit full{bytes, _before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() {
        setrlimit(RLIMIT_FSIZE, &_before);
        std::signal(SIGXFSZ, _handler);
    }

private:
    rlimit _before;
    void (*_handler)(int) = std::signal(SIGXFSZ, SIG_IGN);
};
