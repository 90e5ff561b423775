#pragma once

#include "constructor/components/ComponentInfo.h"
#include "constructor/components/ComponentModification.h"
#include "constructor/stats/ShipSpecification.h"

namespace Constructor {

class ShipModel;

// What a component gives on a ship of some size, its modification included.
class InstallableComponent {
public:
    InstallableComponent(const ComponentInfo& info, int shipSize);

    ShipEquipmentStats GetStats() const;
    void UpdateWeaponPlatform(WeaponPlatform& platform) const;

    // Each without a key.
    std::optional<WeaponData> Weapon() const;
    std::optional<WeaponDataObsolete> WeaponObsolete() const;
    std::optional<GameDatabase::DeviceStats> Device() const;
    std::optional<DroneBayData> DroneBay() const;

    GameDatabase::ActivationType ActivationType() const;
    bool IsSuitable(const ShipModel& model) const;
    // What it takes from the ship's recharge all the time. Such components are installed last.
    float PassiveEnergyConsumption() const;

private:
    const GameDatabase::Component& _component;
    ComponentModification _modification;
    int _shipSize;
};

// The energy that a device takes on a ship of some size: while it works, and all the time.
float GetEnergyConsumption(const GameDatabase::DeviceStats& device, int shipSize);
float GetPassiveEnergyConsumption(const GameDatabase::DeviceStats& device, int shipSize);

// May the component be on the ship at all?
bool IsCompatibleComponent(const GameDatabase::Component& component, const ShipModel& model);
bool IsCompatibleDevice(GameDatabase::DeviceClass device, const ShipModel& model);

} // namespace Constructor
