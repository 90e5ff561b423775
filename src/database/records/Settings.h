/*
 * Gathers the settings that govern play: ships, galaxy, exploration, skills, holidays, combat and
 * starbases. Plain fields give a key, a default and bounds; formula fields give the name of their
 * variable, a default formula and bounds for the result. A formula may also name other fields of
 * its record, which ties the two together by text that the compiler does not check. Other records
 * are held as const pointers, so the forward declarations suffice and nothing here owns them.
 */
#pragma once

#include "database/records/Forward.h"
#include "database/schema/Field.h"

namespace GameDatabase {

// Base values of every ship, and the limits of motion.
struct ShipSettings : SettingsRecord<ItemType::ShipSettings> {
    float DefaultWeightPerCell = Field("DefaultWeightPerCell", 0, 1, 1000000);
    float MinimumWeightPerCell = Field("MinimumWeightPerCell", 0, 1, 1000000);
    float BaseArmorPoints = Field("BaseArmorPoints", 0, 0, 1000000);
    float ArmorPointsPerCell = Field("ArmorPointsPerCell", 0, 0, 1000000);
    float ArmorRepairCooldown = Field("ArmorRepairCooldown", 0, 0, 60);
    float BaseEnergyPoints = Field("BaseEnergyPoints", 0, 0, 1000000);
    float BaseEnergyRechargeRate = Field("BaseEnergyRechargeRate", 0, 0, 1000000);
    float EnergyRechargeCooldown = Field("EnergyRechargeCooldown", 0, 0, 60);
    float BaseShieldRechargeRate = Field("BaseShieldRechargeRate", 0, 0, 1000000);
    float ShieldRechargeCooldown = Field("ShieldRechargeCooldown", 0, 0, 60);
    float BaseDroneReconstructionSpeed = Field("BaseDroneReconstructionSpeed", 0, 0, 100);
    // A fraction from 0 to 1, so 0.9 is nine tenths.
    float ShieldCorrosiveResistance = Field("ShieldCorrosiveResistance", 0.9, 0, 1);
    // The four limits of motion cannot be set below 5, so no database can bring ships to a
    // standstill through them.
    float MaxVelocity = Field("MaxVelocity", 30, 5, 100);
    float MaxAngularVelocity = Field("MaxAngularVelocity", 30, 5, 100);
    float MaxAcceleration = Field("MaxAcceleration", 300, 5, 1000);
    float MaxAngularAcceleration = Field("MaxAngularAcceleration", 300, 5, 1000);
    bool DisableCellsExpansions = Field("DisableCellsExpansions");
    const VisualEffect* ShipExplosionEffect = Field("ShipExplosionEffect");
    AudioClipId ShipExplosionSound = Field("ShipExplosionSound");
    const VisualEffect* DroneExplosionEffect = Field("DroneExplosionEffect");
    AudioClipId DroneExplosionSound = Field("DroneExplosionSound");
};

// The rules of the galaxy and of the enemies in it. Distances are those from the home star.
struct GalaxySettings : SettingsRecord<ItemType::GalaxySettings> {
    const Faction* AbandonedStarbaseFaction = Field("AbandonedStarbaseFaction");
    List<const ShipBuild*> StartingShipBuilds = Field("StartingShipBuilds");
    const LootModel* StartingInventory = Field("StartingInventory");
    const ShipBuild* SupporterPackShip = Field("SupporterPackShip");
    const ShipBuild* DefaultStarbaseBuild = Field("DefaultStarbaseBuild");
    // EnemyLevel names this field in its formula; renaming it means changing that text too.
    int MaxEnemyShipsLevel = Field("MaxEnemyShipsLevel", 300, 0, 500);
    // With the defaults, distance 100 gives 60 - 5 = 55. Distance 5 gives 3 - 5 = -2, below the
    // floor of 0, and distance 600 gives 355, which MIN cuts to 300. A database may raise that cap
    // up to 500, the upper bound of both fields.
    IntToInt EnemyLevel = FormulaField("EnemyLevel", "distance", "MIN(3*distance/5 - 5, MaxEnemyShipsLevel)", 0, 500);
    // The IF takes pairs of condition and result, with the last value for whatever matches none: a
    // Cruiser gives 15, and a size that is not listed gives 0.
    SizeClassToInt ShipMinSpawnDistance = FormulaField(
        "ShipMinSpawnDistance", "size",
        "IF(size == Destroyer, 5, size == Cruiser, 15, size == Battleship, 50, size == Titan, 100, 0)", 0, 1000);
    const QuestModel* CaptureStarbaseQuest = Field("CaptureStarbaseQuest");
    const CombatRules* SurvivalCombatRules = Field("SurvivalCombatRules");
    const CombatRules* StarbaseCombatRules = Field("StarbaseCombatRules");
    const CombatRules* FlagshipCombatRules = Field("FlagshipCombatRules");
    const CombatRules* ArenaCombatRules = Field("ArenaCombatRules");
    const CombatRules* ChallengeCombatRules = Field("ChallengeCombatRules");
    const CombatRules* QuickCombatRules = Field("QuickCombatRules");
};

// The version of a database, and its identity as a mod.
struct DatabaseSettings : SettingsRecord<ItemType::DatabaseSettings> {
    // The major version has a range from 1, the minor one from 0.
    int DatabaseVersion = Field("DatabaseVersion", 0, 1, MaxInt);
    int DatabaseVersionMinor = Field("DatabaseVersionMinor", 0, 0, MaxInt);
    std::string ModName = Field("ModName");
    std::string ModId = Field("ModId");
    int ModVersion = Field("ModVersion");
    bool UnloadOriginalDatabase = Field("UnloadOriginalDatabase");
};

// What waits on planets.
struct ExplorationSettings : SettingsRecord<ItemType::ExplorationSettings> {
    const Ship* OutpostShip = Field("OutpostShip");
    const Ship* TurretShip = Field("TurretShip");
    const Faction* InfectedPlanetFaction = Field("InfectedPlanetFaction");
    const ShipBuild* HiveShipBuild = Field("HiveShipBuild");
    // Level 100 gives 200, and from level 250 on the result stays at 500. Level 0 would give 0,
    // which is below the lower bound of 1.
    IntToFloat GasCloudDPS = FormulaField("GasCloudDPS", "level", "MIN(level*2,500)", 1);
};

// Which modifications a ship may get, and how strong they are.
struct ShipModSettings : SettingsRecord<ItemType::ShipModSettings> {
    bool RemoveWeaponSlotMod = Field("RemoveWeaponSlotMod");
    bool RemoveUnlimitedRespawnMod = Field("RemoveUnlimitedRespawnMod");
    bool RemoveEnergyRechargeCdMod = Field("RemoveEnergyRechargeCdMod");
    bool RemoveShieldRechargeCdMod = Field("RemoveShieldRechargeCdMod");
    bool RemoveBiggerSatellitesMod = Field("RemoveBiggerSatellitesMod");
    float HeatDefenseValue = Field("HeatDefenseValue", 0.5, 0, 10);
    float KineticDefenseValue = Field("KineticDefenseValue", 0.5, 0, 10);
    float EnergyDefenseValue = Field("EnergyDefenseValue", 0.5, 0, 10);
    // Much smaller than its neighbours: 0.01 is one hundredth.
    float RegenerationValue = Field("RegenerationValue", 0.01, 0, 1);
    float RegenerationArmor = Field("RegenerationArmor", 0.85, 0, 1);
    float WeightReduction = Field("WeightReduction", 0.8, 0, 1);
    float AttackReduction = Field("AttackReduction", 0.2, 0, 1);
    float EnergyReduction = Field("EnergyReduction", 0.5, 0, 1);
    float ShieldReduction = Field("ShieldReduction", 0.5, 0, 1);
};

// Holidays: from some days before each to some days after it.
struct SpecialEventSettings : SettingsRecord<ItemType::SpecialEventSettings> {
    // The only one of the three holidays that is on by default.
    bool EnableXmasEvent = Field("EnableXmasEvent", true);
    // Counted from 25 December, 24 days before and 15 after span 1 December to 9 January.
    int XmasDaysBefore = Field("XmasDaysBefore", 24, 0, 30);
    int XmasDaysAfter = Field("XmasDaysAfter", 15, 0, 30);
    const QuestModel* XmasQuest = Field("XmasQuest");
    const CombatRules* XmasCombatRules = Field("XmasCombatRules");
    // 1000 credits give 1 + 2 = 3. The leading 1 keeps the result at 1 or more even for no
    // credits.
    IntToInt ConvertCreditsToSnowflakes =
        FormulaField("ConvertCreditsToSnowflakes", "credits", "1 + credits/500", 1, MaxInt);
    bool EnableEasterEvent = Field("EnableEasterEvent");
    int EasterDaysBefore = Field("EasterDaysBefore", 0, 0, 30);
    int EasterDaysAfter = Field("EasterDaysAfter", 0, 0, 30);
    const QuestModel* EasterQuest = Field("EasterQuest");
    bool EnableHalloweenEvent = Field("EnableHalloweenEvent");
    int HalloweenDaysBefore = Field("HalloweenDaysBefore", 0, 0, 30);
    int HalloweenDaysAfter = Field("HalloweenDaysAfter", 0, 0, 30);
    const QuestModel* HalloweenQuest = Field("HalloweenQuest");
};

// What the player's skills do at each level.
struct SkillSettings : SettingsRecord<ItemType::SkillSettings> {
    List<const Faction*> BeatAllEnemiesFactionList = Field("BeatAllEnemiesFactionList");
    bool DisableExceedTheLimits = Field("DisableExceedTheLimits");
    // Level 3 gives 100 + 150 = 250 with the default base. BaseFuelCapacity is declared further
    // down and is found by its name in the text.
    IntToInt FuelTankCapacity = FormulaField("FuelTankCapacity", "level", "BaseFuelCapacity + 50*level", 0, MaxInt);
    // The bonus alone, without the 1 of a full value: level 5 gives 0.5, not 1.5. The other
    // bonuses below follow the same pattern.
    IntToFloat AttackBonus = FormulaField("AttackBonus", "level", "0.1*level", 0);
    IntToFloat DefenseBonus = FormulaField("DefenseBonus", "level", "0.1*level", 0);
    IntToFloat ShieldStrengthBonus = FormulaField("ShieldStrengthBonus", "level", "0.1*level", 0);
    IntToFloat ShieldRechargeBonus = FormulaField("ShieldRechargeBonus", "level", "0.1*level", 0);
    IntToFloat ExperienceBonus = FormulaField("ExperienceBonus", "level", "0.1*level", 0);
    // Level 5 gives 1 + 2 = 3 with the default base.
    IntToFloat FlightSpeed = FormulaField("FlightSpeed", "level", "BaseFlightSpeed + 0.4*level", 1);
    // Level 10 gives 1.5 + 0.9 = 2.4 with the default base. No bounds are passed here, unlike for
    // the other formulas of this record.
    IntToFloat FlightRange = FormulaField("FlightRange", "level", "BaseFlightRange + 0.09*level");
    IntToFloat ExplorationLootBonus = FormulaField("ExplorationLootBonus", "level", "0.1*level", 0);
    // Resistances have an upper bound of 1, which the default formula reaches at level 10; higher
    // levels add nothing.
    IntToFloat HeatResistance = FormulaField("HeatResistance", "level", "0.1*level", 0, 1);
    IntToFloat KineticResistance = FormulaField("KineticResistance", "level", "0.1*level", 0, 1);
    IntToFloat EnergyResistance = FormulaField("EnergyResistance", "level", "0.1*level", 0, 1);
    // A whole factor, not a reduction: level 5 gives 0.75, and level 20 gives 0. Beyond that the
    // formula turns negative, which the lower bound of 0 rules out.
    IntToFloat MerchantPriceFactor = FormulaField("MerchantPriceFactor", "level", "1 - 0.05*level", 0);
    IntToFloat CraftingPriceFactor = FormulaField("CraftingPriceFactor", "level", "1 - 0.05*level", 0);
    // Level 4 gives 20.
    IntToInt CraftingLevelReduction = FormulaField("CraftingLevelReduction", "level", "5*level", 0, MaxInt);
    int MaxPlayerShipsLevel = Field("MaxPlayerShipsLevel", 100, 0, 500);
    int IncreasedLevelLimit = Field("IncreasedLevelLimit", 200, 0, 1000);
    int BaseFuelCapacity = Field("BaseFuelCapacity", 100, 10, MaxInt);
    float BaseFlightRange = Field("BaseFlightRange", 1.5, 1.5, MaxFloat);
    float BaseFlightSpeed = Field("BaseFlightSpeed", 1, 1, MaxFloat);
};

// Who steers units that bring no behaviour of their own, and the rules of a battle that brings none.
struct CombatSettings : SettingsRecord<ItemType::CombatSettings> {
    const BehaviorTreeModel* EnemyAI = Field("EnemyAI");
    const BehaviorTreeModel* AutopilotAI = Field("AutopilotAI");
    const BehaviorTreeModel* CloneAI = Field("CloneAI");
    const BehaviorTreeModel* DefensiveDroneAI = Field("DefensiveDroneAI");
    const BehaviorTreeModel* OffensiveDroneAI = Field("OffensiveDroneAI");
    const BehaviorTreeModel* StarbaseAI = Field("StarbaseAI");
    const CombatRules* DefaultCombatRules = Field("DefaultCombatRules");
};

// How well starbases are defended.
struct FactionsSettings : SettingsRecord<ItemType::FactionsSettings> {
    // Distance 100 gives 800; from distance 140 on the result is held at 1000.
    IntToInt StarbaseInitialDefense =
        FormulaField("StarbaseInitialDefense", "distance", "MIN(1000, 300 + 5*distance)", 1, 100000);
    int StarbaseMinDefense = Field("StarbaseMinDefense", 50, 1, MaxInt);
    // By the defaults, it takes 75 losses of 10 to go from 800 down to the minimum of 50.
    int DefenseLossPerEnemyDefeated = Field("DefenseLossPerEnemyDefeated", 10, 0, MaxInt);
};

} // namespace GameDatabase
