#pragma once

#include "common/math/Color.h"
#include "constructor/stats/ShipBaseStats.h"
#include "constructor/stats/ShipBonuses.h"
#include "constructor/stats/ShipEquipmentStats.h"
#include "database/records/Settings.h"

namespace Constructor {

// The paint of a hull or of its turrets: a tint, and a shift of hue and saturation, both from 0 to 1.
struct ColorScheme {
    Common::Color Color;
    float Hue = 0;
    float Saturation = 0;

    bool IsHsv() const { return (Hue >= 0.01f && Hue <= 0.99f) || Saturation > 0.01f; }
};

// The final numbers of a ship, worked out when they are asked for.
class ShipStats {
public:
    using StatMultiplier = Common::StatMultiplier;

    // Ship and settings must outlive this.
    ShipStats(const GameDatabase::Ship& ship, const GameDatabase::ShipSettings& settings, ShipBaseStats baseStats);

    ShipBaseStats BaseStats;
    ShipEquipmentStats EquipmentStats;
    ShipBonuses Bonuses;
    ColorScheme ShipColor;
    ColorScheme TurretColor;

    const GameDatabase::Ship& ShipModel() const { return *_ship; }
    const GameDatabase::ShipSettings& ShipSettings() const { return *_settings; }
    const ShipLayout& Layout() const { return BaseStats.Layout; }
    int CellCount() const { return Layout().CellCount(); }
    const auto& BuiltinDevices() const { return BaseStats.BuiltinDevices; }

    StatMultiplier DamageMultiplier() const;
    StatMultiplier ArmorMultiplier() const;
    StatMultiplier ShieldMultiplier() const;

    float ArmorPointsWithoutBonuses() const;
    float ArmorPoints() const;
    float ArmorRepairRate() const;
    float ArmorRepairCooldown() const;
    float EnergyPoints() const;
    float EnergyRechargeRate() const; // below 0 when the equipment needs more than there is
    float EnergyRechargeCooldown() const;
    float ShieldPoints() const;
    float ShieldRechargeRate() const;
    float ShieldRechargeCooldown() const;

    float Weight() const;
    float EnginePower() const;
    float TurnRate() const;
    float EnginePowerWithoutEnergy() const;
    float TurnRateWithoutEnergy() const;
    float EngineEnergyConsumption() const { return EquipmentStats.EngineEnergyConsumption; }
    bool Autopilot() const { return EquipmentStats.Autopilot; }

    StatMultiplier WeaponDamageMultiplier() const;
    StatMultiplier WeaponFireRateMultiplier() const { return EquipmentStats.WeaponFireRateMultiplier; }
    StatMultiplier WeaponEnergyCostMultiplier() const { return EquipmentStats.WeaponEnergyCostMultiplier; }
    StatMultiplier WeaponRangeMultiplier() const { return EquipmentStats.WeaponRangeMultiplier; }

    StatMultiplier DroneDamageMultiplier() const;
    StatMultiplier DroneDefenseMultiplier() const;
    StatMultiplier DroneSpeedMultiplier() const { return EquipmentStats.DroneSpeedMultiplier; }
    StatMultiplier DroneRangeMultiplier() const { return EquipmentStats.DroneRangeMultiplier; }
    float DroneReconstructionSpeed() const;
    float DroneBuildSpeed() const;
    float DroneBuildTime() const; // 0: no drone is ever rebuilt

    float RammingDamage() const { return EquipmentStats.RammingDamage; }
    float RammingDamageMultiplier() const;

    // In armour points; the share of damage that they take away grows with them.
    float EnergyAbsorption() const;
    float EnergyResistance() const;
    float KineticResistance() const;
    float ThermalResistance() const;
    float EnergyAbsorptionPercentage() const { return ShareBesideArmor(EnergyAbsorption()); }
    float EnergyResistancePercentage() const { return ShareBesideArmor(EnergyResistance()); }
    float KineticResistancePercentage() const { return ShareBesideArmor(KineticResistance()); }
    float ThermalResistancePercentage() const { return ShareBesideArmor(ThermalResistance()); }
    float ShieldCorrosiveResistancePercentage() const { return _settings->ShieldCorrosiveResistance; }

private:
    float ShareBesideArmor(float points) const;
    float Resistance(float equipment, float shares) const;

    const GameDatabase::Ship* _ship;
    const GameDatabase::ShipSettings* _settings;
};

} // namespace Constructor
