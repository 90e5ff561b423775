#include "world/player/skills/SkillType.h"

#include "common/math/FlexInt.h"
#include "database/records/Settings.h"
#include "services/text/Localization.h"

#include <algorithm>
#include <vector>

using GameDatabase::SkillSettings;

namespace Player {
namespace {

using Numbers = std::vector<int>; // the parameters of a description

template <auto formula> Numbers Bonus(const SkillSettings& settings, int level) {
    return {ToPercentage((settings.*formula)(level))};
}

template <auto formula> Numbers Discount(const SkillSettings& settings, int level) {
    return {ToPercentage(1 - (settings.*formula)(level))};
}

Numbers ExtraFuel(const SkillSettings& settings, int level) {
    return {settings.FuelTankCapacity(level) - settings.BaseFuelCapacity};
}

Numbers ExtraRangeAndSpeed(const SkillSettings& settings, int level) {
    return {ToPercentage((settings.FlightRange(level) - settings.BaseFlightRange) / settings.BaseFlightRange),
            ToPercentage((settings.FlightSpeed(level) - settings.BaseFlightSpeed) / settings.BaseFlightSpeed)};
}

// The formula may also raise what a commander without the skill gets.
Numbers ExtraExperience(const SkillSettings& settings, int level) {
    const float before = settings.ExperienceBonus(0);
    return {ToPercentage((settings.ExperienceBonus(level) - before) / (1 + before))};
}

Numbers ScannedRings(const SkillSettings&, int level) {
    return {level};
}

Numbers ShipsAndTheirLevel(const SkillSettings& settings, int level) {
    return {level, settings.MaxPlayerShipsLevel};
}

Numbers WorkshopLevels(const SkillSettings& settings, int level) {
    return {settings.CraftingLevelReduction(level)};
}

struct Look {
    SkillType Type;
    const char* Icon;
    const char* Name;
    const char* Description;
    Numbers (*Parameters)(const SkillSettings&, int level) = nullptr;
};

using enum SkillType;

constexpr Look Looks[] = {
    {MainFuelCapacity, "fuel", "$FuelTankCapacity", "$FuelTankCapacityDesc", ExtraFuel},
    {MainEnginePower, "icon_engine", "$MainEnginePower", "$MainEnginePowerDesc", ExtraRangeAndSpeed},
    {MainRescueUnit, "rescue", "$MainRescueUnit", "$MainRescueUnitDesc"},
    {ShipAttack, "icon_weapon", "$AttackBooster", "$AttackBoosterDesc", Bonus<&SkillSettings::AttackBonus>},
    {ShipDefense, "icon_armor", "$DefenseBooster", "$DefenseBoosterDesc", Bonus<&SkillSettings::DefenseBonus>},
    {ShipExperience, "experience", "$ExperienceBooster", "$ExperienceBoosterDesc", ExtraExperience},
    {HeatDefense, "icon_fire_resist", "$HeatDefenseNode", "$HeatDefenseDesc", Bonus<&SkillSettings::HeatResistance>},
    {EnergyDefense, "icon_energy_resist", "$EnergyDefenseNode", "$EnergyDefenseDesc",
     Bonus<&SkillSettings::EnergyResistance>},
    {KineticDefense, "icon_impact_resist", "$KineticDefenseNode", "$KineticDefenseDesc",
     Bonus<&SkillSettings::KineticResistance>},
    {Trading, "market", "$TradingNode", "$TradingDesc", Discount<&SkillSettings::MerchantPriceFactor>},
    {MasterTrader, "black_market", "$MasterTraderNode", "$MasterTraderDesc"},
    {PlanetaryScanner, "planet", "$PlanetaryScannerNode", "$PlanetaryScannerDesc",
     Bonus<&SkillSettings::ExplorationLootBonus>},
    {SpaceScanner, "icon_scanner", "$SpaceScannerNode", "$SpaceScannerDesc", ScannedRings},
    {RequirementMaxLevel, "lock", "$ConditionNode", "$ShipLevelsRequirement", ShipsAndTheirLevel},
    {HangarSlot1, "hangar", "$HangarSlotNode", "$NewHangarSlotDesc"},
    {HangarSlot2, "hangar_destroyer", "$UpgradeHangarSlotNode", "$UpgradeHangarSlotDesc1"},
    {HangarSlot3, "hangar_cruiser", "$UpgradeHangarSlotNode", "$UpgradeHangarSlotDesc2"},
    {HangarSlot4, "hangar_battleship", "$UpgradeHangarSlotNode", "$UpgradeHangarSlotDesc3"},
    {HangarSlot5, "hangar_titan", "$UpgradeHangarSlotNode", "$UpgradeHangarSlotDesc4"},
    {CraftingPrice, "crafting", "$CraftingPriceNode", "$CraftingPriceDesc",
     Discount<&SkillSettings::CraftingPriceFactor>},
    {CraftingLevel, "workshop", "$CraftingLevelNode", "$CraftingLevelDesc", WorkshopLevels},
    {ShieldStrength, "icon_shield", "$ShieldStrengthNode", "$ShieldStrengthDesc",
     Bonus<&SkillSettings::ShieldStrengthBonus>},
    {ShieldRecharge, "icon_refresh", "$ShieldRechargeNode", "$ShieldRechargeDesc",
     Bonus<&SkillSettings::ShieldRechargeBonus>},
    {RequirementBeatAllEnemies, "lock", "$ConditionNode", "$BeatAllEnemiesRequirement"},
    {ExceedTheLimits, "trophy", "$ExceedTheLimitsNode", "$ExceedTheLimitsDesc"},
};

constexpr auto DefaultIcon = "mothership";

const Look* FindLook(SkillType type) {
    const auto found = std::ranges::find(Looks, type, &Look::Type);
    return found == std::end(Looks) ? nullptr : found;
}

} // namespace

bool IsCommonSkill(SkillType type) {
    return type != Undefined && type != RequirementMaxLevel && type != RequirementBeatAllEnemies;
}

bool IsEnabled(SkillType type, const SkillSettings& settings) {
    return type != ExceedTheLimits || !settings.DisableExceedTheLimits;
}

std::string GetName(SkillType type, const Services::Localization& localization) {
    const auto* look = FindLook(type);
    return look ? localization.GetString(look->Name) : "";
}

std::string GetDescription(SkillType type, const Services::Localization& localization, const SkillSettings& settings,
                           int level) {
    const auto* look = FindLook(type);
    if (!look) return "";
    std::vector<std::string> parameters;
    if (look->Parameters)
        for (const int number : look->Parameters(settings, level)) parameters.push_back(std::to_string(number));
    return localization.Lookup(look->Description, parameters);
}

Common::SpriteId SkillIcon(SkillType type) {
    const auto* look = FindLook(type);
    return {look ? look->Icon : DefaultIcon, Common::SpriteId::Type::GuiIcon};
}

int ToPercentage(float value) {
    return Common::FlexInt(value * 100.0f).ToInt();
}

} // namespace Player
