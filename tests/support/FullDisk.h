#pragma once

#include <csignal>
#include <sys/resource.h>

// While it lives, the system refuses to write more than a few bytes into any file, as it does on a full disk.
class FullDisk {
public:
    FullDisk() {
        getrlimit(RLIMIT_FSIZE, &_before);
        auto limit = _before;
        limit.rlim_cur = 16;
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    ~FullDisk() {
        setrlimit(RLIMIT_FSIZE, &_before);
        std::signal(SIGXFSZ, _handler);
    }
    FullDisk(const FullDisk&) = delete;

private:
    void (*_handler)(int) = std::signal(SIGXFSZ, SIG_IGN); // Otherwise the signal would end the tests.
    rlimit _before{};
};
