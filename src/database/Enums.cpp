/*
 * Turns a record's type into text: the enumerator's own spelling where there is one, the bare
 * number otherwise. One switch gives the spelling, and the line after it takes whatever no case
 * has returned. The strings are written out by hand, so a new or renamed enumerator in the header
 * needs its case here too. No state is kept; each call makes a new string.
 */
#include "database/Enums.h"

namespace GameDatabase {

std::string ToString(ItemType type) {
    // There is no `default`, so a compiler that warns about unhandled enumerators can point at one
    // that was added to ItemType but not here. Without its case, a type would still convert, but
    // print as a number.
    switch (type) {
    case ItemType::Undefined: return "Undefined";
    case ItemType::Component: return "Component";
    case ItemType::Device: return "Device";
    case ItemType::Weapon: return "Weapon";
    case ItemType::AmmunitionObsolete: return "AmmunitionObsolete";
    case ItemType::DroneBay: return "DroneBay";
    case ItemType::Ship: return "Ship";
    case ItemType::Satellite: return "Satellite";
    case ItemType::ShipBuild: return "ShipBuild";
    case ItemType::SatelliteBuild: return "SatelliteBuild";
    case ItemType::Technology: return "Technology";
    case ItemType::ComponentStats: return "ComponentStats";
    case ItemType::ComponentMod: return "ComponentMod";
    case ItemType::Skill: return "Skill";
    case ItemType::Faction: return "Faction";
    case ItemType::Quest: return "Quest";
    case ItemType::Loot: return "Loot";
    case ItemType::Fleet: return "Fleet";
    case ItemType::Character: return "Character";
    case ItemType::QuestItem: return "QuestItem";
    case ItemType::Ammunition: return "Ammunition";
    case ItemType::VisualEffect: return "VisualEffect";
    case ItemType::BulletPrefab: return "BulletPrefab";
    case ItemType::BehaviorTree: return "BehaviorTree";
    case ItemType::GameObjectPrefab: return "GameObjectPrefab";
    case ItemType::CombatRules: return "CombatRules";
    case ItemType::ComponentStatUpgrade: return "ComponentStatUpgrade";
    case ItemType::StatUpgradeTemplate: return "StatUpgradeTemplate";
    case ItemType::WildmarchLevel: return "WildmarchLevel";
    case ItemType::WildmarchCommonLevel: return "WildmarchCommonLevel";
    case ItemType::ComponentGroupTag: return "ComponentGroupTag";
    case ItemType::ShipSettings: return "ShipSettings";
    case ItemType::GalaxySettings: return "GalaxySettings";
    case ItemType::DatabaseSettings: return "DatabaseSettings";
    case ItemType::ExplorationSettings: return "ExplorationSettings";
    case ItemType::WildmarchSettings: return "WildmarchSettings";
    case ItemType::ShipModSettings: return "ShipModSettings";
    case ItemType::SpecialEventSettings: return "SpecialEventSettings";
    case ItemType::SkillSettings: return "SkillSettings";
    case ItemType::DebugSettings: return "DebugSettings";
    case ItemType::CombatSettings: return "CombatSettings";
    case ItemType::UiSettings: return "UiSettings";
    case ItemType::FactionsSettings: return "FactionsSettings";
    case ItemType::MusicPlaylist: return "MusicPlaylist";
    case ItemType::ResearchSetting: return "ResearchSetting";
    case ItemType::PvpSettings: return "PvpSettings";
    case ItemType::WildmarchNpcSettings: return "WildmarchNpcSettings";
    case ItemType::WildmarchLevelSettings: return "WildmarchLevelSettings";
    case ItemType::LocalizationSettings: return "LocalizationSettings";
    case ItemType::WeaponSlots: return "WeaponSlots";
    }
    // An ItemType can hold a number without an enumerator, because the type beneath it is int. So
    // 17, which lies in the gap between Loot (16) and Fleet (18), gives "17", while 18 has
    // returned "Fleet" above.
    return std::to_string(static_cast<int>(type));
}

} // namespace GameDatabase
