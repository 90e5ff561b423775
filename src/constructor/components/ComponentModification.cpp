/*
 * Applies the stat changes of a modification to the numbers of a ship, weapon, device or drone
 * bay. Tables pair a kind of change with a member of a stats type and with the function that
 * changes it. ApplyTo goes through the modification's list, gets the number for the quality from
 * GetModifier and runs the table rows of the same kind. A kind without a row in a table leaves
 * those stats as they are, so the same modification can be offered to each of the stats types.
 */
#include "constructor/components/ComponentModification.h"

#include "constructor/SignedNumbers.h"
#include "services/text/Localization.h"

namespace Constructor {
namespace {

using Common::StatMultiplier;
using GameDatabase::AmmunitionObsoleteStats;
using GameDatabase::DeviceStats;
using GameDatabase::DroneBayStats;
using GameDatabase::StatModificationType;
using GameDatabase::WeaponStats;
using enum GameDatabase::StatModificationType;

float Multiply(float value, float factor) {
    return value * factor;
}
// Zero and negative values stay as they are, so a factor cannot deepen a penalty: with 1.5, 10
// becomes 15 but -10 stays -10.
float MultiplyPositive(float value, float factor) {
    return value > 0 ? value * factor : value;
}
// The number is an amount in points here, not a factor.
float Add(float value, float points) {
    return value + points;
}
// For multipliers that are kept as a plain float: 0.2 with a factor of 1.3 becomes 0.5.
// Multiplying would leave a bonus of 0 at 0 whatever the factor.
float AddDifference(float value, float factor) {
    return value + (factor - 1);
}
StatMultiplier Multiply(StatMultiplier value, float factor) {
    return value * factor;
}
StatMultiplier Amplify(StatMultiplier value, float factor) {
    return value.AmplifyDelta(factor);
}

// One table row. The type of Apply also selects between the two overloads of Multiply, so Value
// has to match the member's type, and members of another type need a table of their own.
template <class Stats, class Value = float> struct Change {
    StatModificationType Kind;
    Value Stats::*Member;
    Value (*Apply)(Value, float);
};

using Equipment = ShipEquipmentStats;
constexpr Change<Equipment> EquipmentChanges[] = {
    {EnergyCapacity, &Equipment::EnergyPoints, MultiplyPositive},
    {EnergyRechargeRate, &Equipment::EnergyRecharge, Multiply},
    {ShieldPoints, &Equipment::ShieldPoints, MultiplyPositive},
    {ShieldRechargeRate, &Equipment::ShieldRechargeRate, MultiplyPositive},
    {ArmorPoints, &Equipment::ArmorPoints, MultiplyPositive},
    {ArmorRepairRate, &Equipment::ArmorRepairRate, Multiply},
    {Resistance, &Equipment::EnergyResistance, MultiplyPositive},
    {Resistance, &Equipment::ThermalResistance, MultiplyPositive},
    {Resistance, &Equipment::KineticResistance, MultiplyPositive},
    {EnginePower, &Equipment::EnginePower, MultiplyPositive},
    {EnginePower, &Equipment::EnginePowerWithoutEnergy, MultiplyPositive},
    {EngineTurnRate, &Equipment::TurnRate, MultiplyPositive},
    {EngineTurnRate, &Equipment::TurnRateWithoutEnergy, MultiplyPositive},
    {Mass, &Equipment::Weight, MultiplyPositive},
    {EnergyCost, &Equipment::EnergyConsumption, Multiply},
    {ExtraHitPoints, &Equipment::ArmorPoints, Add},
};
// Apart from EquipmentChanges because these members are StatMultiplier, not float.
constexpr Change<Equipment, StatMultiplier> DroneChanges[] = {
    {DroneAttack, &Equipment::DroneDamageMultiplier, Amplify},
    {DroneDefense, &Equipment::DroneDefenseMultiplier, Amplify},
    {DroneSpeed, &Equipment::DroneSpeedMultiplier, Amplify},
    {DroneRange, &Equipment::DroneRangeMultiplier, Amplify},
};
constexpr Change<WeaponStats> WeaponChanges[] = {
    {WeaponFireRate, &WeaponStats::FireRate, Multiply},
};
// WeaponBulletMass scales impulse and recoil together, so a heavier bullet also kicks harder.
constexpr Change<AmmunitionObsoleteStats> AmmunitionChanges[] = {
    {WeaponDamage, &AmmunitionObsoleteStats::Damage, Multiply},
    {WeaponRange, &AmmunitionObsoleteStats::Range, Multiply},
    {WeaponBulletSpeed, &AmmunitionObsoleteStats::Velocity, Multiply},
    {WeaponBulletMass, &AmmunitionObsoleteStats::Impulse, Multiply},
    {WeaponBulletMass, &AmmunitionObsoleteStats::Recoil, Multiply},
    {WeaponAoe, &AmmunitionObsoleteStats::AreaOfEffect, Multiply},
    {EnergyCost, &AmmunitionObsoleteStats::EnergyCost, MultiplyPositive},
};
// Here the changes are gathered as multipliers beside the weapon, fire rate included, instead of
// being worked into its stats.
constexpr Change<WeaponStatModifier, StatMultiplier> ModifierChanges[] = {
    {WeaponDamage, &WeaponStatModifier::DamageMultiplier, Multiply},
    {WeaponRange, &WeaponStatModifier::RangeMultiplier, Multiply},
    {WeaponFireRate, &WeaponStatModifier::FireRateMultiplier, Multiply},
    {WeaponBulletSpeed, &WeaponStatModifier::VelocityMultiplier, Multiply},
    {WeaponBulletMass, &WeaponStatModifier::WeightMultiplier, Multiply},
    {WeaponAoe, &WeaponStatModifier::AoeRadiusMultiplier, Multiply},
    {EnergyCost, &WeaponStatModifier::EnergyCostMultiplier, Multiply},
};
constexpr Change<DeviceStats> DeviceChanges[] = {
    {DeviceCooldown, &DeviceStats::Cooldown, Multiply},
    {DeviceRange, &DeviceStats::Range, Multiply},
    {DevicePower, &DeviceStats::Power, Multiply},
    {EnergyCost, &DeviceStats::EnergyConsumption, MultiplyPositive},
};
// The three multipliers gain the difference from 1, while the range is a plain number and is
// scaled.
constexpr Change<DroneBayStats> DroneBayChanges[] = {
    {DroneAttack, &DroneBayStats::DamageMultiplier, AddDifference},
    {DroneDefense, &DroneBayStats::DefenseMultiplier, AddDifference},
    {DroneSpeed, &DroneBayStats::SpeedMultiplier, AddDifference},
    {DroneRange, &DroneBayStats::Range, Multiply},
    {EnergyCost, &DroneBayStats::EnergyConsumption, MultiplyPositive},
};

} // namespace

// The result is a factor for most kinds and points for ExtraHitPoints; the caller has to know
// which by the kind.
float GetModifier(const GameDatabase::StatModification& modification, GameDatabase::ModificationQuality quality) {
    switch (quality) {
    case GameDatabase::ModificationQuality::N3: return modification.Gray3;
    case GameDatabase::ModificationQuality::N2: return modification.Gray2;
    case GameDatabase::ModificationQuality::N1: return modification.Gray1;
    case GameDatabase::ModificationQuality::P1: return modification.Green;
    case GameDatabase::ModificationQuality::P2: return modification.Purple;
    case GameDatabase::ModificationQuality::P3: return modification.Gold;
    }
    // Reached with a value outside the six above. As a factor, 0 turns a multiplied stat into 0;
    // as points, it adds nothing.
    return 0;
}

// The parameters follow the order of the modification's list, so the localized text has to refer
// to them in that order. A modification without changes gives an empty text and no lookup.
std::string ComponentModification::GetDescription(const Services::Localization& localization) const {
    if (_modification.Modifications.empty()) return {};
    std::vector<std::string> parameters;
    for (const auto& change : _modification.Modifications) {
        const float value = GetModifier(change, _quality);
        // A factor is shown as its distance from 1: 1.25 is passed on as 0.25, 0.9 as about -0.1.
        parameters.push_back(change.Type == ExtraHitPoints ? SignedFloat(value) : SignedPercent(value - 1));
    }
    return localization.Lookup(_modification.Description, parameters);
}

// Entries take effect one after another on the value left by the one before, so two entries of the
// same kind compound: two factors of 1.5 make 2.25.
template <class Stats, class Changes> void ComponentModification::ApplyTo(Stats& stats, const Changes& changes) const {
    for (const auto& modification : _modification.Modifications)
        for (const auto& change : changes)
            if (change.Kind == modification.Type)
                stats.*change.Member = change.Apply(stats.*change.Member, GetModifier(modification, _quality));
}

// The two tables share no member, so it makes no difference which goes first.
void ComponentModification::Apply(ShipEquipmentStats& stats) const {
    ApplyTo(stats, EquipmentChanges);
    ApplyTo(stats, DroneChanges);
}
// The fire rate belongs to the weapon and the other numbers to the ammunition, so both have to be
// passed for the full effect.
void ComponentModification::Apply(WeaponStats& weapon, AmmunitionObsoleteStats& ammunition) const {
    ApplyTo(weapon, WeaponChanges);
    ApplyTo(ammunition, AmmunitionChanges);
}
void ComponentModification::Apply(WeaponStatModifier& modifier) const {
    ApplyTo(modifier, ModifierChanges);
}
void ComponentModification::Apply(DeviceStats& device) const {
    ApplyTo(device, DeviceChanges);
}
void ComponentModification::Apply(DroneBayStats& droneBay) const {
    ApplyTo(droneBay, DroneBayChanges);
}

} // namespace Constructor
