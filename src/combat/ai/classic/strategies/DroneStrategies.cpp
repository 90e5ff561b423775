#include "combat/ai/classic/strategies/DroneStrategies.h"

#include "combat/ai/classic/policies/Conditions.h"
#include "combat/ai/classic/policies/MovementActions.h"
#include "combat/ai/classic/strategies/Rules.h"
#include "combat/ai/Helpers.h"
#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"

namespace Combat::Classic {
namespace {

using Helpers::ShipMaxRange;

constexpr int DroneLevel = 100;

// Each drone has an orbit of its own, so that a swarm spreads out.
float DrawOrbit(const Ship& ship) {
    return 2.5f + ship.Scene().Random().NextFloat();
}

void AttackWithEverything(Strategy& strategy, const Ship& ship, const Ship& enemy) {
    LaunchDrones(strategy, ship);
    Kamikaze(strategy, ship, enemy);
    UseDevices(strategy, ship, enemy, DroneLevel);
    AttackIfInRange(strategy, ship, DroneLevel);
}

void Fight(Strategy& strategy, const Ship& ship, const Ship& enemy, bool improvedAi) {
    if (!improvedAi) return AttackIfInRange(strategy, ship, DroneLevel);
    AttackWithEverything(strategy, ship, enemy);
    UseDefenseSystems(strategy, ship, DroneLevel);
    AvoidThreats(strategy);
    UseAccelerators(strategy, ship);
}

} // namespace

Strategy AggressiveClone(const Ship& ship, const Ship& enemy) {
    Strategy strategy;
    const auto follow = FollowAction(ShipMaxRange(ship));
    AttackWithEverything(strategy, ship, enemy);
    UseAccelerators(strategy, ship);
    strategy.AddPolicy(All({CanCatch(), IsFlagNotSet(strategy.IsRecharging)}), follow,
                       EscapeAction(2 * ShipMaxRange(enemy)));
    strategy.AddPolicy(AlwaysTrue(), follow);
    UseAccelerators(strategy, ship);
    strategy.AddPolicy(MothershipRetreated(), VanishAction());
    return strategy;
}

Strategy AggressiveDrone(const Ship& ship, const Ship& enemy, float range, bool improvedAi) {
    const auto flyHome = DroneReturnAction(DrawOrbit(ship));
    const int spin = ship.Scene().Random().NextFloat() > 0.5f ? 1 : -1;
    const float weaponRange = ShipMaxRange(ship);
    const auto isEnemyTooFar = DroneTargetOutOfRange(0.8f * weaponRange + range);

    Strategy strategy;
    strategy.AddPolicy(DroneOutOfRange(range), flyHome);
    Fight(strategy, ship, enemy, improvedAi);
    strategy.AddPolicy(isEnemyTooFar, flyHome, FollowAction(0.9f * weaponRange));
    strategy.AddPolicy(None({isEnemyTooFar, Recharged(strategy)}),
                       KeepDistanceAction(0.3f * weaponRange, 0.9f * weaponRange, spin));
    strategy.AddPolicy(MothershipRetreated(), VanishAction());
    UseDroneDefenseSystems(strategy, ship);
    return strategy;
}

Strategy DefensiveDrone(const Ship& ship, const Ship& enemy, bool improvedAi) {
    const float orbit = DrawOrbit(ship);
    const auto flyHome = DroneReturnAction(orbit);
    const float weaponRange = ShipMaxRange(ship);

    Strategy strategy;
    strategy.AddPolicy(DroneOutOfRange(orbit), flyHome);
    Fight(strategy, ship, enemy, improvedAi);
    strategy.AddPolicy(AnyNot({DroneTargetOutOfRange(0.8f * weaponRange + orbit), Recharged(strategy)}), flyHome,
                       FollowAction(weaponRange));
    strategy.AddPolicy(MothershipRetreated(), VanishAction());
    UseDroneDefenseSystems(strategy, ship);
    return strategy;
}

Strategy PassiveDrone(const Ship& ship) {
    Strategy strategy;
    DroneRepair(strategy, ship);
    UseDroneDefenseSystems(strategy, ship);
    strategy.AddPolicy(AlwaysTrue(), DroneReturnAction(DrawOrbit(ship)));
    strategy.AddPolicy(MothershipRetreated(), VanishAction());
    return strategy;
}

} // namespace Combat::Classic
