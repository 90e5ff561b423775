#include "combat/factories/equipment/DroneBayFactory.h"

#include "combat/devices/DroneBay.h"
#include "combat/devices/DroneReplicator.h"
#include "combat/effects/EffectFactory.h"
#include "combat/effects/Sounds.h"
#include "combat/effects/triggers/SoundTriggers.h"
#include "combat/effects/triggers/VisualTriggers.h"
#include "combat/factories/ShipFactory.h"
#include "combat/units/Scene.h"
#include "combat/weapons/WeaponPlatform.h"
#include "constructor/stats/ShipBuilder.h"
#include "database/records/Builds.h"

#include <algorithm>

using Common::StatMultiplier;

namespace Combat {

namespace {

constexpr float LaunchCooldown = 0.4f;
constexpr float FlashTime = 0.2f;
constexpr float SpeedSpread = 0.4f; // The drones of each bay have a speed of their own, so they don't fly as one.

Ship::SharedSpecification BuildDrone(const Constructor::DroneBayData& data, Ship& motherShip) {
    const auto& bay = data.DroneBay;
    const auto drawSpeed = [&] {
        const float deviation = (static_cast<float>(motherShip.Scene().Random().NextDouble()) - 0.5f) * SpeedSpread;
        return StatMultiplier::FromValue(std::max(bay.SpeedMultiplier + deviation, 0.0f));
    };

    Constructor::ShipBuilder builder(*data.Drone);
    auto& bonuses = builder.Bonuses;
    bonuses.ArmorPointsMultiplier = bonuses.ShieldPointsMultiplier = StatMultiplier::FromValue(bay.DefenseMultiplier);
    bonuses.DamageMultiplier = StatMultiplier::FromValue(bay.DamageMultiplier);
    bonuses.VelocityMultiplier = drawSpeed();
    bonuses.TurnRateMultiplier = drawSpeed();
    return std::make_shared<Constructor::ShipSpecification>(
        builder.Build(motherShip.Specification().Stats.ShipSettings()));
}

const GameDatabase::BehaviorTreeModel* ChooseTree(const Constructor::DroneBayData& data) {
    const bool isDefensive = data.Behaviour == Constructor::DroneBehaviour::Defensive;
    const auto* tree = isDefensive ? data.DroneBay.DefensiveDroneAI : data.DroneBay.OffensiveDroneAI;
    return tree ? tree : data.Drone->CustomAI;
}

} // namespace

DroneBayFactory::DroneBayFactory(Engine::Context& scene) : _effects(scene), _sounds(scene) {}

void DroneBayFactory::AddDroneBays(Ship& ship, ShipFactory& ships) {
    const auto& spec = ship.Specification();
    if (spec.DroneBays.empty()) return;

    auto body = std::make_shared<Body>(BodyOptions{.Parent = &ship.Body()});
    auto& platform = ship.AddPlatform(std::make_unique<FixedPlatform>(ship, std::move(body), LaunchCooldown));

    DroneReplicator* replicator = nullptr;
    if (const float speed = spec.Stats.DroneBuildSpeed(); speed > 0) {
        auto system = std::make_unique<DroneReplicator>(ship, speed);
        replicator = system.get();
        ship.AddSystem(std::move(system));
    }

    for (const auto& data : spec.DroneBays) ship.AddSystem(Create(platform, data, replicator, ships));
}

std::unique_ptr<DroneBay> DroneBayFactory::Create(WeaponPlatform& platform, const Constructor::DroneBayData& data,
                                                  DroneReplicator* replicator, ShipFactory& ships) {
    auto& ship = platform.Owner();
    const auto& stats = data.DroneBay;
    const auto createDrone = [&ships, &ship, data, spec = BuildDrone(data, ship)](Vector2 position, float rotation) {
        return ships.CreateDrone(spec, ship, data.DroneBay.Range, position, rotation, data.Behaviour,
                                 data.DroneBay.ImprovedAi, ChooseTree(data));
    };

    auto bay = std::make_unique<DroneBay>(platform, data, replicator, createDrone);
    bay->Triggers().AddEffect(FlashEffect(_effects.CreateEffect(nullptr, stats.LaunchEffectPrefab), platform.Body(),
                                          FlashTime, {}, ConditionType::OnActivate));
    bay->Triggers().AddEffect(SoundEffect(_sounds, platform.Body(), stats.LaunchSound, ConditionType::OnActivate));
    return bay;
}

} // namespace Combat
