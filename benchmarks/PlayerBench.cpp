#include "constructor/ship/CommonShip.h"
#include "database/Database.h"
#include "database/ShipBuildQuery.h"
#include "engine/platform/Files.h"
#include "services/scenes/Messenger.h"
#include "session/SessionData.h"
#include "support/Figures.h"
#include "support/ProjectFolder.h"
#include "support/Seconds.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/fleet/PlayerInventory.h"
#include "world/player/skills/PlayerSkills.h"
#include "world/player/skills/Skills.h"

#include <benchmark/benchmark.h>

using namespace Player;

namespace {

constexpr int ShipCount = 500;
constexpr int KindsOfParts = 5000;

void FillFleet(PlayerFleet& fleet, const GameDatabase::Database& database) {
    const auto builds = GameDatabase::ShipBuildQuery::PlayerShips(database).All();
    for (int i = 0; i < ShipCount; ++i)
        fleet.Ships.Add(std::make_shared<Constructor::CommonShip>(*builds[i % builds.size()], database));
    for (int i = 0; i < 12; ++i) fleet.ActiveShipGroup.Add(fleet.Ships[i * 40]);
}

void FillInventory(PlayerInventory& inventory, const GameDatabase::Database& database) {
    using enum GameDatabase::ModificationQuality;
    Common::Random random(1);
    while (inventory.Components.Count() < KindsOfParts) {
        const auto* component = Common::RandomElement(database.All<GameDatabase::Component>(), random);
        const auto part = Constructor::ComponentInfo::CreateRandomModification(*component, random, N3, P3);
        inventory.Components.Add({component, &part.ModificationType(), part.ModificationQuality(), random.Next(20)}, 1);
    }
}

// Copying 500 changed ships and 5,000 kinds of parts into the session, as a ratio to serializing it.
void CopyFleetAndInventory(benchmark::State& state) {
    Engine::Assets assets(ProjectFolder() + "/assets");
    GameDatabase::Database database(std::make_unique<GameDatabase::BuiltInSource>(assets.Folder() / "Database"), "");
    database.LoadDefault();

    Engine::Context context;
    context.Refer(assets);
    context.Refer(database);
    context.Add<Services::MessengerContext>();
    Session::AddSession(context);
    context.Add<Skills>();
    context.Add<PlayerSkills>();
    context.Add<PlayerInventory>();
    context.Add<PlayerFleet>();
    context.Initialize();

    auto& session = context.Get<Session::SessionData>();
    auto& fleet = context.Get<PlayerFleet>();
    auto& inventory = context.Get<PlayerInventory>();
    session.CreateNewGame("");
    FillFleet(fleet, database);
    FillInventory(inventory, database);

    double copying = 0, serializing = 0;
    for (auto _ : state) {
        for (const auto& ship : fleet.Ships) ship->SetExperience(ship->Experience() + 1);
        inventory.Components.SetDirty(true);
        copying += Seconds([&] { context.Get<Session::SessionAboutToSaveSignal>().Fire(); });
        serializing += Seconds([&] { benchmark::DoNotOptimize(session.Serialize()); });
    }
    AtMost(5, "Saves: copying 500 ships and 5,000 kinds of parts into the game / serializing it",
           copying / serializing);
}
BENCHMARK(CopyFleetAndInventory)->Iterations(30);

} // namespace
