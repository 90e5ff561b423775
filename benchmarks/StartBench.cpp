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
    std::vector<double> toMenu, toBattle;
    for (auto _ : state) {
        const std::chrono::duration<double> launch = std::chrono::steady_clock::now().time_since_epoch();
        auto* program = popen("'" FIRST_FRAMES "' | grep ^moments", "r");
        if (!program) throw std::runtime_error("The game can't be launched");
        double menu = 0, press = 0, battle = 0;
        const int read = std::fscanf(program, "moments %lf %lf %lf", &menu, &press, &battle);
        pclose(program);
        if (read != 3) throw std::runtime_error("The game doesn't start");
        toMenu.push_back(menu - launch.count());
        toBattle.push_back(battle - press);
    }
    AtMost(0.5, "Start: seconds from the launch to the main menu", Median(toMenu));
    AtMost(1, "Start: from the press to a battle's first frame / from the launch to the main menu",
           Median(toBattle) / Median(toMenu));
}
BENCHMARK(Start)->Iterations(11);

} // namespace
