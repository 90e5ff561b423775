/*
 * Declares the record structs by name alone, so that a header can hold pointers or references to
 * them without pulling in their fields. Code that holds a record by value, reads a member or
 * derives from one must include the header that defines it.
 */
#pragma once

// All records, for those who only pass them on.
namespace GameDatabase {

struct Ammunition;
struct AmmunitionObsolete;
struct BehaviorTreeModel;
struct BulletPrefab;
struct Character;
struct CombatRules;
struct Component;
struct ComponentGroupTag;
struct ComponentMod;
struct ComponentStats;
struct ComponentStatUpgrade;
struct Device;
struct DroneBay;
struct Faction;
struct Fleet;
struct GameObjectPrefab;
struct LootModel;
struct QuestItem;
struct QuestModel;
struct Satellite;
struct SatelliteBuild;
struct Ship;
struct ShipBuild;
struct StatUpgradeTemplate;
struct Technology;
struct VisualEffect;
struct Weapon;

// These derive from SettingsRecord, and Settings.cpp instantiates Make for each of them.
struct CombatSettings;
struct DatabaseSettings;
struct DebugSettings;
struct ExplorationSettings;
struct FactionsSettings;
struct GalaxySettings;
struct LocalizationSettings;
struct MusicPlaylist;
struct ShipModSettings;
struct ShipSettings;
struct SkillSettings;
struct SpecialEventSettings;
struct UiSettings;
struct WeaponSlots;

} // namespace GameDatabase
