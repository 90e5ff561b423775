#include "editor/stats/ComponentStatLines.h"

#include "common/text/Format.h"
#include "common/text/Unicode.h"
#include "database/records/InterfaceSettings.h"
#include "services/text/Localization.h"

#include <algorithm>
#include <cmath>
#include <variant>

using namespace Constructor;
using Common::ApproximatelyEqual;
using Common::StatMultiplier;
using Common::ValueFormatter::AsDecimal;
using Common::ValueFormatter::AsShortDecimal;

namespace ShipEditor {

namespace {

using Stats = ShipEquipmentStats;

struct EquipmentLine {
    const char* Key;
    std::variant<float Stats::*, StatMultiplier Stats::*> Stat;
    bool IsOnlyPositive = false;
};

constexpr EquipmentLine EquipmentLines[] = {
    {"$HitPoints", &Stats::ArmorPoints},
    {"$RepairRate", &Stats::ArmorRepairRate, true},
    {"$Energy", &Stats::EnergyPoints},
    {"$EnergyConsumption", &Stats::EnergyConsumption, true},
    {"$RechargeRate", &Stats::EnergyRecharge, true},
    {"$ShieldPoints", &Stats::ShieldPoints},
    {"$ShieldRechargeRate", &Stats::ShieldRechargeRate},
    {"$Velocity", &Stats::EnginePower},
    {"$TurnRate", &Stats::TurnRate},
    {"$DamageModifier", &Stats::WeaponDamageMultiplier},
    {"$FireRateModifier", &Stats::WeaponFireRateMultiplier},
    {"$RangeModifier", &Stats::WeaponRangeMultiplier},
    {"$EnergyModifier", &Stats::WeaponEnergyCostMultiplier},
    {"$RamDamage", &Stats::RammingDamage},
    {"$DamageAbsorption", &Stats::EnergyAbsorption},
    {"$KineticDamageResistance", &Stats::KineticResistance},
    {"$ThermalDamageResistance", &Stats::ThermalResistance},
    {"$EnergyDamageResistance", &Stats::EnergyResistance},
    {"$DroneDamageModifier", &Stats::DroneDamageMultiplier},
    {"$DroneDefenseModifier", &Stats::DroneDefenseMultiplier},
    {"$DroneRangeModifier", &Stats::DroneRangeMultiplier},
    {"$DroneSpeedModifier", &Stats::DroneSpeedMultiplier},
};

constexpr std::pair<WeaponSpecialEffect, const char*> EffectLines[] = {
    {WeaponSpecialEffect::ShieldPierce, "$EffectShieldPierce"},
    {WeaponSpecialEffect::TeleportTarget, "$EffectTeleportTarget"},
    {WeaponSpecialEffect::SlowTarget, "$EffectSlowTarget"},
    {WeaponSpecialEffect::DisruptDrones, "$EffectDisruptDrones"},
    {WeaponSpecialEffect::ProgressiveDamage, "$EffectProgressiveDamage"},
};

constexpr const char* MagazineSign = "\u0445";

void Append(StatLines& lines, const StatLines& more) {
    lines.insert(lines.end(), more.begin(), more.end());
}

void AddMultiplier(StatLines& lines, const char* key, StatMultiplier multiplier) {
    if (multiplier.HasValue()) lines.push_back({key, multiplier.ToString()});
}

void AddEquipment(StatLines& lines, const Stats& stats) {
    for (const auto& [key, stat, isOnlyPositive] : EquipmentLines) {
        if (const auto* multiplier = std::get_if<StatMultiplier Stats::*>(&stat)) {
            AddMultiplier(lines, key, stats.**multiplier);
        } else if (const float value = stats.*std::get<float Stats::*>(stat); isOnlyPositive ? value > 0 : value != 0) {
            lines.push_back({key, FormatFloat(value)});
        }
    }
    if (stats.DroneReconstructionSpeed > 0)
        lines.push_back({"$DroneReconstructionTime", AsDecimal(1 / stats.DroneReconstructionSpeed, 1)});
    AddMultiplier(lines, "$DroneReconstructionTime", stats.DroneReconstructionTimeMultiplier);
}

float TurretTurnRate(const InstallableComponent& component) {
    WeaponPlatform platform{GameDatabase::Barrel()};
    platform.RotationSpeed = 0;
    component.UpdateWeaponPlatform(platform);
    return platform.RotationSpeed;
}

const GameDatabase::ImpactEffect* FindDamage(const GameDatabase::Ammunition& ammunition) {
    using enum GameDatabase::ImpactEffectType;
    for (const auto& effect : ammunition.Effects)
        if (effect.Type == Damage || effect.Type == SiphonHitPoints) return effect.Power > 0 ? &effect : nullptr;
    return nullptr;
}

const GameDatabase::Ammunition* FindSpawned(const GameDatabase::Ammunition& ammunition) {
    for (const auto& trigger : ammunition.Triggers)
        if (const auto* spawn = trigger.Form.As<GameDatabase::BulletTrigger_SpawnBullet>()) return spawn->Ammunition;
    return nullptr;
}

} // namespace

StatLines GetDescription(const InstallableComponent& component, const Services::Localization& localization,
                         const GameDatabase::LocalizationSettings& settings) {
    const auto stats = component.GetStats();
    StatLines lines;
    AddEquipment(lines, stats);

    if (const float turnRate = TurretTurnRate(component); turnRate != 0)
        lines.push_back({"$TurretTurnRate", localization.GetString("$ValuePerSecond", FormatFloat(turnRate))});
    if (const auto weapon = component.Weapon()) {
        const auto info = CalculateWeaponDamage(weapon->Weapon->Stats, *weapon->Ammunition, weapon->Stats);
        Append(lines, GetWeaponDescription(info, settings));
    }
    if (const auto weapon = component.WeaponObsolete())
        Append(lines, GetWeaponDescription(CalculateWeaponDamage(weapon->Weapon, weapon->Ammunition), settings));
    if (const auto droneBay = component.DroneBay()) Append(lines, GetDroneBayDescription(*droneBay, localization));

    if (const float weight = stats.Weight + stats.WeightReduction; !ApproximatelyEqual(weight, 0))
        lines.push_back({"$Weight", AsShortDecimal(std::nearbyint(weight))});
    return lines;
}

StatLines GetWeaponDescription(const WeaponInfo& weapon, const GameDatabase::LocalizationSettings& settings) {
    auto lines = GetWeaponDamageText(weapon, settings);
    const auto add = [&](const char* key, float value) {
        if (value > 0) lines.push_back({key, AsShortDecimal(value)});
    };
    add(weapon.Continuous ? "$WeaponEPS" : "$WeaponEnergy", weapon.EnergyCost);
    if (weapon.EnergyCost > 0 && weapon.FireRate > 0) add("$WeaponCooldown", 1 / weapon.FireRate);
    add("$WeaponRange", weapon.Range);
    add("$WeaponVelocity", weapon.BulletVelocity);
    add("$WeaponImpulse", weapon.Impulse * 1000);
    add("$WeaponArea", weapon.AreaOfEffect);
    return lines;
}

StatLines GetWeaponDamageText(const WeaponInfo& weapon, const GameDatabase::LocalizationSettings& settings) {
    const auto magazine = weapon.Magazine > 1 ? MagazineSign + std::to_string(weapon.Magazine) : "";
    StatLines lines;
    // With a sign of -1 the line is about what the weapon gives its target.
    const auto add = [&](float DamageInfo::*kind, const std::string& perHit, const std::string& perSecond,
                         float sign = 1) {
        const bool isPerHit = sign * (weapon.Damage.*kind) > 0;
        const float amount = sign * ((isPerHit ? weapon.Damage : weapon.Dps).*kind);
        if (amount > 0) lines.push_back({isPerHit ? perHit : perSecond, AsShortDecimal(amount) + magazine});
        return amount > 0;
    };

    add(&DamageInfo::Kinetic, "$KineticDamage", "$KineticDPS");
    add(&DamageInfo::Energy, "$EnergyDamage", "$EnergyDPS");
    add(&DamageInfo::Heat, "$HeatDamage", "$HeatDPS");
    add(&DamageInfo::Corrosive, settings.CorrosiveDamageText, settings.CorrosiveDpsText);
    add(&DamageInfo::Repair, "$WeaponRepair", "$WeaponRepairPerSec");
    if (!add(&DamageInfo::Shield, "$WeaponDamageShield", "$WeaponShieldPerSec"))
        add(&DamageInfo::Shield, "$WeaponShieldRecharge", "$WeaponShieldRechargePerSec", -1);
    if (!add(&DamageInfo::EnergyDrain, "$WeaponEnergyDrain", "$WeaponEnergyDrainPerSec"))
        add(&DamageInfo::EnergyDrain, "$WeaponEnergyRecharge", "$WeaponEnergyRechargePerSec", -1);

    for (const auto& [effect, key] : EffectLines)
        if (Contains(weapon.Effects(), effect)) lines.push_back({key, ""});
    return lines;
}

StatLines GetWeaponDamageText(const GameDatabase::Ammunition& ammunition, const WeaponStatModifier& modifier,
                              const Services::Localization& localization) {
    std::vector<const GameDatabase::Ammunition*> seen; // a mod's bullets may spawn each other
    for (auto* bullet = &ammunition; bullet && std::ranges::count(seen, bullet) == 0; bullet = FindSpawned(*bullet)) {
        seen.push_back(bullet);
        const auto* damage = FindDamage(*bullet);
        if (!damage) continue;

        const bool isOverTime = bullet->ImpactType == GameDatabase::BulletImpactType::DamageOverTime;
        const auto amount = AsShortDecimal(damage->Power * modifier.DamageMultiplier.Value());
        return {{"$DamageType", localization.GetString(Name(damage->DamageType))},
                {isOverTime ? "$WeaponDPS" : "$WeaponDamage", amount}};
    }
    return {};
}

StatLines GetDroneBayDescription(const DroneBayData& droneBay, const Services::Localization& localization) {
    const auto& stats = droneBay.DroneBay;
    StatLines lines{{"$DroneBayCapacity", std::to_string(stats.Capacity)}};
    for (const auto& [key, factor] : {std::pair("$DroneDamageModifier", stats.DamageMultiplier),
                                      std::pair("$DroneDefenseModifier", stats.DefenseMultiplier),
                                      std::pair("$DroneSpeedModifier", stats.SpeedMultiplier)})
        if (!ApproximatelyEqual(factor, 1)) lines.push_back({key, FormatPercent(factor - 1)});
    lines.push_back({"$DroneRangeModifier", AsDecimal(stats.Range, 2)});

    if (!droneBay.Drone) return lines;
    const auto& parts = droneBay.Drone->Components;
    const auto gun = std::ranges::find_if(parts, [](const auto& part) { return part.Component->Weapon != nullptr; });
    if (gun != parts.end()) lines.push_back({"$WeaponType", localization.GetString(gun->Component->Name)});
    return lines;
}

std::string FormatInt(int value) {
    return (value >= 0 ? "+" : "") + std::to_string(value);
}

std::string FormatFloat(float value) {
    return (value >= 0 ? "+" : "") + AsShortDecimal(value);
}

std::string FormatPercent(float share) {
    return StatMultiplier(share).ToString();
}

std::string SlotTypeToString(char32_t type) {
    std::string letter;
    if (type != 0) Common::AppendCharacter(letter, type);
    return letter;
}

} // namespace ShipEditor
