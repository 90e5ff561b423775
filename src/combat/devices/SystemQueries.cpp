/*
 * Searches a ship's systems by class, and tells those whose key is meant to be held from those
 * whose key is only tapped.
 */
#include "combat/devices/SystemQueries.h"

#include "combat/devices/Device.h"
#include "combat/devices/DroneBay.h"
#include "combat/weapons/Weapon.h"

#include <algorithm>

namespace Combat {

namespace {

// Devices are held unless listed here, while systems that are neither device nor weapon, such as
// drone bays, are not.
bool IsMeantToBeHeld(const System& system) {
    if (const auto* device = dynamic_cast<const Device*>(&system)) {
        using enum GameDatabase::DeviceClass;
        return !device->Is(PartialShield, PointDefense, Detonator, Teleporter, ClonningCenter, TimeMachine,
                           TeleporterV2);
    }

    const auto* weapon = dynamic_cast<const Weapon*>(&system);
    if (!weapon) return false;
    const auto& info = weapon->Info();
    // A continuous weapon with a rate of 0.5 is held, one with 0 or 1 is not.
    return info.WeaponType == WeaponType::Continuous && info.Firerate > 0 && info.Firerate < 1;
}

} // namespace

int FindFirstDevice(const ShipSystems& systems, GameDatabase::DeviceClass deviceClass) {
    return systems.FindFirst<Device>([=](const Device& device) { return device.DeviceClass() == deviceClass; });
}

std::vector<int> GetDroneBayIndices(const ShipSystems& systems) {
    return systems.FindAll<DroneBay>([](const DroneBay& bay) { return !bay.IsAutomatic(); });
}

bool ShouldReleaseButtonImmediately(const ShipSystems& systems, std::span<const int> indices) {
    // An empty list gives true, and a single held system makes it false.
    return std::ranges::none_of(indices, [&](int index) { return IsMeantToBeHeld(systems[index]); });
}

} // namespace Combat
