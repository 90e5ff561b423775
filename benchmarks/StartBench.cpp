#include <benchmark/benchmark.h>

#include <cstdlib>

namespace {

// From the start of the process to the first frame of the main menu, drawn in software. Half a second is the limit.
void StartToMainMenu(benchmark::State& state) {
    for (auto _ : state)
        if (std::system(FIRST_FRAME " > /dev/null") != 0) state.SkipWithError("the game doesn't start");
}
BENCHMARK(StartToMainMenu)->UseRealTime()->Unit(benchmark::kMillisecond)->Iterations(10);

} // namespace
