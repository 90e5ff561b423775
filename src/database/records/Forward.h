#pragma once

// Every record with an id, for those who only pass it on.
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

} // namespace GameDatabase
