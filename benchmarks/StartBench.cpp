#include "support/Figures.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <stdexcept>
#include <vector>

namespace {

double Median(std::vector<double> values) {
    std::ranges::sort(values);
    return values[values.size() / 2];
}

// Each run is a new process that has loaded nothing yet. It draws in software, and the time is that on the wall.
void Start(benchmark::State& state) {
    std::vector<double> toMenu, toBattle; // the second as a ratio to its bare work
    for (auto _ : state) {
        const std::chrono::duration<double> launch = std::chrono::steady_clock::now().time_since_epoch();
        auto* program = popen("'" FIRST_FRAMES "' | grep ^moments", "r");
        if (!program) throw std::runtime_error("The game can't be launched");
        double menu = 0, press = 0, battle = 0, bare = 0;
        const int read = std::fscanf(program, "moments %lf %lf %lf %lf", &menu, &press, &battle, &bare);
        pclose(program);
        if (read != 4) throw std::runtime_error("The game doesn't start");
        toMenu.push_back(menu - launch.count());
        toBattle.push_back((battle - press) / bare);
    }
    AtMost(0.5, "Start: seconds from the launch to the main menu", Median(toMenu));
    AtMost(4, "Start: from the press to a battle's first frame / loading its ships and backdrop alone",
           Median(toBattle));
}
BENCHMARK(Start)->Iterations(11);

} // namespace
