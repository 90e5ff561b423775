/*
 * Has a clone made one body scale away from the ship, and restarts the cooldown when that clone is
 * destroyed. `CloneSpecification` works on its own copy of the specification, so the caller's
 * stays as it was, and cuts armour, shields, resistances and weapon damage to nine tenths.
 */
#include "combat/devices/oneshot/CloningDevice.h"

#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "database/records/Settings.h"

namespace Combat {

namespace {
constexpr float InitialReadiness = 0.8f; // the share of the cooldown that has passed when the battle begins
constexpr float CloneStrength = 0.9f;
} // namespace

CloningDevice::CloningDevice(Ship& ship, const Constructor::DeviceData& data, CreateClone createClone)
    : Device(ship, data),
      _createClone(std::move(createClone)),
      _angle(static_cast<float>(ship.Scene().Random().Next(360))) {
    // With a cooldown of 10 seconds, 8 count as passed, so 2 are left to wait.
    _timeFromLastUse = InitialReadiness * _maxCooldown;
}

void CloningDevice::OnUpdatePhysics(float) {
    if (TryUse()) {
        const auto& body = _ship.Body();
        _clone = _createClone(body.WorldPosition() + Direction(_angle) * body.Scale(), _angle);
        _clone->Body().ApplyAcceleration(body.Velocity());
        Triggers().Invoke(ConditionType::OnActivate);
    }

    if (_clone && _clone->State() == UnitState::Destroyed) {
        // Dropping the pointer makes the cooldown restart once, not in every step after the loss.
        _clone = nullptr;
        _timeFromLastUse = 0;
    }
}

// The equipment is weakened, not the bonuses, because those also count for missiles, decoys and shield devices.
Constructor::ShipSpecification CloneSpecification(Constructor::ShipSpecification spec) {
    auto& equipment = spec.Stats.EquipmentStats;
    const float armor = spec.Stats.ArmorPointsWithoutBonuses();
    // The tenth is taken from the whole armour, not only from the equipment's: 200 loses 20, while
    // 1 would give 0.9 and stays untouched.
    if (armor * CloneStrength > 1) equipment.ArmorPoints -= armor * (1 - CloneStrength); // Less than 1 counts as none.
    // With 10 from equipment and a base of 5, a tenth of 15 goes, which leaves 8.5 here and a
    // total of 13.5.
    equipment.ShieldRechargeRate -=
        (equipment.ShieldRechargeRate + spec.Stats.ShipSettings().BaseShieldRechargeRate) * (1 - CloneStrength);
    for (float* value : {&equipment.ArmorRepairRate, &equipment.ShieldPoints, &equipment.KineticResistance,
                         &equipment.EnergyResistance, &equipment.ThermalResistance, &equipment.EnergyAbsorption,
                         &equipment.RammingDamage})
        *value *= CloneStrength;

    for (auto& platform : spec.Platforms) {
        for (auto& weapon : platform.Weapons)
            weapon.Stats.DamageMultiplier = weapon.Stats.DamageMultiplier * CloneStrength;
        for (auto& weapon : platform.WeaponsObsolete) weapon.Ammunition.Damage *= CloneStrength;
    }

    equipment.Autopilot = false;
    spec.DroneBays.clear();
    return spec;
}

} // namespace Combat
