#include "world/battle/scene/FleetPreloader.h"

#include "combat/effects/BattlePreloader.h"
#include "common/Trace.h"
#include "engine/Guard.h"
#include "services/scenes/Preloader.h"
#include "world/battle/model/CombatModel.h"
#include "world/battle/scene/BattleSounds.h"

namespace Game {

FleetPreloader::FleetPreloader(Engine::Context& scene) : _model(scene), _files(scene), _ships(scene) {}

void FleetPreloader::Initialize() {
    Common::EngineLog().Log("Preloading objects");

    using namespace BattleSounds;
    for (const auto& sound : {Alarm, Reinforcement, ShipRetreat, ShipWarp, Victory, Defeat}) _files.Load(sound);
    for (const auto* fleet : {&_model.PlayerFleet, &_model.EnemyFleet})
        for (const auto& ship : fleet->Ships()) Engine::Guard([&] { _ships.Load(ship.ShipSpecification()); });
}

} // namespace Game
