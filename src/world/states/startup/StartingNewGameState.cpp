#include "world/states/startup/StartingNewGameState.h"

#include "constructor/ship/CommonShip.h"
#include "database/Database.h"
#include "database/records/All.h"
#include "engine/Time.h"
#include "session/SessionData.h"
#include "world/player/fleet/PlayerFleet.h"
#include "world/player/MotherShip.h"
#include "world/quests/loot/LootItemFactory.h"
#include "world/quests/QuestInfo.h"

#include <algorithm>

using namespace GameDatabase;

namespace Game {
namespace {

void BuildStartingFleet(Player::PlayerFleet& fleet, const Database& database) {
    for (const auto* build : database.Settings<GalaxySettings>().StartingShipBuilds) {
        if (!build) continue;
        const auto ship = std::make_shared<Constructor::CommonShip>(*build, database);
        fleet.Ships.Add(ship);
        fleet.ActiveShipGroup.Add(ship);
    }
    for (const auto& ship : fleet.Ships)
        for (const auto& component : ship->Components) component->Locked = false;

    const auto frigate = std::find_if(fleet.Ships.begin(), fleet.Ships.end(),
                                      [](const auto& ship) { return ship->Model().SizeClass() == SizeClass::Frigate; });
    fleet.SetExplorationShip(frigate == fleet.Ships.end() ? nullptr : *frigate);
}

} // namespace

void SetUpNewGame(Engine::Context& context) {
    const auto& database = context.Get<Database>();
    auto& session = context.Get<Session::SessionData>();
    session->Game.SetGameStartTime(Engine::Time::UtcTicks());
    context.Get<Player::MotherShip>().SetViewMode(Player::ViewMode::StarSystem);
    session->Resources.SetFuel(database.Settings<SkillSettings>().BaseFuelCapacity);
    if (const auto* inventory = database.Settings<GalaxySettings>().StartingInventory)
        context.Get<Quests::LootItemFactory>().CreateLoot(LootModel::Of(inventory->Loot), {}).Give();
    BuildStartingFleet(context.Get<Player::PlayerFleet>(), database);
}

} // namespace Game
