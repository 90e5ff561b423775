/*
 * Works out what a component contributes on a ship of a given size and whether it may be there at
 * all. The getters copy numbers from the database records, scale energy by ship size where needed
 * and then apply the modification to the copy, so the shared records stay unchanged. Parts that
 * the component lacks come back as an empty optional. The compatibility checks use the component
 * and the ship model alone, without modification or size number.
 */
#include "constructor/components/InstallableComponent.h"

#include "constructor/ship/ShipModel.h"

namespace Constructor {
namespace {

// With scaling, size 20 is the neutral point: a factor of 1 there, 2 at size 40 and 0.5 at size
// 10.
float EnergyScale(const GameDatabase::DeviceStats& device, int shipSize) {
    return device.ScaleEnergyWithShipSize ? shipSize * 0.05f : 1;
}

} // namespace

float GetEnergyConsumption(const GameDatabase::DeviceStats& device, int shipSize) {
    return device.EnergyConsumption * EnergyScale(device, shipSize);
}

float GetPassiveEnergyConsumption(const GameDatabase::DeviceStats& device, int shipSize) {
    return device.PassiveEnergyConsumption * EnergyScale(device, shipSize);
}

// Keeps a reference to the component's record but not to `info`, which may be a temporary; the
// record has to outlive this object.
InstallableComponent::InstallableComponent(const ComponentInfo& info, int shipSize)
    : _component(info.Data()),
      _modification(info.CreateModification()),
      _shipSize(shipSize) {}

// The passive costs of device and drone bay are added before the modification is applied, so a
// change of EnergyCost covers them as well as the component's own consumption.
ShipEquipmentStats InstallableComponent::GetStats() const {
    ShipEquipmentStats stats;
    if (_component.Stats) stats = ShipEquipmentStats::FromComponent(*_component.Stats, _component.Layout.CellCount());
    if (_component.Device) stats.EnergyConsumption += GetPassiveEnergyConsumption(_component.Device->Stats, _shipSize);
    // Half of the cost is fixed and the rest grows with the ship: a factor of 0.6 at size 20 and 1
    // at size 100.
    if (_component.DroneBay)
        stats.EnergyConsumption += _component.DroneBay->Stats.PassiveEnergyConsumption * (_shipSize * 0.005f + 0.5f);
    _modification.Apply(stats);
    return stats;
}

// Worked out from the records, without the modification. The component's own recharge counts
// against its cost, and a surplus is cut to 0: a cost of 5 with a recharge of 8 gives 0, not -3.
float InstallableComponent::PassiveEnergyConsumption() const {
    float consumption = _component.Device ? GetPassiveEnergyConsumption(_component.Device->Stats, _shipSize) : 0;
    if (_component.Stats) consumption -= _component.Stats->EnergyRechargeRate;
    if (_component.DroneBay) consumption += _component.DroneBay->Stats.PassiveEnergyConsumption;
    return std::max(0.f, consumption);
}

void InstallableComponent::UpdateWeaponPlatform(WeaponPlatform& platform) const {
    if (!_component.Stats) return;
    // An arc of 0 means that the component has no say in aiming; the turn rate is passed on even
    // when it is 0.
    if (_component.Stats->AutoAimingArc > 0) platform.ChangeAutoAimingArc(_component.Stats->AutoAimingArc);
    platform.ChangeTurnRate(_component.Stats->TurretTurnSpeed);
}

// Weapon and ammunition remain pointers to the records; the modification goes into the multipliers
// in Stats.
std::optional<WeaponData> InstallableComponent::Weapon() const {
    if (!_component.Weapon || !_component.Ammunition) return std::nullopt;
    WeaponData weapon{.Weapon = _component.Weapon, .Ammunition = _component.Ammunition};
    _modification.Apply(weapon.Stats);
    return weapon;
}

std::optional<WeaponDataObsolete> InstallableComponent::WeaponObsolete() const {
    if (!_component.Weapon || !_component.AmmunitionObsolete) return std::nullopt;
    // Copies of both stats, because the modification is worked straight into them.
    WeaponDataObsolete weapon{.Weapon = _component.Weapon->Stats, .Ammunition = _component.AmmunitionObsolete->Stats};
    _modification.Apply(weapon.Weapon, weapon.Ammunition);
    return weapon;
}

std::optional<GameDatabase::DeviceStats> InstallableComponent::Device() const {
    if (!_component.Device) return std::nullopt;
    auto device = _component.Device->Stats;
    // Reads the unscaled consumption and overwrites it in the copy, so it must run once per copy.
    device.EnergyConsumption = GetEnergyConsumption(device, _shipSize);
    _modification.Apply(device);
    return device;
}

std::optional<DroneBayData> InstallableComponent::DroneBay() const {
    if (!_component.DroneBay || !_component.Drone) return std::nullopt;
    DroneBayData droneBay{.DroneBay = _component.DroneBay->Stats, .Drone = _component.Drone};
    _modification.Apply(droneBay.DroneBay);
    return droneBay;
}

GameDatabase::ActivationType InstallableComponent::ActivationType() const {
    return _component.GetActivationType();
}

bool InstallableComponent::IsSuitable(const ShipModel& model) const {
    return IsCompatibleComponent(_component, model);
}

// An empty list of ship sizes allows every size. Bionic and mechanical ships each have their own
// exclusion flag, and a component with a device must pass the device check too.
bool IsCompatibleComponent(const GameDatabase::Component& component, const ShipModel& model) {
    const auto& restrictions = component.Restrictions;
    // Compared by address: the empty record stands in for a missing component.
    if (&component == &GameDatabase::Component::Empty()) return false;
    if (!restrictions.ShipSizes.empty() && !restrictions.ShipSizes.Contains(model.SizeClass())) return false;
    if (model.IsBionic() ? restrictions.NotForOrganicShips : restrictions.NotForMechanicShips) return false;
    return !component.Device || IsCompatibleDevice(component.Device->Stats.DeviceClass, model);
}

// A repair bot depends only on the ship not being bionic and skips the check below. Other devices
// are refused when the ship has one of the same class built in.
bool IsCompatibleDevice(GameDatabase::DeviceClass device, const ShipModel& model) {
    if (device == GameDatabase::DeviceClass::RepairBot) return !model.IsBionic();
    return std::ranges::none_of(model.Stats().BuiltinDevices, [&](const GameDatabase::Device* builtin) {
        return builtin->Stats.DeviceClass == device;
    });
}

} // namespace Constructor
