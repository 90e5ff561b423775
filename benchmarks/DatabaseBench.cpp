#include "database/Database.h"
#include "database/records/Settings.h"
#include "engine/platform/Files.h"
#include "support/Figures.h"
#include "support/ProjectFolder.h"
#include "support/Seconds.h"

#include <benchmark/benchmark.h>
#include <nlohmann/json.hpp>

using namespace GameDatabase;

namespace {

// The whole built-in database, as a ratio to the JSON library alone that parses the same files.
void LoadDatabase(benchmark::State& state) {
    const std::string folder = ProjectFolder() + "/assets/Database";
    double parsing = 0, loading = 0;
    for (auto _ : state) {
        parsing += Seconds([&] {
            for (const auto& file : Engine::ListFiles(folder))
                if (file.extension() == ".json")
                    benchmark::DoNotOptimize(nlohmann::ordered_json::parse(*Engine::ReadFile(file)));
        });
        loading += Seconds([&] {
            Database database(std::make_unique<BuiltInSource>(folder), "");
            database.LoadDefault();
        });
    }
    AtMost(2, "Database: loading it / parsing its files as JSON", loading / parsing);
}
BENCHMARK(LoadDatabase)->Iterations(10);

// "MIN(3*distance/5 - 5, MaxEnemyShipsLevel)", as a ratio to the same in C++.
void EvaluateFormula(benchmark::State& state) {
    const Database database(std::make_unique<BuiltInSource>(""), "");
    const auto& settings = database.Settings<GalaxySettings>();
    const auto sum = [](const auto& level) {
        return Seconds([&] {
            for (int distance = 0; distance < 1000000; ++distance) {
                int input = distance % 700;
                benchmark::DoNotOptimize(input);
                benchmark::DoNotOptimize(level(input));
            }
        });
    };
    double bare = 0, formula = 0;
    for (auto _ : state) {
        bare += sum([&](int distance) {
            return std::clamp(std::min(3 * distance / 5 - 5, settings.MaxEnemyShipsLevel), 0, 500);
        });
        formula += sum(settings.EnemyLevel);
    }
    AtMost(40, "Database: a formula / the same expression in C++", formula / bare);
}
BENCHMARK(EvaluateFormula)->Iterations(10);

} // namespace
