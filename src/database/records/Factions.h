#pragma once

#include "database/records/Forward.h"
#include "database/schema/Field.h"

namespace GameDatabase {

// Distances from the player's home star, both ends included.
struct Range {
    int Min = 0;
    int Max = 0;

    // A lower or upper end of 0 is open.
    static constexpr Range Between(int min, int max) {
        min = min == 0 ? std::numeric_limits<int>::min() : min;
        max = max == 0 ? MaxInt : max;
        return {std::min(min, max), std::max(min, max)};
    }
    constexpr bool Contains(int value) const { return value >= Min && value <= Max; }
};

// A power of the galaxy.
struct Faction : Item<Faction, ItemType::Faction> {
    std::string Name = Field("Name");
    Common::Color Color = Field("Color");
    bool NoTerritories = Field("NoTerritories");
    int HomeStarDistance = Field("HomeStarDistance", 0, 0, 5000);
    int HomeStarDistanceMax = Field("HomeStarDistanceMax", 0, 0, 5000);
    bool NoWanderingShips = Field("NoWanderingShips");
    int WanderingShipsDistance = Field("WanderingShipsDistance", 0, 0, 5000);
    int WanderingShipsDistanceMax = Field("WanderingShipsDistanceMax", 0, 0, 5000);
    bool HideFromMerchants = Field("HideFromMerchants");
    bool HideResearchTree = Field("HideResearchTree");
    bool NoMissions = Field("NoMissions");
    Range HomeStarRange = Range::Between(HomeStarDistance, HomeStarDistanceMax);
    Range WanderingShipsRange = Range::Between(WanderingShipsDistance, WanderingShipsDistanceMax);

    // The neutral faction. Whatever has no faction of its own refers to this one object, for the whole run.
    static const Faction& Empty();
};

// Chooses factions; what the star at hand has to do with it is up to who asks.
struct RequiredFactions {
    FactionFilterType Type = Field("Type");
    GameDatabase::List<const Faction*> List = Field("List");
};

struct SoundTrack {
    AudioClipId Audio = Field("Audio");
};

// How many enemies come, for how long, and what is allowed in one kind of battle. Formulas take the star's level.
struct CombatRules : Item<CombatRules, ItemType::CombatRules> {
    IntToInt InitialEnemyShips = FormulaField("InitialEnemyShips", "level", "1", 1, MaxInt);
    IntToInt MaxEnemyShips = FormulaField("MaxEnemyShips", "level", "12", 1, MaxInt);
    int BattleMapSize = Field("BattleMapSize", 200, 50, MaxInt);
    IntToInt TimeLimit = FormulaField("TimeLimit", "level", "MAX(40, 100 - level)", 0, MaxInt); // seconds
    GameDatabase::TimeOutMode TimeOutMode = Field("TimeOutMode");
    RewardCondition LootCondition = Field("LootCondition");
    RewardCondition ExpCondition = Field("ExpCondition");
    PlayerShipSelectionMode ShipSelection = Field("ShipSelection");
    bool DisableSkillBonuses = Field("DisableSkillBonuses");
    bool DisableRandomLoot = Field("DisableRandomLoot");
    bool DisableAsteroids = Field("DisableAsteroids");
    bool DisablePlanet = Field("DisablePlanet");
    bool NextEnemyButton = Field("NextEnemyButton", true);
    bool KillThemAllButton = Field("KillThemAllButton");
    List<SoundTrack> CustomSoundtrack = Field("CustomSoundtrack");

    static const CombatRules& Plain(); // Every field has its default.
};

// The rules of one battle: formulas worked out for its star, ship selection for what the player has learnt.
struct CombatRulesAdapter {
    CombatRulesAdapter(const CombatRules& rules, int starLevel, bool hasRescueUnit);

    const CombatRules* Rules;
    int StarLevel;
    int InitialEnemyShips;
    int MaxEnemyShips;
    int TimeLimit;
    PlayerShipSelectionMode ShipSelection;
};

// A template of enemy fleets.
struct Fleet : Item<Fleet, ItemType::Fleet> {
    RequiredFactions Factions = Field("Factions");
    int LevelBonus = Field("LevelBonus", 0, -10000, 10000);
    bool NoRandomShips = Field("NoRandomShips");
    List<const ShipBuild*> SpecificShips = Field("SpecificShips");
    const GameDatabase::CombatRules* CombatRules = Field("CombatRules");
};

// A person whom the player meets in quests.
struct Character : Item<Character, ItemType::Character> {
    std::string Name = Field("Name");
    SpriteId AvatarIcon = Image("AvatarIcon", SpriteId::Type::AvatarIcon);
    const GameDatabase::Faction* Faction = Field("Faction");
    const LootModel* Inventory = Field("Inventory");
    const GameDatabase::Fleet* Fleet = Field("Fleet");
    int Relations = Field("Relations", 0, -100, 100);
    bool IsUnique = Field("IsUnique");
};

} // namespace GameDatabase
