#include "combat/ai/classic/strategies/ShipStrategies.h"

#include "combat/ai/classic/policies/Conditions.h"
#include "combat/ai/classic/policies/DeviceActions.h"
#include "combat/ai/classic/policies/MovementActions.h"
#include "combat/ai/classic/strategies/Rules.h"
#include "combat/ai/Helpers.h"
#include "combat/ships/Ship.h"
#include "combat/weapons/Weapon.h"
#include "combat/weapons/WeaponPlatform.h"
#include "common/math/Random.h"

#include <algorithm>
#include <cstdlib>
#include <limits>
#include <stdexcept>

using GameDatabase::DeviceClass;

namespace Combat::Classic {
namespace {

using namespace Helpers;

// What a pilot learns with its level.
constexpr int LevelForLongRange = 20;
constexpr int LevelToDefend = 20;
constexpr int LevelToFireBackFirst = 40;
constexpr int LevelToDodge = 50;
constexpr int LevelToEscape = 75;
constexpr int LevelWithoutLongRange = 104; // Pilots of exactly this level always close in.

float Portion(float part, float rest) {
    return part / (part + rest);
}

float LongRangeSuitability(const Ship& ship, const Ship& enemy, int level) {
    constexpr int BroadsideDirection = 76;

    if (level == LevelWithoutLongRange) return -1;
    if (level < LevelForLongRange) return 0;
    const float bonus = std::abs(AverageWeaponDirection(ship)) >= BroadsideDirection ? 1.2f : 1;
    return std::clamp(Portion(ShipMaxRange(ship), ShipMaxRange(enemy)) * bonus, 0.0f, 1.0f);
}

float RammingSuitability(const Ship& ship, const Ship& enemy) {
    const bool hasAccelerator = FindLastDevice(ship, DeviceClass::Accelerator) >= 0;
    const bool hasFortification = FindLastDevice(ship, DeviceClass::Fortification) >= 0;
    const float speed = ship.Engine().MaxVelocity();
    const float enemySpeed = enemy.Engine().MaxVelocity();
    const float armor = ship.Stats().Resistance().Kinetic;
    const float enemyArmor = enemy.Stats().Resistance().Kinetic;

    if (!hasAccelerator && speed < 0.75f * enemySpeed) return 0;
    if (!hasFortification && armor <= enemyArmor) return 0;
    return (hasAccelerator ? 1 : Portion(speed, enemySpeed)) / 2 +
           (hasFortification ? 1 : Portion(armor, enemyArmor)) / 2;
}

float ShipTurretRange(const Ship& ship) {
    constexpr float TurretArc = 160;
    float range = 0;
    for (const auto& slot : Weapons(ship))
        if (slot.Weapon.Platform().AutoAimingAngle() >= TurretArc) range = std::max(range, slot.Weapon.Info().Range());
    return range;
}

Action StayOutOfRange(const Ship& ship, float range) {
    return KeepDistanceAction(range, std::max(1.3f * range, ShipMinRange(ship)), AverageWeaponDirection(ship));
}

// How the two strategies that close in begin.
Strategy Assault(const Ship& ship, const Ship& enemy, int level) {
    Strategy strategy;
    if (level >= LevelToFireBackFirst) AttackIfTooClose(strategy, ship, ShipMaxRange(enemy), level);
    AvoidPlanets(strategy);
    LaunchDrones(strategy, ship);
    Kamikaze(strategy, ship, enemy);
    UseDevices(strategy, ship, enemy, level);
    AttackIfInRange(strategy, ship, level);
    if (level >= LevelToDefend) UseDefenseSystems(strategy, ship, level);
    if (level >= LevelToDodge) AvoidThreats(strategy);
    return strategy;
}

Strategy CloseRange(const Ship& ship, const Ship& enemy, int level) {
    auto strategy = Assault(ship, enemy, level);
    const auto follow = FollowAction(ShipMinRange(ship));
    if (level >= LevelToEscape)
        strategy.AddPolicy(All({CanCatch(), IsFlagNotSet(strategy.IsRecharging)}), follow,
                           EscapeAction(2 * ShipMaxRange(enemy)));
    strategy.AddPolicy(AlwaysTrue(), follow);
    UseAccelerators(strategy, ship);
    return strategy;
}

Strategy HitAndRun(const Ship& ship, const Ship& enemy, int level) {
    Strategy strategy;
    const auto mustWait = Any({EnemyHasEnergy(0.2f), IsFlagSet(strategy.IsRecharging)});
    AvoidPlanets(strategy);
    Kamikaze(strategy, ship, enemy);
    strategy.AddPolicy(mustWait, StayOutOfRange(ship, ShipTurretRange(enemy)));
    AttackIfInRange(strategy, ship, level);
    strategy.AddPolicy(Not(mustWait), FollowAction(ShipMinRange(ship)));
    LaunchDrones(strategy, ship);
    UseDevices(strategy, ship, enemy, level);
    UseDefenseSystems(strategy, ship, level);
    UseAccelerators(strategy, ship);
    return strategy;
}

Strategy LongRange(const Ship& ship, const Ship& enemy, int level) {
    Strategy strategy;
    const float range = ShipMaxRange(ship);
    if (level >= LevelToFireBackFirst) AttackIfTooClose(strategy, ship, ShipMaxRange(enemy), level);
    AvoidThreats(strategy);
    AvoidPlanets(strategy);
    Kamikaze(strategy, ship, enemy);
    AttackIfInRange(strategy, ship, level);
    strategy.AddPolicy(AlwaysTrue(), KeepDistanceAction(0.7f * range, 0.9f * range, AverageWeaponDirection(ship)));
    LaunchDrones(strategy, ship);
    UseDevices(strategy, ship, enemy, level);
    if (level >= LevelToDefend) UseDefenseSystems(strategy, ship, level);
    UseAccelerators(strategy, ship);
    return strategy;
}

Strategy Ramming(const Ship& ship, const Ship& enemy, int level) {
    auto strategy = Assault(ship, enemy, level);
    const auto isRamming = std::make_shared<bool>(false);
    strategy.AddPolicy(EnergyRecharged(0.25f, 0.75f, strategy.IsRecharging),
                       RammingAction(isRamming, FindLastDevice(ship, DeviceClass::Fortification),
                                     FindLastDevice(ship, DeviceClass::Accelerator)));
    strategy.AddPolicy(Any({IsFlagNotSet(isRamming), IsFlagSet(strategy.IsRecharging)}),
                       StayOutOfRange(ship, ShipMaxRange(enemy)));
    UseAccelerators(strategy, ship);
    return strategy;
}

} // namespace

float Applicability(StrategyType type, const Ship& ship, const Ship& enemy, int level) {
    switch (type) {
    case StrategyType::CloseRange:
        return Portion(ShipMaxRange(enemy), ShipMaxRange(ship)) *
               Portion(enemy.Engine().MaxVelocity(), ship.Engine().MaxVelocity());
    case StrategyType::HitAndRun: return -1;
    case StrategyType::LongRange: return LongRangeSuitability(ship, enemy, level);
    case StrategyType::Ramming: return RammingSuitability(ship, enemy);
    }
    throw std::invalid_argument("There is no such strategy");
}

StrategyType SelectStrategy(const Ship& ship, const Ship& enemy, int level, Common::Random& random) {
    using enum StrategyType;
    constexpr float Whim = 0.3f;

    auto best = CloseRange;
    float bestScore = std::numeric_limits<float>::lowest();
    for (const auto type : {CloseRange, HitAndRun, LongRange, Ramming}) {
        const float applicability = Applicability(type, ship, enemy, level);
        if (!(applicability > 0)) continue; // It is NaN between two ships without weapons.
        const float score = applicability - Whim * random.NextFloat();
        if (score <= bestScore) continue;
        best = type;
        bestScore = score;
    }
    return best;
}

Strategy CreateStrategy(StrategyType type, const Ship& ship, const Ship& enemy, int level) {
    switch (type) {
    case StrategyType::CloseRange: return CloseRange(ship, enemy, level);
    case StrategyType::HitAndRun: return HitAndRun(ship, enemy, level);
    case StrategyType::LongRange: return LongRange(ship, enemy, level);
    case StrategyType::Ramming: return Ramming(ship, enemy, level);
    }
    throw std::invalid_argument("There is no such strategy");
}

} // namespace Combat::Classic
