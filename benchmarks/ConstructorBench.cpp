#include "constructor/ship/CommonShip.h"
#include "constructor/stats/ShipBuilder.h"
#include "database/Database.h"
#include "database/records/All.h"
#include "support/Figures.h"
#include "support/ProjectFolder.h"
#include "support/Seconds.h"

#include <benchmark/benchmark.h>

using namespace Constructor;

namespace {

// Once is too short to be measured.
double SecondsFor100(const auto& work) {
    return Seconds([&] {
        for (int i = 0; i < 100; ++i) work();
    });
}

// The whole specification of a ship with 100 components, as a ratio to one pass that adds up the stats of the same
// components.
void ShipSpecificationOf100Components(benchmark::State& state) {
    GameDatabase::Database database(std::make_unique<GameDatabase::BuiltInSource>(ProjectFolder() + "/assets/Database"),
                                    "");
    database.LoadDefault();
    const auto& settings = database.Settings<GameDatabase::ShipSettings>();

    const GameDatabase::ShipBuild* largest = nullptr;
    for (const auto* build : database.All<GameDatabase::ShipBuild>())
        if (!largest || build->Components.size() > largest->Components.size()) largest = build;
    SharedComponents components;
    while (components.size() < 100)
        for (auto& component : FromDatabase(largest->Components, true))
            if (components.size() < 100) components.push_back(std::move(component));
    const CommonShip ship(std::make_shared<ShipModel>(*largest, &database), components);

    double built = 0, added = 0;
    for (auto _ : state) {
        built += SecondsFor100([&] { benchmark::DoNotOptimize(ship.CreateBuilder().Build(settings)); });
        added += SecondsFor100([&] {
            ShipEquipmentStats sum;
            for (const auto& component : components) {
                const auto& data = component->Info.Data();
                sum.AddStats(ShipEquipmentStats::FromComponent(*data.Stats, data.Layout.CellCount()));
            }
            benchmark::DoNotOptimize(sum);
        });
    }
    AtMost(50, "Ships: building one of 100 parts / adding up the stats of its parts", built / added);
}
BENCHMARK(ShipSpecificationOf100Components)->Iterations(100);

} // namespace
