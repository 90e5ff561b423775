#pragma once

#include <ctime>

// The processor time that this thread needs for some work. Other programs on the machine take no part in it.
double Seconds(const auto& work) {
    const auto now = [] {
        timespec time;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
    };
    const double start = now();
    work();
    return now() - start;
}
