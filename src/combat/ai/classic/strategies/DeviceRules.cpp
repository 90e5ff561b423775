#include "combat/ai/classic/strategies/Rules.h"

#include "combat/ai/classic/policies/Conditions.h"
#include "combat/ai/classic/policies/DeviceActions.h"
#include "combat/ai/classic/policies/MovementActions.h"
#include "combat/ai/classic/policies/WeaponActions.h"
#include "combat/devices/Device.h"
#include "combat/devices/DroneBay.h"
#include "combat/ships/Ship.h"
#include "combat/weapons/Weapon.h"
#include "combat/weapons/WeaponPlatform.h"

#include <algorithm>
#include <initializer_list>
#include <limits>

using GameDatabase::DeviceClass;

namespace Combat::Classic {
namespace {

constexpr int LevelForDecoys = 30;
constexpr int LevelForTeleporters = 30;
constexpr int LevelForDefenseDevices = 51;
constexpr int LevelToDodgeByRecoil = 61;
constexpr float MinRecoilToDodge = 3;
constexpr float AnyDistance = std::numeric_limits<float>::max();

std::vector<int> Devices(const Ship& ship, std::initializer_list<DeviceClass> classes) {
    return ship.Systems().FindAll<Device>(
        [&](const Device& device) { return std::ranges::count(classes, device.DeviceClass()) > 0; });
}

// How far the enemy reaches with what a decoy can mislead: drones, turrets and missiles.
float GuidedAttackRange(const Ship& enemy) {
    constexpr float DroneRange = 20;
    float range = enemy.Is(UnitClass::Drone) ? DroneRange : 0;
    for (int i = 0; i < enemy.Systems().Count(); ++i)
        if (const auto* bay = enemy.Systems().As<DroneBay>(i)) range = std::max(range, bay->Range());
    for (const auto& slot : Helpers::Weapons(enemy)) {
        const auto& info = slot.Weapon.Info();
        if (slot.Weapon.Platform().AutoAimingAngle() > 5 || info.BulletType() == GameDatabase::AiBulletBehavior::Homing)
            range = std::max(range, info.Range());
    }
    return range;
}

} // namespace

int FindLastDevice(const Ship& ship, DeviceClass deviceClass) {
    const auto devices = Devices(ship, {deviceClass});
    return devices.empty() ? -1 : devices.back();
}

void AvoidThreats(Strategy& strategy) {
    strategy.AddPolicy(HasThreats(5), AvoidThreatsAction());
}

void UseDefenseSystems(Strategy& strategy, const Ship& ship, int level) {
    using enum DeviceClass;
    const auto noticesHitIn = [&](float seconds) { return All({Awake(level), HasEnergy(0.5f), HasThreats(seconds)}); };

    if (level >= LevelToDodgeByRecoil)
        for (const auto& slot : Helpers::Weapons(ship))
            if (slot.Weapon.Info().Recoil > MinRecoilToDodge)
                strategy.AddPolicy(noticesHitIn(0.8f), RecoilAction(slot));
    for (const int shield : Devices(ship, {PartialShield}))
        strategy.AddPolicy(All({HasEnergy(0.5f), HasThreats(0.5f)}), ShieldAction(shield));
    if (level < LevelForDefenseDevices) return;

    // The ship stays a ghost for a second after the last threat, until the shot has passed through.
    const auto lastThreatTime = std::make_shared<float>(-1.0f);
    for (const int ghost : Devices(ship, {Ghost})) {
        strategy.AddPolicy(LessTimePassed(lastThreatTime, 1), ActivateDeviceAction(ghost));
        strategy.AddPolicy(noticesHitIn(0.4f), ActivateDeviceAction(ghost, lastThreatTime));
    }
    for (const int device : Devices(ship, {Teleporter, PointDefense, EnergyShield, Fortification}))
        strategy.AddPolicy(noticesHitIn(0.4f), ActivateDeviceAction(device));
}

void UseDroneDefenseSystems(Strategy& strategy, const Ship& ship) {
    for (const int device : Devices(ship, {DeviceClass::PointDefense}))
        strategy.AddPolicy(AlwaysTrue(), ActivateDeviceAction(device));
}

void UseAccelerators(Strategy& strategy, const Ship& ship) {
    const auto canBoost = All({HasEnergy(0.5f), Recharged(strategy)});
    for (const int device : Devices(ship, {DeviceClass::Accelerator}))
        strategy.AddPolicy(canBoost, BoostAction(device));
    for (const int device : Devices(ship, {DeviceClass::Teleporter}))
        strategy.AddPolicy(canBoost, BoostWithTeleportAction(device));
}

void LaunchDrones(Strategy& strategy, const Ship& ship) {
    for (int i = 0; i < ship.Systems().Count(); ++i)
        if (ship.Systems().As<DroneBay>(i)) strategy.AddPolicy(AlwaysTrue(), ActivateDeviceAction(i));
    for (const int device : Devices(ship, {DeviceClass::ClonningCenter}))
        strategy.AddPolicy(AlwaysTrue(), ActivateDeviceAction(device));
}

void Kamikaze(Strategy& strategy, const Ship& ship, const Ship& enemy) {
    if (enemy.Is(UnitClass::Drone)) return;
    for (const int detonator : Devices(ship, {DeviceClass::Detonator}))
        strategy.AddPolicy(HitPointsBetween(0, 0.25f), KamikazeAction(detonator));
}

void UseDevices(Strategy& strategy, const Ship& ship, const Ship& enemy, int level) {
    using enum DeviceClass;
    const auto isRechargedBeyond = [&](float distance) {
        return All({DistanceBetween(distance, AnyDistance), Recharged(strategy)});
    };

    // All that counts of this policy is its condition, which keeps the recharging flag up to date.
    if (level >= LevelForTeleporters && FindLastDevice(ship, Teleporter) >= 0)
        strategy.AddPolicy(All({HasEnergy(0.5f), Recharged(strategy)}), TeleportAction());
    for (const int device : Devices(ship, {RepairBot}))
        strategy.AddPolicy(isRechargedBeyond(1.1f * Helpers::ShipMaxRange(ship)), RepairAction(device));
    if (level >= LevelForDecoys)
        for (const int device : Devices(ship, {Decoy}))
            strategy.AddPolicy(All({DistanceBetween(0, GuidedAttackRange(enemy)), HasEnergy(0.5f)}),
                               ActivateDeviceAction(device));
    for (const int device : Devices(ship, {Stealth, SuperStealth}))
        strategy.AddPolicy(AlwaysTrue(), ActivateDeviceAction(device));
    for (const int device : Devices(ship, {GravityGenerator}))
        strategy.AddPolicy(isRechargedBeyond(Helpers::ShipMinRange(ship)), ActivateDeviceAction(device));
}

} // namespace Combat::Classic
