#pragma once

#include "database/records/Forward.h"
#include "database/schema/Reader.h"
#include "database/sources/Source.h"
#include "database/Types.h"

#include <tuple>
#include <unordered_map>

namespace GameDatabase {

class Registry;

template <class... Records> struct KindList {};

// In the order in which a load makes them. Lists keep that order, and whatever is drawn from a list depends on it.
using ItemKinds = KindList<AmmunitionObsolete, Component, ComponentGroupTag, ComponentMod, ComponentStats,
                           ComponentStatUpgrade, Device, DroneBay, Faction, GameObjectPrefab, Satellite, SatelliteBuild,
                           Ship, ShipBuild, StatUpgradeTemplate, Technology, BehaviorTreeModel, Character, CombatRules,
                           Fleet, LootModel, QuestModel, QuestItem, Ammunition, BulletPrefab, VisualEffect, Weapon>;
using SettingsKinds = KindList<CombatSettings, DatabaseSettings, DebugSettings, ExplorationSettings, FactionsSettings,
                               GalaxySettings, LocalizationSettings, MusicPlaylist, ShipModSettings, ShipSettings,
                               SkillSettings, SpecialEventSettings, UiSettings, WeaponSlots>;

// A new record that reads itself from the current reader.
template <class T> std::shared_ptr<void> Make();

// The typed records of one load. They are made once, each when it is first referred to, and never change but for the
// components of builds.
class Content {
public:
    Content(); // no items, settings by default
    Content(Registry& registry, std::string modName);

    template <class T> const std::vector<const T*>& All() const { return std::get<std::vector<const T*>>(_items); }
    template <class T> T* Find(int id) const { return static_cast<T*>(Find(T::RecordType, id)); }
    template <class T> const T& Settings() const { return *std::get<std::shared_ptr<const T>>(_settings); }

    // For records under construction.
    template <class T> [[gnu::used]] const T* Get(int id);    // none when there is no such record
    template <class T> [[gnu::used]] const T* Demand(int id); // fails then
    template <class T> void Add(int id, T* record) {
        if (!_known[T::RecordType].emplace(id, record).second) Fail("Registered twice: " + ItemId<T>(id).ToString());
        std::get<std::vector<const T*>>(_items).push_back(record);
    }

    const std::string ModName; // empty for the built-in database
    MediaFiles Media;

private:
    template <class... T> static std::tuple<std::vector<const T*>...> ListsOf(KindList<T...>);
    template <class... T> static std::tuple<std::shared_ptr<const T>...> PointersTo(KindList<T...>);

    void* Find(ItemType type, int id) const;
    template <class... T> void LoadItems(KindList<T...>);
    template <class... T> void LoadSettings(KindList<T...>);

    Registry* _registry = nullptr;
    decltype(ListsOf(ItemKinds())) _items; // in the order in which their construction began
    std::map<ItemType, std::unordered_map<int, void*>> _known;
    std::vector<std::shared_ptr<void>> _owned; // what is finished
    decltype(PointersTo(SettingsKinds())) _settings;
};

} // namespace GameDatabase
