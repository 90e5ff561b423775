// Runs the benchmarks and prints one table of their figures. It fails if one of them is over its limit.
#include "Figures.h"

#include "services/GameInfo.h"

#include <benchmark/benchmark.h>
#include <unistd.h>

#include <cmath>
#include <cstdio>
#include <exception>

namespace {

constexpr int NameWidth = 86;

std::FILE* table = nullptr;
int misses = 0;

// The game and the benchmark library write their lines into the file, and only the table reaches the terminal.
void RedirectOutput(const std::filesystem::path& file) {
    std::filesystem::create_directories(file.parent_path());
    table = fdopen(dup(STDOUT_FILENO), "w");
    if (std::freopen(file.c_str(), "w", stdout)) dup2(STDOUT_FILENO, STDERR_FILENO);
}

} // namespace

void AtMost(double limit, const std::string& name, double measured) {
    const bool holds = measured <= limit;
    const int decimals = measured == std::floor(measured) ? 0 : 2;
    misses += !holds;
    std::fprintf(table, "%-*s %8.*f %6g%s\n", NameWidth, name.c_str(), decimals, measured, limit,
                 holds ? "" : "  too much");
    std::fflush(table);
}

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 2;

    const auto log = Services::DataFolder() / "bench.log";
    RedirectOutput(log);
    std::fprintf(table, "%-*s %8s %6s\n", NameWidth, "", "measured", "limit");
    try {
        benchmark::RunSpecifiedBenchmarks();
    } catch (const std::exception& error) {
        std::fprintf(table, "\nA benchmark failed: %s\nThe game's log is %s\n", error.what(), log.c_str());
        return 1;
    }
    if (misses == 0)
        std::fprintf(table, "\nAll limits hold.\n");
    else
        std::fprintf(table, "\nFigures over their limit: %d\n", misses);
    return misses == 0 ? 0 : 1;
}
