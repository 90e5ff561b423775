#include "editor/stats/ShipStatLines.h"

#include "common/text/Format.h"
#include "constructor/components/InstallableComponent.h"
#include "constructor/stats/EngineStats.h"
#include "editor/model/ShipEditorModel.h"

#include <cmath>

using namespace Common::ValueFormatter;
using Constructor::ShipStats;

namespace ShipEditor {

namespace {

struct Candidate {
    bool IsShown;
    StatLine Line;
};

StatLines Shown(std::initializer_list<Candidate> candidates) {
    StatLines lines;
    for (const auto& [isShown, line] : candidates)
        if (isShown) lines.push_back(line);
    return lines;
}

std::string Decimal(float value) {
    return AsDecimal(value, 2);
}

Candidate Multiplier(const char* key, Common::StatMultiplier multiplier) {
    return {multiplier.HasValue(), {key, multiplier.ToString()}};
}

Candidate Resistance(const char* key, float points, float share) {
    return {points != 0, {key, AsInteger(points) + " ( " + AsPercentage(share) + ")"}};
}

} // namespace

ShipStats CalculateStats(const ShipEditorModel& editor, const GameDatabase::ShipSettings& settings) {
    const auto& hull = editor.Ship().Model();
    ShipStats stats(hull.OriginalShip(), settings, hull.Stats());
    stats.Bonuses = editor.Context().Bonuses(editor.Ship());

    std::vector<Constructor::ShipEquipmentStats> consumers;
    for (const auto& installed : editor.InstalledComponents()) {
        const Constructor::InstallableComponent component(installed->Info, hull.Layout().CellCount());
        if (component.PassiveEnergyConsumption() > 0) {
            consumers.push_back(component.GetStats());
        } else {
            stats.EquipmentStats.AddStats(component.GetStats());
        }
    }
    for (const auto& consumer : consumers) {
        if (stats.EnergyRechargeRate() < consumer.EnergyConsumption) {
            stats.EquipmentStats.AddNegativeStatsOnly(consumer);
        } else {
            stats.EquipmentStats.AddStats(consumer);
        }
    }
    return stats;
}

ShipStatLines::ShipStatLines(const ShipStats& stats) {
    const Constructor::EngineStats engine(stats.EnginePower(), stats.TurnRate(), stats.Weight(), stats.CellCount(),
                                          stats.ShipSettings());
    const float armor = stats.ArmorPoints(), recharge = stats.EnergyRechargeRate();
    const bool moves = stats.ShipModel().ShipType != GameDatabase::ShipType::Starbase;
    const bool cannotFly = stats.EnginePower() <= 0, cannotTurn = stats.TurnRate() <= 0;
    const bool repairs = stats.ArmorRepairRate() > 0, hasShield = stats.ShieldPoints() > 0;

    Summary = Shown({
        {true, {"$HitPoints", AsInteger(armor), armor <= 0}},
        {true, {"$Energy", AsInteger(stats.EnergyPoints()) + " [" + AsSignedInteger(recharge) + "]", recharge <= 0}},
        {moves, {"$Velocity", AsDecimal(engine.Velocity, 1), cannotFly}},
        {moves, {"$TurnRate", AsDecimal(engine.AngularVelocityInUnits, 1), cannotTurn}},
    });
    Hull = Shown({
        {armor != 0, {"$HitPoints", AsInteger(armor), armor <= 0}},
        {repairs, {"$RepairRate", Decimal(stats.ArmorRepairRate())}},
        {repairs, {"$RepairCooldown", Decimal(stats.ArmorRepairCooldown())}},
        {hasShield, {"$ShieldPoints", AsInteger(stats.ShieldPoints())}},
        {hasShield, {"$ShieldRechargeRate", Decimal(stats.ShieldRechargeRate())}},
        {hasShield && stats.ShieldRechargeRate() > 0, {"$ShieldCooldown", Decimal(stats.ShieldRechargeCooldown())}},
        {true, {"$Weight", AsShortDecimal(std::nearbyint(stats.Weight() * 1000))}},
        {stats.RammingDamage() != 0, {"$RamDamage", AsPercentageChange(stats.RammingDamageMultiplier())}},
    });
    Power = Shown({
        {true, {"$Energy", AsInteger(stats.EnergyPoints())}},
        {true, {"$RechargeRate", Decimal(recharge), recharge <= 0}},
        {recharge > 0, {"$RechargeCooldown", Decimal(stats.EnergyRechargeCooldown())}},
        {moves, {"$Velocity", Decimal(engine.Velocity), cannotFly}},
        {moves, {"$TurnRate", Decimal(engine.AngularVelocityInUnits), cannotTurn}},
        {moves, {"$Acceleration", Decimal(engine.Propulsion), cannotFly}},
        {moves, {"$TurnAcceleration", Decimal(engine.TurnRateInUnits), cannotTurn}},
    });
    Weapons = Shown({
        Multiplier("$DamageModifier", stats.WeaponDamageMultiplier()),
        Multiplier("$FireRateModifier", stats.WeaponFireRateMultiplier()),
        Multiplier("$RangeModifier", stats.WeaponRangeMultiplier()),
        Multiplier("$EnergyModifier", stats.WeaponEnergyCostMultiplier()),
    });
    Drones = Shown({
        Multiplier("$DroneDamageModifier", stats.DroneDamageMultiplier()),
        Multiplier("$DroneDefenseModifier", stats.DroneDefenseMultiplier()),
        Multiplier("$DroneRangeModifier", stats.DroneRangeMultiplier()),
        Multiplier("$DroneSpeedModifier", stats.DroneSpeedMultiplier()),
        {stats.DroneBuildSpeed() > 0, {"$DroneReconstructionTime", Decimal(stats.DroneBuildTime())}},
    });
    Resistances = Shown({
        {stats.EnergyAbsorption() > 0, {"$DamageAbsorption", AsPercentage(stats.EnergyAbsorptionPercentage())}},
        Resistance("$ImpactDamage", stats.KineticResistance(), stats.KineticResistancePercentage()),
        Resistance("$HeatDamage", stats.ThermalResistance(), stats.ThermalResistancePercentage()),
        Resistance("$EnergyDamage", stats.EnergyResistance(), stats.EnergyResistancePercentage()),
    });
}

} // namespace ShipEditor
