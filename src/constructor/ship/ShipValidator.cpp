#include "constructor/ship/ShipValidator.h"

#include "constructor/stats/ShipBuilder.h"

#include <algorithm>

namespace Constructor {
namespace {

bool AreAvailable(const ComponentCollection& components) {
    for (const auto& component : components)
        if (component->Info.Data().Availability == GameDatabase::Availability::None) return false;
    return true;
}

} // namespace

bool IsAvailableForPlayer(const CommonShip& ship) {
    return ship.ExtraThreatLevel() == GameDatabase::DifficultyClass::Default && AreAvailable(ship.Components) &&
           (!ship.FirstSatellite() || AreAvailable(ship.FirstSatellite()->Components)) &&
           (!ship.SecondSatellite() || AreAvailable(ship.SecondSatellite()->Components));
}

bool IsShipViable(const CommonShip& ship, const GameDatabase::ShipSettings& settings) {
    const auto specification = ship.CreateBuilder().Build(settings);
    if (specification.Stats.EnergyRechargeRate() <= 0) return false;

    const float energy = specification.Stats.EnergyPoints();
    bool isArmed = !specification.DroneBays.empty();
    for (const auto& platform : specification.Platforms) {
        for (const auto& weapon : platform.WeaponsObsolete)
            if (weapon.Ammunition.EnergyCost > energy) return false;
        for (const auto& weapon : platform.Weapons)
            if (weapon.Ammunition->Body.EnergyCost > energy) return false;
        isArmed |= !platform.Weapons.empty() || !platform.WeaponsObsolete.empty();
    }
    return isArmed;
}

bool CanFly(const CommonShip& ship, const GameDatabase::ShipSettings& settings) {
    using GameDatabase::DeviceClass;
    const auto specification = ship.CreateBuilder().Build(settings);
    return specification.Stats.EnginePower() > 0 ||
           std::ranges::any_of(specification.Devices, [](const DeviceData& data) {
               const auto kind = data.Device.DeviceClass;
               return kind == DeviceClass::Teleporter || kind == DeviceClass::TeleporterV2;
           });
}

bool IsAllowedOnArena(const CommonShip& ship, const GameDatabase::ShipSettings& settings) {
    for (const auto& modification : ship.Model().Modifications)
        if (modification.Type() == ModificationType::ExtraBlueCells) return false;
    return IsAvailableForPlayer(ship) && IsShipViable(ship, settings);
}

} // namespace Constructor
