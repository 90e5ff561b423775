/*
 * Describes ship components as records that fill themselves: constructing a struct runs its member
 * initializers, and these ask the schema for a value by key, many with a default and limits.
 * Component ties the rest together. It points to its stats, its equipment and its possible
 * modifications through raw const pointers that do not own them, while its restrictions are held
 * by value. Renaming a key string therefore changes what is read from the data, whereas renaming a
 * member does not.
 */
#pragma once

#include "database/records/Forward.h"
#include "database/schema/Field.h"

namespace GameDatabase {

// What a component adds to the ship's numbers.
struct ComponentStats : Item<ComponentStats, ItemType::ComponentStats> {
    ComponentStatsType Type = Field("Type");
    // After the key come the default, the lower limit and the upper limit. A negative lower limit
    // lets a component take from the ship as well as add to it: here from -1000000 to 1000000.
    float ArmorPoints = Field("ArmorPoints", 0, -1000000, 1000000);
    float ArmorRepairRate = Field("ArmorRepairRate", 0, -1000000, 1000000);
    // Narrower than its energy and shield counterparts, which run from -5 to 5.
    float ArmorRepairCooldownModifier = Field("ArmorRepairCooldownModifier", 0, -1, 1);
    float EnergyPoints = Field("EnergyPoints", 0, -1000000, 1000000);
    float EnergyRechargeRate = Field("EnergyRechargeRate", 0, -1000000, 1000000);
    float EnergyRechargeCooldownModifier = Field("EnergyRechargeCooldownModifier", 0, -5, 5);
    float ShieldPoints = Field("ShieldPoints", 0, -1000000, 1000000);
    float ShieldRechargeRate = Field("ShieldRechargeRate", 0, -1000000, 1000000);
    float ShieldRechargeCooldownModifier = Field("ShieldRechargeCooldownModifier", 0, -5, 5);
    float Weight = Field("Weight", 0, -1000000, 1000000);
    float RammingDamage = Field("RammingDamage", 0, -1000000, 1000000);
    float EnergyAbsorption = Field("EnergyAbsorption", 0, -1000000, 1000000);
    float KineticResistance = Field("KineticResistance", 0, -1000000, 1000000);
    float EnergyResistance = Field("EnergyResistance", 0, -1000000, 1000000);
    float ThermalResistance = Field("ThermalResistance", 0, -1000000, 1000000);
    // Engine power and turn rate start at 0, so unlike weight or armor they cannot be lowered by a
    // negative entry.
    float EnginePower = Field("EnginePower", 0, 0, 2000);
    float TurnRate = Field("TurnRate", 0, 0, 2000);
    bool Autopilot = Field("Autopilot");
    float DroneRangeModifier = Field("DroneRangeModifier", 0, -50, 50);
    float DroneDamageModifier = Field("DroneDamageModifier", 0, -50, 50);
    float DroneDefenseModifier = Field("DroneDefenseModifier", 0, -50, 50);
    float DroneSpeedModifier = Field("DroneSpeedModifier", 0, -50, 50);
    float DronesBuiltPerSecond = Field("DronesBuiltPerSecond", 0, 0, 100);
    float DroneBuildTimeModifier = Field("DroneBuildTimeModifier", 0, 0, 100);
    float WeaponFireRateModifier = Field("WeaponFireRateModifier", 0, -100, 100);
    float WeaponDamageModifier = Field("WeaponDamageModifier", 0, -100, 100);
    float WeaponRangeModifier = Field("WeaponRangeModifier", 0, -100, 100);
    float WeaponEnergyCostModifier = Field("WeaponEnergyCostModifier", 0, -100, 100);
    float AutoAimingArc = Field("AutoAimingArc", 0, 0, 360);
    float TurretTurnSpeed = Field("TurretTurnSpeed", 0, -1000, 1000);
};

// One number that a modification changes, and its factor at each quality.
struct StatModification {
    StatModificationType Type = Field("Type");
    // One row of six factors for the same stat, of which the quality of the installed component
    // selects one. The default is 0, not a neutral 1, so a modification should state the factor
    // for every quality it can have.
    float Gray3 = Field("Gray3", 0, -MaxFloat, MaxFloat);
    float Gray2 = Field("Gray2", 0, -MaxFloat, MaxFloat);
    float Gray1 = Field("Gray1", 0, -MaxFloat, MaxFloat);
    float Green = Field("Green", 0, -MaxFloat, MaxFloat);
    float Purple = Field("Purple", 0, -MaxFloat, MaxFloat);
    float Gold = Field("Gold", 0, -MaxFloat, MaxFloat);
};

struct ComponentMod : Item<ComponentMod, ItemType::ComponentMod> {
    std::string Description = Field("Description");
    List<StatModification> Modifications = Field("Modifications");

    // What every component without a modification has; one object for the whole run.
    static const ComponentMod& Empty();
};

// Components with the same tag share one limit.
struct ComponentGroupTag : Item<ComponentGroupTag, ItemType::ComponentGroupTag> {
    int MaxInstallableComponents = Field("MaxInstallableComponents", 0, 1, MaxInt);
};

// The defaults restrict nothing: an empty set of sizes, both flags false and an amount of 0. Code
// that checks an amount must treat 0 as no limit, not as a ban.
struct ComponentRestrictions {
    Set<SizeClass> ShipSizes = Field("ShipSizes"); // none: every size
    bool NotForOrganicShips = Field("NotForOrganicShips");
    bool NotForMechanicShips = Field("NotForMechanicShips");
    // Counts this component alone, while the tag's limit is shared by its whole group. With 2 here
    // and 3 on the tag, a ship may hold two of this one and three of the group together.
    int MaxComponentAmount = Field("MaxComponentAmount", 0, 0, MaxInt); // on one ship; 0: as many as fit
    const GameDatabase::ComponentGroupTag* ComponentGroupTag = Field("ComponentGroupTag");
};

// What can be installed on a hull.
struct Component : Item<Component, ItemType::Component> {
    std::string Name = Field("Name");
    std::string Description = Field("Description");
    ComponentCategory DisplayCategory = Field("DisplayCategory");
    GameDatabase::Availability Availability = Field("Availability");
    const ComponentStats* Stats = Required("ComponentStatsId", "Stats");
    const GameDatabase::Faction* Faction = Field("Faction");
    int Level = Field("Level", 0, 0, MaxInt);
    SpriteId Icon = Image("Icon", SpriteId::Type::Component);
    Common::Color Color = Field("Color");
    GameDatabase::Layout Layout = Field("Layout");
    // The kind of equipment is told by which of these links is set, not by a separate type field.
    // GetActivationType tests the weapon first, then the device, then the drone bay.
    const GameDatabase::Device* Device = Field("DeviceId");
    const GameDatabase::Weapon* Weapon = Field("WeaponId");
    const GameDatabase::Ammunition* Ammunition = Field("AmmunitionId");
    const GameDatabase::AmmunitionObsolete* AmmunitionObsolete = Field("AmmunitionId"); // the older form, same key
    char32_t WeaponSlotType = Letter("WeaponSlotType");                                 // 0: fits every weapon cell
    const GameDatabase::DroneBay* DroneBay = Field("DroneBayId");
    const ShipBuild* Drone = Field("DroneId");
    ComponentRestrictions Restrictions = Field("Restrictions");
    // Pointers to shared modification records, so two components that allow the same modification
    // refer to one object.
    List<const ComponentMod*> PossibleModifications = Field("PossibleModifications");
    // The cell type is stored as the code of its letter, hence the cast. Without an entry it
    // becomes the character '0', code 48, which must not be confused with the zero value in Empty.
    GameDatabase::CellType CellType = static_cast<GameDatabase::CellType>(Letter("CellType", '0'));

    // That of its weapon, device or drone bay.
    GameDatabase::ActivationType GetActivationType() const;

    // Stands for a component that the database no longer has: no stats, no faction, id below zero.
    static const Component& Empty();
};

// Carries no values of its own; what counts is which record it is.
struct ComponentStatUpgrade : Item<ComponentStatUpgrade, ItemType::ComponentStatUpgrade> {};

// What it costs to raise a component's stat to a level.
struct StatUpgradeTemplate : Item<StatUpgradeTemplate, ItemType::StatUpgradeTemplate> {
    int MaxLevel = Field("MaxLevel", 20, 0, MaxInt);
    // The formulas here take one variable, which their text must call level. Renaming it here
    // would break formulas in the data that use it.
    IntToInt Stars = FormulaField("Stars", "level", "");
    IntToInt Credits = FormulaField("Credits", "level", "");
    IntToInt Resources = FormulaField("Resources", "level", "");
};

} // namespace GameDatabase
