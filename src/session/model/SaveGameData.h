#pragma once

#include "common/math/Wrap.h"
#include "engine/Time.h"
#include "session/containers/ObservableBitset.h"
#include "session/containers/ObservableInventory.h"
#include "session/containers/ObservableList.h"
#include "session/containers/ObservableSet.h"
#include "session/model/InventoryComponentInfo.h"
#include "session/model/Section.h"
#include "session/model/ShipInfo.h"

// Everything that a saved game holds. Times are either ticks of 100 ns since the year 1, or game hours: whole hours
// since the game was begun.
namespace Session::Model {

struct GameData : Section {
    std::string GameId; // kept for other programs
    Value<std::int32_t> Seed{Owner, Common::Wrap(Engine::Time::UtcTicks())};
    Value<std::int64_t> StartTime{Owner};           // in ticks; 0 until the player sets out
    std::int64_t TotalPlayTime = 0;                 // in ticks; nothing that would need to be saved by itself
    Value<std::int64_t> SupplyShipStartTime{Owner}; // in ticks
    Value<std::int32_t> Counter{Owner};

    using Fields = FieldList<&GameData::GameId, &GameData::Seed, &GameData::StartTime, &GameData::TotalPlayTime,
                             &GameData::SupplyShipStartTime, &GameData::Counter>;
};

struct Achievements : Section {
    bool IsUnlocked(std::int32_t type) const { return Gained.Contains(type); }
    void UnlockAchievement(std::int32_t type) { Gained.Add(type); }

    ObservableSet<std::int32_t> Gained{Owner};

    using Fields = FieldList<&Achievements::Gained>;
};

struct BossInfo {
    std::int32_t DefeatCount = 0;
    std::int32_t LastDefeatTime = 0; // in game hours

    using Fields = FieldList<&BossInfo::DefeatCount, &BossInfo::LastDefeatTime>;
};

struct BossData : Section {
    ObservableMap<std::int32_t, BossInfo> Bosses{Owner}; // by star

    using Fields = FieldList<&BossData::Bosses>;
};

// What else waits at a star, by the star's id.
struct CommonObjectData : Section {
    std::int32_t GetIntValue(std::int32_t id) const { return IntValues.ValueOr(id); }
    void SetIntValue(std::int32_t id, std::int32_t value) { IntValues.SetValue(id, value); }
    std::int64_t GetUseTime(std::int32_t id) const { return LongValues.ValueOr(id); } // in ticks; 0: never
    void SetUseTime(std::int32_t id, std::int64_t time) { LongValues.SetValue(id, time); }

    ObservableMap<std::int32_t, std::int32_t> IntValues{Owner};
    ObservableMap<std::int32_t, std::int64_t> LongValues{Owner};

    using Fields = FieldList<&CommonObjectData::IntValues, &CommonObjectData::LongValues>;
};

struct EventData : Section {
    ObservableMap<std::int32_t, std::int32_t> CompletedTime{Owner}; // in game hours, by star

    using Fields = FieldList<&EventData::CompletedTime>;
};

struct HangarSlotInfo {
    std::int32_t Index = 0;
    std::int32_t ShipId = 0; // the ship's place in the fleet

    bool operator==(const HangarSlotInfo&) const = default;
    using Fields = FieldList<&HangarSlotInfo::Index, &HangarSlotInfo::ShipId>;
};

struct FleetData : Section {
    Value<std::int32_t> ExplorationShipId{Owner, -1}; // the ship's place in the fleet; -1: none
    ObservableList<ShipInfo> Ships{Owner};
    ObservableList<HangarSlotInfo> HangarSlots{Owner};

    using Fields = FieldList<&FleetData::ExplorationShipId, &FleetData::Ships, &FleetData::HangarSlots>;
};

// Every saved game carries these, and nobody needs them any more.
struct IapData : Section {
    bool FirstFlag = false;
    bool SecondFlag = false;
    std::int32_t Count = 0;

    using Fields = FieldList<&IapData::FirstFlag, &IapData::SecondFlag, &IapData::Count>;
};

struct PvpData : Section {
    Value<std::int32_t> FightsFromTimerStart{Owner};
    Value<std::int64_t> LastFightTime{Owner};  // in ticks
    Value<std::int64_t> TimerStartTime{Owner}; // in ticks; 0: the timer stands still

    using Fields = FieldList<&PvpData::FightsFromTimerStart, &PvpData::LastFightTime, &PvpData::TimerStartTime>;
};

struct Inventory : Section {
    ObservableInventory<InventoryComponentInfo> Components{Owner};
    ObservableInventory<std::int32_t> Satellites{Owner};

    using Fields = FieldList<&Inventory::Components, &Inventory::Satellites>;
};

// Times are those of the quests.
struct QuestStatistics {
    std::int32_t CompletionCount = 0;
    std::int32_t FailureCount = 0;
    std::int64_t LastStartTime = 0;
    std::int64_t LastCompletionTime = 0;

    using Fields = FieldList<&QuestStatistics::CompletionCount, &QuestStatistics::FailureCount,
                             &QuestStatistics::LastStartTime, &QuestStatistics::LastCompletionTime>;
};

struct QuestProgress {
    std::int32_t Seed = 0;
    std::int32_t ActiveNode = 0;
    std::int64_t StartTime = 0;

    using Fields = FieldList<&QuestProgress::Seed, &QuestProgress::ActiveNode, &QuestProgress::StartTime>;
};

using StarQuestMap = ObservableMap<std::int32_t, QuestProgress>; // by star

struct QuestData : Section {
    ObservableMap<std::int32_t, std::int32_t> FactionRelations{Owner}; // by the home star of the faction's region
    ObservableMap<std::int32_t, std::int32_t> CharacterRelations{Owner};
    ObservableMap<std::int32_t, QuestStatistics> Statistics{Owner}; // by quest
    ObservableMap<std::int32_t, StarQuestMap> Progress{Owner};      // by quest

    using Fields = FieldList<&QuestData::FactionRelations, &QuestData::CharacterRelations, &QuestData::Statistics,
                             &QuestData::Progress>;
};

struct RegionData : Section {
    ObservableMap<std::int32_t, std::uint32_t> MilitaryPower{Owner}; // of the region's base
    ObservableBitset CapturedBases{Owner};
    ObservableMap<std::int32_t, std::int32_t> Factions{Owner};

    using Fields = FieldList<&RegionData::MilitaryPower, &RegionData::CapturedBases, &RegionData::Factions>;
};

struct ResearchData : Section {
    ObservableSet<std::int32_t> Technologies{Owner};
    ObservableMap<std::int32_t, std::int32_t> ResearchPoints{Owner}; // by faction

    using Fields = FieldList<&ResearchData::Technologies, &ResearchData::ResearchPoints>;
};

struct ResourcesData : Section {
    Value<std::int64_t> Money{Owner};
    Value<std::int64_t> Stars{Owner};
    Value<std::int32_t> Fuel{Owner};
    Value<std::int32_t> Tokens{Owner};
    ObservableInventory<std::int32_t> Resources{Owner};

    using Fields = FieldList<&ResourcesData::Money, &ResourcesData::Stars, &ResourcesData::Fuel, &ResourcesData::Tokens,
                             &ResourcesData::Resources>;
};

struct PurchaseInfo {
    std::int32_t Time = 0; // in game hours
    std::int32_t Quantity = 0;

    using Fields = FieldList<&PurchaseInfo::Time, &PurchaseInfo::Quantity>;
};

using PurchasesMap = ObservableMap<std::string, PurchaseInfo>; // by item

struct ShopData : Section {
    ObservableMap<std::int32_t, PurchasesMap> Purchases{Owner}; // by the market's star

    using Fields = FieldList<&ShopData::Purchases>;
};

// Days are numbered as the daily reward counts them.
struct SocialData : Section {
    Value<std::int32_t> FirstDailyRewardDate{Owner};
    Value<std::int32_t> LastDailyRewardDate{Owner};

    using Fields = FieldList<&SocialData::FirstDailyRewardDate, &SocialData::LastDailyRewardDate>;
};

struct StarMapData : Section {
    Value<std::int32_t> PlayerPosition{Owner}; // the star of the mother ship
    float MapModeZoom = 0;
    float StarModeZoom = 0;
    ObservableBitset DiscoveredStars{Owner};
    ObservableBitset SecuredStars{Owner}; // with the next, who is at a star
    ObservableBitset EnemiesOnStars{Owner};
    ObservableMap<std::int64_t, std::int32_t> PlanetData{Owner};
    ObservableMap<std::int32_t, std::string> Bookmarks{Owner};

    using Fields = FieldList<&StarMapData::PlayerPosition, &StarMapData::MapModeZoom, &StarMapData::StarModeZoom,
                             &StarMapData::DiscoveredStars, &StarMapData::SecuredStars, &StarMapData::EnemiesOnStars,
                             &StarMapData::PlanetData, &StarMapData::Bookmarks>;
};

struct Statistics : Section {
    void UnlockShip(std::int32_t shipId) { UnlockedShips.Add(shipId); }

    ObservableSet<std::int32_t> UnlockedShips{Owner};
    Value<std::int32_t> DefeatedEnemies{Owner};

    using Fields = FieldList<&Statistics::UnlockedShips, &Statistics::DefeatedEnemies>;
};

struct UpgradesData : Section {
    Value<std::int32_t> ResetCounter{Owner};
    Value<std::int64_t> PlayerExperience{Owner};
    ObservableSet<std::int32_t> Skills{Owner};

    using Fields = FieldList<&UpgradesData::ResetCounter, &UpgradesData::PlayerExperience, &UpgradesData::Skills>;
};

struct WormholeData : Section {
    ObservableMap<std::int32_t, std::int32_t> Routes{Owner}; // star to star, both ways

    using Fields = FieldList<&WormholeData::Routes>;
};

struct ShipPresetsData : Section {
    ObservableList<ShipPresetInfo> Presets{Owner};

    using Fields = FieldList<&ShipPresetsData::Presets>;
};

// All sections, in the order in which a saved game holds them. One that players have in their games never changes
// again, and new values get a section of their own at the end: so older games are read as the beginning of a new one.
struct Sections : Section {
    GameData Game{{Owner}};
    Model::Achievements Achievements{{Owner}};
    BossData Bosses{{Owner}};
    CommonObjectData CommonObjects{{Owner}};
    EventData Events{{Owner}};
    FleetData Fleet{{Owner}};
    IapData Iap{{Owner}};
    PvpData Pvp{{Owner}};
    Model::Inventory Inventory{{Owner}};
    QuestData Quests{{Owner}};
    RegionData Regions{{Owner}};
    ResearchData Research{{Owner}};
    ResourcesData Resources{{Owner}};
    ShopData Shop{{Owner}};
    SocialData Social{{Owner}};
    StarMapData StarMap{{Owner}};
    Model::Statistics Statistics{{Owner}};
    UpgradesData Upgrades{{Owner}};
    WormholeData Wormholes{{Owner}};
    ShipPresetsData ShipPresets{{Owner}};

    using Fields = FieldList<&Sections::Game, &Sections::Achievements, &Sections::Bosses, &Sections::CommonObjects,
                             &Sections::Events, &Sections::Fleet, &Sections::Iap, &Sections::Pvp, &Sections::Inventory,
                             &Sections::Quests, &Sections::Regions, &Sections::Research, &Sections::Resources,
                             &Sections::Shop, &Sections::Social, &Sections::StarMap, &Sections::Statistics,
                             &Sections::Upgrades, &Sections::Wormholes, &Sections::ShipPresets>;
};

// The whole model: new, as a game begins, or filled from a saved game. Whoever keeps it makes itself the parent and
// hears of every change from then on.
class SaveGameData final : public IDataChangedCallback, public Sections {
public:
    SaveGameData() : Sections{{this}} {}

    DataOwner Parent{nullptr};
    void OnDataChanged() override { Parent.Notify(); }
};

} // namespace Session::Model
